#pragma once

#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Shows a notice for each TaskIntent that it gets; a new one pushes the others up.
class UiTaskAvailablePopup : public Zelbrook::Vtui::UiElementInstance {
 public:
  Zelbrook::Vtui::UiAnimationRef PanelShowAnimation, PanelHideAnimation;
  Engine::Ref<Engine::RectNode> PanelContainer;
  std::shared_ptr<const Engine::Template> PanelPrefab;
  float NotificationPadding = 5;
  FIELDS_OF(UiElementInstance, PanelShowAnimation, PanelHideAnimation, PanelContainer, PanelPrefab,
            NotificationPadding)

 private:
  struct Notice {
    Engine::Ref<Engine::RectNode> node;
    float targetY = 0;
    Engine::Motion rising;
  };

  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  void OnCloseAnimationComplete() override;
  Engine::Routine Announce(std::string name);
  Engine::RectNode& AddNotice(const std::string& name);

  std::vector<Notice> activePanels_;
  double nextNoticeAt_ = 0;
};

}  // namespace Vantorel::Museum
