/*
 * Runs the wheel from its entrance to its exit. WaitForSpin opens the wheel for input, AskForSpin
 * leads to an advertisement, and then the prize is granted before Spin turns the disc to it and an
 * overlay shows it. After that the wheel waits again or closes. isWaitingForPlayer_ guards the
 * input, and spinIDX_ counts the spins that have started.
 */
#include "hidden-object/economy/wheel/RewardWheel.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/economy/ads/RewardedOffer.h"
#include "hidden-object/economy/wheel/WheelRewardOverlay.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kFadeSeconds = 0.45;

WheelRewardVO GrantRandomPrize(const WheelSegments& segments) {
  Random& random = Shared<Random>();
  const WheelRewardVO& won = segments[ChooseWinningSegmentIndex(random.Below(100), random)];
  ReportInformation("reward {} | {} | {}", won.name, won.reward.type, won.reward.quantity);
  // The prize and the record of the spin go into the same save, so a stored prize comes with its
  // stored spin.
  Grant(won.reward);
  DailyWheel::RecordPrizeWheelSpin();
  metagame::Api::CommitSave();
  return won;
}

void OfferAdForSpin(const Action& onWatched, const Action& onNotWatched) {
  // A refused and an unavailable advertisement are treated alike: both let the player try again.
  RewardedOffer{.location = "Reward_Wheel",
                .onGranted = onWatched,
                .onDeclined = onNotWatched,
                .onUnavailable = onNotWatched}
      .Show();
}

}  // namespace

// Hides the parts that will be animated, because the wheel can be drawn once before OnStart is called.
void RewardWheel::OnCreate() {
  for (const auto& part : {title, shine, buttons}) part->SetOpacity(0);
  wheelHolder->SetScale(0);
  Shared<GameSO>().showingPopUp.SetFor(*this);
}

void RewardWheel::OnStart() {
  segments_ = MakeWheelSegments(ConfApi::Instance().selectedWheel);
  audio_->LoadAudioSourcesClips();
  disc->SetPrizes(segments_);
  DailyWheel::MuteMuseumMusic();
  closeButton->onClicked = [this] { AnimateOut(); };
  AnimateIn();
}

void RewardWheel::AnimateIn() {
  audio_->playSFX(AudioManager::SFX::WHEEL_APPEAR);
  ScaleTo(*wheelHolder, 1.f, 0.5).From(0.15f).Eased(Ease::BackEaseInOut);
  FadeTo(*shine, 1, 0.65).Delay(0.35);
  FadeTo(*title, 1, kFadeSeconds).Delay(0.4);
  FadeTo(*buttons, 1, kFadeSeconds).Delay(0.6);
  // Input opens after 0.8 seconds, slightly before the buttons are fully opaque at 0.6 + 0.45 =
  // 1.05 seconds.
  After(0.8, [this] { WaitForSpin(); });
}

void RewardWheel::WaitForSpin() {
  audio_->playSFXLoop(AudioManager::SFX_LOOPS::WHEEL_MUSIC_LOOP);
  lights->GentleFade();
  // The first spin and the later ones have separate buttons, and exactly one of them is active.
  spin_btn->SetActive(spinIDX_ == 0);
  spinAgain_btn->SetActive(spinIDX_ > 0);
  isWaitingForPlayer_ = true;
}

void RewardWheel::AskForSpin() {
  // The exchange takes the permission away at once, so a double tap can't start two
  // advertisements. Closing is blocked too until the flag is set again.
  if (!std::exchange(isWaitingForPlayer_, false)) return;
  audio_->stopSFXLoop();
  SpinAfterAd();
}

void RewardWheel::SpinAfterAd() {
  // If the wheel is destroyed during the advertisement, the player still gets the prize.
  const auto spinIfWheelStillExists =
      Guarded(*this, [this](const WheelRewardVO& prize) { StartRoutine(Spin(prize)); });
  // Holds its own copy of the segments and nothing else of the wheel, because it may run after the
  // wheel is gone.
  const auto grantPrizeAndSpin = [spinIfWheelStillExists, segments = segments_] {
    const WheelRewardVO prize = GrantRandomPrize(segments);
    spinIfWheelStillExists(prize);
  };
  const bool canSpinWithoutAd = AssetsManager::Instance().onPC;
  if (canSpinWithoutAd) return grantPrizeAndSpin();
  const auto letPlayerTryAgain = Guarded(*this, [this] { isWaitingForPlayer_ = true; });
  OfferAdForSpin(grantPrizeAndSpin, letPlayerTryAgain);
}

// The prize is taken by value because the routine is suspended during the turn, when the caller's
// variable no longer exists.
Routine RewardWheel::Spin(WheelRewardVO wonPrize) {
  ReportInformation("SPIN {}", spinIDX_++);
  audio_->playSFX(AudioManager::SFX::POSITIVE_REVEAL);
  audio_->PausePwrUpLoop();
  audio_->playSFX2(AudioManager::SFX2::WHEEL);
  lights->Play();
  // The disc turns to a prize that was chosen earlier, so the animation has no influence on the
  // result.
  co_await disc->SpinTo(wonPrize);
  lights->Stop();
  audio_->resumePwrUpLoop();
  ShowPrize(std::move(wonPrize));
}

void RewardWheel::ShowPrize(WheelRewardVO wonPrize) {
  auto& overlay = prizeOverlay->Copy<WheelRewardOverlay>(Self());
  overlay.reward = std::move(wonPrize);
  overlay.onClosed = [this] { OnPrizeShown(); };
}

void RewardWheel::OnPrizeShown() {
  // With the default of 2 spins, the first prize leaves spinIDX_ at 1 and the wheel waits again.
  // The second leaves it at 2 and the wheel closes.
  if (spinIDX_ < allowedNuOfAdSpins) return WaitForSpin();
  CloseWheel();
}

void RewardWheel::AnimateOut() {
  // Ignored during an advertisement, a spin or the display of a prize. OnPrizeShown calls
  // CloseWheel directly because the flag is false at that point.
  if (std::exchange(isWaitingForPlayer_, false)) CloseWheel();
}

void RewardWheel::CloseWheel() {
  ReportInformation("AnimateOut");
  audio_->playClick();
  audio_->playPanelSFX(AudioManager::PANELS::POPUP_DISAPEAR);
  closeButton->AnimateOut();
  FadeTo(*shine, 0, kFadeSeconds);
  FadeTo(*buttons, 0, kFadeSeconds);
  FadeTo(*title, 0, kFadeSeconds).Delay(0.3);
  ScaleTo(*wheelHolder, 0.01f, 0.4).Delay(0.6).Eased(Ease::BackEaseInOut);
  constexpr double kBackdropDelay = 0.8, kBackdropSeconds = 0.5;
  // The backdrop is gone after 0.8 + 0.5 = 1.3 seconds, later than the wheel at 0.6 + 0.4 = 1
  // second, so destroying the node cuts off none of these fades.
  Backdrop().fadeOut(kBackdropDelay, kBackdropSeconds, [this] {
    DailyWheel::RestoreMuseumMusic();
    metagame::Api::CommitSave();  // save the restored music setting, in case the game is killed
    Self().Destroy();
  });
}

void RewardWheel::OnDestroy() {
  if (audio_) audio_->stopSFXLoop();
  CallIfSet(onClosedWithoutPlaying, spinIDX_ == 0);
  // Repeats the call in CloseWheel, for a wheel that is destroyed without being closed. The museum
  // would otherwise stay muted.
  DailyWheel::RestoreMuseumMusic();
}

}  // namespace HiddenObject
