#include "museum/interface/launch/LoadingBar.h"

#include <algorithm>

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kGlideSeconds = 0.2;

}  // namespace

void LoadingBar::SetLoading(float progress, const std::string& word) {
  const auto show = [this, word](float value) {
    loadingProgress_ = value;
    ProgressBar->SetValue(std::clamp(value, 0.f, 1.f));
    LoadingPercent->SetText(fmt::format("{} ({:.0f}%)", word, value * 100));
  };
  currentProgressTween_.Kill();
  currentProgressTween_ = Animate(*this, loadingProgress_, progress, kGlideSeconds, show).Eased(Ease::Linear);
}

}  // namespace Vantorel::Museum
