/*
 * Sells boosters of the kind in `type` and shows the received ones in an overlay, after which the
 * store closes. From the settings it begins with the selection of a kind; otherwise it goes
 * straight to the offers. Each click on an offer ends in a coin purchase, an advertisement, the
 * tutorial's gift or the coin store. `purchaseType_` records the latest of these steps across
 * clicks, and OnClosing reports it.
 */
#include "hidden-object/economy/stores/BoosterStore.h"

#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/rewards/BoosterRewardOverlay.h"
#include "hidden-object/economy/stores/CoinStoreManager.h"

namespace HiddenObject {

using namespace Engine;
using metagame::Api;

namespace {

// Shared by all stores, so the tutorial can subscribe before a store is opened.
struct BoosterStoreTutorial {
  Event<BoosterStoreItem&> due;
};

}  // namespace

Event<BoosterStoreItem&>& BoosterStore::TutorialDue() {
  return Shared<BoosterStoreTutorial>().due;
}

void BoosterStore::OnStart() {
  StoreWindow::OnStart();
  items_ = SubscribeToCards<BoosterStoreItem>([this](BoosterStoreItem& item) { onOfferSelected(item); });
  SubscribeToCards<BoosterSelectorItem>([this](BoosterSelectorItem& item) { selectBooster(item.type); });
  Localisation::LanguageChanged().Subscribe(*this, &BoosterStore::ShowTitles);
  onAnimationInFinished.Subscribe(*this, &BoosterStore::StartTutorialIfNeeded);
  fromSettings ? ShowBoosterSelection() : startStore();
}

void BoosterStore::selectBooster(PowerUpType chosenBooster) {
  type = chosenBooster;
  ReportInformation("selectBooster for {} | idx: {} count: {}", EnumText(type), slots.SlotOf(type),
                    Api::GetBoosterCount(type));
  startStore();
}

void BoosterStore::GoToPreviousPage() {
  // Only a store opened from the settings has a selection to return to. In the other cases, going
  // back closes the window.
  if (selecting_ || !fromSettings) return AnimateOut();
  // Stays busy until the offers have left, and opens again just before the selection appears.
  SetState(State::Busy);
  AnimateItemsOut([this] {
    SetState(State::Open);
    ShowBoosterSelection();
  });
}

void BoosterStore::OnClosing() {
  GameAnalytics::BoosterStoreClosed(type, purchaseType_);
}

void BoosterStore::ShowBoosterSelection() {
  selecting_ = true;
  panel->SetActive(false);
  AnimateItemsIn(selectorPopsIns, popInDelay);
}

void BoosterStore::startStore() {
  selecting_ = false;
  selectorWrapper->SetActive(false);
  ShowTitles();
  for (BoosterStoreItem* item : items_) item->SetUpBtnType(type);
  AnimateItemsIn(popsIns, popInDelay);
}

void BoosterStore::ShowTitles() {
  title_txt->SetText(Localisation::translate(SaleInfoOf(type).desc.title));
  subTitle_txt->SetText(Localisation::translate(SaleInfoOf(type).desc.subtitle));
}

void BoosterStore::StartTutorialIfNeeded() {
  // Without the check for subscribers, the offers would be disabled below and nobody would enable
  // them again.
  if (fromSettings || player.Get().BoosterStoreTutorialSeen || !TutorialDue().HasSubscribers()) return;
  for (BoosterStoreItem* item : items_) item->ToggleForTutorial(false);
  TutorialDue().Raise(*items_.front());
}

void BoosterStore::onOfferSelected(BoosterStoreItem& item) {
  // Ignores clicks while the offers are still moving in.
  if (IsAnimatingIn()) return;
  if (item.isForWatchingAd) return WatchAdFor(item);
  const bool isTutorialGift = item.free;
  // The gift costs 0 coins but takes the same path as a purchase. If the player can't pay, nothing
  // is granted and the coin store opens instead.
  if (!SpendCoins(isTutorialGift ? 0 : item.cost)) return OpenCoinStore(item.cost);
  Grant(BoosterReward(type, item.amount));
  // Save this together with the free booster. Otherwise a player who kills the game in between would get a
  // second one.
  if (isTutorialGift) player.Change([](UserDataVO& record) { record.BoosterStoreTutorialSeen = true; });
  Api::CommitSave();

  ReportPurchase(item.cost);
  // No coins fly for the gift, since none were spent.
  if (isTutorialGift) return ShowReceivedBoosters(item.amount);
  FlyCoinsTo(*item.coinIco, item.cost, [this, amount = item.amount] { ShowReceivedBoosters(amount); });
}

void BoosterStore::WatchAdFor(BoosterStoreItem& item) {
  // Remains AD if the advertisement is not completed, so closing the store then reports an attempt
  // without a reward.
  purchaseType_ = PURCHASE_TYPE::AD;
  // The reward is handed to WatchAd. The callback only reports, disables the offer and shows the
  // boosters, so don't grant them there as well.
  WatchAd("Booster_Store", BoosterReward(type, item.amount), [this, &item] {
    purchaseType_ = PURCHASE_TYPE::AD_COMPLETED;
    GameAnalytics::BoosterStorePurchasedWithAd(EnumText(type));
    item.disableWatchAd();
    ShowReceivedBoosters(item.amount);
  });
}

void BoosterStore::OpenCoinStore(int priceOfBooster) {
  purchaseType_ = PURCHASE_TYPE::REAL_CURRENCY_STARTED;
  CoinStoreManager::ShowCoinStore("booster_store");
  GameAnalytics::BoosterStoreCoinStoreOpened(EnumText(type), priceOfBooster);
}

void BoosterStore::ReportPurchase(int regularPrice) {
  // A purchase after a visit to the coin store is reported as the completion of that visit. The
  // type then changes, so a further purchase would count as an ordinary one for coins.
  if (purchaseType_ == PURCHASE_TYPE::REAL_CURRENCY_STARTED) {
    purchaseType_ = PURCHASE_TYPE::REAL_CURRENCY_COMPLETED;
    GameAnalytics::BoosterStoreCoinStoreClosedWithPurchase(EnumText(type), regularPrice);
  } else {
    purchaseType_ = PURCHASE_TYPE::VIRTUAL_CURRENCY;
    GameAnalytics::SpendCoins(EnumText(type), regularPrice);
  }
}

void BoosterStore::ShowReceivedBoosters(int numberOfBoosters) {
  auto& overlay = Template::Load("hidden-object/rewards/booster")->Copy<BoosterRewardOverlay>(Self());
  overlay.type = type;
  overlay.amount = numberOfBoosters;
  // The store stays open behind the overlay and closes when the overlay is complete.
  overlay.onComplete = Guarded(*this, [this] { AnimateOut(); });
}

}  // namespace HiddenObject
