#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "game-bridge/Records.h"
#include "museum/interface/side/RewardScreen.h"

namespace Vantorel::Museum {

class DonationBox;

// Shows the donation box with its pile of coins, drops in what comes meanwhile, and lets the player empty it.
class DonationBoxOverlay : public RewardScreen {
 public:
  Engine::Ref<Engine::Particles> coins_ps;  // its box is the pile of a full donation box
  Engine::Ref<Engine::Text> amount_txt;
  Engine::Ref<Engine::Image> coinGFX;
  Engine::Ref<Engine::RectNode> dropCoin_rect;  // as high as the coin falls
  Engine::Ref<Engine::Button> claim_btn;
  FIELDS_OF(RewardScreen, coins_ps, amount_txt, coinGFX, dropCoin_rect, claim_btn)

  void claim();
  METHODS_OF(RewardScreen, claim)

 private:
  void OnStart() override;
  void ShowPile();
  void ShowAmount(int coins);
  void ShowIncrement(int newCoinAmount);
  void PutCoinAway();
  std::string OfCapacity() const;
  RenovationGame::DonationFigures Figures() const;

  Engine::Ref<DonationBox> box_;
  Engine::Vec2 coinOrigPos_{0, 0};
  Engine::Motion scaleTween_, moveTween_;
};

}  // namespace Vantorel::Museum
