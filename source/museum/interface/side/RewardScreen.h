#pragma once

#include "engine/canvas/Graphic.h"
#include "game-bridge/RewardEffects.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Base class for screens with a reward: a panel in front of a dark background. Screens that give coins are
// drawn behind the display of the balances, to which the coins fly. After the player's first choice, such as
// claiming the reward or closing the screen, the screen ignores all further ones.
class RewardScreen : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::RectNode> uiPanel, backdrop;
  FIELDS_OF(UiElementInstance, uiPanel, backdrop)

  void AnimateOut();
  METHODS_OF(UiElementInstance, AnimateOut)

 protected:
  using Sound = RenovationGame::RewardEffects::Sound;

  void OnCreate() override;  // hides the panel until AnimateIn

  static RenovationGame::RewardEffects& Effects() { return RenovationGame::RewardEffects::Current(); }

  Engine::Motion AnimateIn();
  // Returns true for the player's first choice on this screen, and false for all further ones.
  bool TryAcceptPlayersChoice();
  bool HasAcceptedPlayersChoice() const { return hasPlayerChosen_; }
  // After the delay, plays the closing animation and closes the screen.
  void CloseAnimated(double delay = 0);

 private:
  bool hasPlayerChosen_ = false;
  Engine::Motion growing_, dimming_;
};

}  // namespace Vantorel::Museum
