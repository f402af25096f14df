#pragma once

#include "museum/interface/tasks/NotificationYPositionSetter.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Shows notices about new tasks. To add a notice, open this screen with a TaskIntent, which contains the new
// task. The new notice appears at the bottom, and the older ones move up.
class UiTaskAvailablePopup : public Zelbrook::Vtui::UiElementInstance {
 public:
  Zelbrook::Vtui::UiAnimationRef PanelShowAnimation, PanelHideAnimation;
  Engine::Ref<Engine::RectNode> PanelContainer;
  std::shared_ptr<const Engine::Template> PanelPrefab;
  float NotificationPadding = 5;
  FIELDS_OF(UiElementInstance, PanelShowAnimation, PanelHideAnimation, PanelContainer, PanelPrefab,
            NotificationPadding)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnCloseAnimationComplete() override;
  Engine::Routine ShowNotice(std::string taskName);
  Engine::RectNode& AddNotice(const std::string& taskName);
  Engine::Routine HideAndRemoveNotice(Engine::RectNode* notice);

  std::vector<Engine::Ref<NotificationYPositionSetter>> activePanels_;
  double nextNoticeAt_ = 0;
};

}  // namespace Vantorel::Museum
