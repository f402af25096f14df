#pragma once

#include "engine/scene/Template.h"
#include "hidden-object/economy/wheel/WheelDisc.h"
#include "hidden-object/economy/wheel/WheelLightsControler.h"
#include "hidden-object/presentation/panels/CloseButton.h"
#include "hidden-object/presentation/panels/DisabledClone.h"
#include "hidden-object/presentation/popups/PopUp.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

// The wheel of prizes. The player watches an advertisement for each spin. The prize is drawn and saved before
// the wheel starts to turn. JSON template: "hidden-object/wheel/wheel".
class RewardWheel : public Engine::Widget, public PopUp {
 public:
  Engine::Ref<Engine::RectNode> wheelHolder, title, shine, buttons, spin_btn, spinAgain_btn;
  Engine::Ref<WheelDisc> disc;
  Engine::Ref<WheelLightsControler> lights;
  Engine::Ref<CloseButton> closeButton;
  Engine::Ref<DisabledClone> disabledClone;
  std::shared_ptr<const Engine::Template> prizeOverlay;
  int allowedNuOfAdSpins = 2;
  FIELDS(wheelHolder, title, shine, buttons, spin_btn, spinAgain_btn, disc, lights, closeButton,
         disabledClone, prizeOverlay, allowedNuOfAdSpins)

  // Called when the wheel is destroyed. The argument is true if the player has not spun it.
  std::function<void(bool)> onClosedWithoutPlaying;

  void Open(const Request& request) override { onClosedWithoutPlaying = request.onClosed; }
  // AskForSpin and AnimateOut work only while the wheel waits for the player. Otherwise they do nothing.
  void AskForSpin();
  void AnimateOut();
  METHODS(AskForSpin, AnimateOut)

 private:
  void OnCreate() override;
  void OnStart() override;
  void OnDestroy() override;

  void AnimateIn();
  void WaitForSpin();
  void SpinAfterAd();
  Engine::Routine Spin(WheelRewardVO wonPrize);
  void ShowPrize(WheelRewardVO wonPrize);
  void OnPrizeShown();
  void CloseWheel();
  DisabledClone& Backdrop() const { return *disabledClone; }

  Engine::Ref<AudioManager> audio_ = AudioManager::Instance();
  WheelSegments segments_;
  int spinIDX_ = 0;
  bool isWaitingForPlayer_ = false;
};

// Creates a wheel of prizes as a child of its own node when a button calls startWheel.
class WheelLauncher : public Engine::Widget {
 public:
  std::shared_ptr<const Engine::Template> wheelPrefab;
  FIELDS(wheelPrefab)

  void startWheel() { wheelPrefab->Copy(Self()); }
  METHODS(startWheel)
};

}  // namespace HiddenObject
