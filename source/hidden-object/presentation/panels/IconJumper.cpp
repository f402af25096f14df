#include "hidden-object/presentation/panels/IconJumper.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kDistance = 10;

}  // namespace

void IconJumper::OnStart() {
  if (loop) Jump(9999);
}

void IconJumper::Jump(int times) {
  const Ref<RectNode> icon = SelectedTrandformToAnimate ? SelectedTrandformToAnimate : Ref(Self());
  // Remember the resting position. During a jump the icon is higher than that.
  if (!jumping_.IsActive()) ground_ = icon->Position();
  jumping_.Kill();
  const auto lift = [this, icon](float share) {
    if (icon) icon->SetPosition(ground_ + Vec2(0, kDistance * share));
  };
  jumping_ = Sequence(*this)
                 .At(0, 0.2, lift, Ease::SineEaseIn)
                 .At(
                     0.2, 0.6, [lift](float share) { lift(1 - share); }, Ease::BounceEaseOut)
                 .Play()
                 .Loops(times + 1);
}

}  // namespace HiddenObject
