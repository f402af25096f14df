#include "ui/UiBackground.h"

#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Zelbrook::Vtui {

using namespace Engine;
using Utils::CoroutineDirector;

// A panel that opens again while it closes still has its cover, fading.
void UiBackground::ApplyCover(UiElementInstance& panel) {
  if (!panel.cover_) panel.cover_ = FreeCover(*panel.Self().Parent());
  panel.cover_->SetShown(true);
  const auto& animation = *userInterface_.CoverShowAnimation;
  panel.SetCurrentCoverAnimation(CoroutineDirector::StartCoroutine(animation.Play(panel.cover_->Self())));
}

UiLayerCanvas& UiBackground::FreeCover(Node& parent) {
  std::erase_if(covers_, [](const auto& cover) { return !cover; });
  for (const auto& cover : covers_) {
    if (!cover->IsShown() && cover->Self().Parent() == &parent) return *cover;
  }
  return *covers_.emplace_back(userInterface_.CoverPrefab->Copy(parent).Add<UiLayerCanvas>());
}

void UiBackground::ReleaseCover(UiElementInstance& panel, bool atOnce) {
  if (!panel.cover_) return;
  const auto release = [panel = Ref(panel), cover = panel.cover_] {
    if (cover) cover->SetShown(false);
    if (panel) panel->cover_ = nullptr;
  };
  if (atOnce) {
    panel.SetCurrentCoverAnimation({});
    return release();
  }
  const auto& animation = *userInterface_.CoverHideAnimation;
  panel.SetCurrentCoverAnimation(
      CoroutineDirector::StartCoroutine(animation.Play(panel.cover_->Self(), true, release)));
}

void UiBackground::RemoveDistractions() {
  ++distractionDepth_;
  if (!hiddenDistractions_.empty()) return;
  for (UiElementInstance* panel : userInterface_.CachedPanels()) {
    if (!panel->Element()->IsUiDistraction || !panel->Canvas()->IsShown()) continue;
    userInterface_.ClosePanel(*panel, VtUserInterface::AfterClosing::Keep);
    hiddenDistractions_.push_back(panel);
  }
}

void UiBackground::RestoreDistractions() {
  distractionDepth_ = std::max(distractionDepth_ - 1, 0);
  if (distractionDepth_ > 0) return;
  for (const auto& panel : std::exchange(hiddenDistractions_, {})) {
    if (panel && !panel->IsOpen()) userInterface_.OpenPanel(*panel, std::make_shared<UiEmptyIntent>());
  }
}

void UiBackground::DropDistraction(const UiElementInstance& panel) {
  std::erase(hiddenDistractions_, &panel);
}

void UiBackground::DropAllDistractions() {
  hiddenDistractions_.clear();
  distractionDepth_ = 0;
}

}  // namespace Zelbrook::Vtui
