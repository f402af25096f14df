#pragma once

#include "hidden-object/core/helpers/Alerts.h"

namespace HiddenObject {

// Tells the player what the core has to say, with pop-ups and on the loading doors.
class PopUpAlerts : public Alerts {
 public:
  void ShowAlert(const std::string& title, const std::string& message) override;
  void ShowNoInternet(ResponseCallback onClose, const std::string& problem) override;
  void ShowDownloadProgress(float progress) override;
  void HideDownloadProgress() override;
};

}  // namespace HiddenObject
