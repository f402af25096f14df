#pragma once

#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Shows an advertisement that the player has chosen to watch for a reward. Also reports the result to
// analytics, and tells the player if no advertisement is available. The result can arrive after the panel was
// destroyed. Create the callbacks with Guarded, so that they do nothing in this case.
struct RewardedOffer {
  // The name of the place in the game where the advertisement is offered, for analytics.
  const char* location;
  // The place that ShowIfReady reports together with the player's request. If this is null, the request is
  // not reported.
  const char* requestLocation = nullptr;
  const char* logName = "Reward";
  Action onGranted;
  Action onDeclined;     // called if the player declined
  Action onUnavailable;  // called if no advertisement was available

  // Shows an advertisement if one is ready. Otherwise returns false and calls no callback.
  bool ShowIfReady() const;
  // Shows an advertisement without checking first. If none is ready, calls onUnavailable.
  void Show() const;
};

}  // namespace HiddenObject
