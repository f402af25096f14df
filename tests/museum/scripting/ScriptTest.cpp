#include "museum/scripting/ScriptTest.h"

#include "engine/routines/Background.h"
#include "museum/scripting/furniture/FurnitureChangeManager.h"

namespace Vantorel::Museum {
namespace {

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

std::vector<ActionMetadata> DescribeAllScriptMethods() {
  std::vector<ActionMetadata> actions;
  for (const MethodScopeDescriptor& scope : SequenceExecutor::GetImplementedMethods()) {
    for (const FullMethodDescriptor& method : scope.Methods) {
      auto& action = actions.emplace_back(
          ActionMetadata{int(actions.size()), method.Name, method.Scope, method.MethodId});
      for (const auto& argument : method.Arguments) {
        const int argumentId = int(action.Arguments.size());
        const std::string& argumentName = argument.EngineId;
        action.Arguments.push_back({argumentId, argumentName});
      }
    }
  }
  return actions;
}

RenoJsonContainer MakeMuseumWithStory() {
  const ObjectId exhibitWithWaypoint = Sample::kSlidingExhibit;
  RenoJsonContainer content = Sample::MakeMuseumContent();
  const RenoJsonContainer story = MakeSampleStory();
  content.Tasks = story.Tasks;
  content.TaskGroups = story.TaskGroups;
  content.RewardTaskGroups = story.RewardTaskGroups;
  content.AssetGroups = story.AssetGroups;
  content.Characters = story.Characters;
  content.Characters[0].Animations = {{1, "Clap"}};
  for (const TaskDefinition& task : story.Tasks) content.SequenceData.Sequences.push_back({task.SequenceId});
  content.ActionsMetadata = DescribeAllScriptMethods();
  content.Waypoints = {{.WaypointId = 1, .Position = {1, 0, -3}},
                       {.WaypointId = 2, .Position = {1.5f, 0, 1}},
                       {.WaypointId = 3,
                        .Position = {1.5f, 0, 0},
                        .ParentObjectId = exhibitWithWaypoint,
                        .IsDefaultObjectWaypoint = true}};
  ObjectDefinition& exhibit =
      *std::ranges::find(content.Objects, exhibitWithWaypoint, &ObjectDefinition::ObjectId);
  exhibit.ObjectWaypointIds = {3};
  content.ObjectGroups = {{.ObjectGroupId = 1,
                           .Name = "Row",
                           .ObjectIds = {Sample::kFirstExhibit, Sample::kSecondExhibit},
                           .IsUpgradeGroup = true}};
  return content;
}

}  // namespace

void ScriptTest::CreateMuseum() {
  RegisterUiComponents();
  Modelling::RegisterModellingComponents();
  RegisterAssetComponents();
  RegisterWorldComponents();
  RegisterScriptingComponents();
  REGISTER_COMPONENTS(EmptyScreen)  // the screens of these tests
  RenoDatabase::Clear();
  RenoDatabase::RegisterData(std::make_shared<RenoJsonContainer>(MakeMuseumWithStory()));
  Template::FromText(kMuseumTemplate, "test")->Copy(stage->world.Scene());
  UsePlaceholderForAllCharacters();
  PreloadFurnitureAndLoadSave();
  if (HasFatalFailure()) return;
  CreateEmptyScreens();  // after the save is loaded, because loading would open the real download screen
  Progression::SetInGame(true);
  stage->Step();
  ASSERT_TRUE(stage->StepUntil([&] { return !stage->world.Get<Background>().IsBusy(); }));
}

void ScriptTest::UsePlaceholderForAllCharacters() {
  auto& templatesOfCharacters = Characters().CharacterDataDefinitions;
  templatesOfCharacters.resize(1);  // the first one is the placeholder itself
  for (const char* name : {"best-friend", "guard"})
    templatesOfCharacters.push_back({name, name, "museum/characters/placeholder"});
}

void ScriptTest::PreloadFurnitureAndLoadSave() {
  Executor().BuildingManager->SetDefaultRoomStates();
  const auto preloading = CoroutineDirector::StartCoroutine(Executor().Furnisher->PreloadCurrentSetup());
  ASSERT_TRUE(stage->StepUntil([&] { return !preloading.Running(); }));
  const bool isNewGame = !LoadSaveFileIfItExists();
  if (isNewGame)
    Characters().EnsureCharacterSpawned(kVoru, {1, 0, -3}, /*fadeIn=*/false,
                                        /*movePositionIfSpawnedAlready=*/true, /*fixToNavmesh=*/false);
  Executor().Furnisher->ApplyPreload();
}

// The screen is an EmptyScreen. Screens can be hidden during the story, such as the museum's buttons.
static UiElementRef AddEmptyScreen(const char* name, bool isHiddenDuringStory = false) {
  constexpr char kPanel[] = R"({"rect": {}, "components": [{"type": "EmptyScreen"}]})";
  return VtUserInterface::Instance()->Elements.emplace_back(
      std::make_shared<UiElement>(UiElement{.Name = name,
                                            .PanelPrefab = Template::FromText(kPanel, "test"),
                                            .Layer = UiDefinitions::Layers().front(),
                                            .NeedsCover = false,
                                            .IsUiDistraction = isHiddenDuringStory,
                                            .Singleton = true}));
}

void ScriptTest::CreateEmptyScreens() {
  Template::Load("ui/UserInterface")->Copy(stage->world.Scene());

  SequenceExecutor& scriptPlayer = Executor();
  scriptPlayer.BaseMetaUiElements = {AddEmptyScreen("MuseumButtons", /*isHiddenDuringStory=*/true)};
  scriptPlayer.SequenceStoryElement = AddEmptyScreen("Dialogue");
  scriptPlayer.SkipOverlayElement = AddEmptyScreen("Skip");
  scriptPlayer.UpgradesElement = AddEmptyScreen("LookChoice");
  auto& furnitureChanges = *scriptPlayer.Self().Get<FurnitureChangeManager>();
  furnitureChanges.CountdownElement = AddEmptyScreen("HoldCountdown");
  furnitureChanges.ObjectChoiceElement = AddEmptyScreen("ObjectChoice");
  for (const char* name : {"Note", "DayEnd", "MilestoneRewards"}) AddEmptyScreen(name);
  Ui().EnsureElementsAreRegistered();
  Ui().TriggerOpen("MuseumButtons");
}

SequenceId ScriptTest::StoreScript(const ScriptLines& lines) {
  SequenceDefinition sequence{SequenceId(++nextId_)};
  for (const std::string& line : lines) {
    if (line.starts_with("say ")) {
      RenoDatabase::Store(DialogueSlideDefinition{
          .SequenceItemId = ++nextId_, .LeftSideActorId = kVoru, .DialogueText = line.substr(4)});
      sequence.ChildSequenceItemIds.push_back({SequenceItemId::kDialogueSlide, nextId_});
    } else {
      sequence.ChildSequenceItemIds.push_back(StoreMethodCall(line));
    }
  }
  RenoDatabase::Store(sequence);
  return sequence.SequenceItemId;
}

// `name` consists of scope and method, such as "Character.WalkTo".
static ActionMetadata FindMethod(const std::string& name) {
  const auto methods = RenoDatabase::AllActionMetadatas();
  const auto fullName = [](const ActionMetadata& method) {
    return method.EngineScope + "." + method.EngineId;
  };
  const auto method = std::ranges::find(methods, name, fullName);
  if (method == methods.end()) throw std::invalid_argument(name);
  return *method;
}

SequenceItemId ScriptTest::StoreMethodCall(const std::string& scriptLine) {
  std::istringstream words(scriptLine);
  std::string methodName;
  words >> methodName;
  const ActionMetadata method = FindMethod(methodName);
  ActionCallDefinition call{.SequenceItemId = ++nextId_, .ActionId = method.ActionId};
  for (std::string nameAndValue; words >> nameAndValue;) {
    const std::string name = nameAndValue.substr(0, nameAndValue.find('=')),
                      value = nameAndValue.substr(name.size() + 1);
    const auto argument = std::ranges::find(method.Arguments, name, &ArgumentDefinition::Name);
    if (argument != method.Arguments.end()) {
      call.Arguments.push_back({argument->ArgumentId, value});
    } else if (name == "timeout") {
      call.HasTimeout = true;
      call.Timeout = std::stof(value);
    } else {
      throw std::invalid_argument(nameAndValue);
    }
  }
  RenoDatabase::Store(call);
  return {SequenceItemId::kActionCall, call.SequenceItemId};
}

void ScriptTest::PlayToEnd(const Zelbrook::Utils::CoroutinePlus& runningScript) {
  for (int frame = 0; frame < 1500 && runningScript.Running(); ++frame) {
    if (auto* slide = FindScreenArguments<DialogueSlideIntent>("Dialogue")) slide->Wait->Continue();
    if (auto* dialog = FindScreenArguments<PlacementUpgradeDialogIntent>("LookChoice")) {
      dialog->Result->Continue(dialog->UpgradeChoices.front().PlacementIndex);
      Ui().Close("LookChoice");
    }
    stage->Step(1. / 30);
  }
  EXPECT_FALSE(runningScript.Running());
}

}  // namespace Vantorel::Museum
