#include "museum/scripting/ScriptTest.h"

#include "engine/routines/Background.h"
#include "museum/scripting/furniture/FurnitureChangeManager.h"

namespace Vantorel::Museum {
namespace {

constexpr char kMuseum[] = R"({ "name": "Museum", "place": {},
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

std::vector<ActionMetadata> AllActions() {
  std::vector<ActionMetadata> actions;
  for (const MethodScopeDescriptor& scope : SequenceExecutor::GetImplementedMethods()) {
    for (const FullMethodDescriptor& method : scope.Methods) {
      auto& action = actions.emplace_back(
          ActionMetadata{int(actions.size()), method.Name, method.Scope, method.MethodId});
      for (const auto& argument : method.Arguments)
        action.Arguments.push_back({int(action.Arguments.size()), argument.EngineId});
    }
  }
  return actions;
}

RenoJsonContainer Content() {
  RenoJsonContainer content = Sample::MakeContent();
  const RenoJsonContainer story = SmallStory();
  content.Tasks = story.Tasks;
  content.TaskGroups = story.TaskGroups;
  content.RewardTaskGroups = story.RewardTaskGroups;
  content.AssetGroups = story.AssetGroups;
  content.Characters = story.Characters;
  content.Characters[0].Animations = {{1, "Clap"}};
  for (const TaskDefinition& task : story.Tasks) content.SequenceData.Sequences.push_back({task.SequenceId});
  content.ActionsMetadata = AllActions();
  content.Waypoints = {{1, "", "", {1, 0, -3}},
                       {2, "", "", {1.5f, 0, 1}},
                       {3, "", "", {1.5f, 0, 0}, {}, Sample::kSlide, true}};
  std::ranges::find(content.Objects, Sample::kSlide, &ObjectDefinition::ObjectId)->ObjectWaypointIds = {3};
  content.ObjectGroups = {{1, "Row", {Sample::kDrop, Sample::kPop}, true}};
  return content;
}

}  // namespace

void ScriptTest::Open() {
  RegisterUiComponents();
  Modelling::RegisterModellingComponents();
  RegisterAssetComponents();
  RegisterWorldComponents();
  RegisterScriptingComponents();
  REGISTER_COMPONENTS(PlainScreen)
  RenoDatabase::Clear();
  RenoDatabase::RegisterData(std::make_shared<RenoJsonContainer>(Content()));
  Template::FromText(kMuseum, "test")->Copy(stage->world.Scene());
  // Keeps only the placeholder, because all characters of these tests look like it.
  Characters().CharacterDataDefinitions.resize(1);
  for (const char* name : {"best-friend", "guard"})
    Characters().CharacterDataDefinitions.push_back({name, name, "museum/characters/placeholder"});

  Executor().BuildingManager->SetDefaultRoomStates();
  const auto preloading = CoroutineDirector::StartCoroutine(Executor().Furnisher->PreloadCurrentSetup());
  ASSERT_TRUE(stage->StepUntil([&] { return !preloading.Running(); }));
  if (!Load()) Characters().EnsureCharacterSpawned(kVoru, {1, 0, -3}, false, true, false);
  Executor().Furnisher->ApplyPreload();
  MakeScreens();  // after Load, because otherwise Load would open the real download screen
  Progression::SetInGame(true);
  stage->Step();
  ASSERT_TRUE(stage->StepUntil([&] { return !stage->world.Get<Background>().IsBusy(); }));
}

void ScriptTest::MakeScreens() {
  Template::Load("ui/UserInterface")->Copy(stage->world.Scene());
  const auto screen = [](const char* name, bool givesWay = false) {
    return Ui().Elements.emplace_back(std::make_shared<UiElement>(UiElement{
        .Name = name,
        .PanelPrefab = Template::FromText(R"({"rect": {}, "components": [{"type": "PlainScreen"}]})", "test"),
        .Layer = UiDefinitions::Layers().front(),
        .NeedsCover = false,
        .IsUiDistraction = givesWay,
        .Singleton = true}));
  };
  Executor().BaseMetaUiElements = {screen("Bar", true)};
  Executor().SequenceStoryElement = screen("Lines");
  Executor().SkipOverlayElement = screen("Skip");
  Executor().UpgradesElement = screen("Looks");
  auto& change = *Executor().Self().Get<FurnitureChangeManager>();
  change.CountdownElement = screen("Ring");
  change.ObjectChoiceElement = screen("Which");
  for (const char* name : {"Note", "DayEnd", "MilestoneRewards"}) screen(name);
  Ui().EnsureElementsAreRegistered();
  Ui().TriggerOpen("Bar");
}

SequenceId ScriptTest::Write(const Lines& lines) {
  SequenceDefinition sequence{SequenceId(++nextId_)};
  for (const std::string& line : lines) {
    if (line.starts_with("say ")) {
      RenoDatabase::Store(DialogueSlideDefinition{
          .SequenceItemId = ++nextId_, .LeftSideActorId = kVoru, .DialogueText = line.substr(4)});
      sequence.ChildSequenceItemIds.push_back({SequenceItemId::kDialogueSlide, nextId_});
    } else {
      sequence.ChildSequenceItemIds.push_back(WriteCall(std::istringstream(line)));
    }
  }
  RenoDatabase::Store(sequence);
  return sequence.SequenceItemId;
}

SequenceItemId ScriptTest::WriteCall(std::istringstream words) {
  std::string method;
  words >> method;
  const auto actions = RenoDatabase::AllActionMetadatas();
  const auto action = std::ranges::find(actions, method,
                                        [](auto& other) { return other.EngineScope + "." + other.EngineId; });
  if (action == actions.end()) throw std::invalid_argument(method);

  ActionCallDefinition call{.SequenceItemId = ++nextId_, .ActionId = action->ActionId};
  for (std::string word; words >> word;) {
    const std::string name = word.substr(0, word.find('=')), value = word.substr(name.size() + 1);
    const auto argument = std::ranges::find(action->Arguments, name, &ArgumentDefinition::Name);
    if (argument != action->Arguments.end()) {
      call.Arguments.push_back({argument->ArgumentId, value});
    } else {
      call.HasTimeout = name == "timeout" ? true : throw std::invalid_argument(word);
      call.Timeout = std::stof(value);
    }
  }
  RenoDatabase::Store(call);
  return {SequenceItemId::kActionCall, call.SequenceItemId};
}

void ScriptTest::Finish(const Zelbrook::Utils::CoroutinePlus& running) {
  for (int frame = 0; frame < 1500 && running.Running(); ++frame) {
    if (auto* slide = On<DialogueSlideIntent>("Lines")) slide->Wait->Continue();
    if (auto* dialog = On<PlacementUpgradeDialogIntent>("Looks")) {
      dialog->Result->Continue(dialog->UpgradeChoices.front().PlacementIndex);
      Ui().Close("Looks");
    }
    stage->Step(1. / 30);
  }
  EXPECT_FALSE(running.Running());
}

}  // namespace Vantorel::Museum
