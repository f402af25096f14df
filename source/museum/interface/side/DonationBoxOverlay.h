#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "game-bridge/Records.h"
#include "museum/interface/side/RewardScreen.h"

namespace Vantorel::Museum {

class DonationBox;

// Shows the donation box, which collects coins while time passes, with a pile of coins in it. The player can
// take the coins. New ones drop onto the pile while the screen is open.
class DonationBoxOverlay : public RewardScreen {
 public:
  Engine::Ref<Engine::Particles> coins_ps;  // its boxSize is the size of the pile if the donation box is full
  Engine::Ref<Engine::Text> amount_txt;
  Engine::Ref<Engine::Image> coinGFX;
  Engine::Ref<Engine::RectNode> dropCoin_rect;  // its height is the distance that a new coin falls
  Engine::Ref<Engine::Button> claim_btn;
  FIELDS_OF(RewardScreen, coins_ps, amount_txt, coinGFX, dropCoin_rect, claim_btn)

  void claim();
  METHODS_OF(RewardScreen, claim)

 private:
  void OnStart() override;
  void ShowCoinPile();
  void ShowAmount(int coins);
  void ShowIncrement(int newTotalCoins);
  void AnimateFallingCoin();
  void HideCoin();
  std::string CapacityText() const;
  RenovationGame::DonationFigures FiguresForAnalytics() const;

  Engine::Ref<DonationBox> box_;
  Engine::Vec2 coinOrigPos_{0, 0};
  Engine::Motion scaleTween_, moveTween_;
};

}  // namespace Vantorel::Museum
