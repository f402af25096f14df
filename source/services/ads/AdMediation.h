#pragma once

#include <string>

#include "engine/base/Event.h"

namespace Services {

enum class AdFormat { Interstitial, Rewarded };

struct AdInfo {
  std::string adUnitId, networkName, format, placement, revenuePrecision;
  double revenue = 0;  // in US dollars
};

// What happens to the advertisements of one format. One that is shown either fails to display, or is
// displayed and in the end hidden; a reward comes before that.
struct AdNotices {
  Engine::Event<> Loaded, LoadFailed, Displayed, DisplayFailed, Hidden;
  Engine::Event<const std::string&> RewardReceived;  // with its label
  Engine::Event<const AdInfo&> RevenuePaid;
};

// The service that finds and shows advertisements. Each is loaded first, and shown once.
class AdMediation {
 public:
  struct Options {
    std::string sdkKey;
    bool ageRestricted = false, doNotSell = false;
  };

  virtual ~AdMediation() = default;

  virtual std::string PlatformName() const = 0;
  virtual void Initialise(const Options& options) = 0;
  Engine::Event<> Initialised;
  // Whether the law of the player's country wants them asked about their data.
  virtual bool NeedsConsent() const = 0;
  // Their answer; before Initialise, if it is known by then.
  virtual void SetConsent(bool given) = 0;

  virtual void Load(AdFormat format, const std::string& adUnitId) = 0;
  virtual bool IsReady(const std::string& adUnitId) const = 0;
  virtual void Show(AdFormat format, const std::string& adUnitId) = 0;
  // Whether one lies over the game.
  virtual bool IsShowing() const = 0;
  AdNotices& NoticesOf(AdFormat format) { return format == AdFormat::Rewarded ? rewarded_ : interstitial_; }

  virtual void ShowDebugger() = 0;

 private:
  AdNotices interstitial_, rewarded_;
};

}  // namespace Services
