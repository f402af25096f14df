/*
 * Shows a card for each example of a motion; a tap plays it on the card's picture with the curve
 * chosen in the drop-down list. The examples are a table of functions that start a motion and
 * return it. This lets the page add easing and a way back afterwards, and ignore taps while the
 * motion is running.
 */
#include "app/gallery/MotionPage.h"

#include "app/gallery/Card.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace App {

using namespace Engine;

namespace {

struct Example {
  const char* name;
  const char* picture;
  // Starts the motion on the given node and returns it, so that the caller can still adjust it.
  std::function<Motion(RectNode& node)> play;
  bool returnsToStart = false;  // true if the motion returns to its start by itself
};

Motion Flip(RectNode& coin) {
  return Animate(coin, 0.f, 360.f, 0.9, [&coin](float degrees) { coin.SetRotation({0, degrees, 0}); });
}

// The parts overlap: the hat rises until 0.3, turns from 0.2 to 0.8, and then falls until 1.2,
// where it bounces.
Motion Juggle(RectNode& hat) {
  return Sequence(hat)
      .At(0, 0.3, [&hat](float progress) { hat.SetPosition({0, 40 * progress}); })
      .At(0.2, 0.6, [&hat](float progress) { hat.SetTurn(360 * progress); })
      .At(
          0.8, 0.4, [&hat](float progress) { hat.SetPosition({0, 40 - 40 * progress}); }, Ease::BounceEaseOut)
      .Play();
}

Motion FlyToTheMiddle(RectNode& owl) {
  return ScreenMoveTo(owl, owl.GetWorld().Get<Canvases>().ScreenSize() / 2.f, 0.9);
}

// clang-format off
const Example kExamples[]{
    {"MoveTo", "rocket", [](RectNode& node) { return MoveTo(node, {45, 25}, 0.7); }},
    {"MoveBy", "locomotive", [](RectNode& node) { return MoveBy(node, {-45, 0}, 0.7); }},
    {"AlongPath", "butterfly", [](RectNode& node) { return AlongPath(node, {{50, 25}, {-50, 25}, {0, 0}}, 1.5); }},
    {"ScaleTo", "mushroom", [](RectNode& node) { return ScaleTo(node, 1.4f, 0.7); }},
    {"ScaleTo x, y", "frog", [](RectNode& node) { return ScaleTo(node, {1.5f, 0.6f}, 0.7); }},
    {"SizeTo", "accordion", [](RectNode& node) { return SizeTo(node, {140, 70}, 0.7); }},
    {"ExtraScaleTo", "balloon", [](RectNode& node) { return ExtraScaleTo(node, 1.4f, 0.7); }},
    {"TurnTo", "compass", [](RectNode& node) { return TurnTo(node, -360, 1); }},
    {"FadeTo", "crystal ball", [](RectNode& node) { return FadeTo(node, 0, 0.7); }},
    {"TintTo", "cheese", [](RectNode& node) { return TintTo(node, {0.4f, 1, 0.5f}, 0.7); }},
    {"AlphaTo", "light bulb", [](RectNode& node) { return AlphaTo(*node.Get<Image>(), 0.2f, 0.7); }},
    {"ColorTo", "mirror", [](RectNode& node) { return ColorTo(*node.Get<Image>(), {1, 0.5f, 0.7f}, 0.7); }},
    {"FillTo", "hourglass", [](RectNode& node) { return FillTo(*node.Get<Image>(), 0, 0.7); }},
    {"PunchScale", "drum", [](RectNode& node) { return PunchScale(node, 0.4f, 1, 5); }, true},
    {"ShakePosition", "alarm clock", [](RectNode& node) { return ShakePosition(node, 0.8); }, true},
    {"Animate", "coin", Flip},
    {"Sequence", "top hat", Juggle, true},
    {"ScreenMoveTo", "owl", FlyToTheMiddle}};
// clang-format on

void FillDropDownWithCurves(DropDown& dropDown) {
  // Each option carries its curve as data, which a tap on a card reads. The preselected index is
  // the enum's number, which fits only if the values start at 0 without gaps and are visited in
  // this order.
  std::vector<DropDown::Option> curves;
  VisitEnum(Ease{}, [&](const char* name, Ease curve) { curves.push_back({name, curve}); });
  dropDown.SetOptions(std::move(curves), static_cast<int>(Ease::CubicEaseInOut));
}

void ShowCurveOnProgressBar(ProgressBar& bar, Ease curve) {
  // Starts from 0 each time, since the bar is still full after the previous example.
  FillTo(bar, 1, 1).From(0).Eased(curve);
}

}  // namespace

void MotionPage::OnCreate() {
  FillDropDownWithCurves(*easing);
  const Template& cardTemplate = *design;
  for (const Example& example : kExamples) {
    const SpriteRef picture = LoadSprite(fmt::format("emoji/{}", example.picture));
    Card& card = Card::Make(cardTemplate, *grid, example.name, picture);
    // Each card has its own playedMotion, which is kept from one tap to the next; this is why the
    // lambda is mutable. Different cards can therefore move at the same time.
    const auto playExample = [this, &example, &card, playedMotion = Motion()]() mutable {
      if (playedMotion.IsActive()) return;
      // Read at each tap, so a new choice applies to the next motion.
      const Ease chosenCurve = *easing->SelectedData<Ease>();
      playedMotion = example.play(card.picture->Self());
      // A second loop in reverse brings the picture back, so MoveTo takes 0.7 seconds each way.
      // Examples that return by themselves keep their own easing, and the chosen curve then shows
      // only on the bar.
      if (!example.returnsToStart) playedMotion.Eased(chosenCurve).Loops(2).BackAndForth();
      ShowCurveOnProgressBar(*bar, chosenCurve);
    };
    card.button->onClick.Subscribe(*this, playExample);
  }
}

}  // namespace App
