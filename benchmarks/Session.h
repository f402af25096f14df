#pragma once

#include <benchmark/benchmark.h>

#include <chrono>

#include "app/Game.h"
#include "app/Player.h"
#include "engine/base/Report.h"

using Timer = std::chrono::steady_clock;

// A data folder that goes with its owner.
struct ScratchFolder {
  ScratchFolder();
  ~ScratchFolder();

  const std::filesystem::path folder;
};

// The real game, unseen, from its start to its end.
struct Session {
  explicit Session(const App::Settings& settings);

  void Update();
  void Draw();

  Engine::ReportSink sink;
  App::Game game;
  App::Player player;
};

// How long frames take, in milliseconds: up to the drawing, and as a whole. On a busy machine go by
// their work, which is the processor's time and leaves out the waiting for it; the slowest is that of the
// main thread in any frame after the first.
class FrameTimes {
 public:
  void Measure(Session& session);
  void Report(benchmark::State& state) const;

 private:
  std::vector<double> updates_, frames_, ownWork_, allWork_, calls_;
};

double MillisecondsSince(Timer::time_point start);
double ResidentMegabytes();
// Since the latest session began.
double MostResidentMegabytes();
