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

void RegisterModellingComponents() {
  // One component per line, so that branches which add components can be merged without conflicts.
  // clang-format off
  REGISTER_COMPONENTS(
      KeyPrompt,
      ProceduralCurvedStairBanisters,
      ProceduralCurvedStairs,
      ProceduralCurvedWall,
      ProceduralFloor,
      ProceduralRoom,
      ProceduralWall,
      StructuralPart,
      StructureHelpers)
  // clang-format on
}

}  // namespace Vantorel::Modelling
