#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/LongPressButton.h"
#include "engine/canvas/Text.h"
#include "hidden-object/core/state/PowerUpSO.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/hud/BoosterTooltip.h"
#include "hidden-object/level/hud/SparkleRing.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"

namespace HiddenObject {

class Boosters;
class BoosterSlots;

// The button for one of the booster slots in a level. A tap uses the booster. A long press opens a picker, in
// which the player can exchange the booster for another one.
class PowerUpButton : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::LongPressButton> button;
  Engine::Ref<Engine::Image> IconGFX;
  Engine::Ref<Engine::Text> numActionsTxt, freeTxt;
  Engine::Ref<Engine::RectNode> numActionsBG, lock;
  Engine::Ref<SparkleRing> ring;
  FIELDS(button, IconGFX, numActionsTxt, freeTxt, numActionsBG, lock, ring)

  PowerUpSO powerupSO;
  bool actionEnabled = true;                       // false while a tutorial explains the booster
  Engine::Event<PowerUpType> powerUpPressedEvent;  // raised each time the booster is used

  Engine::Event<int> onSwapPicked;  // raised with the slot of the booster that the player has picked

  // Connects the button with a slot. `slots` must exist as long as the button.
  void setUp(Boosters& boosters, const BoosterSlots& slots, int slotIndex);
  // Shows the new booster after the boosters of two slots were exchanged.
  void update();
  int Slot() const { return idx_; }

  void executeBoosterAction();
  void showPickBooster();
  // Ends the animation around the button if the booster was stopped early.
  void StopDurationAnimation();

  // Shows or hides the label "Free". While it is visible, the next use of the booster is free.
  void toggleFreeLabel(bool show);
  // Returns whether the player has reached the level that unlocks this button.
  bool IsEnabled() const;
  // Locks or unlocks the button, as IsEnabled() says.
  void InitialiseEnabledStatus();
  // Unlocks the button, even if IsEnabled() returns false.
  void Unlock();

 private:
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

  void SetUnlocked(bool unlocked);
  void ShowBadgeWithRemainingUses(bool show) { numActionsBG->SetActive(show); }
  void SetIconColors(bool isUnlocked);
  bool CanBeUsedNow() const;
  bool CanOpenBoosterPicker() const;
  // Shows the icon of the booster.
  void assignIco();
  // Shows how often the booster can still be used.
  void ShowNumActions();
  void showTooltip();
  bool IsTutorialWaitingForLongPress() const;
  void OnBoosterStarted(const PowerUpSO& booster);
  void OpenBoosterStore();
  void showBoosterUpdated();

  // Show and hide the progress of a long press, as a ring around the button.
  void startCircleAnim();
  void stopCircleAnim();
  void showDurationAnimation(double seconds);
  void endDurationAnimation();
  void FlashIcon(double delay);
  void AnimateIcon(float saturation, float brightness, double seconds);

  Engine::Ref<Boosters> boosters_;
  const BoosterSlots* slots_ = nullptr;
  int idx_ = 0, currentLevel_ = 0, shownCount_ = -1, iconChanges_ = 0;
  bool unlocked_ = false, isFree_ = false;
  Engine::Motion durationTween_, longPresAnimTween_, iconTween_;
  FlashAnimator flash_;
  Engine::Ref<BoosterTooltip> tooltip_;
};

}  // namespace HiddenObject
