#pragma once

#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Shows an advertisement that the player has chosen to watch for a reward. Also reports the result to
// analytics, and tells the player if no advertisement is available. The panel that offers the advertisement
// may be destroyed before the result arrives. So wrap the callbacks in Guarded(), which skips them if their
// owner has been destroyed.
struct RewardedOffer {
  // The place in the game where the advertisement is offered. Analytics receives this name with the result.
  const char* location;
  // ShowIfReady() first reports to analytics that an advertisement was requested. This is the name of the
  // place in that report. It can differ from `location`. If it is null, the request is not reported.
  const char* requestLocation = nullptr;
  const char* logName = "Reward";
  Action onGranted;
  Action onDeclined;     // called if the player declined
  Action onUnavailable;  // called if no advertisement could be shown

  // Shows an advertisement if one is ready. Otherwise returns false and calls no callback.
  bool ShowIfReady() const;
  // Shows an advertisement. The caller need not check whether one is ready: if none is, calls onUnavailable.
  void Show() const;
};

}  // namespace HiddenObject
