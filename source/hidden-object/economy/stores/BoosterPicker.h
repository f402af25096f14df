#pragma once

#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/economy/stores/StoreCard.h"
#include "hidden-object/economy/stores/StoreWindow.h"

namespace HiddenObject {

// A booster of the reserve, to be picked or, before that, unlocked.
class PickBoosterItem : public StoreCard {
 public:
  Engine::Ref<Engine::Button> infoBtn;
  Engine::Ref<Engine::RectNode> lockIco;
  Engine::Ref<Engine::Image> panelBG;
  FIELDS(infoBtn, lockIco, panelBG)

  PowerUpType type = PowerUpType::HINT;
  int idx = 0;  // its slot
  bool unlocked = true;
  int cost2unlock = 0;

  void initialise(PowerUpType booster, int slot);
  void showUnLocked(bool useFlash);

 private:
  void OnFrame() override;
  void ShowLock(bool locked);
};

// Lets the player exchange the booster of a button for one of the level's reserve.
class BoosterPicker : public StoreWindow {
 public:
  static constexpr int kFirstReserveSlot = 3;
  using Reserve = std::array<PowerUpType, 3>;

  // Raised with its panel when it opens during the lesson on it.
  static Engine::Event<Engine::RectNode&>& LessonDue();

  Engine::Ref<Engine::RectNode> panel;
  Engine::Ref<Engine::Text> info_txt;
  FIELDS_OF(StoreWindow, panel, info_txt)

  Reserve reserve{};
  // With the slot whose booster was picked.
  std::function<void(int)> onPicked;

 private:
  void OnStart() override;
  void showInfo(PowerUpType type);
  void pickBooster(int idx);
  void unlockBooster(PickBoosterItem& item);
};

}  // namespace HiddenObject
