#include "hidden-object/presentation/panels/IconJumper.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kJumpHeight = 10;

}  // namespace

void IconJumper::OnStart() {
  constexpr int kPracticallyEndless = 9999;
  if (loop) Jump(kPracticallyEndless);
}

void IconJumper::Jump(int repetitions) {
  const int totalJumps = 1 + repetitions;
  const Ref<RectNode> icon = SelectedTrandformToAnimate ? SelectedTrandformToAnimate : Ref(Self());
  // Remember the resting position. During a jump the icon is higher than that.
  if (!jump_.IsActive()) restingPosition_ = icon->Position();
  jump_.Kill();
  const auto raise = [this, icon](float height) {
    if (icon) icon->SetPosition(restingPosition_ + Vec2(0, kJumpHeight * height));
  };
  jump_ = Sequence(*this)
              .At(0, 0.2, raise, Ease::SineEaseIn)
              .At(
                  0.2, 0.6, [raise](float height) { raise(1 - height); }, Ease::BounceEaseOut)
              .Play()
              .Loops(totalJumps);
}

}  // namespace HiddenObject
