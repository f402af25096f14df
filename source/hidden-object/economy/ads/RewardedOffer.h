#pragma once

#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// An advertisement that the player has asked to watch for a reward. It keeps analytics informed, and tells
// the player when there is none. Its answer may come when the panel is gone, so hand in Guarded callbacks.
struct RewardedOffer {
  const char* location;
  const char* requestLocation = nullptr;  // the request itself is reported too, under this name
  const char* logName = "Reward";
  Action onGranted;
  Action onRefused;   // declined or unavailable
  Action onDeclined;  // after that one

  // Shows it if one is ready; otherwise returns false and calls nobody.
  bool ShowIfReady() const;
  // Without asking: none being ready is a refusal.
  void Show() const;
};

}  // namespace HiddenObject
