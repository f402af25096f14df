#pragma once

#include "hidden-object/core/helpers/Alerts.h"

namespace HiddenObject {

// Shows messages from the code in hidden-object/core to the player. Errors appear in pop-ups. If the loading
// screen is visible, it shows connection problems and the progress of downloads.
class PopUpAlerts : public Alerts {
 public:
  void ShowAlert(const std::string& title, const std::string& message) override;
  void ShowNoInternet(ResponseCallback onClose, const std::string& messageToShow) override;
  void ShowDownloadProgress(float progress) override;
  void HideDownloadProgress() override;
};

}  // namespace HiddenObject
