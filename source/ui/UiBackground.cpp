/*
 * Manages a pool of covers behind panels, and opens or closes distractions to fit the current
 * situation. A cover has two separate fades: the show and hide animations act on the cover's own
 * node, while ShadeOnce moves the opacity of its first child by one frame's share and so has to be
 * called again for each frame. ArrangeDistractions works out afresh which distractions are due, so
 * it must run again after a change to anything that it checks.
 */
#include "ui/UiBackground.h"

#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Zelbrook::Vtui {

using namespace Engine;
using Utils::CoroutineDirector;

constexpr double kSecondsToShade = 0.2;

// A panel that opens again while it closes still has its cover, fading.
void UiBackground::ApplyCover(UiElementInstance& panel) {
  if (!panel.cover_) panel.cover_ = FreeCover(*panel.Self().Parent());
  panel.cover_->SetShown(true);
  const auto& animation = *userInterface_.CoverShowAnimation;
  panel.SetCurrentCoverAnimation(CoroutineDirector::StartCoroutine(animation.Play(panel.cover_->Self())));
}

UiLayerCanvas& UiBackground::FreeCover(Node& parent) {
  // Destroyed covers leave null references, which the loop below would dereference.
  std::erase_if(covers_, [](const auto& cover) { return !cover; });
  for (const auto& cover : covers_) {
    // A cover is reused only under the same parent, because it is never moved to another one.
    if (!cover->IsShown() && cover->Self().Parent() == &parent) return *cover;
  }
  return *covers_.emplace_back(userInterface_.CoverPrefab->Copy(parent).Add<UiLayerCanvas>());
}

void UiBackground::ReleaseCover(UiElementInstance& panel, bool atOnce) {
  if (!panel.cover_) return;
  // Panel and cover can each be destroyed during the fade, so both are tested. Hiding the cover is
  // what makes it available to FreeCover again.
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

void UiBackground::ShadeOnce() {
  const UiLayerCanvas* top = nullptr;
  for (const auto& panel : userInterface_.panels_) {
    if (!panel || !panel->IsOpen()) continue;
    // A panel that is a shade itself competes with its own canvas. If it is the topmost, no cover
    // equals top and all shown covers turn transparent.
    const UiLayerCanvas* shade = panel->IsShade() ? panel->Canvas() : panel->Cover();
    if (shade && (!top || shade->order > top->order)) top = shade;
  }
  // A frame of 0.05 s gives a step of 0.25, so a full change takes four such frames.
  const auto step = static_cast<float>(GameClock().realDelta / kSecondsToShade);
  for (const auto& cover : covers_) {
    if (!cover || !cover->IsShown() || cover->Self().Children().empty()) continue;
    auto& shade = static_cast<RectNode&>(*cover->Self().Children().front());
    // Without an open panel the goal is 1, so the last cover stays dark while its hide animation
    // plays.
    const float goal = !top || cover == top ? 1 : 0;
    // The goal is limited to one step around the current opacity: from 0.5 with a step of 0.25,
    // goal 1 gives 0.75 and goal 0 gives 0.25.
    shade.SetOpacity(std::clamp(goal, shade.Opacity() - step, shade.Opacity() + step));
  }
}

void UiBackground::ArrangeDistractions() {
  for (UiElementInstance* panel : userInterface_.CachedPanels()) {
    if (!panel->Element()->IsUiDistraction) continue;
    const bool isDue = panel->isWanted_ && panel->IsWorthShowing() && !IsInTheWay(*panel);
    if (isDue == panel->IsOpen()) continue;
    if (isDue) {
      userInterface_.OpenPanel(*panel, std::make_shared<UiEmptyIntent>());
    } else {
      userInterface_.ClosePanel(*panel, VtUserInterface::AfterClosing::Keep);
    }
  }
}

bool UiBackground::IsInTheWay(const UiElementInstance& distraction) const {
  const Turns::Museum shows = Turns::Current().Shows();
  // Such a distraction ignores both the nesting depth and panels that fill the screen.
  if (distraction.Element()->StaysBesideScreens) return shows == Turns::Museum::Nothing;
  const auto fillsScreen = [](const auto& panel) {
    return panel && panel->IsOpen() && panel->Element()->RemoveDistractions;
  };
  return shows != Turns::Museum::Everything || distractionDepth_ > 0 ||
         std::ranges::any_of(userInterface_.panels_, fillsScreen);
}

void UiBackground::RemoveDistractions() {
  ++distractionDepth_;
  ArrangeDistractions();
}

void UiBackground::RestoreDistractions() {
  // A surplus call stops at 0, since a negative depth would cancel the next RemoveDistractions.
  // After two removals, one restoration leaves 1 and the distractions stay hidden.
  distractionDepth_ = std::max(distractionDepth_ - 1, 0);
  ArrangeDistractions();
}

}  // namespace Zelbrook::Vtui
