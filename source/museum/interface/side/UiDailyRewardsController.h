#pragma once

#include "engine/scene/Template.h"
#include "museum/interface/side/RewardScreen.h"
#include "museum/interface/side/UiDailyRewardBase.h"

namespace Vantorel::Museum {

// Shows the daily rewards, with a card for each day. The player can claim the rewards of all days that are
// due.
class UiDailyRewardsController : public RewardScreen {
 public:
  // Templates of the cards, which contain a UiDailyRewardBase. `coinCard` is for days with nothing but coins.
  std::shared_ptr<const Engine::Template> card, coinCard;
  Engine::Ref<Engine::RectNode> container, closeButton, claim_btn;
  Engine::Ref<Engine::RectNode> btn_coin;  // its parent is hidden if there are no coins to claim
  Engine::Ref<Engine::Text> coinAmtText;   // optional
  int maxRewards = 5;
  FIELDS_OF(RewardScreen, card, coinCard, container, closeButton, claim_btn, btn_coin, coinAmtText,
            maxRewards)

  // Called by both buttons. Gives the player the rewards that are due, if there are any, and closes the
  // screen.
  void Claim();
  METHODS_OF(RewardScreen, Claim)

 private:
  void OnStart() override;
  void HandleDestroy() override { Effects().BlockHud(false); }
  void GenerateCards();
  int ClaimableCoins() const;
  void ShowClaimableCoins();
  void ClaimDailyRewardsAndSave();
  void PopOutAndClose();

  std::vector<Engine::Ref<UiDailyRewardBase>> claimableCards_;
  RenovationGame::RewardEffects::Items cardsAndButton_;
};

}  // namespace Vantorel::Museum
