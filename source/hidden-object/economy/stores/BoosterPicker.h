#pragma once

#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/economy/stores/StoreCard.h"
#include "hidden-object/economy/stores/StoreWindow.h"

namespace HiddenObject {

// The card of one booster in the window BoosterPicker. If the booster is still locked, the player can unlock
// it for coins; otherwise the player can pick it.
class PickBoosterItem : public StoreCard {
 public:
  Engine::Ref<Engine::Button> infoBtn;
  Engine::Ref<Engine::RectNode> lockIco;
  Engine::Ref<Engine::Image> panelBG;
  FIELDS(infoBtn, lockIco, panelBG)

  PowerUpType type = PowerUpType::HINT;
  int idx = 0;  // the number of the booster's slot, as in the class BoosterSlots
  bool unlocked = true;
  int cost2unlock = 0;

  void initialise(PowerUpType booster, int slot);
  void showUnLocked(bool useFlash);

 private:
  void OnFrame() override;
  void ShowLocked(int unlockPrice);
  void SetLocked(bool locked);
};

// A window in which the player replaces the booster on one of the level's buttons by another one that has no
// button yet.
class BoosterPicker : public StoreWindow {
 public:
  static constexpr int kFirstReserveSlot = 3;
  using Reserve = std::array<PowerUpType, 3>;

  // Raised when this window opens during the tutorial that explains it. The argument is the window's panel.
  static Engine::Event<Engine::RectNode&>& TutorialDue();

  Engine::Ref<Engine::RectNode> panel;
  Engine::Ref<Engine::Text> info_txt;
  FIELDS_OF(StoreWindow, panel, info_txt)

  Reserve reserve{};
  // Called with the slot of the booster that the player has picked.
  std::function<void(int)> onPicked;

 private:
  void OnStart() override;
  void showInfo(PowerUpType type);
  void pickBooster(int boosterIndex);
  void unlockBooster(PickBoosterItem& item);
};

}  // namespace HiddenObject
