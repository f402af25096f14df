#pragma once

#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Shows an advertisement that the player has chosen to watch for a reward. Also reports the result to
// analytics, and tells the player if no advertisement is available. The result can arrive after the panel was
// destroyed, so wrap the callbacks with Guarded.
struct RewardedOffer {
  const char* location;
  // If set, ShowIfReady also reports the request to analytics, with this location.
  const char* requestLocation = nullptr;
  const char* logName = "Reward";
  Action onGranted;
  Action onNoReward;  // called if the player declined or no advertisement was available
  Action onDeclined;  // called after onNoReward, but only if the player declined

  // Shows an advertisement if one is ready. Otherwise returns false and calls no callback.
  bool ShowIfReady() const;
  // Shows an advertisement without checking first. If none is ready, calls onNoReward.
  void Show() const;
};

}  // namespace HiddenObject
