// Measures frame times, launch times and memory usage of the complete game at 1280 x 720. The save belongs to
// a player who has completed the whole story except its last task.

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

constexpr char kContinueButtonInMenu[] = "MainMenu/Buttons/Continue",
               kNextLevelButtonInMuseum[] = "NextLevel";
constexpr int kLevel = 31;

// Changes the settings so that the game starts at the last task of the story. The game completes all earlier
// tasks by itself during the launch.
void CompleteAllTasksBeforeLastAtLaunch(MetagameSettings& settings) {
  settings.FastDevLaunch = settings.AutoStart = settings.FastForwardEnabled = true;
  settings.AutoDownloadAllSpritesheets = true;
  const TaskDefinition& lastTask = settings.RenovationGameData()->Tasks.back();
  settings.FastForwardToTask = lastTask.TaskId;
  constexpr int kStopBeforeTask = -1;
  settings.TaskSubStep = kStopBeforeTask;
}

// A temporary data folder with the save of a player who has completed all tasks of the story except the last
// one.
struct AlmostFinishedGame : TemporaryDataFolder {
  AlmostFinishedGame() {
    GameSession session(settings);
    CompleteAllTasksBeforeLastAtLaunch(MetagameSettings::Current());
    const auto isMuseumLaunched = [] { return MetagameCore::Current()->Completed; };
    session.player.ReactToScreensUntil("the launch", isMuseumLaunched);
    HiddenObject::metagame::Api::SetLevel(kLevel);
    Progression::CommitSave();
    session.player.ReactToScreensUntilIdle();
  }

  const App::Settings settings{.data = folder};
};

void StartWalk(WorldCharacterManager& characters, CharacterId id, Vec3 destination) {
  characters.StartRoutine(characters.WalkToCoroutine(id, destination, /*maxDuration=*/60,
                                                     /*normalizedSpeed=*/1, /*teleportStartWalkTime=*/0,
                                                     /*teleportEndWalkTime=*/0));
}

// Lets twelve characters walk through the lobby, twice as many as are usually visible between two tasks. A
// character who has arrived at one side walks back to the other side.
void SendIdleCharactersWalking(WorldCharacterManager& characters) {
  constexpr int kWalkers = 12, kParallelPaths = 6;
  for (const auto& character :
       MetagameSettings::Current().RenovationGameData()->Characters | std::views::take(kWalkers)) {
    const CharacterId id = character.CharacterId;
    const float pathZ = static_cast<float>(id.number % kParallelPaths) - 3;
    const Vec3 westEnd{-4, 0, pathZ}, eastEnd{4, 0, pathZ};
    characters.EnsureCharacterSpawned(id, westEnd, /*fadeIn=*/false, /*movePositionIfSpawnedAlready=*/false,
                                      /*fixToNavmesh=*/true);
    if (!characters.IsCharacterIdle(id)) continue;
    const bool isInWest = characters.GetPosition(id).x < 0;
    StartWalk(characters, id, isInWest ? eastEnd : westEnd);
  }
}

// Moves the camera once around the museum at the smallest zoom, while twelve characters walk. Limits: update,
// culling and sorting take at most 1.5 ms (median) and 4 ms (99th percentile). The main thread needs at most
// 2.5 ms per frame in all (median), and at most 8 ms in every frame except the first one. A whole frame takes
// at most 16 ms (median), and the process uses at most 350 MB.
void MuseumFrames(benchmark::State& state) {
  constexpr int kFrames = 400;
  constexpr float kCameraCircleRadius = 12;
  const AlmostFinishedGame gameWithFurnishedMuseum;
  GameSession session(gameWithFurnishedMuseum.settings);
  session.player.ReactToScreensUntilIdle();
  const MuseumSystems& museum = *MetagameCore::Current();
  museum.Camera->SetZoomLevel(0);
  session.player.Wait(2);
  FrameTimes times;
  for (auto _ : state) {
    for (int frame = 0; frame < kFrames; ++frame) {
      const float angle = glm::two_pi<float>() * static_cast<float>(frame) / kFrames;
      const Vec3 pointOnCircle = kCameraCircleRadius * Vec3(std::cos(angle), 0, std::sin(angle));
      museum.Camera->SetPosition(pointOnCircle, /*instant=*/false);
      SendIdleCharactersWalking(*museum.CharacterManager);
      times.RunFrameAndMeasure(session);
    }
  }
  times.Report(state);
  state.counters["walking"] = static_cast<double>(museum.CharacterManager->GetSpawnedCharacters().size());
  state.counters["MB"] = PeakProcessMemoryMegabytes();
}
BENCHMARK(MuseumFrames)->Unit(benchmark::kSecond)->Iterations(1);

// Measures the time until the first frame of the main menu (limit: 1500 ms), and from there until the first
// frame of the museum (limit: 1000 ms). The game's clock runs faster here, so animations and pauses don't
// count.
void MuseumLaunch(benchmark::State& state) {
  const AlmostFinishedGame gameWithFurnishedMuseum;
  for (auto _ : state) {
    auto start = Timer::now();
    GameSession session(gameWithFurnishedMuseum.settings);
    session.player.WaitFor(kContinueButtonInMenu, 60);
    session.DrawFrame();
    state.counters["ms to the menu"] += MillisecondsSince(start);

    start = Timer::now();
    session.player.Press(kContinueButtonInMenu);
    session.player.WaitFor(kNextLevelButtonInMuseum, 60);
    session.DrawFrame();
    state.counters["ms to the museum"] += MillisecondsSince(start);
  }
  for (auto& [name, sum] : state.counters) sum.flags = benchmark::Counter::kAvgIterations;
  state.counters["MB"] = PeakProcessMemoryMegabytes();
}
BENCHMARK(MuseumLaunch)->Unit(benchmark::kSecond)->Iterations(3);

void DrawEachNewScreenOnce(GameSession& session) {
  session.player.callbackBeforeReaction =
      [&session, lastDrawnScreen = std::string()](const std::string& visibleScreen) mutable {
        if (visibleScreen == lastDrawnScreen) return;
        lastDrawnScreen = visibleScreen;
        session.DrawFrame();
      };
}

// Plays 20 levels and returns to the museum each time. Limits: the process never uses more than 430 MB, and
// only a little more after the twentieth level than after the fifth.
void MemoryAfterManyLevels(benchmark::State& state) {
  const AlmostFinishedGame gameWithFurnishedMuseum;
  GameSession session(gameWithFurnishedMuseum.settings);
  DrawEachNewScreenOnce(session);
  session.player.ReactToScreensUntilIdle();
  int playedLevels = 0;
  for (auto _ : state) {
    session.player.PlayNextLevel();
    session.DrawFrame();
    ++playedLevels;
    if (playedLevels == 5) state.counters["MB after 5"] = ProcessMemoryMegabytes();
    if (playedLevels == 20) state.counters["MB after 20"] = ProcessMemoryMegabytes();
  }
  state.counters["MB"] = PeakProcessMemoryMegabytes();
}
BENCHMARK(MemoryAfterManyLevels)->Unit(benchmark::kSecond)->Iterations(20);

}  // namespace
