/*
 * Fills the overlay from `reward`, which must therefore be set before PrepareContents runs.
 */
#include "hidden-object/economy/wheel/WheelRewardOverlay.h"

#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {
namespace {

AudioManager::VORU_WON_FEEDBACK LineFor(const std::string& type) {
  using enum AudioManager::VORU_WON_FEEDBACK;
  if (type == RewardType::kEnergy) return ENERGY;
  if (type == RewardType::kFlashlight) return FLASHLIGHT;
  if (type == RewardType::kHint) return HINTS;
  // A type that has no line of its own gets the one for coins.
  return type == RewardType::kUnlimitedEnergy ? UNLIMITED_ENERGY : COINS;
}

}  // namespace

void WheelRewardOverlay::PrepareContents() {
  confetti->StartConfettiSFX();
  item->init(reward.reward);
  label->SetText(Localisation::translate(reward.name));
  audio->PlayVoruWon(LineFor(reward.reward.type));
  ShowHostCharacter();
}

}  // namespace HiddenObject
