/*
 * Takes a panel from opening to closing. OnCreate registers it with the PlayerActivityStack, and
 * OnStart makes it grow. Both ways of closing first pass TryBeginClosing, which lets only the
 * first request through, and end in DestroyAndCallBack.
 */
#include "hidden-object/presentation/panels/ModalPanel.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"

namespace HiddenObject {

using namespace Engine;
using namespace Zelbrook::Vtui;

// Sets the initial size in OnCreate and not in OnStart, because the panel may be drawn once before OnStart is
// called.
void ModalPanel::OnCreate() {
  normalScale_ = panel->Scale();
  if (inSeconds > 0) panel->SetScale(0);
  PlayerActivityStack::Current().Begin(*this, PlayerActivityWhileOpen());
}

void ModalPanel::OnStart() {
  // The panel may have been closed before it started. Growing now would work against the closing.
  if (closingDown_) return;
  if (backdrop && backdropCloses) backdrop->onClick = Guarded(*this, [this] { Dismiss(); });
  if (audio_ && soundIn) audio_->playPanelSFX(*soundIn);
  tween_ = ScaleTo(*panel, normalScale_, inSeconds).Eased(Ease::BackEaseOut).OnEnd([this] {
    // Closing doesn't stop the growth at once: AnimateOut may wait for `outDelay` first, and
    // CloseBehindTransition lets it go on. The panel can therefore reach its full size while it is
    // already closing.
    if (!closingDown_) OnShown();
  });
}

bool ModalPanel::TryBeginClosing() {
  if (std::exchange(closingDown_, true)) return false;
  panel->SetInteractable(false);
  if (!audio_ || !soundOut) return true;
  audio_->playClick();
  audio_->playPanelSFX(*soundOut);
  return true;
}

void ModalPanel::AnimateOut(Action onDone) {
  if (!TryBeginClosing()) return;
  // A panel that sets this delay must have a backdrop. With a delay of 0.2 and `outSeconds` of
  // 0.4, the panel is destroyed after 0.6 seconds, even if it has finished shrinking earlier.
  if (backdropOutDelay)
    backdrop->fadeOut(*backdropOutDelay, outSeconds, [this, onDone] { DestroyAndCallBack(onDone); });
  if (outDelay > 0) {
    After(outDelay, [this, onDone] { ScaleOut(onDone); });
  } else {
    ScaleOut(onDone);
  }
}

void ModalPanel::CloseBehindTransition(Action onDone) {
  if (!TryBeginClosing()) return;
  MetagameTransitionOverlay::Instance()->AnimateIn(
      Guarded(*this, [this, onDone] { DestroyAndCallBack(onDone); }));
}

void ModalPanel::ScaleOut(const Action& onDone) {
  tween_.Kill();
  if (outSeconds <= 0) return DestroyAndCallBack(onDone);
  if (fadesOut) FadeTo(*panel, 0, outSeconds);
  tween_ = ScaleTo(*panel, Vec2(0), outSeconds).Eased(Ease::BackEaseIn);
  // In this case AnimateOut has already started the backdrop's fade, and the end of that fade
  // destroys the panel. Going on would restart the fade and destroy the panel too early.
  if (backdropOutDelay) return;
  if (backdrop) backdrop->fadeOut(0, outSeconds);
  tween_.OnEnd([this, onDone] { DestroyAndCallBack(onDone); });
}

void ModalPanel::DestroyAndCallBack(const Action& onDone) {
  Self().Destroy();
  CallIfSet(onDone);
  CallIfSet(onClosed);
}

PlayerActivity ModalPanel::PlayerActivityWhileOpen() const {
  const bool isQuestionInFrontOfOtherWindow = holds == Holds::Nothing;
  if (isQuestionInFrontOfOtherWindow) return PlayerActivity::Alert;
  if (holds == Holds::Store) return PlayerActivity::Store;
  // PopUp is what remains, so a new value of Holds would count as a pop-up until it is handled
  // here.
  return holds == Holds::Panel ? PlayerActivity::Panel : PlayerActivity::PopUp;
}

}  // namespace HiddenObject
