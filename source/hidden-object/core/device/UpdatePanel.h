#pragma once

#include "engine/canvas/Button.h"

namespace HiddenObject::services {

enum class UpdatePriority { PATCH, MINOR, MAJOR, NONE, ERROR };
ENUM_NAMES(UpdatePriority, PATCH, MINOR, MAJOR, NONE, ERROR)

// Tells the player that a newer version of the game is available. The player can postpone a minor update and
// ignore a patch. For a major update, there is only the button to install it.
class UpdatePanel : public Engine::Widget {
 public:
  enum class UpdatePanelResponse { INSTALL, LATER, IGNORE };

  Engine::Ref<Engine::Node> titleText, voruAvatarHappy, voruAvatarSad;
  Engine::Ref<Engine::Node> majorUpdateText, minorUpdateText, patchUpdateText, errorText, errorTitleText;
  Engine::Ref<Engine::Button> install_btn, later_btn, ignore_btn;
  Engine::Ref<Engine::Node> storeLink;  // visible after an error, if the store has a page for the game
  FIELDS(titleText, voruAvatarHappy, voruAvatarSad, majorUpdateText, minorUpdateText, patchUpdateText,
         errorText, errorTitleText, install_btn, later_btn, ignore_btn, storeLink)

  // Must be set before OnStart is called.
  UpdatePriority updatePriority = UpdatePriority::NONE;
  std::function<void(UpdatePanelResponse)> OnResponseAction;

  void showInstallError() { Show(UpdatePriority::ERROR); }
  void onResponse(UpdatePanelResponse response);
  void UpdateManuallyFromStore();
  METHODS(UpdateManuallyFromStore)

 private:
  void OnCreate() override;
  void OnStart() override;
  void Show(UpdatePriority priority);
};

ENUM_NAMES(UpdatePanel::UpdatePanelResponse, INSTALL, LATER, IGNORE)

}  // namespace HiddenObject::services
