/*
 * Keeps the state of simulated ads between a load and a show, so that IsReady and IsShowing can
 * answer at once.
 */
#pragma once

#include <optional>
#include <set>

#include "engine/routines/Routine.h"
#include "services/ads/AdMediation.h"

namespace Services {

// Shows a placeholder, the StandInAd, instead of real advertisements.
class SimulatedAdMediation : public AdMediation, public Engine::Object {
 public:
  std::string AdPlatformName() const override { return "Local"; }
  void Initialise(const Options&) override { Initialised.Raise(); }
  bool NeedsConsent() const override;
  void SetConsent(bool given) override { consent_ = given; }

  void Load(AdFormat format, const std::string& adUnitId) override;
  bool IsReady(const std::string& adUnitId) const override { return loadedAdUnits_.contains(adUnitId); }
  void Show(AdFormat format, const std::string& adUnitId) override;
  bool IsShowing() const override { return isShowingAd_; }

  void ShowDebugger() override;

 private:
  Engine::Routine LoadAd(AdFormat format, std::string adUnitId);

  // Show takes an id out of the first set and adds it to the second, where it stays and makes
  // later loads wait.
  std::set<std::string> loadedAdUnits_, adUnitsShownBefore_;
  bool isShowingAd_ = false;
  // Empty until SetConsent is called, which is different from a refusal.
  std::optional<bool> consent_;
};

}  // namespace Services
