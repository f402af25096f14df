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
  TimelineAPI& timeline = RenovationGameApi::Timeline();

  timeline.keysTutorial = isXmas ? 10 : conf.Get(Conf::keysTutorial);
  timeline.flashlightTutorial = isXmas ? 15 : conf.Get(Conf::flashlightTutorial);
  timeline.scannerTutorial = isXmas ? 20 : conf.Get(Conf::scannerTutorial);
  timeline.intAdShowAtLevel = conf.Get(Conf::intAdShowAtLevel);
  timeline.showNoAdOfferAfterLevel = conf.Get(Conf::showNoAdOfferAfterLevel);
  timeline.showChallengesAfterLevel = conf.Get(Conf::showChallengesAfterLevel);
  timeline.showQuestsAfterLevel = conf.Get(Conf::showQuestsAfterLevel);
  timeline.guaranteedStarsTilLevel = conf.Get(Conf::guaranteedStarsTilLevel);
  timeline.baseMechanicsTutorial = conf.Get(Conf::baseMechanicsTutorial);
  timeline.hintTutorial = conf.Get(Conf::hintTutorial);
  timeline.bonusBarTutorial = conf.Get(Conf::bonusBarTutorial);
  timeline.maxBonusTutorial = conf.Get(Conf::maxBonusTutorial);
  timeline.watchAdTutorial = conf.Get(Conf::watchAdTutorial);
  timeline.timeDisplayTutorial = conf.Get(Conf::timeDisplayTutorial);
  timeline.enableBoosterPickerAfterLevel = conf.Get(Conf::enableBoosterPickerAfterLevel);
  timeline.isInitialised = true;
  Engine::ReportInformation("timeline.maxBonusTutorial = {}", timeline.maxBonusTutorial);
}

}  // namespace HiddenObject
