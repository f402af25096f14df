#include "hidden-object/level/scene/IncorrectGuessCross.h"

namespace HiddenObject {

using namespace Engine;

void IncorrectGuessCross::Show(Vec2 onScreen) {
  Self().SetActive(true);
  Self().SetScreenPosition(onScreen);
  Self().SetOpacity(1);
  showing_.Kill();
  showing_ = Sequence(*this)
                 .At(
                     0, 0.7, [this](float t) { Cross->SetTurn(45 * t); }, Ease::ElasticEaseOut)
                 .At(0, 0.9, [this](float t) { Self().SetOpacity(1 - t); })
                 .At(
                     0, 0.9, [this](float t) { Circle->SetScale(1 + PunchOffset(t, 4, 0.7f)); }, Ease::Linear)
                 .At(0.9, [this] { Self().SetActive(false); })
                 .Play();
}

}  // namespace HiddenObject
