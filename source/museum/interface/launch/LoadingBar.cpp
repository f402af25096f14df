/*
 * Moves the bar and its percentage from the value shown last to a new one.
 */
#include "museum/interface/launch/LoadingBar.h"

#include <algorithm>

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kGlideSeconds = 0.2;

}  // namespace

void LoadingBar::SetLoading(float progress, const std::string& label) {
  // The label is copied, because this function still runs after SetLoading has returned.
  const auto show = [this, label](float value) {
    loadingProgress_ = value;
    ProgressBar->SetValue(std::clamp(value, 0.f, 1.f));
    LoadingPercent->SetText(fmt::format("{} ({:.0f}%)", label, value * 100));
  };
  // Stopped first, so that two animations don't compete. If a move from 0.4 to 0.8 is interrupted
  // at 0.6, the next one starts at 0.6.
  currentProgressTween_.Kill();
  currentProgressTween_ = Animate(*this, loadingProgress_, progress, kGlideSeconds, show).Eased(Ease::Linear);
}

}  // namespace Vantorel::Museum
