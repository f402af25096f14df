/*
 * Builds each jump from a quick rise and a slower, bouncing fall, and repeats the pair as often as
 * requested.
 */
#include "hidden-object/presentation/panels/IconJumper.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kJumpHeight = 10;

}  // namespace

void IconJumper::OnStart() {
  constexpr int kPracticallyEndless = 9999;
  // Gives 10000 jumps, since Jump adds the first one to the repetitions.
  if (loop) Jump(kPracticallyEndless);
}

Ref<RectNode> IconJumper::IconToAnimate() {
  return SelectedTrandformToAnimate ? SelectedTrandformToAnimate : Ref(Self());
}

void IconJumper::Jump(int repetitions) {
  const int totalJumps = 1 + repetitions;
  const Ref<RectNode> icon = IconToAnimate();
  // Remember the resting position. During a jump the icon is higher than that.
  if (!jump_.IsActive()) restingPosition_ = icon->Position();
  jump_.Kill();
  const auto rise = [this, icon](float progress) {
    // The icon may be a different node from this component, so it can be gone while the motion
    // still runs.
    if (icon) icon->SetPosition(restingPosition_ + Vec2(0, kJumpHeight * progress));
  };
  // Plays the rise backwards: at progress 0.25 the icon is 10 * 0.75 = 7.5 units above its resting
  // position, and at 1 it is back there.
  const auto fall = [rise](float progress) { rise(1 - progress); };
  constexpr double kSecondsUp = 0.2, kSecondsDown = 0.6;
  jump_ = Sequence(*this)
              .At(0, kSecondsUp, rise, Ease::SineEaseIn)
              .At(kSecondsUp, kSecondsDown, fall, Ease::BounceEaseOut)
              .Play()
              .Loops(totalJumps);
}

}  // namespace HiddenObject
