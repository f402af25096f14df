#pragma once

#include <benchmark/benchmark.h>

#include <chrono>

#include "app/Game.h"
#include "app/SimulatedPlayer.h"
#include "engine/base/Report.h"

using Timer = std::chrono::steady_clock;

double MillisecondsSince(Timer::time_point start);
double ProcessMemoryMegabytes();
// Returns the highest memory usage since the last GameSession was created.
double PeakProcessMemoryMegabytes();

// A temporary data folder, which the destructor deletes.
struct TemporaryDataFolder {
  TemporaryDataFolder();
  ~TemporaryDataFolder();

  const std::filesystem::path folder;
};

// Runs the complete game without a window. The destructor ends the game.
struct GameSession {
  explicit GameSession(const App::Settings& settings);

  void UpdateFrame();
  void DrawFrame();

  Engine::ReportSink sink;
  App::Game game;
  App::SimulatedPlayer player;
};

// Measures frames in milliseconds: the CPU time of the update, the duration of the whole frame with drawing,
// and the CPU time of the whole frame. CPU time doesn't include waiting, so it is more reliable on a busy
// computer. The report also contains the CPU time of the main thread in the slowest frame. The first frame is
// ignored for this value.
class FrameTimes {
 public:
  void RunFrameAndMeasure(GameSession& session);
  void Report(benchmark::State& state) const;

 private:
  std::vector<double> updateTimes_, frameTimes_, mainThreadCpuTimes_, cpuTimes_, drawCalls_;
};
