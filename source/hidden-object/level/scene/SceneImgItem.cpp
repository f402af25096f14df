/*
 * Animates an item of the picture through hints, the scanner effect and its flight into the tray.
 * The light effects share shine_, and starting one replaces the one before it. The flag found_
 * separates the two phases of an item's life: once DisableClick() has set it, taps, the scanner
 * and the end of a hint no longer affect the item, so the found animation can finish undisturbed.
 */
#include "hidden-object/level/scene/SceneImgItem.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/level/rules/LevelLayout.h"
#include "hidden-object/level/rules/TapRules.h"
#include "hidden-object/level/scene/Sparkles.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kEnlargement = 1.2f;

// Returns how brightly an item shines during a hint. Small items shine more brightly, so that the player
// notices them.
float HintBrightness(Vec2 size) {
  // The shorter side decides, so a long, thin item of 80 x 400 counts as small and gets 0.6. A
  // side of exactly 100 gives 0.4, and one of 300 gives 0.3.
  const float side = std::min(size.x, size.y);
  return side < 100 ? 0.6f : side < 300 ? 0.4f : 0.3f;
}

}  // namespace

// The band of light that a Shine moves over the item.
struct SceneImgItem::LightBand {
  float progress, width, edgeSoftness, brightness;
  float itemColorFraction;  // 0 adds white light, 1 intensifies the item's own colours

  void ApplyTo(Shine& shine) const {
    shine.place = progress;
    shine.width = width;
    shine.softness = edgeSoftness;
    shine.brightness = brightness;
    shine.gloss = itemColorFraction;
  }
};

void SceneImgItem::Show(const HogSceneItemVO& itemOfLevel,
                        const LoadedScene::LayerPicture& pictureForItemTray) {
  sceneItem_ = itemOfLevel;
  trayPicture_ = pictureForItemTray;
  if (itemOfLevel.type != "ghost") return;
  ghostTween_ = FadeTo(Self(), 0.1f, 3.5).Eased(Ease::QuadEaseInOut).Loops(99).BackAndForth();
}

// ShowFoundAnimation() doesn't set found_ itself. Call this first, or a StopHintAnimation() during
// the flight would remove the shine.
void SceneImgItem::DisableClick() {
  found_ = true;
  StopFadingInAndOut();
}

void SceneImgItem::StopFadingInAndOut() {
  ghostTween_.Kill();
  // The fade can be stopped at any opacity down to 0.1, so the item must be made fully visible
  // again.
  Self().SetOpacity(1);
}

Rect SceneImgItem::HitRect() const {
  const Affine& place = Self().ToScreen();
  // The hit area is computed in pixels of the picture and then scaled to the screen: 80 x 60 at a
  // scale of 1.5 gives 120 x 90. Using one factor for both directions requires an unrotated item
  // with a uniform scale, and its pivot must be its centre.
  const Vec2 size = TapRules::HitAreaSize(sceneItem_.Area().Size()) * place.xAxis.x;
  return {place.offset.x - size.x / 2, place.offset.y - size.y / 2, size.x, size.y};
}

Shine& SceneImgItem::StartShine(const LightBand& band) {
  if (shine_) shine_->Destroy();
  constexpr float kDegreesForMovementToLeft = 180;
  Shine& shine = Self().Add<Shine>();
  shine.rotation = kDegreesForMovementToLeft;
  band.ApplyTo(shine);
  shine_ = shine;
  return shine;
}

void SceneImgItem::PulseShine(float Shine::* animatedField, float peak, double secondsToPeak, int pulses) {
  Shine& shine = *shine_;
  const auto setField = [&shine, animatedField](float value) { shine.*animatedField = value; };
  // Each loop is a move in one direction. Five pulses of 0.75 seconds to the peak make 10 moves
  // and last 7.5 seconds. The even number brings the field back to its starting value, so a
  // brightness that starts at 0 fades out completely.
  const int movesToPeakAndBack = 2 * pulses;
  Animate(shine, shine.*animatedField, peak, secondsToPeak, setField)
      .Eased(Ease::SineSwing)
      .Loops(movesToPeakAndBack)
      .BackAndForth();
}

void SceneImgItem::StartHintShine() {
  StopHintAnimation();
  StartShine(
      {.progress = 0.4f, .width = 0.9f, .edgeSoftness = 0.4f, .brightness = 0, .itemColorFraction = 0.5f});
}

void SceneImgItem::ShowHintAnimation() {
  const Vec2 size = Self().Size();
  ReportInformation("rt.rect.width: {} rt.rect.height: {}", size.x, size.y);
  ReportInformation("brightness: {}", HintBrightness(size));
  StartHintShine();
  PulseShine(&Shine::place, 0.6f, 0.75, 5);
  PulseShine(&Shine::brightness, HintBrightness(size), 0.65, 5);
}

void SceneImgItem::TestHintAnimation() {
  StartHintShine();
  PulseShine(&Shine::place, 0.6f, 0.6, 4);
  PulseShine(&Shine::brightness, 0.7f, 0.55, 4);
}

void SceneImgItem::StopHintAnimation() {
  if (found_) return;  // the item already plays the animation for a found item, which must go on
  if (shine_) shine_->Destroy();
  StopFadingInAndOut();
}

void SceneImgItem::ShowScannerEffect(float duration) {
  if (found_) return;
  Shine& shine = StartShine(
      {.progress = 0, .width = 0.22f, .edgeSoftness = 0.4f, .brightness = 0.9f, .itemColorFraction = 0.7f});
  shine.duration = duration + 0.2f;
  shine.Play();
  // The callback keeps its own Shine, because shine_ may refer to a newer one by then.
  shine.After(shine.duration, [&shine] { shine.Destroy(); });
}

void SceneImgItem::ShowFoundAnimation(RectNode& topLevel, RectNode& slot, std::function<void()> onComplete) {
  onFound.Raise();
  AddSparkles("particles/sparkle-burst", topLevel, Self().ScreenPosition());
  // FlyToSlot() reads the position and scale relative to the parent, so the parent must change
  // first. SceneView::Layers() also leaves the item out once it is outside the view, so a flip of
  // the picture doesn't disturb the flight.
  Self().SetParentKeepingPlace(topLevel);

  Shine& shine = StartShine(
      {.progress = 0.5f, .width = 0.1f, .edgeSoftness = 0.2f, .brightness = 0, .itemColorFraction = 0.4f});
  constexpr float kFullWidth = 1, kMaxBrightness = 0.7f;
  constexpr double kWidenSeconds = 0.6, kBrightenSeconds = 0.4;
  constexpr int kNumberOfPulses = 1;
  Animate(shine, shine.width, kFullWidth, kWidenSeconds, [&shine](float width) { shine.width = width; });
  PulseShine(&Shine::brightness, kMaxBrightness, kBrightenSeconds, kNumberOfPulses);
  FlyToSlot(slot, std::move(onComplete));
}

void SceneImgItem::StartSparkleTrail() {
  // The trail is a sibling of the item, not a child, so it doesn't grow and shrink with it. In
  // return, FlyToSlot() has to move it along.
  trail_ = AddSparkles("hidden-object/level/found-trail", *Self().ParentRect(), Self().ScreenPosition());
  trail_->Self().SetSiblingIndex(Self().SiblingIndex());
}

// `progress` is 0 at the start position and 1 at the slot, which may move. If the slot no longer exists, the
// item returns to the start.
void SceneImgItem::PlaceOnWayToSlot(Vec2 startPosition, const Ref<RectNode>& slot, float progress) {
  // Going back to the start in each step gives the true starting point on the screen, even if the
  // parent has moved. Without this, each step would start from the result of the last one.
  Self().SetPosition(startPosition);
  const Vec2 startOnScreen = Self().ScreenPosition();
  if (slot) Self().SetScreenPosition(Mix(startOnScreen, slot->ScreenPosition(), progress));
}

void SceneImgItem::FlyToSlot(Ref<RectNode> slot, std::function<void()> onComplete) {
  const Vec2 startPosition = Self().Position();
  const float startScale = Self().Scale().x, enlargedScale = startScale * kEnlargement;
  const auto enlarge = [=, this](float progress) {
    Self().SetScale(Mix(startScale, enlargedScale, progress));
  };
  const auto moveToSlot = [=, this](float progress) {
    PlaceOnWayToSlot(startPosition, slot, progress);
    if (trail_) trail_->Self().SetScreenPosition(Self().ScreenPosition());
  };
  const auto shrinkToSlotSize = [=, this](float progress) {
    if (slot) Self().SetScale(Mix(enlargedScale, ScaleToFit(Self().Size(), slot->Size()), progress));
  };
  // Enlarging must end before shrinking starts, at 0.3, because both set the scale and shrinking
  // begins at the enlarged size. The trail stops at 0.65, when the movement ends (0.15 + 0.5), and
  // onComplete runs at 0.8, when the item has its final size (0.3 + 0.5).
  constexpr double kEnlargeSeconds = 0.3, kMoveStart = 0.15, kMoveSeconds = 0.5;
  constexpr double kShrinkStart = 0.3, kShrinkSeconds = 0.5, kTrailStart = 0.3, kTrailEnd = 0.65, kEnd = 0.8;
  Sequence(*this)
      .At(0, kEnlargeSeconds, enlarge)
      .At(kMoveStart, kMoveSeconds, moveToSlot, Ease::QuartEaseIn)
      .At(kTrailStart, [this] { StartSparkleTrail(); })
      .At(kShrinkStart, kShrinkSeconds, shrinkToSlotSize)
      .At(kTrailEnd, [this] { trail_->Stop(); })
      .At(kEnd, std::move(onComplete))
      .Play();
}

}  // namespace HiddenObject
