#include "app/GameTest.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskLife.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/Stagecraft.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/sound/MetagameMusicManager.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using Stagecraft::Characters;
using Stagecraft::Executor;

const RenoJsonContainer& Story() {
  return *MetagameSettings::Current().RenovationGameData();
}

// Furniture is asked what it shows; walls and floors have only their record.
int ShownLook(int objectId) {
  const ObjectVisuals* visuals = Executor().Furnisher->VisualsOf(objectId);
  if (!visuals) return RenoDatabase::ObjectDefinition(objectId)->CurrentPlacementIndex;
  const auto isShown = [](const auto& look) { return look && look->Self().IsActive(); };
  return static_cast<int>(std::ranges::find_if(visuals->Placements, isShown) - visuals->Placements.begin());
}

Json MuseumAsItIs() {
  auto open = TaskManager::GetAvailableTaskIds();
  std::ranges::sort(open);
  Json museum{{"open", open},
              {"player", BalanceManager::PlayerName()},
              {"music", MetagameMusicManager::CurrentMusicPoolId()}};
  for (const ObjectDefinition& object : Story().Objects) museum["looks"][object.Name] = ShownLook(object.ObjectId);
  for (const auto& room : Executor().BuildingManager->Rooms) museum[room->RoomId] = ToJson(room->State());
  for (const int id : Characters().GetSpawnedCharacterIds()) {
    const Vec3 place = Characters().GetPosition(id);
    const auto distance = [&](const WaypointDefinition& to) { return glm::distance(place, Vec3(to.Position)); };
    museum[RenoDatabase::CharacterDefinition(id)->Name] = {
        std::ranges::min(Story().Waypoints, {}, distance).Name, Characters().GetAnimationState(id)};
  }
  return museum;
}

// With QUORVANE_PICTURES, every line and screen of the story leaves a picture.
class WholeStory : public GameTest {
 protected:
  struct Stop {
    std::string task;
    std::filesystem::path data;
    Json museum;
  };

  WholeStory() { settings.museum = true; }

  std::vector<Stop> PlayToTheEnd() {
    Start();
    driver->beforeAnswering = [this](const std::string& screen) { Watch(screen); };
    driver->AwaitRest();
    std::vector<Stop> stops;
    while (!TaskManager::AvailableTasks().empty()) {
      BalanceManager::TryGetCurrency("star")->SetCurrentBalance(kDearestTask);
      if (!driver->DoTask()) throw std::runtime_error("No task could be done");
      Watch("rest");
      const auto copy = folder / std::to_string(stops.size());
      std::filesystem::copy(settings.data, copy, std::filesystem::copy_options::recursive);
      stops.push_back({TaskLife::LastExecutedTask().Name, copy, MuseumAsItIs()});
    }
    return stops;
  }

  void Watch(const std::string& screen) {
    seen.insert(screen);
    if (!std::getenv("QUORVANE_PICTURES") || HiddenObject::HOGGame::Instance() || screen == "tasks") return;
    driver->Wait(screen == "dialogue" ? 0.8 : 0);
    driver->TakePicture(fmt::format("{:03}-{:03}-{}", TaskManager::CompletedTaskCount(), ++pictures, screen));
  }

  Json MuseumOf(const std::filesystem::path& data) {
    settings.data = data;
    Start();
    driver->AnswerUntil("the launch", [] { return MetagameCore::Current()->Completed; });
    return MuseumAsItIs();
  }

  static constexpr int kDearestTask = 5;
  std::set<std::string> seen;
  int pictures = 0;
};

TEST_F(WholeStory, PlaysToItsEndAndEverySaveShowsTheSameMuseum) {
  const std::vector<Stop> stops = PlayToTheEnd();
  EXPECT_EQ(TaskManager::CompletedTaskCount(), std::ssize(Story().Tasks));
  EXPECT_THAT(seen, testing::IsSupersetOf({"film", "first-lesson", "name", "download", "newspaper", "the-end"}));
  fmt::print(stderr,"PLAYED {} game s\n", GameClock().realNow);system("date");
  for (const Stop& stop : stops)
    EXPECT_EQ(Json::diff(stop.museum, MuseumOf(stop.data)), Json::array()) << "after " << stop.task;
}

}  // namespace
}  // namespace Vantorel::Museum
