/*
 * Fades a text in when its node is enabled, and fades it out and deactivates the node after a
 * fixed time or an earlier ForceFadeOut().
 */
#include "hidden-object/level/tray/HintReminder.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kFadeSeconds = 0.6, kShownSeconds = 100;

}  // namespace

void HintReminder::OnEnable() {
  fadedOut_ = false;
  fade_ = FadeTo(Self(), 1, kFadeSeconds).From(0);
  timedFadeOut_ = After(kShownSeconds, [this] { ForceFadeOut(); });
}

void HintReminder::ForceFadeOut() {
  // A repeated call would otherwise restart the fade-out that is in progress.
  if (!Self().IsActive() || std::exchange(fadedOut_, true)) return;
  timedFadeOut_.Kill();
  fade_.Kill();
  fade_ = FadeTo(Self(), 0, kFadeSeconds).OnEnd([this] { Self().SetActive(false); });
}

}  // namespace HiddenObject
