#include "hidden-object/start/Timeline.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"

namespace HiddenObject {

using namespace Vantorel::RenovationGame;

void initTimeline() {
  Engine::ReportInformation("initialising Timeline");
  const ConfApi& conf = ConfApi::Instance();
  const bool isXmas = AssetsManager::Instance().isXmas;
  TimelineAPI& levelsOfFeatures = RenovationGameApi::Timeline();
  const int showInterstitialAdsAfterLevel = conf.Get(Conf::intAdShowAtLevel);

  levelsOfFeatures.keysTutorial = isXmas ? 10 : conf.Get(Conf::keysTutorial);
  levelsOfFeatures.flashlightTutorial = isXmas ? 15 : conf.Get(Conf::flashlightTutorial);
  levelsOfFeatures.scannerTutorial = isXmas ? 20 : conf.Get(Conf::scannerTutorial);
  levelsOfFeatures.intAdShowAtLevel = showInterstitialAdsAfterLevel;
  levelsOfFeatures.showNoAdOfferAfterLevel = conf.Get(Conf::showNoAdOfferAfterLevel);
  levelsOfFeatures.showChallengesAfterLevel = conf.Get(Conf::showChallengesAfterLevel);
  levelsOfFeatures.showQuestsAfterLevel = conf.Get(Conf::showQuestsAfterLevel);
  levelsOfFeatures.guaranteedStarsTilLevel = conf.Get(Conf::guaranteedStarsTilLevel);
  levelsOfFeatures.baseMechanicsTutorial = conf.Get(Conf::baseMechanicsTutorial);
  levelsOfFeatures.hintTutorial = conf.Get(Conf::hintTutorial);
  levelsOfFeatures.bonusBarTutorial = conf.Get(Conf::bonusBarTutorial);
  levelsOfFeatures.maxBonusTutorial = conf.Get(Conf::maxBonusTutorial);
  levelsOfFeatures.watchAdTutorial = conf.Get(Conf::watchAdTutorial);
  levelsOfFeatures.timeDisplayTutorial = conf.Get(Conf::timeDisplayTutorial);
  levelsOfFeatures.enableBoosterPickerAfterLevel = conf.Get(Conf::enableBoosterPickerAfterLevel);
  levelsOfFeatures.isInitialised = true;
  Engine::ReportInformation("timeline.maxBonusTutorial = {}", levelsOfFeatures.maxBonusTutorial);
}

}  // namespace HiddenObject
