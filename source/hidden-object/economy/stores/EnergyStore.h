#pragma once

#include "hidden-object/economy/stores/StoreCard.h"
#include "hidden-object/economy/stores/StoreWindow.h"

namespace HiddenObject {

// The offers of the energy store: four packs of energy from S to XL, and unlimited energy for a long time
// (U_XL) or a short time (U_M).
enum class EnergyItem { NONE, S, M, L, XL, U_XL, U_M };
ENUM_NAMES(EnergyItem, NONE, S, M, L, XL, U_XL, U_M)

struct EnergyStoreItemVO {
  int cost_coins = 0, gain_energy = 0;
};

// The card of one offer in the energy store.
class EnergyStoreElement : public StoreCard {
 public:
  EnergyItem type = EnergyItem::S;
  bool isWatchItem = false;
  FIELDS(type, isWatchItem)

  EnergyStoreItemVO itemVo;                           // price and content, if this is a pack of energy
  std::optional<EnergyBundleOfferVO> bundleOffer_vo;  // set if this is unlimited energy

 protected:
  void OnCreate() override;

 private:
  void ShowUnlimitedEnergy(UnlimitedEnergyDuration duration);
  void ShowEnergyPack();
};

// A free pack of energy for the tutorial about the energy store. It is shown on top of the store's medium
// pack and hides it. A tap on it only raises `Chosen`, and the tutorial gives the player the energy. JSON
// template: "hidden-object/stores/energy-lesson".
class FakeEnergyStoreButton : public EnergyStoreElement {
 public:
  int EnergyVal() const { return itemVo.gain_energy; }
  Engine::RectNode& boltIco() const { return ico->Self(); }

 private:
  void OnCreate() override;
};

// Sells energy for coins or an advertisement, and unlimited energy for money. The store closes after a
// purchase.
class EnergyStore : public StoreWindow {
 private:
  void OnStart() override;
  void OnDestroy() override;
  void onButtonSelected(EnergyStoreElement& pack);
  void onUnlimitedBundleSelected(EnergyStoreElement& bundle);
  void FlyEnergyToHud(const EnergyStoreElement& pack);

  bool boltHasFlown_ = false;
};

}  // namespace HiddenObject
