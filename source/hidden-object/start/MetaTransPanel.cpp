#include "hidden-object/start/MetaTransPanel.h"

#include "engine/scene/Node.h"

namespace HiddenObject {

using namespace Engine;

void MetaTransPanel::AnimateIn(Action onInAnimFinishedCallback) {
  Animate(true, std::move(onInAnimFinishedCallback));
}

void MetaTransPanel::AnimateOut(Action onOutAnimFinishedCallback) {
  Animate(false, std::move(onOutAnimFinishedCallback));
}

void MetaTransPanel::Animate(bool in, Action onFinished) {
  animIn_ = in;
  onFinished_ = std::move(onFinished);
  Self().Get<Animator>()->Trigger(in ? "TransitionIn" : "TransitionOut");
}

void MetaTransPanel::OnInAnimationFinished() {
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
