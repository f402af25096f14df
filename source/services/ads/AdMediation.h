#pragma once

#include <string>

#include "engine/base/Event.h"

namespace Services {

enum class AdFormat { Interstitial, Rewarded };

struct AdInfo {
  std::string adUnitId, networkName, format, placement, revenuePrecision;
  double revenue = 0;  // in US dollars
};

// The events of all advertisements of one format. After Show, either DisplayFailed is raised, or Displayed
// and later Hidden. If the player has earned a reward, RewardReceived is raised before Hidden.
struct AdEvents {
  Engine::Event<> Loaded, LoadFailed, Displayed, DisplayFailed, Hidden;
  Engine::Event<const std::string&> RewardReceived;  // the name of the reward
  Engine::Event<const AdInfo&> RevenuePaid;
};

// The service that loads and shows advertisements. Each advertisement has to be loaded before it is shown,
// and can be shown once.
class AdMediation {
 public:
  struct Options;

  virtual ~AdMediation() = default;

  virtual std::string AdPlatformName() const = 0;
  virtual void Initialise(const Options& options) = 0;
  Engine::Event<> Initialised;
  // Returns whether the player must be asked for consent to the use of personal data, because the law of the
  // country demands it.
  virtual bool NeedsConsent() const = 0;
  // Tells the advertisement service whether the player agrees to the use of personal data. If the answer is
  // already known at the start, call this before Initialise.
  virtual void SetConsent(bool given) = 0;

  virtual void Load(AdFormat format, const std::string& adUnitId) = 0;
  virtual bool IsReady(const std::string& adUnitId) const = 0;
  virtual void Show(AdFormat format, const std::string& adUnitId) = 0;
  // Returns whether an advertisement covers the game.
  virtual bool IsShowing() const = 0;
  AdEvents& EventsOf(AdFormat format) { return format == AdFormat::Rewarded ? rewarded_ : interstitial_; }

  virtual void ShowDebugger() = 0;

  struct Options {
    std::string sdkKey;
    bool ageRestricted = false, doNotSell = false;
  };

 private:
  AdEvents interstitial_, rewarded_;
};

}  // namespace Services
