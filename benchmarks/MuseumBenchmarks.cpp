// The real game at 1280 x 720, for a player who has restored the whole museum.

#include "Session.h"
#include "hidden-object/core/player/Api.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/save/Progression.h"
#include "museum/launch/MetagameCore.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/characters/WorldCharacterManager.h"

using namespace Engine;
using namespace Vantorel::Museum;

namespace {

constexpr char kContinue[] = "MainMenu/Buttons/Continue";
constexpr int kLevel = 31;

// A data folder with the save of that player.
struct FinishedStory : ScratchFolder {
  FinishedStory() {
    Session session(settings);
    MetagameSettings& museum = MetagameSettings::Current();
    museum.FastDevLaunch = museum.AutoStart = museum.FastForwardEnabled = true;
    museum.AutoDownloadAllSpritesheets = true;
    museum.FastForwardToTask = museum.RenovationGameData()->Tasks.back().TaskId;
    museum.TaskSubStep = -1;
    session.player.AnswerUntil("the launch", [] { return MetagameCore::Current()->Completed; });
    HiddenObject::metagame::Api::SetLevel(kLevel);
    Progression::Commit();
    session.player.AwaitRest();
  }

  const App::Settings settings{.data = folder};
};

// A dozen people, twice as many as come into the picture between tasks. Whoever has arrived sets out for the
// other side of the lobby.
void KeepWalking(WorldCharacterManager& cast) {
  constexpr int kWalkers = 12;
  for (const auto& character :
       MetagameSettings::Current().RenovationGameData()->Characters | std::views::take(kWalkers)) {
    const CharacterId id = character.CharacterId;
    const float lane = static_cast<float>(id.number % 6) - 3;
    cast.EnsureCharacterSpawned(id, {-4, 0, lane}, false, false, true);
    if (!cast.IsCharacterIdle(id)) continue;
    const Vec3 goal{cast.GetPosition(id).x < 0 ? 4 : -4, 0, lane};
    cast.StartRoutine(cast.WalkToCoroutine(id, goal, 60, 1, 0, 0));
  }
}

// Once round the rooms at the farthest zoom, with a dozen people walking. Update, culling and sorting must
// take at most 1.5 ms (median) and 4 ms (99th percentile), the main thread 2.5 ms in all (median) and never
// more than 8 ms after the first frame, the whole frame 16 ms (median), and the process 350 MB.
void FramesOfTheMuseum(benchmark::State& state) {
  constexpr int kFrames = 400;
  constexpr float kRadius = 12;
  const FinishedStory story;
  Session session(story.settings);
  session.player.AwaitRest();
  const MuseumSystems& museum = *MetagameCore::Current();
  museum.Camera->SetZoomLevel(0);
  session.player.Wait(2);
  FrameTimes times;
  for (auto _ : state) {
    for (int frame = 0; frame < kFrames; ++frame) {
      const float turn = glm::two_pi<float>() * static_cast<float>(frame) / kFrames;
      museum.Camera->SetPosition(kRadius * Vec3(std::cos(turn), 0, std::sin(turn)), false);
      KeepWalking(*museum.CharacterManager);
      times.Measure(session);
    }
  }
  times.Report(state);
  state.counters["walking"] = static_cast<double>(museum.CharacterManager->GetSpawnedCharacters().size());
  state.counters["MB"] = MostResidentMegabytes();
}
BENCHMARK(FramesOfTheMuseum)->Unit(benchmark::kSecond)->Iterations(1);

// Up to the first picture of each; waits and animations go by unseen. At most 1500 ms to the menu, and 1000
// ms from there to the museum.
void MuseumLaunch(benchmark::State& state) {
  const FinishedStory story;
  for (auto _ : state) {
    auto start = Timer::now();
    Session session(story.settings);
    session.player.WaitFor(kContinue, 60);
    session.Draw();
    state.counters["ms to the menu"] += MillisecondsSince(start);

    start = Timer::now();
    session.player.Press(kContinue);
    session.player.WaitFor("NextLevel", 60);
    session.Draw();
    state.counters["ms to the museum"] += MillisecondsSince(start);
  }
  for (auto& [name, sum] : state.counters) sum.flags = benchmark::Counter::kAvgIterations;
  state.counters["MB"] = MostResidentMegabytes();
}
BENCHMARK(MuseumLaunch)->Unit(benchmark::kSecond)->Iterations(3);

// At most 430 MB at any time, and little more after the twentieth trip than after the fifth.
void TripsToALevel(benchmark::State& state) {
  const FinishedStory story;
  Session session(story.settings);
  std::string drawn;
  session.player.beforeAnswering = [&](const std::string& screen) {
    if (std::exchange(drawn, screen) != screen) session.Draw();
  };
  session.player.AwaitRest();
  int trips = 0;
  for (auto _ : state) {
    session.player.PlayNextLevel();
    session.Draw();
    if (++trips == 5) state.counters["MB after 5"] = ResidentMegabytes();
  }
  state.counters["MB after 20"] = ResidentMegabytes();
  state.counters["MB"] = MostResidentMegabytes();
}
BENCHMARK(TripsToALevel)->Unit(benchmark::kSecond)->Iterations(20);

}  // namespace
