#include "museum/modelling/Components.h"

#include "engine/scene/Template.h"
#include "museum/modelling/parts/ProceduralCurvedWall.h"
#include "museum/modelling/parts/ProceduralFloor.h"
#include "museum/modelling/parts/ProceduralWall.h"
#include "museum/modelling/spare/Holders.h"
#include "museum/modelling/spare/KeyPrompt.h"
#include "museum/modelling/spare/ProceduralRoom.h"
#include "museum/modelling/tooling/ProceduralCurvedStairs.h"

namespace Vantorel::Modelling {

namespace {

// Parts of the tools with which developers build rooms.
void RegisterComponentsOfDeveloperTools() {
  REGISTER_COMPONENTS(KeyPrompt, StructureHelpers)
}

}  // namespace

void RegisterModellingComponents() {
  RegisterComponentsOfDeveloperTools();
  // One component per line, so that branches which add components can be merged without conflicts.
  // clang-format off
  REGISTER_COMPONENTS(
      ProceduralCurvedStairBanisters,
      ProceduralCurvedStairs,
      ProceduralCurvedWall,
      ProceduralFloor,
      ProceduralRoom,
      ProceduralWall,
      StructuralPart)
  // clang-format on
}

}  // namespace Vantorel::Modelling
