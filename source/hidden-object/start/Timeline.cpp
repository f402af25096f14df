/*
 * Copies level numbers from the configuration into the timeline object of the game bridge.
 * initTimeline fills in the tutorial levels first, then the levels for ads, offers, challenges,
 * quests, stars and boosters, and sets isInitialised at the end. The numbers are copies, so a
 * later change of the configuration or of the Christmas switch has no effect until it runs again.
 */
#include "hidden-object/start/Timeline.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"

namespace HiddenObject {

using namespace Vantorel::RenovationGame;

namespace {

void SetLevelOfEachTutorial(TimelineAPI& levelNumbers, const ConfApi& conf) {
  const bool isXmas = AssetsManager::Instance().isXmas;
  // With isXmas set, a configured 3 is ignored and 10 is used; the scanner likewise gets 20. The
  // tutorials from baseMechanicsTutorial on follow the configuration in both cases.
  levelNumbers.keysTutorial = isXmas ? 10 : conf.Get(Conf::keysTutorial);
  levelNumbers.flashlightTutorial = isXmas ? 15 : conf.Get(Conf::flashlightTutorial);
  levelNumbers.scannerTutorial = isXmas ? 20 : conf.Get(Conf::scannerTutorial);
  levelNumbers.baseMechanicsTutorial = conf.Get(Conf::baseMechanicsTutorial);
  levelNumbers.hintTutorial = conf.Get(Conf::hintTutorial);
  levelNumbers.bonusBarTutorial = conf.Get(Conf::bonusBarTutorial);
  levelNumbers.maxBonusTutorial = conf.Get(Conf::maxBonusTutorial);
  levelNumbers.watchAdTutorial = conf.Get(Conf::watchAdTutorial);
  levelNumbers.timeDisplayTutorial = conf.Get(Conf::timeDisplayTutorial);
}

}  // namespace

void initTimeline() {
  Engine::ReportInformation("initialising Timeline");
  const ConfApi& conf = ConfApi::Instance();
  TimelineAPI& levelNumbers = RenovationGameApi::Timeline();
  SetLevelOfEachTutorial(levelNumbers, conf);
  const int showInterstitialAdsAfterLevel = conf.Get(Conf::intAdShowAtLevel);
  levelNumbers.intAdShowAtLevel = showInterstitialAdsAfterLevel;
  levelNumbers.showNoAdOfferAfterLevel = conf.Get(Conf::showNoAdOfferAfterLevel);
  levelNumbers.showChallengesAfterLevel = conf.Get(Conf::showChallengesAfterLevel);
  levelNumbers.showQuestsAfterLevel = conf.Get(Conf::showQuestsAfterLevel);
  levelNumbers.guaranteedStarsTilLevel = conf.Get(Conf::guaranteedStarsTilLevel);
  levelNumbers.enableBoosterPickerAfterLevel = conf.Get(Conf::enableBoosterPickerAfterLevel);
  // Set after the numbers above, so that code which checks this flag finds them in place.
  levelNumbers.isInitialised = true;
  Engine::ReportInformation("timeline.maxBonusTutorial = {}", levelNumbers.maxBonusTutorial);
}

}  // namespace HiddenObject
