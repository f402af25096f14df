#pragma once

#include <functional>
#include <string>

#include "engine/scene/Shared.h"

namespace HiddenObject {

// An interface for showing messages to the player. The messages must already be translated. The class
// PopUpAlerts implements the interface in another folder, because the code in this folder must not include
// the headers of the pop-ups. Get the object with Shared<Alerts>().
class Alerts {
 public:
  enum class Response { RETRY, QUIT };
  using ResponseCallback = std::function<void(Response)>;

  virtual ~Alerts() = default;

  virtual void ShowAlert(const std::string& title, const std::string& message) = 0;
  // Tells the player that there is no internet connection, and asks whether to retry or quit. If
  // `messageToShow` isn't empty, it replaces the usual message, for example to tell that the disk is full.
  // The message also appears in front of the loading screen.
  virtual void ShowNoInternet(ResponseCallback onClose, const std::string& messageToShow = "") = 0;

  // Called in each frame while the picture of a level is downloaded. `progress` is between 0 and 1.
  virtual void ShowDownloadProgress(float progress) = 0;
  virtual void HideDownloadProgress() = 0;
};

}  // namespace HiddenObject
