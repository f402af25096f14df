#include "hidden-object/level/rules/BoosterDuration.h"

#include "engine/base/Maths.h"

namespace HiddenObject {
namespace {

// Some names in the configuration are misspelt or misleading: the "speed" of the scanner is a number of
// seconds.
constexpr const ConfKey<int>& kHintSeconds = Conf::hintDiabledDuration;
constexpr const ConfKey<int>& kScannerSeconds = Conf::speedOfScannerPowerUp;
constexpr const ConfKey<int>& kPinballSeconds = Conf::pinballPowerUpDuration;
constexpr const ConfKey<int>& kXraySeconds = Conf::xRayPowerUpDuration;
constexpr const ConfKey<int>& kFlashlightSeconds = Conf::flashlightPowerUpDuration;
constexpr int kFlashlightSecondsInTutorial = FLASHLIHT_TUTORIAL_DURATION;

}  // namespace

int BoosterDuration(PowerUpType booster, const ConfApi& configuration, TutLevel currentTutorial) {
  constexpr int kDefaultSeconds = 5, kWorksInstantly = 0;
  switch (booster) {
    case PowerUpType::HINT:
      return configuration.Get(kHintSeconds);
    case PowerUpType::SCANNER:
      return configuration.Get(kScannerSeconds);
    case PowerUpType::TIME:
      return kWorksInstantly;
    case PowerUpType::PINBALL:
      return configuration.Get(kPinballSeconds);
    case PowerUpType::XRAY:
      return configuration.Get(kXraySeconds);
    case PowerUpType::FLASHLIGHT:
      return currentTutorial == TutLevel::FLASHLIGHT ? kFlashlightSecondsInTutorial
                                                     : configuration.Get(kFlashlightSeconds);
    case PowerUpType::KEYS:
      return Engine::RoundToInt(configuration.Get(Conf::keysInterval) *
                                static_cast<float>(configuration.Get(Conf::numOfKeysItems)));
    default:
      return kDefaultSeconds;
  }
}

}  // namespace HiddenObject
