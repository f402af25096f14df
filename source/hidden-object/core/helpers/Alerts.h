#pragma once

#include <functional>
#include <string>

#include "engine/scene/Shared.h"

namespace HiddenObject {

// How the core tells the player something: Shared<Alerts>(). Whoever has the pop-ups provides it. All texts
// come translated.
class Alerts {
 public:
  enum class Response { RETRY, QUIT };
  using Answer = std::function<void(Response)>;

  virtual ~Alerts() = default;

  virtual void ShowAlert(const std::string& title, const std::string& message) = 0;
  // Asks to retry or quit, in front of the loading curtain. A `problem` other than the connection, such as a
  // full disk, is told in place of the usual words.
  virtual void ShowNoInternet(Answer onClose, const std::string& problem = "") = 0;

  // From 0 to 1, each frame while a scene is fetched.
  virtual void ShowDownloadProgress(float progress) = 0;
  virtual void HideDownloadProgress() = 0;
};

}  // namespace HiddenObject
