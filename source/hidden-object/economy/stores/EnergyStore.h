#pragma once

#include "hidden-object/economy/stores/StoreCard.h"
#include "hidden-object/economy/stores/StoreWindow.h"

namespace HiddenObject {

// Four packs of energy, and the long and the short time of unlimited energy.
enum class EnergyItem { NONE, S, M, L, XL, U_XL, U_M };
ENUM_NAMES(EnergyItem, NONE, S, M, L, XL, U_XL, U_M)

struct EnergyStoreItemVO {
  int cost_coins = 0, gain_energy = 0;
};

// One offer of the energy store.
class EnergyStoreElement : public StoreCard {
 public:
  EnergyItem type = EnergyItem::S;
  bool isWatchItem = false;
  FIELDS(type, isWatchItem)

  EnergyStoreItemVO itemVo;                           // of a pack
  std::optional<EnergyBundleOfferVO> bundleOffer_vo;  // of unlimited energy

 protected:
  void OnCreate() override;
};

// Takes the place of the medium pack in the lesson on the energy store: "hidden-object/stores/energy-lesson".
// A tap on it buys nothing.
class FakeEnergyStoreButton : public EnergyStoreElement {
 public:
  int EnergyVal() const { return itemVo.gain_energy; }
  Engine::RectNode& boltIco() const { return ico->Self(); }

 private:
  void OnCreate() override;
};

// Sells energy for coins or an advertisement and unlimited energy for money, and closes after a purchase.
class EnergyStore : public StoreWindow {
 private:
  void OnStart() override;
  void OnDestroy() override;
  void onButtonSelected(EnergyStoreElement& pack);
  void onUnlimitedBundleSelected(EnergyStoreElement& bundle);
  void ShowEnergyComing(const EnergyStoreElement& pack);

  bool boltWasSent_ = false;
};

}  // namespace HiddenObject
