#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/kit/ToggleButton.h"
#include "hidden-object/presentation/panels/CloseButton.h"
#include "hidden-object/presentation/panels/DisabledClone.h"

namespace HiddenObject {

// The settings panel of a level: sound, music, stores, and the way back to the museum. The level is paused
// while it is open.
class SettingsCoreGame : public Engine::Widget, protected LevelPart {
 public:
  SequenceAnimator::Items popsIns;
  Engine::Ref<DisabledClone> backdrop;
  Engine::Ref<CloseButton> closeButton;
  Engine::Ref<ToggleButton> soundBtn, musicBtn;
  Engine::Ref<Engine::Button> homeBtn;
  Engine::Ref<Engine::RectNode> storeButtons;
  FIELDS(popsIns, backdrop, closeButton, soundBtn, musicBtn, homeBtn, storeButtons)
  METHODS(AnimateOut, confirmQuit, ShowBoosterStore, ShowOffersStore, ShowAdminPanel)

  void AnimateOut();
  void toggleSFX(bool isOn);
  void ToggleMusic(bool isOn);
  void confirmQuit();
  // Leaves the level. Does nothing during a tutorial.
  void Quit();

  void ShowBoosterStore();
  void ShowOffersStore();
  void ShowAdminPanel();

 private:
  void OnCreate() override;
  void OnStart() override;
  void OnDestroy() override;

  void DisableStoreButtonsDuringTutorial();

  SequenceAnimator anim_;
  bool animatingIn_ = true, closing_ = false;
};

}  // namespace HiddenObject
