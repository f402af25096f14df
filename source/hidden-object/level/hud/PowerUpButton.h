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

// Stands for one slot of the level's boosters: a tap uses one, a long press asks for another in its place.
class PowerUpButton : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::LongPressButton> button;
  Engine::Ref<Engine::Image> IconGFX;
  Engine::Ref<Engine::Text> numActionsTxt, freeTxt;
  Engine::Ref<Engine::RectNode> numActionsBG, lock;
  Engine::Ref<SparkleRing> ring;
  FIELDS(button, IconGFX, numActionsTxt, freeTxt, numActionsBG, lock, ring)

  PowerUpSO powerupSO;
  bool actionEnabled = true;                       // a lesson holds it back until it has had its say
  Engine::Event<PowerUpType> powerUpPressedEvent;  // at every use

  Engine::Event<int> onSwapPicked;  // with the other slot

  // Both outlive the button.
  void setUp(Boosters& boosters, const BoosterSlots& slots, int idx);
  // Shows the booster that its slot has got in exchange.
  void update();
  int Slot() const { return idx_; }

  void executeBoosterAction();
  void showPickBooster();
  // Ends the ring of a booster that was cut short.
  void Stop();

  // The next use costs nothing.
  void toggleFreeLabel(bool show);
  // Whether the player has come far enough for it.
  bool IsEnabled() const;
  // Locks or opens it accordingly.
  void InitialiseEnabledStatus();
  // Opens it all the same.
  void Unlock();

 private:
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

  void ShowUnlocked(bool unlocked);
  bool AcceptsUse() const;
  bool OffersPicker() const;
  void assignIco();
  void ShowNumActions();
  void showTooltip();
  void OfferMore();
  void showBoosterUpdated();

  void startCircleAnim();
  void stopCircleAnim();
  void showDurationAnimation(double seconds);
  void endDurationAnimation();
  void Flash(double delay);
  void ChangeIcon(float saturation, float brightness, double seconds);

  Engine::Ref<Boosters> boosters_;
  const BoosterSlots* slots_ = nullptr;
  int idx_ = 0, currentLevel_ = 0, oldCount_ = -1, repetIDX_ = 0;
  bool unlocked_ = false, isFree_ = false;
  Engine::Motion durationTween_, longPresAnimTween_, iconTween_;
  FlashAnimator flash_;
  Engine::Ref<BoosterTooltip> tooltip_;
};

}  // namespace HiddenObject
