#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/economy/hud/HUDCounter.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"

namespace HiddenObject {

// The HUD: the bar with the player's stars, coins and energy at the top of the screen. In the museum it is
// one of the museum's screens. If the game runs without the museum, it is a persistent object that slides in
// and out by itself.
class HUDManager : public CurrencyHud {
 public:
  static constexpr float kHeight = 100;  // in canvas units

  static HUDManager* Instance() { return dynamic_cast<HUDManager*>(CurrencyHud::Instance()); }

  Engine::Ref<Engine::RectNode> hud, starRT, coinRT, energyRT;
  Engine::Ref<HUDCounter> starsDisplay, coinsDisplay;
  Engine::Ref<Engine::Button> starsBtn, coinsBtn, energyBtn;
  std::string HUDUIElement;  // the name of the museum's HUD screen
  FIELDS(hud, starRT, coinRT, energyRT, starsDisplay, coinsDisplay, starsBtn, coinsBtn, energyBtn,
         HUDUIElement)

  void SlideIn(double delay = 0) override;
  void SlideOut() override;
  bool IsVisible() override;
  void FreezeCoinCounterAt(int displayedCoins) override { coinsDisplay->FreezeAt(displayedCoins); }
  void CountCoins(int from, int to, double delay, Action onCounted = {}) override {
    coinsDisplay->AnimateCount(from, to, std::move(onCounted), delay);
  }
  void toggleEnergyBtn(bool interactable) override { energyBtn->SetInteractable(interactable); }

  void ShowCoinStore();
  void ShowEnergyStore();
  void ShowStarsInfoPopUp();
  METHODS(ShowCoinStore, ShowEnergyStore, ShowStarsInfoPopUp)

  Engine::RectNode& getStarRT() const override { return *starRT; }
  Engine::RectNode& getCoinRT() const override { return *coinRT; }
  Engine::RectNode& getBoltRT() const override { return *energyRT; }

  bool disableInteractions = false;

 private:
  void OnCreate() override;
  void OnStart() override;
  Engine::Motion SlideTo(Engine::Vec2 position, Engine::Ease ease);
  void UpdateStoreButtons();
  void RefreshCounters();
  void UpdateVisibility();

  GameSO& game_ = Engine::Shared<GameSO>();
  bool isPartOfMuseumUi_ = false, starsPopUpShown_ = false;
  Engine::Motion moveTween_;
};

}  // namespace HiddenObject
