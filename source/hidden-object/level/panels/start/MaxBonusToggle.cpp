/*
 * Switches the booster Max Bonus on and off, and puts off the payment until play begins. Switching
 * on only sets mustUseUpBooster_, and UseUpMaxBonusBooster() later deducts the booster if that
 * flag is still set. On the tutorial level the booster is free, so the flag stays unset. The
 * displayed count is refreshed in each frame and already leaves out the reserved booster.
 */
#include "hidden-object/level/panels/start/MaxBonusToggle.h"

#include "engine/base/Random.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/economy/stores/BoosterStoreManager.h"
#include "hidden-object/level/rules/PlayContext.h"
#include "hidden-object/level/tutorials/Tutorial.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using metagame::Api;

int NumberOfBoosters() {
  return Api::GetBoosterCount(PowerUpType::MAXBONUS);
}

int MaxBonusUnlockLevel() {
  return Vantorel::RenovationGame::RenovationGameApi::Timeline().maxBonusTutorial;
}

bool IsTutorialLevel() {
  return PlayContext::Current().IsMainTrackLevel(MaxBonusUnlockLevel());
}

}  // namespace

void MaxBonusToggle::OnStart() {
  const PlayContext context = PlayContext::Current();
  isLocked_ = context.IsOnMainLevelTrack() && context.Level() < MaxBonusUnlockLevel();
  if (isLocked_) lock->Show(MaxBonusUnlockLevel());
  countTxt->Self().Parent()->SetActive(!isLocked_ && !IsTutorialLevel());
  freeTxt->SetActive(IsTutorialLevel());
}

void MaxBonusToggle::activateMaxBonus() {
  if (isLocked_) return BoosterTooltip::Toggle(tooltip_, PowerUpType::MAXBONUS, Self());
  if (IsTutorialLevel()) return SwitchOnBoosterInTutorial();
  const bool mustSwitchOn = !gameState.maxBonusActive();
  // Switching off never leads to the store, even if the player has no boosters left.
  const bool mustBuyBooster = mustSwitchOn && NumberOfBoosters() <= 0;
  if (mustBuyBooster) return BoosterStoreManager::ShowBoosterStore(PowerUpType::MAXBONUS);
  // Switching off also cancels the reservation, so nothing is deducted later.
  mustUseUpBooster_ = mustSwitchOn;
  SwitchMaxBonusBooster(mustSwitchOn);
}

void MaxBonusToggle::SwitchOnBoosterInTutorial() {
  const bool isAlreadyOn = gameState.maxBonusActive();
  if (isAlreadyOn) return;
  Tutorial::Instance().OnMaxBoostSelected();
  SwitchMaxBonusBooster(true);
}

void MaxBonusToggle::UseUpMaxBonusBooster() {
  // Clearing the flag in the same step makes a second call deduct nothing.
  if (std::exchange(mustUseUpBooster_, false)) Api::AddBoosterCount(PowerUpType::MAXBONUS, -1);
}

void MaxBonusToggle::SwitchMaxBonusBooster(bool on) {
  gameState.SetMaxBonusBoosterActive(on);
  maxBonusPSHighlight->SetActive(on);
  tick->SetActive(on);
  glow->Self().SetActive(on);
  // AnimateGlow() never returns by itself, so it is stopped here. This also keeps two glow
  // routines from running at once.
  StopRoutines();
  PlaySwitchSound(on);
  if (on) StartRoutine(AnimateGlow());
}

void MaxBonusToggle::PlaySwitchSound(bool on) {
  if (on) {
    audio->playReward(AudioManager::REWARD::MAX_BONUS_ON);
    audio->playSFXLoop(AudioManager::SFX_LOOPS::ELECTRIC_SPARKLES_LOOP);
  } else {
    audio->playClick(AudioManager::CLICKS::FLASH_LIGHT_OFF);
    audio->stopSFXLoop();
  }
}

// Called in each frame, because the player can get boosters at any time, for example from a purchase that is
// delivered late.
void MaxBonusToggle::updateMaxBonusCount() {
  // The flag counts as 1 while a booster is reserved: with 3 owned, the text shows 2. After the
  // deduction 2 are owned and the flag is false, so the text still shows 2.
  const int count = std::max(0, NumberOfBoosters() - mustUseUpBooster_);
  countTxt->SetText(count == 0 ? "+" : std::to_string(count));
}

Routine MaxBonusToggle::AnimateGlow() {
  Random& random = Shared<Random>();
  while (true) {
    // Below(5) yields 0 to 4, so about one round in five starts without a pause, which makes the
    // flicker irregular.
    if (random.Below(5) != 4) co_await Seconds{random.Between(0.2f, 0.4f)};
    const float from = random.Between(0.5f, 2.f), to = random.Between(0.5f, 2.f);
    Motion flicker =
        Animate(*this, from, to, random.Between(0.3f, 0.5f), [this](float x) { glow->noiseOffset.x = x; });
    co_await flicker.Eased(Ease::ElasticEaseInOut);
  }
}

}  // namespace HiddenObject
