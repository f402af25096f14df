/*
 * Measures the frames of a canvas with a single particle effect, from its start until it is full
 * and beyond.
 */
#include <benchmark/benchmark.h>

#include "engine/application/GameWorld.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Particles.h"
#include "engine/scene/World.h"

using namespace Engine;

static void FiveHundredParticles(benchmark::State& state) {
  GameWorld world;
  auto& root = world.Scene().AddChild<RectNode>("Canvas");
  root.Add<Canvas>();
  auto& particles = root.AddChild("Particles").Add<Particles>();
  particles.maxCount = 500;
  // At 10 particles per frame, it takes 50 frames to emit 500, so the first frames have less to
  // do.
  constexpr float kEnoughPerSecondToReachMaxCount = 600;
  particles.rate = kEnoughPerSecondToReachMaxCount;
  particles.spin = {10, 50};
  particles.sizeOverLife = {0, 1, 0};
  for (auto _ : state) {
    world.Step(1. / 60);
    world.FinishFrame();
  }
  state.counters["particles"] = particles.Count();
}
BENCHMARK(FiveHundredParticles)->Unit(benchmark::kMicrosecond);
