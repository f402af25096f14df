#pragma once

#include "engine/scene/Template.h"
#include "museum/interface/side/RewardScreen.h"
#include "museum/interface/side/UiDailyRewardBase.h"

namespace Vantorel::Museum {

// Lays out the days of the streak, and pays those that are due.
class UiDailyRewardsController : public RewardScreen {
 public:
  // Each holds a UiDailyRewardBase; the second is for days that bring nothing but coins.
  std::shared_ptr<const Engine::Template> card, coinCard;
  Engine::Ref<Engine::RectNode> container, closeButton, claim_btn;
  Engine::Ref<Engine::RectNode> btn_coin;  // its parent is hidden when no coins are due
  Engine::Ref<Engine::Text> coinAmtText;   // optional
  int maxRewards = 5;
  FIELDS_OF(RewardScreen, card, coinCard, container, closeButton, claim_btn, btn_coin, coinAmtText,
            maxRewards)

  // What either button does.
  void Claim();
  METHODS_OF(RewardScreen, Claim)

 private:
  void OnStart() override;
  void HandleDestroy() override { Effects().BlockHud(false); }
  void GenerateCards();
  int CoinsDue() const;
  void ClaimAll();
  void PopOutAndLeave();

  std::vector<Engine::Ref<UiDailyRewardBase>> toClaim_;
  RenovationGame::RewardEffects::Items popsIns_;
};

}  // namespace Vantorel::Museum
