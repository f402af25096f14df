#pragma once

#include <functional>
#include <string>

#include "engine/scene/Shared.h"

namespace HiddenObject {

// How the core tells the player something: Shared<Alerts>(). This one only writes to the log; the one with
// pop-ups derives from it and is provided in its place. All texts come translated.
class Alerts {
 public:
  enum class Response { RETRY, QUIT };
  using Answer = std::function<void(Response)>;

  virtual ~Alerts() = default;

  virtual void ShowAlert(const std::string& title, const std::string& message);
  // Asks to retry or quit, in front of the loading curtain. A `problem` other than the connection, such as a
  // full disk, is told in place of the usual words. With nobody to ask, the answer is RETRY after a while.
  virtual void ShowNoInternet(Answer onClose, const std::string& problem = "");

  // From 0 to 1, each frame while a scene is fetched.
  virtual void ShowDownloadProgress(float /*progress*/) {}
  virtual void HideDownloadProgress() {}
};

}  // namespace HiddenObject
