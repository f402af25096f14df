#pragma once

#include "game-bridge/RewardEffects.h"

namespace HiddenObject {

// Lets the museum's reward screens use the sounds, animations, flying coins and coin display of the
// hidden-object levels.
class HudRewardEffects : public Vantorel::RenovationGame::RewardEffects {
 public:
  void Play(Sound sound) override;
  void Flash(Engine::Graphic& picture) override;
  void CountDown(Engine::Text& text, int from, const std::string& suffix) override;
  void ShowOneByOne(const Items& itemsToShow) override;
  void HideOneByOne(const Items& itemsToHide) override;
  void BlockHud(bool blocked) override;
  void PayOut(Engine::RectNode& flightStart, bool withImpact, const Call& addCoinsToBalance, Call onCounted,
              Call onCoinsLanded) override;
};

}  // namespace HiddenObject
