#include "hidden-object/level/rules/BoosterDuration.h"

#include "engine/base/Maths.h"

namespace HiddenObject {

int BoosterDuration(PowerUpType booster, const ConfApi& configuration, TutLevel currentTutorial) {
  constexpr int kDefaultSeconds = 5, kWorksInstantly = 0;
  const ConfKey<int>& secondsOfScanner = Conf::speedOfScannerPowerUp;
  switch (booster) {
    case PowerUpType::HINT:
      return configuration.Get(Conf::hintDiabledDuration);
    case PowerUpType::SCANNER:
      return configuration.Get(secondsOfScanner);
    case PowerUpType::TIME:
      return kWorksInstantly;
    case PowerUpType::PINBALL:
      return configuration.Get(Conf::pinballPowerUpDuration);
    case PowerUpType::XRAY:
      return configuration.Get(Conf::xRayPowerUpDuration);
    case PowerUpType::FLASHLIGHT:
      return currentTutorial == TutLevel::FLASHLIGHT ? FLASHLIHT_TUTORIAL_DURATION
                                                     : configuration.Get(Conf::flashlightPowerUpDuration);
    case PowerUpType::KEYS:
      return Engine::RoundToInt(configuration.Get(Conf::keysInterval) *
                                static_cast<float>(configuration.Get(Conf::numOfKeysItems)));
    default:
      return kDefaultSeconds;
  }
}

}  // namespace HiddenObject
