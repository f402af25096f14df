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

int BoosterDuration(PowerUpType type, const ConfApi& conf, TutLevel tutLevel) {
  constexpr int kDefaultSeconds = 5, kHasImmediateEffect = 0;

  switch (type) {
    case PowerUpType::HINT:
      return SecondsUntilNextHint(conf);
    case PowerUpType::SCANNER:
      return SecondsOfScan(conf);
    case PowerUpType::TIME:
      return kHasImmediateEffect;
    case PowerUpType::PINBALL:
      return conf.Get(Conf::pinballPowerUpDuration);
    case PowerUpType::XRAY:
      return conf.Get(Conf::xRayPowerUpDuration);
    case PowerUpType::FLASHLIGHT:
      return tutLevel == TutLevel::FLASHLIGHT ? FLASHLIHT_TUTORIAL_DURATION
                                              : conf.Get(Conf::flashlightPowerUpDuration);
    case PowerUpType::KEYS:
      return Engine::RoundToInt(conf.Get(Conf::keysInterval) *
                                static_cast<float>(conf.Get(Conf::numOfKeysItems)));
    default:
      return kDefaultSeconds;
  }
}

}  // namespace HiddenObject
