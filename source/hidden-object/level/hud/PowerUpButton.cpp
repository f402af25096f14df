/*
 * Turns taps and long presses on a slot's button into booster use, a store visit, a picker or a
 * tooltip, and shows the result on the icon, the count and the ring. setUp() must run before
 * frames and taps, since they use the booster and the pointers it stores. A tap passes the checks
 * in executeBoosterAction(), and only a booster that really started reaches OnBoosterStarted(),
 * which takes the payment and starts the ring. The hold and the running booster share that one
 * ring, so the order in which their animations start and stop matters.
 */
#include "hidden-object/level/hud/PowerUpButton.h"

#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/Boosters.h"
#include "hidden-object/core/state/BoosterSlots.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/BoosterStoreManager.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/rules/BoosterDuration.h"
#include "hidden-object/presentation/kit/HSBAnimator.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

void ReportTapToAnalytics(const PowerUpSO& booster) {
  GameAnalytics::PowerUpUsed(booster.type, booster.count());
}

}  // namespace

void PowerUpButton::OnCreate() {
  currentLevel_ = metagame::Api::GetLevel();
  button->onClick.Subscribe(*this, [this] { unlocked_ ? executeBoosterAction() : showTooltip(); });
  button->onHoldBegin.Subscribe(*this, &PowerUpButton::startCircleAnim);
  button->onHoldComplete.Subscribe(*this, &PowerUpButton::showPickBooster);
  // A short press cancels the hold, but also counts as a tap, which can start the booster. A started booster
  // takes over the ring of sparkles to show how long it runs. So wait one frame, and then remove the ring
  // only if no booster has taken it over.
  button->onHoldCancel.Subscribe(*this, [this] { After(0, [this] { stopCircleAnim(); }); });
}

void PowerUpButton::OnStart() {
  freeTxt->SetText(Localisation::translate("Free"));
  InitialiseEnabledStatus();
}

void PowerUpButton::OnFrame() {
  ShowNumActions();
  if (!durationTween_.IsActive()) return;
  // Stops the ring while the level is paused or the booster waits for the zoom, so that it doesn't
  // run ahead of the booster. A paused tween must still count as active above, or it couldn't be
  // resumed.
  gameState.IsLevelPaused() || boosters_->IsWaitingForZoomOut() ? durationTween_.Pause()
                                                                : durationTween_.Resume();
}

void PowerUpButton::setUp(Boosters& boosters, const BoosterSlots& slots, int slotIndex) {
  constexpr int kCountOnPC = 5;
  boosters_ = boosters;
  slots_ = &slots;
  idx_ = slotIndex;
  // This is a copy, so a swap in the slots stays unnoticed here until update() calls setUp()
  // again.
  powerupSO = slots[slotIndex];
  // This runs at each setUp(), so the update after a swap also sets the count back to 5.
  if (AssetsManager::Instance().onPC && gameState.standaloneMode) powerupSO.SaveCount(kCountOnPC);
  // After a swap this runs again, so TimeDisplay gets the button that now holds the TIME booster.
  if (powerupSO.type == PowerUpType::TIME) TimeDisplay::Instance()->TimePowerUpButton = Self();
  assignIco();
  ShowNumActions();
}

void PowerUpButton::assignIco() {
  const char* icon = BoosterOf(powerupSO.type)->icon;
  IconGFX->SetSprite(LoadSprite(icon));
  ReportInformation("{} | repetIDX {} IconGFX.sprite={}", EnumText(powerupSO.type), iconChanges_++, icon);
}

void PowerUpButton::update() {
  setUp(*boosters_, *slots_, idx_);
  FlashIcon(0);
}

bool PowerUpButton::IsEnabled() const {
  return BoosterSlots::IsUnlocked(idx_, currentLevel_, RenovationGameApi::Timeline());
}

void PowerUpButton::Unlock() {
  SetUnlocked(true);
}

void PowerUpButton::InitialiseEnabledStatus() {
  SetUnlocked(IsEnabled());
}

void PowerUpButton::SetUnlocked(bool unlocked) {
  // Set this first, because CanOpenBoosterPicker() reads it below.
  unlocked_ = unlocked;
  // If there is no booster picker to open, a long press counts as a tap.
  constexpr double kNever = std::numeric_limits<double>::max();
  button->holdSeconds = CanOpenBoosterPicker() ? conf.Get(Conf::boosterLongPressTime) : kNever;
  ShowBadgeWithRemainingUses(unlocked && !isFree_);
  lock->SetActive(!unlocked);
  SetIconColors(unlocked);
}

void PowerUpButton::SetIconColors(bool isUnlocked) {
  HueSaturationBrightness& iconEffect = HSBAnimator::EffectOf(*IconGFX);
  iconEffect.saturation = isUnlocked ? 1 : 0.55f;
  iconEffect.brightness = isUnlocked ? 1 : 0.8f;
  IconGFX->SetAlpha(isUnlocked ? 1 : 0.85f);
}

void PowerUpButton::toggleFreeLabel(bool show) {
  isFree_ = show;
  freeTxt->Self().SetActive(show);
  ShowBadgeWithRemainingUses(unlocked_ && !show);
}

void PowerUpButton::ShowNumActions() {
  const int count = powerupSO.count();
  // Called in each frame, but the text is written only when the count changes. The field starts at
  // -1, so a first count of 0 is still written, as "+".
  if (std::exchange(shownCount_, count) == count) return;
  numActionsTxt->SetText(count <= 0 ? "+" : std::to_string(count));
}

bool PowerUpButton::CanBeUsedNow() const {
  // Anything that covers the level disables the button. The exception is the pop-up of a tutorial, which may
  // ask the player to use this booster.
  const bool isCovered = gameState.showingPanel || gameState.showingStore || gameState.showingAd ||
                         (gameState.showingPopUp && !tutorialState.tutorialOn);
  return unlocked_ && actionEnabled && !durationTween_.IsActive() && gameState.playingIsEnabled() &&
         !gameState.powerupActive && !isCovered;
}

bool PowerUpButton::CanOpenBoosterPicker() const {
  // The hint slot can't be exchanged. The level in the timeline counts too: with a value of 12,
  // the picker opens in level 12 but not in level 11.
  return unlocked_ && idx_ != BoosterSlots::kHintSlot &&
         currentLevel_ >= RenovationGameApi::Timeline().enableBoosterPickerAfterLevel;
}

bool PowerUpButton::IsTutorialWaitingForLongPress() const {
  return tutorialState.tutorialOn &&
         currentLevel_ == RenovationGameApi::Timeline().enableBoosterPickerAfterLevel;
}

void PowerUpButton::executeBoosterAction() {
  if (!CanBeUsedNow()) return;
  // In this tutorial a tap must not use up the booster, so it only removes the ring that the press
  // has started.
  if (IsTutorialWaitingForLongPress()) return stopCircleAnim();

  const PowerUpSO booster = powerupSO;
  // Checked before the report and the payment, so a tap without a possible effect costs nothing
  // and isn't reported.
  if (!boosters_->CanHaveEffectNow(booster.type)) return;
  // Reported before the count falls, so using the last booster reports 1. Taps that lead to the
  // store are reported as well.
  ReportTapToAnalytics(booster);
  const bool mustBuyBooster = booster.count() <= 0 && !isFree_;
  if (mustBuyBooster) return OpenBoosterStore();
  // The booster is paid for only if showPowerUp() returns true.
  if (boosters_->showPowerUp(booster.type)) OnBoosterStarted(booster);
}

void PowerUpButton::OnBoosterStarted(const PowerUpSO& booster) {
  if (isFree_) {
    // Ends the free use and brings the badge back. The stored count stays as it is.
    toggleFreeLabel(false);
  } else {
    booster.SaveCount(booster.count() - 1);
  }
  // TIME gets no ring, so durationTween_ doesn't block its button after use.
  const bool hasDuration = booster.type != PowerUpType::TIME;
  if (hasDuration) showDurationAnimation(BoosterDuration(booster.type, conf, tutorialState.tutLevel));
  powerUpPressedEvent.Raise(booster.type);
}

void PowerUpButton::OpenBoosterStore() {
  BoosterStoreManager::ShowBoosterStore(powerupSO.type, Guarded(*this, [this] { showBoosterUpdated(); }));
}

void PowerUpButton::showBoosterUpdated() {
  // The store opens only when no uses are left, so a count of 0 means that there is still nothing
  // to celebrate.
  if (powerupSO.count() == 0) return;
  ReportInformation("showBoosterUpdated | _oldCount: {} | vs count {}", shownCount_, powerupSO.count());
  stopCircleAnim();
  // This motion isn't kept in durationTween_, so it doesn't make CanBeUsedNow() return false.
  ring->GrowToFullCircle(0.6).OnEnd([this] { endDurationAnimation(); });
}

void PowerUpButton::showPickBooster() {
  // Remove the ring before the check, so that it also disappears when the picker can't open.
  stopCircleAnim();
  if (!CanBeUsedNow()) return;
  BoosterStoreManager::showBoosterPicker(powerupSO.type, slots_->BoostersInSlotsWithoutButton(),
                                         Guarded(*this, [this](int picked) { onSwapPicked.Raise(picked); }));
}

void PowerUpButton::showTooltip() {
  if (powerupSO.type == PowerUpType::FLASHLIGHT && tutorialState.tutLevel == TutLevel::FLASHLIGHT) return;
  BoosterTooltip::Toggle(tooltip_, powerupSO.type, Self());
}

void PowerUpButton::StopDurationAnimation() {
  stopCircleAnim();
  // The panel sends the stop signal to all its buttons. This check limits the closing animation to
  // a button whose booster ring is still running.
  if (durationTween_.IsActive()) endDurationAnimation();
}

void PowerUpButton::startCircleAnim() {
  if (CanOpenBoosterPicker() && CanBeUsedNow()) {
    // The ring takes as long as the hold itself, so it is full when the long press completes.
    longPresAnimTween_ = ring->GrowToFullCircle(button->holdSeconds).OnEnd([this] { ring->Clear(); });
  }
}

void PowerUpButton::stopCircleAnim() {
  // The delayed call from OnCreate() relies on this tween being inactive once a booster has taken
  // over the ring. Otherwise the ring of the running booster would be cleared.
  if (longPresAnimTween_.IsActive()) ring->Clear();
}

void PowerUpButton::showDurationAnimation(double seconds) {
  const bool wasHeld = longPresAnimTween_.IsActive();
  // The ring continues from the hold, so the time already shown is subtracted: a booster of 10
  // seconds after a hold of 0.3 seconds leaves 9.7 seconds. The lower limit of 0 covers a hold
  // longer than the booster.
  if (wasHeld) seconds = std::max(seconds - longPresAnimTween_.Elapsed(), 0.);
  durationTween_ = ring->GrowToFullCircle(seconds, wasHeld).OnEnd([this] { endDurationAnimation(); });
  // Remove a flash that may still run and reset its brightness, because AnimateIcon() starts from
  // the current values.
  flash_.Destroy();
  HSBAnimator::EffectOf(*IconGFX).brightness = 1;
  AnimateIcon(1.5f, 0.8f, 1);
}

void PowerUpButton::endDurationAnimation() {
  ring->Shrink();
  AnimateIcon(1, 1, 0.8);
  FlashIcon(0.2);  // started after AnimateIcon(), so the brightness of the flash wins
}

void PowerUpButton::FlashIcon(double delay) {
  flash_.Destroy();
  flash_ = FlashAnimator(*IconGFX, delay);
}

void PowerUpButton::AnimateIcon(float saturation, float brightness, double seconds) {
  HueSaturationBrightness& iconEffect = HSBAnimator::EffectOf(*IconGFX);
  iconTween_.Kill();
  // Starting from the current values avoids a jump when the last tween was cut short. The vector
  // carries saturation in x and brightness in y. The lambda keeps a reference to the effect, which
  // must therefore live as long as the tween.
  iconTween_ = Animate(iconEffect, Vec2(iconEffect.saturation, iconEffect.brightness),
                       Vec2(saturation, brightness), seconds, [&iconEffect](Vec2 now) {
                         iconEffect.saturation = now.x;
                         iconEffect.brightness = now.y;
                       });
}

}  // namespace HiddenObject
