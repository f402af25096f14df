// The real game in a real level at 1280 x 720, played by taps.

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "app/Game.h"
#include "app/Player.h"
#include "engine/audio/Audio.h"
#include "engine/canvas/Canvases.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/render/Renderer.h"
#include "hidden-object/core/state/GameSO.h"

using namespace Engine;
using namespace HiddenObject;
using App::Player;

namespace {

using Timer = std::chrono::steady_clock;
using Milliseconds = std::chrono::duration<double, std::milli>;

constexpr std::chrono::microseconds kFrame{16'667};

// The game at the start panel of a level that has everything: clock, bonus bar, boosters and ambience.
struct Session {
  explicit Session(PlayMode mode)
      : game({.offscreen = true, .museum = false, .data = folder, .level = 31, .mode = mode, .seed = 1}) {
    // As on a player's device, sound is decoded beside the frames; without any device the frames would do it.
    setenv("ALSOFT_DRIVERS", "null", 1);
    World::Current().Get<Audio>().OpenDevice();
    player.AwaitStartPanel();
  }
  ~Session() { Delete(folder); }

  void Update() {
    World::Current().Step(1. / 60);
    World::Current().FinishFrame();
  }
  void Draw() {
    game.GetApplication().GetRenderer().Draw(World::Current().Get<Canvases>().GetDrawList(), 1280, 720);
    glFinish();
  }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / fmt::format("quorvane-benchmark-{}", getpid());
  ReportSink sink = SetReportSink([](Severity, const std::string&) {});
  App::Game game;
  Player player{game.GetApplication(), folder};
};

double Percentile(std::vector<double> times, size_t percent) {
  std::ranges::sort(times);
  return times[times.size() * percent / 100];
}

double MostResidentMegabytes() {
  std::ifstream status("/proc/self/status");
  double kilobytes = 0;
  for (std::string word; status >> word;) {
    if (word == "VmHWM:") status >> kilobytes;
  }
  return kilobytes / 1024;
}

// A find every second, until one thing is left. Update, layout and batching must take at most 1 ms (median)
// and 3 ms (99th percentile), the whole frame 16 ms (median), and the process 300 MB.
void FramesOfALevel(benchmark::State& state, PlayMode mode) {
  Session session(mode);
  session.player.Begin();
  std::vector<double> updates, frames;
  for (auto _ : state) {
    for (int frame = 0; Player::Found() + 1 < Shared<TotalAndFoundSO>().total; ++frame) {
      if (const auto items = Player::Level().ItemsToFind(); frame % 60 == 59 && !items.empty()) {
        World::Current().Get<Input>().Press(items.front()->HitRect().Centre());
        World::Current().Get<Input>().Release(items.front()->HitRect().Centre());
      }
      const auto start = Timer::now();
      World::Current().Step(1. / 60);
      updates.push_back(Milliseconds(Timer::now() - start).count());
      session.Draw();
      World::Current().FinishFrame();
      frames.push_back(Milliseconds(Timer::now() - start).count());
    }
  }
  state.counters["update, median"] = Percentile(updates, 50);
  state.counters["update, 99 %"] = Percentile(updates, 99);
  state.counters["frame, median"] = Percentile(frames, 50);
  state.counters["frame, 99 %"] = Percentile(frames, 99);
  state.counters["MB"] = MostResidentMegabytes();
}
BENCHMARK_CAPTURE(FramesOfALevel, normal, PlayMode::NORMAL)->Unit(benchmark::kSecond)->Iterations(1);
BENCHMARK_CAPTURE(FramesOfALevel, night, PlayMode::NIGHT)->Unit(benchmark::kSecond)->Iterations(1);

// Through all places and panels; the process must still take at most 300 MB.
void LevelAfterLevel(benchmark::State& state) {
  Session session(PlayMode::NORMAL);
  const auto lookAfter = [&](double seconds) {
    session.player.Wait(seconds);
    session.Draw();
  };
  for (auto _ : state) {
    lookAfter(1);
    session.player.Begin();
    lookAfter(1);
    session.player.FindAll();
    lookAfter(5);
    Player::Level().loadNextLevel();
    lookAfter(0.5);
    session.player.AwaitStartPanel();
  }
  state.counters["MB"] = MostResidentMegabytes();
}
BENCHMARK(LevelAfterLevel)->Unit(benchmark::kSecond)->Iterations(24);

// From the closed curtain to the scene standing behind it, with its package on the disk. At most 1500 ms.
void SettingUpALevel(benchmark::State& state) {
  Session session(PlayMode::NORMAL);
  const auto isIn = [](Player::Phase phase) { return Player::Level().CurrentPhase() == phase; };
  for (auto _ : state) {
    Player::Level().loadNextLevel();
    Timer::time_point start;
    for (const Ref<HOGGame> old = Player::Level(); old; session.Update()) start = Timer::now();
    while (!isIn(Player::Phase::StartPanel)) {
      const auto frameStart = Timer::now();
      session.Update();
      session.Draw();
      std::this_thread::sleep_until(frameStart + kFrame);
    }
    state.SetIterationTime(std::chrono::duration<double>(Timer::now() - start).count());
    session.player.AwaitStartPanel();
  }
}
BENCHMARK(SettingUpALevel)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

}  // namespace
