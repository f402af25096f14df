#include "app/GameTest.h"
#include "engine/canvas/RawImage.h"
#include "engine/routines/Background.h"
#include "engine/scene/World.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Restoring.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/tasks/TaskRunner.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/sound/MetagameMusicManager.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {
namespace {

namespace fs = std::filesystem;
using namespace Engine;
using ScriptContext::Characters;
using ScriptContext::Executor;

const RenoJsonContainer& Story() {
  return *MetagameSettings::Current().RenovationGameData();
}

// Returns the index of an object's current design. For furniture, finds the design that is visible. Walls and
// floors have no ObjectVisuals, so their index is read from the RenoDatabase.
int ShownDesignIndex(ObjectId objectId) {
  const ObjectVisuals* visuals = Executor().Furnisher->FindVisuals(objectId);
  if (!visuals) return RenoDatabase::ObjectDefinition(objectId)->CurrentPlacementIndex;
  const auto isShown = [](const auto& design) { return design && design->Self().IsActive(); };
  return static_cast<int>(std::ranges::find_if(visuals->Placements, isShown) - visuals->Placements.begin());
}

Json DescribeCharacter(CharacterId id) {
  const Vec3 position = Characters().GetPosition(id);
  return {{"x", position.x}, {"z", position.z}, {"does", Characters().GetAnimationState(id)}};
}

Json DescribeMuseum() {
  auto availableTasks = TaskManager::GetAvailableTaskIds();
  std::ranges::sort(availableTasks);
  Json museum{{"open", ToJson(availableTasks)},
              {"player", BalanceManager::PlayerName()},
              {"music", MetagameMusicManager::CurrentMusicPoolId()}};
  for (const ObjectDefinition& object : Story().Objects)
    museum["looks"][object.Name] = ShownDesignIndex(object.ObjectId);
  const MuseumBuildingManager& building = *MetagameCore::Current()->BuildingManager;
  for (const auto& room : building.Rooms) museum[room->RoomId] = ToJson(room->State());
  for (const CharacterId id : Characters().GetSpawnedCharacterIds())
    museum["people"][RenoDatabase::CharacterDefinition(id)->Name] = DescribeCharacter(id);
  return museum;
}

float DistanceBetween(const Json& person, const Json& otherPerson) {
  return std::hypot(person["x"].get<float>() - otherPerson["x"].get<float>(),
                    person["z"].get<float>() - otherPerson["z"].get<float>());
}

// Returns the differences between two descriptions of the museum. Ignores small distances between characters'
// positions, because they step aside for each other.
Json Differences(Json before, const Json& after) {
  constexpr float kLongestStepAside = 2.5f;
  for (auto& [name, person] : before["people"].items()) {
    const Json now = after["people"].value(name, Json());
    const bool hasOnlySteppedAside = !now.is_null() && DistanceBetween(person, now) <= kLongestStepAside;
    if (!hasOnlySteppedAside) continue;
    person["x"] = now["x"];
    person["z"] = now["z"];
  }
  return Json::diff(before, after);
}

// Plays the museum's whole story. If QUORVANE_PICTURES is set, screenshots of the dialogues and most other
// screens are saved.
class WholeStory : public GameTest {
 protected:
  enum class PlayStyle { Reading, Skipping };

  struct Checkpoint {
    std::string task, save;
    fs::path data;  // a copy of the player's data folder
    Json museum;
  };

  WholeStory() { settings.museum = true; }

  // Plays all tasks as a new player. Makes a checkpoint whenever a task is over and the game waits for the
  // player.
  std::vector<Checkpoint> PlayToTheEnd(PlayStyle style) {
    const fs::path checkpointFolder = folder / (style == PlayStyle::Skipping ? "skipping" : "reading");
    settings.data = checkpointFolder / "data";
    Start();
    player->skipScripts = style == PlayStyle::Skipping;
    if (!savesPictures) MetagameSettings::Current().MetagameSpeed = kFastSpeed;
    RecordEachScreen();
    player->ReactToScreensUntilIdle();
    KeepIdleCharactersInPlace();
    std::vector<Checkpoint> checkpoints;
    while (!TaskManager::AvailableTasks().empty()) {
      BalanceManager::TryGetCurrency("star")->SetCurrentBalance(kHighestTaskPrice);
      if (!player->DoNextTask()) throw std::runtime_error("No task could be done");
      checkpoints.push_back(MakeCheckpoint(checkpointFolder / std::to_string(checkpoints.size())));
    }
    return checkpoints;
  }

  // Calls RecordScreen before the simulated player reacts to a screen.
  void RecordEachScreen() {
    player->callbackBeforeReaction = [this](const std::string& screen) { RecordScreen(screen); };
  }

  // Disables chatter, short scripts that idle characters play between tasks. So the characters don't walk
  // away from their saved positions.
  static void KeepIdleCharactersInPlace() { ChatterChecker::Current()->SetEnabled(false); }

  // Waits until the game is saved, and copies the player's data to this folder.
  Checkpoint MakeCheckpoint(const fs::path& copyOfData) {
    WaitUntilCharactersAreIdle();
    player->WaitUntil("the save to be in its file",
                      [] { return !World::Current().Get<Background>().HasUnfinishedJobs(); });
    fs::copy(settings.data, copyOfData, fs::copy_options::recursive);
    return {.task = TaskRunner::LastExecutedTask().Name,
            .save = ReadText(DataFolder() / "progress.json").value(),
            .data = copyOfData,
            .museum = DescribeMuseum()};
  }

  void WaitUntilCharactersAreIdle() {
    player->Wait(1);  // a character may still have to put a tool away
    player->WaitUntil("all characters to be idle", [] {
      return std::ranges::all_of(Characters().GetSpawnedCharacterIds(),
                                 [](CharacterId id) { return Characters().IsCharacterIdle(id); });
    });
  }

  // Plays all chatters (short dialogues) of the story. The characters talk at the same time, because
  // otherwise the test would take an hour.
  void PlayAllChatter() {
    ChattersByCharacter remainingChatters;
    for (const ChatterDefinition& chatter : Story().ChatterDefinitions)
      remainingChatters[chatter.CharacterId].push_back(chatter.ChatterId);
    const auto continueChatters = [&] {
      if (HaveAllFinished(remainingChatters)) return true;
      StartNextChatters(remainingChatters);
      return false;
    };
    player->WaitUntil("the chatter", continueChatters, 3600);
  }

  using ChattersByCharacter = std::map<CharacterId, std::vector<ChatterId>>;

  static bool HaveAllFinished(const ChattersByCharacter& remainingChatters) {
    return std::ranges::all_of(remainingChatters, [](const auto& characterAndChatters) {
      const auto& [character, chatters] = characterAndChatters;
      return chatters.empty() && !ChatterChecker::Current()->IsCharacterRunningChatter(character);
    });
  }

  // Starts the next remaining chatter (a short background conversation) of each character who isn't playing
  // one.
  static void StartNextChatters(ChattersByCharacter& remainingChatters) {
    ChatterChecker& chatterPlayer = *ChatterChecker::Current();
    for (auto& [character, chatters] : remainingChatters) {
      if (chatters.empty() || chatterPlayer.IsCharacterRunningChatter(character)) continue;
      chatterPlayer.ExecuteChatter(chatters.back());
      chatters.pop_back();
    }
  }

  // Returns false if the character would speak at a place where furniture hides the character.
  static bool IsSpeakerVisible(const ChatterDefinition& chatter) {
    const auto info = ChatterChecker::GetChatterInfo(chatter.ChatterId);
    const CharacterInstance* speaker = Characters().GetCharacterVisuals(chatter.CharacterId);
    return !speaker || !info.IsSpoken || std::ranges::none_of(info.Walks, [&](const auto& walk) {
      return speaker->IsHiddenByFurnitureAt(
          RenoDatabase::GlobalPosition(*RenoDatabase::WaypointDefinition(walk.second)));
    });
  }

  static void ExpectSpeakersVisible() {
    for (const ChatterDefinition& chatter : Story().ChatterDefinitions)
      EXPECT_TRUE(IsSpeakerVisible(chatter)) << chatter.Name;
  }

  void RecordScreen(const std::string& screen) {
    seenScreens.insert(screen);
    if (screen == "picture") WaitForPhotograph("FullscreenImage/Sheet/Picture");
    if (screen == "newspaper") WaitForPhotograph("Newspaper/Sheet/Photograph/Picture");
    if (!savesPictures || HiddenObject::HOGGame::Instance() || screen == "tasks" || player->skipScripts)
      return;
    player->Wait(screen == "dialogue" || screen == "chatter" ? 0.8 : 0);
    player->TakePicture(fmt::format("{:03}-{:03}-{}", TaskManager::CompletedTaskCount(), ++pictures, screen));
  }

  void WaitForPhotograph(const std::string& name) {
    player->WaitUntil(name, [&] {
      const RectNode* photograph = player->Find(name);
      return photograph && photograph->Get<RawImage>()->texture;
    });
  }

  void LaunchFrom(const Checkpoint& checkpoint) {
    settings.data = checkpoint.data;
    Start();
    player->ReactToScreensUntil("the launch", [] { return MetagameCore::Current()->Completed; });
    ChatterChecker::Current()->SetEnabled(false);
  }

  // Removes objects from the save if only scripts, and not the player, can change their design. The
  // game must then treat them like objects that were added after the save was made, and find their designs in
  // the scripts of the completed tasks.
  static void RemoveObjectsThatOnlyScriptsChange(SaveFile& save) {
    std::vector<ObjectId>& objects = save.ObjectActivePlacementsKeys;
    std::vector<int>& designs = save.ObjectActivePlacementsValues;
    for (auto i = std::ssize(objects); i-- > 0;) {
      const size_t designCount = RenoDatabase::ObjectDefinition(objects[i])->Placements.size();
      const bool canPlayerChooseDesign = designCount != 2;
      if (canPlayerChooseDesign) continue;
      objects.erase(objects.begin() + i);
      designs.erase(designs.begin() + i);
    }
  }

  // Loads a save into the running game, which is faster than a restart.
  void Restore(const Checkpoint& checkpoint) {
    SaveFile save = ParsedSave::FromText(checkpoint.save, checkpoint.task).save.value();
    RemoveObjectsThatOnlyScriptsChange(save);
    Characters().Clear();
    TaskManager::Reset();
    const auto restoring = Zelbrook::Utils::CoroutineDirector::StartCoroutine(RestoreSave(std::move(save)));
    player->ReactToScreensUntil("the save", [&] { return !restoring.Running(); });
    TaskManager::BeginTaskGroupImmediate(Story().TaskGroups.front());
    player->Wait(0.1);
  }

  static constexpr int kHighestTaskPrice = 5;
  static constexpr float kFastSpeed = 3;
  const bool savesPictures = std::getenv("QUORVANE_PICTURES");
  std::set<std::string> seenScreens;
  int pictures = 0;
};

TEST_F(WholeStory, LoadingOrSkippingLeadsToTheSameMuseum) {
  const std::vector<Checkpoint> checkpoints = PlayToTheEnd(PlayStyle::Reading);
  EXPECT_EQ(TaskManager::CompletedTaskCount(), std::ssize(Story().Tasks));
  EXPECT_THAT(seenScreens, testing::IsSupersetOf({"film", "first-lesson", "name", "download", "newspaper",
                                                  "picture", "the-end"}));
  EXPECT_TRUE(std::ranges::all_of(Story().Models, [](const ModelDefinition& model) {
    return model.MeshAssetId <= 0 || BundledAssets::FindSprite(model.TextureAssetId);
  })) << "some furniture has no picture although its asset pack is installed";
  ExpectSpeakersVisible();
  PlayAllChatter();
  ASSERT_THAT(reports, testing::IsEmpty());

  for (bool isMorning = true; const Checkpoint& checkpoint : checkpoints) {
    std::exchange(isMorning, checkpoint.task == "End the Day") ? LaunchFrom(checkpoint) : Restore(checkpoint);
    ASSERT_EQ(Differences(checkpoint.museum, DescribeMuseum()), Json::array()) << "after " << checkpoint.task;
    ASSERT_THAT(reports, testing::IsEmpty()) << "after " << checkpoint.task;
    // Check again that furniture doesn't hide the characters who speak. At this point of the story, the
    // garden still contains a thistle that could hide one of them.
    if (checkpoint.task == "Prepare for the opening") ExpectSpeakersVisible();
  }

  seenScreens.clear();
  const std::vector<Checkpoint> skipped = PlayToTheEnd(PlayStyle::Skipping);
  EXPECT_THAT(seenScreens,
              testing::AllOf(testing::Contains("skip"), testing::Not(testing::Contains("dialogue"))));
  ASSERT_EQ(skipped.size(), checkpoints.size());
  for (size_t i = 0; i < checkpoints.size(); ++i)
    EXPECT_EQ(Differences(checkpoints[i].museum, skipped[i].museum), Json::array())
        << "after skipping " << checkpoints[i].task;
}

}  // namespace
}  // namespace Vantorel::Museum
