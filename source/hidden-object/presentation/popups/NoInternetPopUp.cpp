/*
 * Creates the pop-up from its template and passes the player's choice to the callback when the
 * pop-up closes.
 */
#include "hidden-object/presentation/popups/NoInternetPopUp.h"

#include "engine/scene/Template.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

void NoInternetPopUp::Open(RectNode& parent, Alerts::ResponseCallback onClose,
                           const std::string& messageToShow) {
  auto& popUp = Template::Load("hidden-object/popups/no-internet")->Copy<NoInternetPopUp>(parent);
  popUp.onClose = std::move(onClose);
  // Without a message, the title and text from the template stay.
  if (messageToShow.empty()) return;
  popUp.titleTxt->SetText(Localisation::translate("Error"));
  popUp.messageTxt->SetText(messageToShow);
}

void NoInternetPopUp::CloseAndReport(Response playersChoice) {
  After(outDelay, [] {
    if (auto* audio = AudioManager::Instance()) audio->playPanelSFX(AudioManager::PANELS::POPUP_DISAPEAR);
  });
  // The callback is copied into the lambda, so the report does not need the pop-up's fields.
  AnimateOut([report = onClose, playersChoice] { CallIfSet(report, playersChoice); });
}

}  // namespace HiddenObject
