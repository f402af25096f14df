#include "hidden-object/level/rules/BoosterDuration.h"

#include "engine/base/Maths.h"

namespace HiddenObject {
namespace {

// Some names in the configuration are misspelt or misleading: the "speed" of the scanner is a number of
// seconds.
constexpr const ConfKey<int>& kHintSeconds = Conf::hintDiabledDuration;
constexpr const ConfKey<int>& kScannerSeconds = Conf::speedOfScannerPowerUp;

// The keys booster finds several items, one after another.
int KeysBoosterSeconds(const ConfApi& configuration) {
  const float secondsPerItem = configuration.Get(Conf::keysInterval);
  const int itemsToFind = configuration.Get(Conf::numOfKeysItems);
  return Engine::RoundToInt(secondsPerItem * static_cast<float>(itemsToFind));
}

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
      return KeysBoosterSeconds(configuration);
    default:
      return kDefaultSeconds;
  }
}

}  // namespace HiddenObject
