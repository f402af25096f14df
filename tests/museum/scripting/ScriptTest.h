#pragma once

#include "museum/assets/Components.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MuseumDataTest.h"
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
struct EmptyScreen : UiElementInstance {
  void HandleIntent(const UiIntentRef& openingArguments) override { arguments = openingArguments; }
  UiIntentRef arguments;
};

// Tests scripts in the sample museum. The character Voru stands at waypoint 1. Screens such as the dialogue
// are instances of EmptyScreen. Scripts are written as lines:
//
//   AddScript({"Character.WalkTo character=57 waypoint=2", "say Hello"})
//
// A line that calls a method, such as Character.WalkTo, can also contain a timeout in seconds: "timeout=0.5".
class ScriptTest : public MuseumDataTest {
 protected:
  using ScriptLines = std::vector<std::string>;
  static constexpr CharacterId kVoru = 57;
  static constexpr int kGroup = 1;

  ScriptTest() { CreateMuseum(); }
  void TearDown() override { EXPECT_THAT(stage->reports, IsEmpty()); }

  void CreateMuseum();
  // Adds a script to the RenoDatabase and returns its id.
  SequenceId AddScript(const ScriptLines& lines);
  // A script in the foreground has the player's attention and hides the museum's buttons.
  RunningCoroutine StartScript(const ScriptLines& lines, bool inForeground = true) {
    Routine script = Executor().ExecuteSequenceRoutine(AddScript(lines), inForeground);
    return CoroutineDirector::StartCoroutine(std::move(script));
  }
  // Waits until the script has ended. Acts like a player who continues immediately after each spoken line,
  // and always chooses the first design for furniture.
  void PlayToEnd(const RunningCoroutine& runningScript);

  // Returns the arguments with which the screen was opened last. Returns null if the screen isn't open now,
  // or if the arguments don't have the type `Arguments`.
  template <class Arguments>
  static Arguments* FindScreenArguments(std::string_view screenName) {
    const auto* screen = static_cast<EmptyScreen*>(Ui().TryGetInstance(screenName));
    const bool isOpen = screen && Ui().IsVisible(screenName);
    return isOpen && screen->arguments ? screen->arguments->As<Arguments>() : nullptr;
  }
  static VtUserInterface& Ui() { return *VtUserInterface::Instance(); }
  static int ShownDesignIndex(ObjectId objectWithSeveralDesigns) {
    return RenoDatabase::ObjectDefinition(objectWithSeveralDesigns)->CurrentPlacementIndex;
  }
  std::vector<std::string> TakeWarningsAndErrors() { return std::exchange(stage->reports, {}); }

 private:
  void UsePlaceholderForAllCharacters();
  void PreloadFurnitureAndLoadSave();
  void CreateEmptyScreens();
  void RunFirstFrame();
  // These functions add a line of a script to the RenoDatabase and return its id. An action call is a line
  // such as "Character.WalkTo character=57 waypoint=2".
  SequenceItemId AddSpokenLine(const std::string& text);
  SequenceItemId AddActionCall(const std::string& scriptLine);

  int nextId_ = 1000;
};

}  // namespace Vantorel::Museum
