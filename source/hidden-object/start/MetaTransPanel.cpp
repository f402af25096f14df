/*
 * Sets off the animator trigger for the wanted direction and calls the stored callback when the
 * clip of that direction reports its end.
 */
#include "hidden-object/start/MetaTransPanel.h"

#include "engine/scene/Node.h"

namespace HiddenObject {

using namespace Engine;

void MetaTransPanel::AnimateIn(Action onInAnimFinishedCallback) {
  SlidePanel(true, std::move(onInAnimFinishedCallback));
}

void MetaTransPanel::AnimateOut(Action onOutAnimFinishedCallback) {
  SlidePanel(false, std::move(onOutAnimFinishedCallback));
}

void MetaTransPanel::SlidePanel(bool slidesIn, Action onFinished) {
  animIn_ = slidesIn;
  onFinished_ = std::move(onFinished);
  Self().Get<Animator>()->Trigger(slidesIn ? "TransitionIn" : "TransitionOut");
}

void MetaTransPanel::OnInAnimationFinished() {
  // AnimateOut may have replaced the callback while the panel was still sliding in. A late event
  // from the first clip must not call the new one.
  if (!animIn_) return;
  CallIfSet(onFinished_);
  ReportInformation("MetaTransPanel | OnInAnimationFinished");
}

void MetaTransPanel::OnOutAnimationFinished() {
  if (animIn_) return;
  ReportInformation("MetaTransPanel | OnOutAnimationFinished");
  CallIfSet(onFinished_);
}

}  // namespace HiddenObject
