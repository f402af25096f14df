/*
 * Builds the sample museum in which the script tests run, and translates lines of text into the
 * records that the game plays. CreateMuseum registers components and data, creates the scene,
 * loads the furniture and the save, and adds the screens last. It can run again after a restart
 * and then continues from the save file. AddScript stores each line as a dialogue slide or an
 * action call, and a sequence that refers to them by id. PlayToEnd advances the world frame by
 * frame and answers dialogue and design choices in the player's place.
 */
#include "museum/scripting/ScriptTest.h"

#include "museum/scripting/furniture/FurnitureChangeManager.h"

namespace Vantorel::Museum {
namespace {

// The FurnitureChangeManager must stay on the same object as the SequenceExecutor, because
// AddScreensOfScriptPlayer looks it up there.
constexpr char kMuseumTemplate[] = R"({ "name": "Museum", "place": {},
  "components": [
    { "type": "SequenceExecutor", "CameraMovement": "Camera", "BuildingManager": "Building",
      "CharacterHandler": "Characters", "Furnisher": "Furnisher" },
    { "type": "ChatterChecker", "SequenceExecutor": "" },
    { "type": "FurnitureChangeManager", "SequenceExecutor": "" },
    { "type": "ScriptedStory" },
    { "type": "AudioCrossfader" },
    { "type": "MetagameMusicManager", "MusicCrossfader": "" } ],
  "children": [ { "use": "museum/sample/building" }, { "use": "museum/world/furnisher" },
                { "use": "museum/world/camera" }, { "use": "museum/world/characters" } ] })";

// Returns the record that describes a script method, such as Character.WalkTo, in the game's content. The
// content calls these methods actions.
ActionMetadata MakeActionMetadata(int actionId, const FullMethodDescriptor& method) {
  ActionMetadata action{actionId, method.Name, method.Scope, method.MethodId};
  for (const auto& argument : method.Arguments) {
    // The id of an argument is its position in the list: 0 for the first, 1 for the second. Calls
    // store this id instead of the name.
    const int argumentId = int(action.Arguments.size());
    action.Arguments.push_back({argumentId, argument.EngineId});
  }
  return action;
}

// Numbers the actions across all scopes, so that ids stay unique: if the first scope has three
// methods, the second one starts with id 3. The list comes from the implementation and needs no
// upkeep here.
std::vector<ActionMetadata> MakeMetadataOfAllActions() {
  std::vector<ActionMetadata> actions;
  for (const MethodScopeDescriptor& scope : SequenceExecutor::GetImplementedMethods()) {
    for (const FullMethodDescriptor& method : scope.Methods)
      actions.push_back(MakeActionMetadata(int(actions.size()), method));
  }
  return actions;
}

// Copies only the parts that make up the story, so the museum's own data, such as its objects,
// stay in place.
void AddStory(RenoJsonContainer& content) {
  const RenoJsonContainer story = MakeSampleStory();
  content.Tasks = story.Tasks;
  content.TaskGroups = story.TaskGroups;
  content.RewardTaskGroups = story.RewardTaskGroups;
  content.AssetGroups = story.AssetGroups;
  content.Characters = story.Characters;
  // The story must have at least one character. Scripts refer to this animation as "animation=1".
  content.Characters[0].Animations = {{1, "Clap"}};
  // Gives each task a script without lines, so that the task's sequence id can be found.
  for (const TaskDefinition& task : story.Tasks) content.SequenceData.Sequences.push_back({task.SequenceId});
}

// Adds two waypoints on the floor, and one that belongs to an exhibit.
void AddWaypoints(RenoJsonContainer& content) {
  constexpr int kWaypointOfExhibit = 3;
  // The objects must already be in the content, and the sliding exhibit among them, since the
  // result of the search is dereferenced unchecked.
  ObjectDefinition& exhibit =
      *std::ranges::find(content.Objects, Sample::kSlidingExhibit, &ObjectDefinition::ObjectId);
  // The link is stored on both sides: the exhibit lists the waypoint, and the waypoint names the
  // exhibit as its parent.
  exhibit.ObjectWaypointIds = {kWaypointOfExhibit};
  content.Waypoints = {{.WaypointId = 1, .Position = {1, 0, -3}},
                       {.WaypointId = 2, .Position = {1.5f, 0, 1}},
                       {.WaypointId = kWaypointOfExhibit,
                        .Position = {1.5f, 0, 0},
                        .ParentObjectId = exhibit.ObjectId,
                        .IsDefaultObjectWaypoint = true}};
}

RenoJsonContainer MakeMuseumWithStory() {
  RenoJsonContainer content = Sample::MakeMuseumContent();
  AddStory(content);
  AddWaypoints(content);
  content.ActionsMetadata = MakeMetadataOfAllActions();
  content.ObjectGroups = {{.ObjectGroupId = 1,
                           .Name = "Row",
                           .ObjectIds = {Sample::kFirstExhibit, Sample::kSecondExhibit},
                           .IsUpgradeGroup = true}};
  return content;
}

}  // namespace

// Must run before the templates are copied, because they refer to components by the names of their
// types.
static void RegisterComponents() {
  RegisterUiComponents();
  Modelling::RegisterModellingComponents();
  RegisterAssetComponents();
  RegisterWorldComponents();
  RegisterScriptingComponents();
  REGISTER_COMPONENTS(EmptyScreen)  // the screens of these tests
}

static void ReplaceMuseumData(RenoJsonContainer museumWithStory) {
  // The database outlives a single museum. Without clearing it, definitions that a test has
  // changed would remain after a restart.
  RenoDatabase::Clear();
  RenoDatabase::RegisterData(std::make_shared<RenoJsonContainer>(std::move(museumWithStory)));
}

void ScriptTest::CreateMuseum() {
  RegisterComponents();
  ReplaceMuseumData(MakeMuseumWithStory());
  Template::FromText(kMuseumTemplate, "test")->Copy(stage->world.Scene());
  UsePlaceholderForAllCharacters();
  PreloadFurnitureAndLoadSave();
  // A failed ASSERT leaves only the function that contains it, so the failure has to be checked
  // here to stop the setup.
  if (HasFatalFailure()) return;
  // Load the save before the user interface exists. Otherwise the game would open its download screen while
  // it loads the save.
  CreateEmptyScreens();
  Progression::SetInGame(true);
  RunFirstFrame();
}

// Waits for the work that the first frame hands to other threads, so that tests don't depend on
// the speed of those threads.
void ScriptTest::RunFirstFrame() {
  stage->Step();
  WaitForBackgroundThreads();
}

// Must run before the first character is spawned, as that is when the templates are needed.
void ScriptTest::UsePlaceholderForAllCharacters() {
  auto& templatesOfCharacters = Characters().CharacterDataDefinitions;
  templatesOfCharacters.resize(1);  // the first one is the placeholder itself
  for (const char* name : {"best-friend", "guard"})
    templatesOfCharacters.push_back({name, name, "museum/characters/placeholder"});
}

// Advances the world until the furniture has been preloaded, loads the save, and only then applies
// the preloaded furniture. The rooms get their default states first, so that the save can override
// them.
void ScriptTest::PreloadFurnitureAndLoadSave() {
  Executor().BuildingManager->SetDefaultRoomStates();
  const auto preloading = CoroutineDirector::StartCoroutine(Executor().Furnisher->PreloadCurrentSetup());
  ASSERT_TRUE(stage->StepUntil([&] { return !preloading.Running(); }));
  const bool isNewGame = !LoadSaveFileIfItExists();
  // Only a new game needs Voru placed by hand. After a restart, placing him here would move him
  // away from his saved position and hide an error in saving it.
  if (isNewGame)
    Characters().EnsureCharacterSpawned(kVoru, {1, 0, -3}, /*fadeIn=*/false,
                                        /*movePositionIfSpawnedAlready=*/true, /*fixToNavmesh=*/false);
  Executor().Furnisher->ApplyPreload();
}

// Adds a screen that shows nothing. If `isHiddenDuringStory` is true, the game hides the screen while the
// story is playing, as it does with the buttons of the museum.
static UiElementRef AddEmptyScreen(const char* name, bool isHiddenDuringStory = false) {
  // Parsed anew for each screen. The user interface must exist by now, which is why
  // CreateEmptyScreens loads it first.
  constexpr char kPanel[] = R"({"rect": {}, "components": [{"type": "EmptyScreen"}]})";
  return VtUserInterface::Instance()->Elements.emplace_back(
      std::make_shared<UiElement>(UiElement{.Name = name,
                                            .PanelPrefab = Template::FromText(kPanel, "test"),
                                            .Layer = UiDefinitions::Layers().front(),
                                            .NeedsCover = false,
                                            .IsUiDistraction = isHiddenDuringStory,
                                            .Singleton = true}));
}

static void AddScreensOfScriptPlayer(SequenceExecutor& scriptPlayer) {
  scriptPlayer.BaseMetaUiElements = {AddEmptyScreen("MuseumButtons", /*isHiddenDuringStory=*/true)};
  scriptPlayer.SequenceStoryElement = AddEmptyScreen("Dialogue");
  scriptPlayer.SkipOverlayElement = AddEmptyScreen("Skip");
  scriptPlayer.UpgradesElement = AddEmptyScreen("LookChoice");
  auto& furnitureChanges = *scriptPlayer.Self().Get<FurnitureChangeManager>();
  furnitureChanges.CountdownElement = AddEmptyScreen("HoldCountdown");
  furnitureChanges.ObjectChoiceElement = AddEmptyScreen("ObjectChoice");
}

void ScriptTest::CreateEmptyScreens() {
  Template::Load("ui/UserInterface")->Copy(stage->world.Scene());
  AddScreensOfScriptPlayer(Executor());
  // Scripts and tests refer to these screens only by name, so no component needs a reference to
  // them.
  for (const char* name : {"Note", "DayEnd", "MilestoneRewards"}) AddEmptyScreen(name);
  // Has to follow the last added screen and precede the first one that is opened by name.
  Ui().EnsureElementsAreRegistered();
  Ui().TriggerOpen("MuseumButtons");
}

// The script takes its id before its lines do. With the counter at 1000, a script of two lines
// gets 1001, and its lines get 1002 and 1003. All kinds of records share the counter, so no id
// occurs twice.
SequenceId ScriptTest::AddScript(const ScriptLines& lines) {
  SequenceDefinition script{SequenceId(++nextId_)};
  for (const std::string& line : lines) {
    const bool isSpoken = line.starts_with("say ");
    // Cuts off the four characters of "say ", and keeps the rest as the spoken text, including its
    // spaces.
    script.ChildSequenceItemIds.push_back(isSpoken ? AddSpokenLine(line.substr(4)) : AddActionCall(line));
  }
  RenoDatabase::Store(script);
  return script.SequenceItemId;
}

SequenceItemId ScriptTest::AddSpokenLine(const std::string& text) {
  RenoDatabase::Store(
      DialogueSlideDefinition{.SequenceItemId = ++nextId_, .LeftSideActorId = kVoru, .DialogueText = text});
  return {SequenceItemId::kDialogueSlide, nextId_};
}

// `name` consists of scope and method, such as "Character.WalkTo".
static ActionMetadata FindAction(const std::string& name) {
  // The list is kept in a local variable, because the iterator below points into it. The result is
  // returned as a copy for the same reason.
  const auto actions = RenoDatabase::AllActionMetadatas();
  const auto fullName = [](const ActionMetadata& action) {
    return action.EngineScope + "." + action.EngineId;
  };
  const auto action = std::ranges::find(actions, name, fullName);
  // A misspelled method makes the test fail at once instead of leaving a gap in the script.
  if (action == actions.end()) throw std::invalid_argument(name);
  return *action;
}

// `nameAndValue` is an argument in a line of a script, such as "waypoint=2".
static void AddArgument(ActionCallDefinition& call, const ActionMetadata& action,
                        const std::string& nameAndValue) {
  // Splits at the first equals sign only, so that values may contain more of them:
  // "intent=intent:/FullscreenImage?imageAsset=902" has the name "intent". "character2=" yields an
  // empty value. A word without an equals sign makes the second substr throw.
  const std::string name = nameAndValue.substr(0, nameAndValue.find('=')),
                    value = nameAndValue.substr(name.size() + 1);
  const auto argument = std::ranges::find(action.Arguments, name, &ArgumentDefinition::Name);
  // The method's own arguments come first, so "timeout" sets the time limit only if the method has
  // no argument of that name.
  if (argument != action.Arguments.end()) {
    call.Arguments.push_back({argument->ArgumentId, value});
  } else if (name == "timeout") {
    // The flag is separate from the number because a timeout of 0 has a meaning of its own: the
    // script doesn't wait for the call.
    call.HasTimeout = true;
    call.Timeout = std::stof(value);
  } else {
    throw std::invalid_argument(nameAndValue);
  }
}

SequenceItemId ScriptTest::AddActionCall(const std::string& scriptLine) {
  // Words are separated by spaces, so a value can't contain one.
  std::istringstream words(scriptLine);
  std::string actionName;
  words >> actionName;
  const ActionMetadata action = FindAction(actionName);
  ActionCallDefinition call{.SequenceItemId = ++nextId_, .ActionId = action.ActionId};
  for (std::string nameAndValue; words >> nameAndValue;) AddArgument(call, action, nameAndValue);
  RenoDatabase::Store(call);
  return {SequenceItemId::kActionCall, call.SequenceItemId};
}

void ScriptTest::PlayToEnd(const RunningCoroutine& runningScript) {
  // The limit of 1500 frames corresponds to 50 seconds at 30 frames per second. A script that
  // hangs makes the expectation below fail instead of blocking the test.
  for (int frame = 0; frame < 1500 && runningScript.Running(); ++frame) {
    if (auto* slide = FindScreenArguments<DialogueSlideIntent>("Dialogue")) slide->Wait->Continue();
    if (auto* dialog = FindScreenArguments<PlacementUpgradeDialogIntent>("LookChoice")) {
      // Takes the first of the offered designs, so the list must not be empty. In the case
      // "Choices", this turns the indices 2 and 1 back into 0.
      dialog->Result->Continue(dialog->UpgradeChoices.front().PlacementIndex);
      // An EmptyScreen doesn't close itself. If it stayed open, the next frame would answer the
      // same question again.
      Ui().Close("LookChoice");
    }
    stage->Step(1. / 30);
  }
  EXPECT_FALSE(runningScript.Running());
}

}  // namespace Vantorel::Museum
