/*
 * Switches the energy display between three states: limited energy with a refill countdown,
 * unlimited energy for a limited time, and zen mode. Setup waits for the player record, then
 * subscribes to changes and, outside zen mode, starts polling twice a second. The poll updates the
 * countdown texts and switches between the first two states, while balance changes update the
 * amount. isUnlimitedMode_ holds the state on display, and oldEnergy_ the amount that the next
 * change is compared with.
 */
#include "hidden-object/economy/hud/HUDEnergyBar.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/helpers/Log.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"

namespace HiddenObject {

using namespace Engine;

using namespace Vantorel::RenovationGame;

namespace {

constexpr int kLowestGreenEnergy = 40, kLowestYellowEnergy = 20;

bool IsUnlimited() {
  const Currency* energy = metagame::Api::EnergyCurrency();
  return energy && energy->IsUnlimited();
}

}  // namespace

// The limits are inclusive and count energy points, not percentages: 40 is green, 39 and 20 are
// yellow, 19 is red.
HUDEnergyBar::BAR_COLOR HUDEnergyBar::BarColorFor(int energy) {
  if (energy >= kLowestGreenEnergy) return BAR_COLOR::GREEN;
  return energy >= kLowestYellowEnergy ? BAR_COLOR::YELLOW : BAR_COLOR::RED;
}

std::string HUDEnergyBar::UnlimitedEnergyCountdownText(std::chrono::milliseconds remainingTime) {
  // Example: 93784000 ms are 93784 seconds, so days is 1. The rest gives 26 % 24 = 2 hours, 1563 %
  // 60 = 3 minutes and 4 seconds: "01:02:03:04". Parts of a second are dropped.
  const auto seconds = remainingTime.count() / 1000, days = seconds / 86400;
  const std::string time =
      fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
  return days > 0 ? fmt::format("{:02}:{}", days, time) : time;
}

Routine HUDEnergyBar::StartWhenPlayerIsLoaded() {
  co_await Until([this] { return player_.IsLoaded(); });
  maxEnergy_ = ConfApi::Instance().Get(Conf::energyAtStart);
  ReadWhetherEnergyIsUnlimitedForever();
  SubscribeToEnergyChanges();
  if (isEnergyUnlimitedForever_) {
    SwitchToZenMode();
  } else {
    resetToNormalMode();
  }
}

void HUDEnergyBar::ReadWhetherEnergyIsUnlimitedForever() {
  const bool isUnlimitedInPlayerData = player_.Get().UnlimitedEnergy;
  ReportInformation("HUDEnergyBar | START _userData.UnlimitedEnergy: {}", isUnlimitedInPlayerData);
  // The flag is only set here, never cleared, so that zen mode that began before the record was
  // loaded isn't lost.
  if (isUnlimitedInPlayerData) isEnergyUnlimitedForever_ = true;
  ReportInformation("HUDEnergyBar | START zenModeOn: {}", isEnergyUnlimitedForever_);
}

void HUDEnergyBar::SubscribeToEnergyChanges() {
  if (!metagame::Api::EnergyCurrency())
    Log::logAPIError("HUD Energy Bar | ENERGY VARIABLE COULD NOT BE RETRIEVED");
  metagame::Api::BalancesChanged().Subscribe(*this, &HUDEnergyBar::OnBalancesChanged);
  EnergyManager::Instance().ZenModeStarted.Subscribe(*this, &HUDEnergyBar::SwitchToZenMode);
}

void HUDEnergyBar::SwitchToZenMode() {
  isEnergyUnlimitedForever_ = true;
  // A poll would switch back to the normal display as soon as the currency itself isn't unlimited.
  polling_.Kill();
  switchToUnlimitedMode();
  // This has to follow switchToUnlimitedMode, which shows the countdown and reserves space for it.
  unlimitedCountdown->SetActive(false);
  ReserveSpaceForCountdown(false);
}

void HUDEnergyBar::resetToNormalMode() {
  isEnergyUnlimitedForever_ = false;
  oldEnergy_ = metagame::Api::GetEnergy();
  switchToUNormalMode();
  StartCheckingForUnlimitedEnergy();
}

void HUDEnergyBar::StartCheckingForUnlimitedEnergy() {
  polling_.Kill();
  polling_ = Every(0.5, [this] { onUpdate(); });
  // The first check runs at once, so a player with unlimited energy doesn't see the normal display
  // for half a second.
  onUpdate();
}

void HUDEnergyBar::onUpdate() {
  const bool unlimited = IsUnlimited() && !AssetsManager::Instance().debugVersion;
  if (unlimited) {
    // EnergyCurrency() can't be null here, because IsUnlimited() is true only if the currency
    // exists.
    unlimitedTimerTxt->SetText(
        UnlimitedEnergyCountdownText(metagame::Api::EnergyCurrency()->TimeUntilUnlimitedEnds()));
  } else {
    timerTxt->SetText(Shared<EnergySO>().timeStr);
  }
  if (unlimited && !isUnlimitedMode_) switchToUnlimitedMode();
  if (!unlimited && isUnlimitedMode_) switchToUNormalMode();
}

void HUDEnergyBar::OnBalancesChanged() {
  // The event also comes when only stars or coins have changed, so the energy is compared first.
  if (!isEnergyUnlimitedForever_ && metagame::Api::GetEnergy() != oldEnergy_) updateEnergyBar(true);
}

void HUDEnergyBar::updateEnergyBar(bool animateTransition) {
  if (IsUnlimited()) return;
  const int energy = metagame::Api::GetEnergy();
  const bool isFull = energy >= maxEnergy_;
  // Energy above the maximum fills the bar just once, but the text still shows it: 120 of 100
  // gives a fraction of 1 and "120/100".
  const float fraction = std::clamp(static_cast<float>(energy) / maxEnergy_, 0.f, 1.f);
  const bool isRefilling = !isFull;
  ReserveSpaceForCountdown(isRefilling);
  normalCountdown->SetActive(isRefilling);
  // The bar's next animation starts from fraction_, which is where a stopped one had got to, so
  // the bar doesn't jump.
  StopEnergyAnimation();
  // A gain of exactly one point, such as 41 to 42, is displayed directly. A loss of one point is
  // animated.
  const bool isGainTooSmallToAnimate = energy - oldEnergy_ == 1;
  if (animateTransition && isRefilling && !isGainTooSmallToAnimate) {
    AnimateEnergyTo(energy, fraction);
  } else {
    FillBar(fraction);
    ShowEnergyText(energy);
  }
  SetBarColor(isFull ? BAR_COLOR::GREEN : BarColorFor(energy));
  // This comes last, because the gain and the start of the count are both taken from the old
  // amount.
  oldEnergy_ = energy;
}

// If the countdown beside the energy bar is hidden, the bar becomes wider and fills its space. So the other
// parts of the HUD don't move.
void HUDEnergyBar::ReserveSpaceForCountdown(bool isCountdownShown) {
  counterBG->SetActive(isCountdownShown);
  Self().SetSize({isCountdownShown ? widthBesideClock : widthAlone, Self().Size().y});
}

void HUDEnergyBar::AnimateEnergyTo(int energy, float filledFraction) {
  constexpr double kFillSeconds = 0.5, kCountSeconds = 0.7;
  filling_ = Animate(*this, fraction_, filledFraction, kFillSeconds, [this](float value) { FillBar(value); });
  // Rounding up means that a count from 50 down to 40 still shows 41 at 40.3, and reaches 40 only
  // at the end.
  counting_ = Animate<double>(*this, oldEnergy_, energy, kCountSeconds,
                              [this](double value) { ShowEnergyText(static_cast<int>(std::ceil(value))); });
  counting_.OnStart([this] {
    if (game_.HUDVisible) sound_ = Self().Add<SoundOfCountingNumber>();
  });
  counting_.OnEnd([this] {
    StopEnergyAnimation();
    Text& energyText = *percTxt;
    TextFlash::Play(energyText);
  });
}

void HUDEnergyBar::StopEnergyAnimation() {
  filling_.Kill();
  counting_.Kill();
  if (sound_) sound_->Finish();
}

void HUDEnergyBar::ShowEnergyText(int energy) {
  percTxt->SetText(fmt::format("{}/{}", energy, maxEnergy_));
}

void HUDEnergyBar::FillBar(float filledFraction) {
  fraction_ = filledFraction;
  // With a width of 200 and a fraction of 0.25, 150 units are clipped and 50 stay visible.
  newProBarMask->SetClipping(Vec4(0, 0, newProBarMask->Size().x * (1 - filledFraction), 0));
}

void HUDEnergyBar::SetBarColor(BAR_COLOR color) {
  barColor = color;
  progressBar->hue = color == BAR_COLOR::GREEN ? 0 : color == BAR_COLOR::YELLOW ? YELLOW : RED;
}

void HUDEnergyBar::switchToUnlimitedMode() {
  ShowWhetherEnergyIsUnlimited(true);
  ReserveSpaceForCountdown(true);
  // A count that is still running would overwrite the text set below, and a running fill would
  // change the full bar.
  StopEnergyAnimation();
  percTxt->SetText(Localisation::translate("Unlimited"));
  if (game_.HUDVisible) FlashAnimator{*unlimitedIcon};
  SetBarColor(BAR_COLOR::GREEN);
  FillBar(1);
}

void HUDEnergyBar::switchToUNormalMode() {
  ShowWhetherEnergyIsUnlimited(false);
  // The order matters: the call above shows the normal countdown, and updateEnergyBar hides it
  // again if the energy is full.
  updateEnergyBar(false);
}

void HUDEnergyBar::ShowWhetherEnergyIsUnlimited(bool unlimited) {
  // onUpdate compares this flag with the currency, so a switch and its flash happen once per
  // change and not at each poll.
  isUnlimitedMode_ = unlimited;
  unlimitedCountdown->SetActive(unlimited);
  unlimitedIcon->Self().SetActive(unlimited);
  normalCountdown->SetActive(!unlimited);
  bigBolt->SetActive(!unlimited);
}

}  // namespace HiddenObject
