#include "hidden-object/level/rules/BoosterDuration.h"

#include "engine/base/Maths.h"

namespace HiddenObject {

int BoosterDuration(PowerUpType type, const ConfApi& conf, TutLevel tutLevel) {
  constexpr int kDefaultSeconds = 5;
  const ConfKey<int>& secondsUntilNextHint = Conf::hintDiabledDuration;
  const ConfKey<int>& secondsOfScan = Conf::speedOfScannerPowerUp;
  switch (type) {
    case PowerUpType::HINT:
      return conf.Get(secondsUntilNextHint);
    case PowerUpType::SCANNER:
      return conf.Get(secondsOfScan);
    case PowerUpType::TIME:
      return 0;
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
