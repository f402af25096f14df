// Measures the time that the engine needs for a frame with a text. Use an optimised build: cmake --build
// --preset release --target benchmarks

#include <benchmark/benchmark.h>

#include "engine/application/GameWorld.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/scene/World.h"

using namespace Engine;

namespace {

// A world with one canvas and one text on it. `text` points into `world`, so it is valid only as
// long as the Label.
struct Label {
  GameWorld world;
  Text* text;

  explicit Label(const char* style = "") {
    auto& root = world.Scene().AddChild<RectNode>("Canvas");
    root.Add<Canvas>();
    // AddChild without a type gives a more general reference. The cast relies on the new child
    // being a RectNode.
    auto& node = static_cast<RectNode&>(root.AddChild("Label"));
    node.SetSize({300, 80});
    text = &node.Add<Text>();
    text->style = style;
  }
  void Frame() {
    world.Step(1. / 60);
    world.FinishFrame();
  }
};

void ChangeEveryFrame(benchmark::State& state, Label& label) {
  const std::array<std::string, 2> scores{"12,345,678", "87,654,321"};
  size_t frame = 0;
  for (auto _ : state) {
    // The first frame shows the second score, then they alternate. Each text therefore differs
    // from the one before, while its length stays at ten characters.
    label.text->SetText(scores[++frame % 2]);
    label.Frame();
  }
}

}  // namespace

static void TextAtRest(benchmark::State& state) {
  Label label;
  for (auto _ : state) label.Frame();
}
BENCHMARK(TextAtRest);

static void TextOfTenCharactersChanged(benchmark::State& state) {
  Label label;
  ChangeEveryFrame(state, label);
}
BENCHMARK(TextOfTenCharactersChanged);

// Differs from TextOfTenCharactersChanged only in the automatic size, so comparing the two shows
// what that costs.
static void AutoSizedTextChanged(benchmark::State& state) {
  Label label;
  label.text->SetAutoSize(true);
  ChangeEveryFrame(state, label);
}
BENCHMARK(AutoSizedTextChanged);

static void LongTextTyped(benchmark::State& state) {
  Label label;
  std::string words;
  // 40 words of 8 characters, with the space, make the 320 characters that the loop below counts
  // through.
  for (int i = 0; i < 40; ++i) words += "amphora ";
  label.text->SetText(words);
  int shown = 0;
  for (auto _ : state) {
    // Shows 1 to 319 characters, then 0, and begins again, so the number changes in every frame.
    label.text->SetVisibleCharacters(++shown % 320);
    label.Frame();
  }
}
BENCHMARK(LongTextTyped);
