/*
 * Sells two kinds of energy, told apart by whether a card's bundleOffer_vo is set. Unlimited
 * energy is bought through Buy, and a pack is paid for with coins or an advertisement. A
 * successful pack sale ends in FlyEnergyToHud, which starts the bolt's flight and schedules the
 * closing of the store.
 */
#include "hidden-object/economy/stores/EnergyStore.h"

#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/CoinStoreManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kSecondsToCloseAfterPack = 1.8, kSecondsToCloseAfterBundle = 1.2;

EnergyStoreItemVO EnergyPackOf(EnergyItem type, const ConfApi& conf) {
  using enum EnergyItem;
  // The map holds only keys, so the amounts are read from conf at each call. NONE and the
  // unlimited kinds have no entry, and at() throws for them.
  static const std::map<EnergyItem, std::pair<ConfKey<int>, ConfKey<int>>> keys{
      {S, {Conf::store_energy_cost_S, Conf::energyPay_S}},
      {M, {Conf::store_energy_cost_M, Conf::energyPay_M}},
      {L, {Conf::store_energy_cost_L, Conf::energyPay_L}},
      {XL, {Conf::store_energy_cost_XL, Conf::energyPay_XL}}};
  const auto& [cost, gain] = keys.at(type);
  return {conf.Get(cost), conf.Get(gain)};
}

// Returns nullopt for the packs that contain a fixed number of energy points.
std::optional<UnlimitedEnergyDuration> DurationOfUnlimitedEnergy(EnergyItem type) {
  if (type == EnergyItem::U_M) return UnlimitedEnergyDuration::SHORT;
  if (type == EnergyItem::U_XL) return UnlimitedEnergyDuration::LONG;
  return std::nullopt;
}

}  // namespace

void EnergyStoreElement::OnCreate() {
  StoreCard::OnCreate();
  if (const auto duration = DurationOfUnlimitedEnergy(type)) {
    ShowUnlimitedEnergy(*duration);
  } else {
    ShowEnergyPack();
  }
}

void EnergyStoreElement::ShowUnlimitedEnergy(UnlimitedEnergyDuration duration) {
  bundleOffer_vo = appStore->energyBundleOffers_dic.at(duration);
  gainTxt->SetText(HoursText(bundleOffer_vo->hoursGain()));
  ShowPrice(*bundleOffer_vo);
}

void EnergyStoreElement::ShowEnergyPack() {
  itemVo = EnergyPackOf(type, conf);
  // The enum's value is the picture number: S loads "goods/energy-1" and XL "goods/energy-4".
  // Reordering EnergyItem would change the pictures.
  ico->SetSprite(LoadSprite(fmt::format("goods/energy-{}", static_cast<int>(type))));
  gainTxt->SetText(std::to_string(itemVo.gain_energy));
  if (isWatchItem) {
    ShowWatchAdButton();
  } else {
    ShowPrice(itemVo.cost_coins);
  }
}

void FakeEnergyStoreButton::OnCreate() {
  // The type must be set before the base method runs, which uses it to choose the amount and
  // picture. The button text must come afterwards, because the base method puts the price there.
  type = EnergyItem::M;
  EnergyStoreElement::OnCreate();
  SetButtonText(Localisation::translate("Free"));
}

void EnergyStore::OnStart() {
  StoreWindow::OnStart();
  ReportInformation("EnergyStore | AWAKE | bundleOfferXL cost_cash: {}",
                    appStore->energyBundleOffers_dic.at(UnlimitedEnergyDuration::LONG).cost_cash);
  SubscribeToCards<EnergyStoreElement>([this](EnergyStoreElement& item) {
    item.bundleOffer_vo ? onUnlimitedBundleSelected(item) : onButtonSelected(item);
  });
}

// Stops the bolt only if this store has started it, and only while flights still exists.
void EnergyStore::OnDestroy() {
  if (!flights || !boltHasFlown_) return;
  ReportInformation("Energy store XXXX - --- Calling destroy on path anim from Destroy ");
  flights->StopBoltAnim();
}

void EnergyStore::onButtonSelected(EnergyStoreElement& pack) {
  // Checked before any payment, so that neither coins nor an advertisement is spent on a pack the
  // player can't use now.
  if (metagame::Api::IsEnergyUnlimited()) {
    return ShowError("Unlimited Energy",
                     "You have unlimited play right now, so you don't need an energy pack.");
  }
  // The names bind in the order of the fields in EnergyStoreItemVO, so swapping those fields would
  // swap price and gain.
  const auto [cost, gain] = pack.itemVo;
  const Reward energy{gain, RewardType::kEnergy};
  const bool isFreeForWatchingAd = pack.isWatchItem;
  if (isFreeForWatchingAd) {
    pack.btn->SetInteractable(false);  // possible once each time the store is opened
    const auto onGranted = [this, &pack] { FlyEnergyToHud(pack); };
    const auto onDeclined = [this] { AnimateOut(); };
    return WatchAd("Energy_store", energy, onGranted, onDeclined);
  }
  // If the coins can't be spent, nothing is granted or saved, and the player is led to the coin
  // store.
  if (!SpendCoins(cost)) return CoinStoreManager::ShowCoinStore("energy_store");
  Grant(energy);
  // Saving comes after both changes, so the save contains the lower coin balance together with the
  // new energy.
  metagame::Api::CommitSave();
  GameAnalytics::SpendCoins(fmt::format("energy_{}", gain), cost);
  FlyEnergyToHud(pack);
}

void EnergyStore::onUnlimitedBundleSelected(EnergyStoreElement& bundle) {
  Buy(*bundle.bundleOffer_vo, [this] { CloseAfter(kSecondsToCloseAfterBundle); });
}

void EnergyStore::FlyEnergyToHud(const EnergyStoreElement& pack) {
  // Unlimited bundles don't pass through here, so they neither set this flag nor start a bolt.
  Shared<GameSO>().energyStoreUsed = true;
  boltHasFlown_ = true;
  flights->AnimateBolt(pack.ico->Self(), hud->getBoltRT());
  CloseAfter(kSecondsToCloseAfterPack);
}

}  // namespace HiddenObject
