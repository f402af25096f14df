#include "hidden-object/level/rules/BoosterDuration.h"

#include "engine/base/Maths.h"

namespace HiddenObject {

namespace {

int SecondsUntilNextHint(const ConfApi& conf) {
  return conf.Get(Conf::hintDiabledDuration);
}

int SecondsOfScan(const ConfApi& conf) {
  return conf.Get(Conf::speedOfScannerPowerUp);
}

}  // namespace

int BoosterDuration(PowerUpType booster, const ConfApi& configuration, TutLevel tutorialOfLevel) {
  constexpr int kDefaultSeconds = 5, kHasImmediateEffect = 0;

  switch (booster) {
    case PowerUpType::HINT:
      return SecondsUntilNextHint(configuration);
    case PowerUpType::SCANNER:
      return SecondsOfScan(configuration);
    case PowerUpType::TIME:
      return kHasImmediateEffect;
    case PowerUpType::PINBALL:
      return configuration.Get(Conf::pinballPowerUpDuration);
    case PowerUpType::XRAY:
      return configuration.Get(Conf::xRayPowerUpDuration);
    case PowerUpType::FLASHLIGHT:
      return tutorialOfLevel == TutLevel::FLASHLIGHT ? FLASHLIHT_TUTORIAL_DURATION
                                                     : configuration.Get(Conf::flashlightPowerUpDuration);
    case PowerUpType::KEYS:
      return Engine::RoundToInt(configuration.Get(Conf::keysInterval) *
                                static_cast<float>(configuration.Get(Conf::numOfKeysItems)));
    default:
      return kDefaultSeconds;
  }
}

}  // namespace HiddenObject
