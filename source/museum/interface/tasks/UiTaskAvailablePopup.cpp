/*
 * Shows notices that each run in their own routine: wait for a turn, appear, stay for some
 * seconds, and disappear. The routines share nextNoticeAt_, which spaces them out, and
 * activePanels_, through which a new notice moves the older ones and closing the screen removes
 * those that are left.
 */
#include "museum/interface/tasks/UiTaskAvailablePopup.h"

#include "engine/canvas/Text.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/intents/TaskIntents.h"

namespace Vantorel::Museum {

using namespace Engine;

constexpr double kSecondsBetweenNotices = 0.3, kNoticeSeconds = 4;

void UiTaskAvailablePopup::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  if (const auto* opened = openingArguments->As<TaskIntent>())
    StartRoutine(ShowNotice(Localized(opened->Task.Name)));
  else if (activePanels_.empty())
    Close();
}

void UiTaskAvailablePopup::OnCloseAnimationComplete() {
  // The routines have to stop first, because they hold plain pointers to the notices that are
  // destroyed next.
  StopRoutines();
  for (const auto& notice : std::exchange(activePanels_, {}))
    if (notice) notice->Self().Destroy();
}

// The name is taken by value, because the routine may still be waiting when the caller's string is
// gone.
Routine UiTaskAvailablePopup::ShowNotice(std::string taskName) {
  const double now = GameClock().now, showTime = std::max(now, nextNoticeAt_);
  // Each notice reserves the next turn before it waits. Three tasks that arrive together are shown
  // after 0, 0.3 and 0.6 seconds.
  nextNoticeAt_ = showTime + kSecondsBetweenNotices;
  if (showTime > now) co_await Seconds{showTime - now};

  RectNode* notice = &AddNotice(taskName);
  co_await PanelShowAnimation->Play(notice);
  co_await Seconds{kNoticeSeconds};
  co_await HideAndRemoveNotice(notice);
}

// A UiAnimation defines how something appears. Played backwards, it hides the notice.
Routine UiTaskAvailablePopup::HideAndRemoveNotice(RectNode* notice) {
  co_await PanelHideAnimation->Play(notice, /*backwards=*/true);
  // The notice leaves the list before it is destroyed, so that AddNotice doesn't try to move it
  // any more.
  std::erase_if(activePanels_, [&](const auto& panel) { return &panel->Self() == notice; });
  notice->Destroy();
}

RectNode& UiTaskAvailablePopup::AddNotice(const std::string& taskName) {
  auto& node = static_cast<RectNode&>(PanelPrefab->Copy(*PanelContainer));
  node.GetInChildren<Text>()->SetText(taskName);
  for (const auto& older : activePanels_)
    older->SetTargetYPosition(older->TargetYPosition() + node.Size().y + NotificationPadding);
  activePanels_.push_back(node.Add<NotificationYPositionSetter>());
  return node;
}

}  // namespace Vantorel::Museum
