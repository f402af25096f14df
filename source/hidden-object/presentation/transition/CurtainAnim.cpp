#include "hidden-object/presentation/transition/CurtainAnim.h"

#include "engine/motion/Animator.h"

namespace HiddenObject {

using namespace Engine;

void CurtainAnim::AnimateIn() {
  Move(0, 1, Ease::BackEaseOut, TRIGGER_ANIMATE_IN);
}

void CurtainAnim::AnimateOut() {
  Move(1.25f, 0.8, Ease::QuadEaseIn, TRIGGER_ANIMATE_OUT);
}

void CurtainAnim::Place(float apart) {
  apart_ = apart;
  leftCurtain->SetPosition({-apart * leftCurtain->Size().x, 0});
  rightCurtain->SetPosition({apart * rightCurtain->Size().x, 0});
}

void CurtainAnim::Move(float apart, double seconds, Ease ease, const char* trigger) {
  cleanUp();
  move_ = Animate(*this, apart_, apart, seconds, [this](float value) { Place(value); }).Eased(ease);
  if (auto* animator = Self().Get<Animator>()) animator->Trigger(trigger);
}

}  // namespace HiddenObject
