#include "museum/interface/tasks/UiTaskAvailablePopup.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/intents/TaskIntents.h"

namespace Vantorel::Museum {

using namespace Engine;

constexpr double kBetweenNotices = 0.3, kRise = 0.3, kStay = 4;

void UiTaskAvailablePopup::HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) {
  if (const auto* opened = intent->As<TaskIntent>())
    StartRoutine(Announce(Localized(opened->Task.Name)));
  else if (activePanels_.empty())
    Close();
}

void UiTaskAvailablePopup::OnCloseAnimationComplete() {
  StopRoutines();
  for (const Notice& notice : std::exchange(activePanels_, {}))
    if (notice.node) notice.node->Destroy();
}

Routine UiTaskAvailablePopup::Announce(std::string name) {
  const double now = GameClock().now, turn = std::max(now, nextNoticeAt_);
  nextNoticeAt_ = turn + kBetweenNotices;
  if (turn > now) co_await Seconds{turn - now};

  RectNode* node = &AddNotice(name);
  co_await PanelShowAnimation->Play(node);
  co_await Seconds{kStay};
  co_await PanelHideAnimation->Play(node, true);
  std::erase_if(activePanels_, [&](const Notice& notice) { return notice.node.Get() == node; });
  node->Destroy();
}

RectNode& UiTaskAvailablePopup::AddNotice(const std::string& name) {
  auto& node = static_cast<RectNode&>(PanelPrefab->Copy(*PanelContainer));
  node.GetInChildren<Text>()->SetText(name);
  for (Notice& older : activePanels_) {
    older.targetY += node.Size().y + NotificationPadding;
    older.rising.Kill();
    older.rising =
        MoveTo(*older.node, {older.node->Position().x, older.targetY}, kRise).Eased(Ease::QuadEaseInOut);
  }
  activePanels_.push_back({&node, node.Position().y, {}});
  return node;
}

}  // namespace Vantorel::Museum
