/*
 * Passes the museum's requests for sounds, flashes and animations on to the classes that perform
 * them, and pays out coins with a flight to the HUD. PayOut freezes the coin counter before the
 * coins are added, so the number rises only when they arrive. The arrival is signalled by the
 * flight or by a timer, whichever comes first.
 */
#include "hidden-object/economy/museum-side/HudRewardEffects.h"

#include "hidden-object/core/player/Api.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"
#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kFlashSeconds = 0.5;
constexpr float kFlashStrength = 3;
// Seconds after which the coins count as arrived, because a flight that is stopped doesn't report its
// arrival.
constexpr double kMaxFlightSeconds = 3;

}  // namespace

void HudRewardEffects::Play(Sound sound) {
  AudioManager& audio = *AudioManager::Instance();
  switch (sound) {
    case Sound::Claim:
      return audio.playClick(AudioManager::CLICKS::CLAIM_REWARD);
    case Sound::Appear:
      return audio.playPanelSFX(AudioManager::PANELS::POPUP_APPEAR);
    case Sound::Unlock:
      return audio.playReward(AudioManager::REWARD::UNLOCK_FEATURE);
    case Sound::Leave:
      audio.playClick();
      return audio.playPanelSFX(AudioManager::PANELS::POPUP_DISAPEAR);
  }
}

void HudRewardEffects::Flash(Graphic& picture) {
  FlashAnimator(picture, 0, {}, kFlashSeconds, kFlashStrength);
}

void HudRewardEffects::CountDown(Text& text, int from, const std::string& suffix) {
  TxtNumAnimator(text, from, 0, 0, {}, suffix, nullptr, /*useSound=*/true);
}

void HudRewardEffects::ShowOneByOne(const Items& itemsToShow) {
  SequenceAnimator{itemsToShow};
}

void HudRewardEffects::HideOneByOne(const Items& itemsToHide) {
  // This is the sequence of ShowOneByOne run backwards, so it must not start forwards by itself.
  SequenceAnimator(itemsToHide, 0, {}, /*autoStart=*/false).Reverse();
}

void HudRewardEffects::BlockHud(bool blocked) {
  if (HUDManager* hud = HUDManager::Instance()) hud->disableInteractions = blocked;
}

void HudRewardEffects::PayOut(RectNode& flightStart, bool withImpact, const Call& addCoinsToBalance,
                              Call onCounted, Call onCoinsLanded) {
  // A Ref is used because the HUD can be destroyed while the coins fly. The callback tests it
  // again before use.
  const Ref hud(HUDManager::Instance());
  PathItemAnimator* flights = PathItemAnimator::Instance();
  if (!hud || !flights) {
    ReportInformation("Could not find path animator or hHUD");
    // The coins are added even if nothing can be animated: the payment doesn't depend on the
    // display.
    addCoinsToBalance();
    return onCounted();
  }

  const int coinsBefore = metagame::Api::GetCoins();
  // Freezing has to come before the payment. With 100 coins and a reward of 50, the counter stays
  // at 100 while the balance becomes 150, then counts from 100 to 150 on arrival.
  hud->FreezeCoinCounterAt(coinsBefore);
  addCoinsToBalance();
  // The flight and the timer get their own copies of this callback. They share hasStarted through
  // the pointer, so the second call does nothing; a plain bool would be separate in each copy.
  const Action countUpOnce = [=, onCounted = Guarded(flightStart, std::move(onCounted)),
                              hasStarted = std::make_shared<bool>(false)] {
    if (*hasStarted) return;
    *hasStarted = true;
    if (onCoinsLanded) onCoinsLanded();
    if (!hud) return onCounted();
    constexpr double kNoDelay = 0;
    // The balance is read on arrival, so changes made during the flight are included in the count.
    hud->coinsDisplay->AnimateCount(coinsBefore, metagame::Api::GetCoins(), onCounted, kNoDelay, withImpact);
  };
  flights->AnimateOnPath(PathItemAnimator::Type3D::COIN, flightStart, hud->coinRT, countUpOnce);
  // The timer runs on the flight animator, not on the reward screen, so the counter is also
  // released if that screen closes early.
  flights->After(kMaxFlightSeconds, countUpOnce);
}

}  // namespace HiddenObject
