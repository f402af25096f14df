/*
 * Plays the life of an advertisement as events: a load raises Loaded or LoadFailed, and a show
 * raises DisplayFailed, or Displayed and RevenuePaid, with Hidden once the placeholder is
 * finished. An ad unit must be loaded before Show, and one load is good for one show. The sets of
 * loaded and shown ad units connect the two steps, and LocalSettings decides about delays and
 * failures.
 */
#include "services/local/SimulatedAdMediation.h"

#include <fmt/ranges.h>

#include "engine/scene/World.h"
#include "services/local/LocalSettings.h"
#include "services/local/StandInAd.h"
#include "services/local/StandInBox.h"

namespace Services {

using namespace Engine;
using AdTrouble = LocalSettings::AdTrouble;

bool SimulatedAdMediation::NeedsConsent() const {
  return LocalSettings::Current().adsNeedConsent;
}

void SimulatedAdMediation::Load(AdFormat format, const std::string& adUnitId) {
  World::Current().routines.Start(LoadAd(format, adUnitId), this);
}

// The id is taken by value because the coroutine can outlive the call to Load. The settings are
// checked after the wait, so a change made during it still counts.
Routine SimulatedAdMediation::LoadAd(AdFormat format, std::string adUnitId) {
  const LocalSettings& settings = LocalSettings::Current();
  if (adUnitsShownBefore_.contains(adUnitId)) co_await RealSeconds{settings.adReloadSeconds};
  if (!settings.online || settings.adTrouble == AdTrouble::FailsToLoad)
    co_return EventsOf(format).LoadFailed.Raise();
  loadedAdUnits_.insert(adUnitId);
  EventsOf(format).Loaded.Raise();
}

void SimulatedAdMediation::Show(AdFormat format, const std::string& adUnitId) {
  const LocalSettings& settings = LocalSettings::Current();
  AdEvents& adEvents = EventsOf(format);
  // erase returns 0 or 1 and uses up the load even if showing then fails, so the ad unit must be
  // loaded again.
  const bool wasLoaded = loadedAdUnits_.erase(adUnitId);
  adUnitsShownBefore_.insert(adUnitId);
  const bool canShow = wasLoaded && !isShowingAd_ && settings.adTrouble != AdTrouble::FailsToDisplay;
  if (!canShow) return adEvents.DisplayFailed.Raise();

  const bool isRewarded = format == AdFormat::Rewarded;
  const double adSeconds = isRewarded ? settings.rewardedAdSeconds : settings.interstitialSeconds;
  isShowingAd_ = true;
  StandInAd::Show(format, adSeconds)->Then(*this, [this, &adEvents, isRewarded](bool wasWatched) {
    // The flag is cleared before the events, so a handler of Hidden can show the next ad at once.
    // The reward comes before Hidden.
    isShowingAd_ = false;
    if (isRewarded && wasWatched) adEvents.RewardReceived.Raise("reward");
    adEvents.Hidden.Raise();
  });
  adEvents.Displayed.Raise();
  adEvents.RevenuePaid.Raise({.adUnitId = adUnitId,
                              .networkName = "Stand-in",
                              .format = isRewarded ? "REWARDED" : "INTERSTITIAL",
                              .revenuePrecision = "exact"});
}

void SimulatedAdMediation::ShowDebugger() {
  const std::string readyAds =
      loadedAdUnits_.empty() ? "nothing" : fmt::format("{}", fmt::join(loadedAdUnits_, ", "));
  const bool areSetToFail = LocalSettings::Current().adTrouble != AdTrouble::None;
  const char* consent = !consent_ ? "not asked" : *consent_ ? "given" : "refused";
  AskInSimulatedSystemDialog({.title = "Advertisements",
                              .message = fmt::format("Ready: {}. Consent: {}.", readyAds, consent),
                              .smallPrint = areSetToFail ? "They are set to fail." : "They work.",
                              .yes = areSetToFail ? "Mend them" : "Make them fail",
                              .no = "Close"})
      ->Then([areSetToFail](bool isChangeWanted) {
        // Trouble of whatever kind is switched to None, and None is switched to FailsToDisplay.
        // The direction was fixed when the dialog opened, so it matches the button text.
        if (isChangeWanted)
          LocalSettings::Current().adTrouble = areSetToFail ? AdTrouble::None : AdTrouble::FailsToDisplay;
      });
}

}  // namespace Services
