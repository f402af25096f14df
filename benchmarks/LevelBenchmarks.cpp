// Measures the complete game in a level at 1280 x 720. A simulated player taps the objects.

#include <benchmark/benchmark.h>

#include <thread>

#include "Session.h"
#include "engine/input/Input.h"
#include "hidden-object/core/state/GameSO.h"

using namespace Engine;
using namespace HiddenObject;
using App::SimulatedPlayer;

namespace {

constexpr std::chrono::microseconds kFrame{16'667};
constexpr int kFramesPerSecond = 60;

// The game at the start panel of a level with a time limit, the bonus bar, all boosters and ambient effects.
struct LevelSession : TemporaryDataFolder, GameSession {
  explicit LevelSession(PlayMode mode)
      : GameSession({.museum = false, .data = folder, .level = 31, .mode = mode}) {
    player.WaitForStartPanel();
  }
};

bool IsMoreThanOneObjectLeft() {
  return SimulatedPlayer::CountFoundObjects() + 1 < Shared<TotalAndFoundSO>().total;
}

void TapNextObject() {
  const auto objects = SimulatedPlayer::Level().ItemsToFind();
  if (objects.empty()) return;
  World::Current().Get<Input>().Press(objects.front()->HitRect().Centre());
  World::Current().Get<Input>().Release(objects.front()->HitRect().Centre());
}

// The simulated player finds one object per second, until one is left. Limits: update, layout and batching
// take at most 1 ms (median) and 3 ms (99th percentile), a whole frame 16 ms (median), and the process uses
// at most 300 MB.
void LevelFrames(benchmark::State& state, PlayMode mode) {
  LevelSession session(mode);
  session.player.StartLevel();
  FrameTimes times;
  for (auto _ : state) {
    for (int frame = 1; IsMoreThanOneObjectLeft(); ++frame) {
      const bool isSecondOver = frame % kFramesPerSecond == 0;
      if (isSecondOver) TapNextObject();
      times.RunFrameAndMeasure(session);
    }
  }
  times.Report(state);
  state.counters["MB"] = PeakProcessMemoryMegabytes();
}
BENCHMARK_CAPTURE(LevelFrames, normal, PlayMode::NORMAL)->Unit(benchmark::kSecond)->Iterations(1);
BENCHMARK_CAPTURE(LevelFrames, night, PlayMode::NIGHT)->Unit(benchmark::kSecond)->Iterations(1);

// Plays one level after the other, with different pictures, from the start panel to the result panel. Limit:
// the process uses at most 300 MB.
void ConsecutiveLevels(benchmark::State& state) {
  LevelSession session(PlayMode::NORMAL);
  const auto waitAndDraw = [&](double seconds) {
    session.player.Wait(seconds);
    session.DrawFrame();
  };
  for (auto _ : state) {
    waitAndDraw(1);
    session.player.StartLevel();
    waitAndDraw(1);
    session.player.FindAllObjects();
    waitAndDraw(5);
    SimulatedPlayer::Level().loadNextLevel();
    waitAndDraw(0.5);
    session.player.WaitForStartPanel();
  }
  state.counters["MB"] = PeakProcessMemoryMegabytes();
}
BENCHMARK(ConsecutiveLevels)->Unit(benchmark::kSecond)->Iterations(24);

// Leaves the open level and starts to load the next one. Returns the time at which the last frame of the open
// level began. The loading screen covers the level by then.
Timer::time_point StartLoadingNextLevel(GameSession& session) {
  const Ref<HOGGame> previousLevel = SimulatedPlayer::Level();
  previousLevel->loadNextLevel();
  Timer::time_point lastFrameOfLevel;
  while (previousLevel) {
    lastFrameOfLevel = Timer::now();
    session.UpdateFrame();
  }
  return lastFrameOfLevel;
}

void DrawAtNormalSpeedUntilLevelIsLoaded(GameSession& session) {
  while (SimulatedPlayer::Level().CurrentPhase() != SimulatedPlayer::Phase::StartPanel) {
    const auto frameStart = Timer::now();
    session.UpdateFrame();
    session.DrawFrame();
    std::this_thread::sleep_until(frameStart + kFrame);
  }
}

// Measures the time from the moment when the loading screen covers everything until the level is ready behind
// it. The files of the level are already on the disk. Limit: 1500 ms.
void LevelLoading(benchmark::State& state) {
  LevelSession session(PlayMode::NORMAL);
  for (auto _ : state) {
    const Timer::time_point loadingStart = StartLoadingNextLevel(session);
    DrawAtNormalSpeedUntilLevelIsLoaded(session);
    const std::chrono::duration<double> loadingTime = Timer::now() - loadingStart;
    state.SetIterationTime(loadingTime.count());
    session.player.WaitForStartPanel();
  }
}
BENCHMARK(LevelLoading)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

}  // namespace
