#include "hidden-object/presentation/panels/ModalPanel.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"

namespace HiddenObject {

using namespace Engine;
using namespace Zelbrook::Vtui;

// Sets the initial size here and not in OnStart, because the panel may be drawn once before OnStart is
// called.
void ModalPanel::OnCreate() {
  fullScale_ = panel->Scale();
  if (inSeconds > 0) panel->SetScale(0);
  Turns::Current().Take(*this, AskerOf());
}

void ModalPanel::OnStart() {
  if (closingDown_) return;
  if (backdrop && backdropCloses) backdrop->onClick = Guarded(*this, [this] { Dismiss(); });
  if (audio_ && soundIn) audio_->playPanelSFX(*soundIn);
  tween_ = ScaleTo(*panel, fullScale_, inSeconds).Eased(Ease::BackEaseOut).OnEnd([this] {
    if (!closingDown_) OnShown();
  });
}

bool ModalPanel::BeginClosing() {
  if (std::exchange(closingDown_, true)) return false;
  panel->SetInteractable(false);
  if (!audio_ || !soundOut) return true;
  audio_->playClick();
  audio_->playPanelSFX(*soundOut);
  return true;
}

void ModalPanel::AnimateOut(Action report) {
  if (!BeginClosing()) return;
  if (backdropOutDelay) backdrop->fadeOut(*backdropOutDelay, outSeconds, [this, report] { Finish(report); });
  if (outDelay > 0) {
    After(outDelay, [this, report] { ScaleOut(report); });
  } else {
    ScaleOut(report);
  }
}

void ModalPanel::CloseBehindTransition(Action report) {
  if (!BeginClosing()) return;
  MetagameTransitionOverlay::Instance()->AnimateIn(Guarded(*this, [this, report] { Finish(report); }));
}

void ModalPanel::ScaleOut(const Action& report) {
  tween_.Kill();
  if (outSeconds <= 0) return Finish(report);
  if (fadesOut) FadeTo(*panel, 0, outSeconds);
  tween_ = ScaleTo(*panel, Vec2(0), outSeconds).Eased(Ease::BackEaseIn);
  if (backdropOutDelay) return;
  if (backdrop) backdrop->fadeOut(0, outSeconds);
  tween_.OnEnd([this, report] { Finish(report); });
}

void ModalPanel::Finish(const Action& report) {
  Self().Destroy();
  CallIfSet(report);
  CallIfSet(onClosed);
}

Asker ModalPanel::AskerOf() const {
  switch (holds) {
    case Holds::PopUp:
      return Asker::PopUp;
    case Holds::Panel:
      return Asker::Panel;
    case Holds::Store:
      return Asker::Store;
    case Holds::Nothing:
      break;
  }
  return Asker::Alert;
}

}  // namespace HiddenObject
