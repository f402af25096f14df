/*
 * Moves two curtains with a single number: 0 is closed, and 1 shifts each of them outwards by its
 * full width. Both directions use MoveCurtains, which stops the current move and triggers an extra
 * animation if the node has an Animator.
 */
#include "hidden-object/presentation/transition/CurtainAnim.h"

#include "engine/motion/Animator.h"

namespace HiddenObject {

using namespace Engine;

void CurtainAnim::AnimateIn() {
  MoveCurtains(0, 1, Ease::BackEaseOut, TRIGGER_ANIMATE_IN);
}

void CurtainAnim::AnimateOut() {
  MoveCurtains(1.25f, 0.8, Ease::QuadEaseIn, TRIGGER_ANIMATE_OUT);
}

void CurtainAnim::SetOpenness(float openness) {
  // Remembered so that a move that interrupts another continues from the current place without a
  // jump.
  openness_ = openness;
  leftCurtain->SetPosition({-openness * leftCurtain->Size().x, 0});
  rightCurtain->SetPosition({openness * rightCurtain->Size().x, 0});
}

void CurtainAnim::MoveCurtains(float openness, double seconds, Ease ease, const char* extraAnimationTrigger) {
  cleanUp();
  move_ =
      Animate(*this, openness_, openness, seconds, [this](float value) { SetOpenness(value); }).Eased(ease);
  if (auto* animator = Self().Get<Animator>()) animator->Trigger(extraAnimationTrigger);
}

}  // namespace HiddenObject
