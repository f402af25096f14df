#pragma once

#include "museum/assets/Components.h"
#include "museum/data/DataTest.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/modelling/Components.h"
#include "museum/scripting/Components.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/scripting/intents/ChoiceIntents.h"
#include "museum/world/Components.h"
#include "museum/world/SampleMuseum.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "ui/Components.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace ScriptContext;
using namespace Zelbrook::Vtui;

// A screen that shows nothing and stores the last arguments with which it was opened.
struct PlainScreen : UiElementInstance {
  void HandleIntent(const UiIntentRef& given) override { intent = given; }
  UiIntentRef intent;
};

// Tests scripts in the sample museum. The character Voru stands at waypoint 1, and the screens show nothing.
// Scripts are written as lines:
//
//   Write({"Character.WalkTo character=57 waypoint=2", "say Hello"})
//
// The argument "timeout" sets the timeout of the call.
class ScriptTest : public DataTest {
 protected:
  using Lines = std::vector<std::string>;
  static constexpr CharacterId kVoru = 57;
  static constexpr int kGroup = 1;

  ScriptTest() { Open(); }
  void TearDown() override { EXPECT_THAT(stage->reports, IsEmpty()); }

  void Open();
  // Stores a script and returns its id.
  SequenceId Write(const Lines& lines);
  Zelbrook::Utils::CoroutinePlus Play(const Lines& lines, bool foregrounded = true) {
    return CoroutineDirector::StartCoroutine(Executor().ExecuteSequenceRoutine(Write(lines), foregrounded));
  }
  // Waits for the end of a script. Continues after each spoken line at once, and always chooses the first
  // look for furniture.
  void Finish(const Zelbrook::Utils::CoroutinePlus& running);

  // Returns the last arguments of an open screen, or null if they have another type.
  template <class Intent>
  static Intent* On(std::string_view screen) {
    const auto* panel = static_cast<PlainScreen*>(Ui().TryGetInstance(screen));
    return panel && Ui().IsVisible(screen) && panel->intent ? panel->intent->As<Intent>() : nullptr;
  }
  static VtUserInterface& Ui() { return *VtUserInterface::Instance(); }
  static int LookOf(ObjectId object) { return RenoDatabase::ObjectDefinition(object)->CurrentPlacementIndex; }
  Notes TakeReports() { return std::exchange(stage->reports, {}); }

 private:
  void MakeScreens();
  SequenceItemId WriteCall(std::istringstream words);

  int nextId_ = 1000;
};

}  // namespace Vantorel::Museum
