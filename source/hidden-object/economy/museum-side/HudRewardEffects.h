#pragma once

#include "game-bridge/RewardEffects.h"

namespace HiddenObject {

// Lets the museum's reward screens use the sounds, the animations, the flying coins and the coin display of
// the hidden-object half.
class HudRewardEffects : public Vantorel::RenovationGame::RewardEffects {
 public:
  void Play(Sound sound) override;
  void Flash(Engine::Graphic& picture) override;
  void CountDown(Engine::Text& text, int from, const std::string& suffix) override;
  void ShowOneByOne(const Items& items) override;
  void HideOneByOne(const Items& items) override;
  void BlockHud(bool blocked) override;
  void PayOut(Engine::RectNode& source, bool withImpact, const Call& credit, Call done, Call landed) override;
};

}  // namespace HiddenObject
