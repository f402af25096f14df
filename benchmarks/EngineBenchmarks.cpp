// Measures the time that the engine needs for a frame. Use an optimised build: cmake --build --preset release
// --target benchmarks

#include <benchmark/benchmark.h>

#include "engine/Components.h"
#include "engine/application/GameWorld.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Canvases.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

using namespace Engine;

namespace {

constexpr double kFrame = 1. / 60;

// Checks the flag through a pointer, so the flag must outlive every step of the routine. While it
// is false, the routine stays suspended.
Routine WaitForever(const bool* never) {
  co_await Until([never] { return *never; });
}

// 1e9 seconds are about 31 years of game time, so no run gets to the end of this wait.
Routine WaitLong() {
  co_await Seconds{1e9};
}

// A screen with many images. Neighbouring images in a row use different textures.
struct Screen {
  GameWorld world;
  std::vector<RectNode*> elements;

  explicit Screen(int imageCount) {
    auto& root = world.Scene().AddChild<RectNode>("Canvas");
    root.Add<Canvas>();
    // Two separate textures, though their pictures have the same size: what matters is that
    // neighbours don't share one.
    const std::array<SpriteRef, 2> sprites{SpriteFromTexture(std::make_shared<Texture>(Picture(64, 64))),
                                           SpriteFromTexture(std::make_shared<Texture>(Picture(64, 64)))};
    constexpr int kImagesPerRow = 50;
    for (int i = 0; i < imageCount; ++i) {
      const int column = i % kImagesPerRow, row = i / kImagesPerRow;
      auto& element = static_cast<RectNode&>(root.AddChild("Element"));
      element.SetAnchor({0, 0});
      element.SetSize({24, 24});
      // The images are 24 units wide at a distance of 25, and 24 high at a distance of 18, so
      // neighbouring rows overlap by 6. Image 1999 gets column 49 and row 39, hence position
      // (1225, 702).
      element.SetPosition({static_cast<float>(column) * 25, static_cast<float>(row) * 18});
      const SpriteRef& alternatingSprite = sprites[i % 2];
      element.Add<Image>().SetSprite(alternatingSprite);
      elements.push_back(&element);
    }
  }

  void Frame() {
    world.Step(kFrame);
    world.FinishFrame();
  }
};

}  // namespace

static void WaitingRoutines(benchmark::State& state) {
  GameWorld world;
  const bool never = false;
  // Odd numbers wait for a condition and even ones for a time, 5000 of each. None of them
  // finishes, so the load stays equal in all iterations.
  for (int i = 0; i < 10000; ++i) world.routines.Start(i % 2 ? WaitForever(&never) : WaitLong());
  for (auto _ : state) {
    world.clock.Advance(kFrame);
    world.routines.Step();
  }
}
BENCHMARK(WaitingRoutines)->Unit(benchmark::kMicrosecond);

static void RunningMotions(benchmark::State& state) {
  GameWorld world;
  std::vector<float> values(10000);
  for (float& value : values) {
    // Each motion writes through a reference into the vector, which therefore must not grow once
    // this loop has begun. At 1/60 s per iteration, 1e6 seconds last for 60 million iterations.
    Animate(world.Scene(), 0.f, 1.f, 1e6, [&value](float v) { value = v; });
  }
  for (auto _ : state) {
    world.clock.Advance(kFrame);
    world.motions.Step();
  }
}
BENCHMARK(RunningMotions)->Unit(benchmark::kMicrosecond);

static void CanvasAtRest(benchmark::State& state) {
  Screen screen(2000);
  for (auto _ : state) screen.Frame();
}
BENCHMARK(CanvasAtRest)->Unit(benchmark::kMicrosecond);

static void CanvasWithOneChange(benchmark::State& state) {
  // With the text, this makes 2000 elements, as many as in CanvasAtRest, so the two results can be
  // compared.
  Screen screen(1999);
  auto& text = screen.elements[0]->Parent()->AddChild("Score").Add<Text>();
  int score = 0;
  for (auto _ : state) {
    // Gives a different text in every frame, but with six digits throughout the first 899,999
    // frames.
    text.SetText(std::to_string(100000 + ++score));
    screen.Frame();
  }
  state.counters["calls"] = static_cast<double>(screen.world.Get<Canvases>().GetDrawList().Calls().size());
}
BENCHMARK(CanvasWithOneChange)->Unit(benchmark::kMicrosecond);

static void CanvasAllMoving(benchmark::State& state) {
  Screen screen(2000);
  for (auto _ : state) {
    for (RectNode* element : screen.elements) element->SetPosition(element->Position() + Vec2(0.01f, 0));
    screen.Frame();
  }
}
BENCHMARK(CanvasAllMoving)->Unit(benchmark::kMicrosecond);

static void CanvasAllInMotion(benchmark::State& state) {
  Screen screen(2000);
  // Here the motions change the positions within Frame, while CanvasAllMoving sets them from
  // outside.
  for (RectNode* element : screen.elements) MoveBy(*element, {1000, 0}, 1e6);
  for (auto _ : state) screen.Frame();
}
BENCHMARK(CanvasAllInMotion)->Unit(benchmark::kMicrosecond);

// Scrolls a list with 500 rows of two pictures each, which a layout arranges.
static void ScrollingList(benchmark::State& state) {
  RegisterEngineComponents();
  constexpr int kNoImages = 0;
  // Provides just the world and the Canvas node, which Find looks up below.
  Screen screen(kNoImages);
  Node& list = Template::FromText(R"({
    "rect": {"size": [400, 600]},
    "components": [{"type": "ScrollView", "content": "Content"}],
    "children": [{"name": "Content", "rect": {"anchor": [0, 1, 1, 1], "pivot": [0, 1], "size": [0, 0]}, "components": [
      {"type": "LineLayout", "vertical": true, "fillsWidth": true}, {"type": "FitToContent", "width": false}]}]})",
                                  "list")
                   ->Copy(*screen.world.Scene().Find("Canvas"));
  const auto row = Template::FromText(R"({"rect": {"size": [0, 60]}, "components": [{"type": "Image"}],
    "children": [{"components": [{"type": "Image"}]}]})",
                                      "row");
  constexpr int kRows = 500;
  // 500 rows of height 60 come to 30,000 units in a view that is 600 high, so most rows lie
  // outside it.
  for (int i = 0; i < kRows; ++i) row->Copy(*list.Find("Content"));
  constexpr double kLongerThanBenchmark = 1e6;  // seconds
  constexpr Vec2 kEndOfList(0, 0);
  list.Get<ScrollView>()->ScrollTo(kEndOfList, kLongerThanBenchmark);
  for (auto _ : state) screen.Frame();
}
BENCHMARK(ScrollingList)->Unit(benchmark::kMicrosecond);
