#include "hidden-object/level/rules/BoosterDuration.h"

#include "engine/base/Maths.h"

namespace HiddenObject {
namespace {

// Some names in the configuration are misspelt or misleading: the "speed" of the scanner is a number of
// seconds.
constexpr const ConfKey<int>& kHintSeconds = Conf::hintDiabledDuration;
constexpr const ConfKey<int>& kScannerSeconds = Conf::speedOfScannerPowerUp;

}  // namespace

int BoosterDuration(PowerUpType booster, const ConfApi& configuration, TutLevel tutorialOfCurrentLevel) {
  constexpr int kDefaultSeconds = 5, kWorksInstantly = 0;
  switch (booster) {
    case PowerUpType::HINT:
      return configuration.Get(kHintSeconds);
    case PowerUpType::SCANNER:
      return configuration.Get(kScannerSeconds);
    case PowerUpType::TIME:
      return kWorksInstantly;
    case PowerUpType::PINBALL:
      return configuration.Get(Conf::pinballPowerUpDuration);
    case PowerUpType::XRAY:
      return configuration.Get(Conf::xRayPowerUpDuration);
    case PowerUpType::FLASHLIGHT:
      return tutorialOfCurrentLevel == TutLevel::FLASHLIGHT
                 ? FLASHLIHT_TUTORIAL_DURATION
                 : configuration.Get(Conf::flashlightPowerUpDuration);
    case PowerUpType::KEYS:
      return Engine::RoundToInt(configuration.Get(Conf::keysInterval) *
                                static_cast<float>(configuration.Get(Conf::numOfKeysItems)));
    default:
      return kDefaultSeconds;
  }
}

}  // namespace HiddenObject
