/*
 * Turns transactions from the billing service into granted goods, saved records and callbacks. The
 * subscription in OnCreate() appends reported transactions to pendingTransactions_, and the
 * HandleTransactions() routine empties that queue once the store is initialised, the game has
 * started and the player's data is loaded. purchase() only files the callbacks under the product
 * id and asks for the payment; its outcome comes back later through the same queue. The
 * transaction ids kept in the player's record ensure that a transaction reported twice is granted
 * once.
 */
#include "hidden-object/economy/purchases/IAPWrapper.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/core/player/Rewards.h"

namespace HiddenObject {

using namespace Engine;
using namespace Services;
using metagame::Api;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

// Both callers run this inside PlayerRecord::Change(), because it edits the record directly. Coins
// and boosters are granted even if their number is 0, as in a restore.
void GrantGoods(const Goods& goods, UserDataVO& record) {
  Grant({goods.coins, RewardType::kCoins});
  for (const PowerUpType type : Catalogue::includedPowerUpTypes) Grant(BoosterReward(type, goods.boosters));
  if (goods.levelsWithoutTimer > 0) Grant({goods.levelsWithoutTimer, RewardType::kNoTimer});
  // The flags are only ever switched on: a coin pack with noAds = false must not bring the ads
  // back for a player who has removed them.
  record.RemoveAds |= goods.noAds;
  record.UnlimitedEnergy |= goods.zenMode;
  EnergyManager& energy = EnergyManager::Instance();
  if (goods.zenMode) energy.TurnOnZenMode();
  if (goods.unlimitedHours > 0) energy.turnOnUnlimitedEnergyViaEnergyStore(goods.unlimitedHours);
}

// Returns the permanent goods that the player has bought but no longer has, for example because the save was
// lost. Coins and boosters are not permanent, so they are not restored.
Goods MissingPermanentGoods(const Goods& goods, const UserDataVO& record) {
  constexpr int kForEver = Catalogue::kUnlimitedLevels;
  // Only an unlimited removal of the timer counts as permanent. An offer for a limited number of
  // levels is used up by playing, so it yields 0 here.
  const bool lacksNoTimer = goods.levelsWithoutTimer == kForEver && record.RemoveTimerEndLevel < kForEver;
  return {.levelsWithoutTimer = lacksNoTimer ? kForEver : 0,
          .noAds = goods.noAds && !record.RemoveAds,
          .zenMode = goods.zenMode && !record.UnlimitedEnergy};
}

// Returns false if the player already got the goods of this transaction earlier.
bool GrantOnce(PlayerRecord& player, const std::string& transactionID, const Goods& goods) {
  if (std::ranges::count(player.Get().GrantedTransactions, transactionID) > 0) return false;
  // The id is stored in the same change as the goods. If it were stored separately, a save in
  // between could hold the goods without the id, and the next report would grant them again.
  player.Change([&](UserDataVO& record) {
    record.GrantedTransactions.push_back(transactionID);
    GrantGoods(goods, record);
  });
  return true;
}

void ReportToAnalytics(const Transaction& transaction, const Product& product) {
  GameAnalytics::InAppPurchase(product.localizedPrice, product.title);
  GameAnalytics::AF_IAP(transaction, product);
}

}  // namespace

void IAPWrapper::OnCreate() {
  RenovationGameApi::Metagame().GameStarting.Subscribe(*this, [this](bool) { gameHasStarted_ = true; });
  // The transactions are only queued here, since a report can arrive before the player's data is
  // loaded, when there is no record to add the goods to.
  billing_.TransactionsChanged.Subscribe(*this, [this](const std::vector<Transaction>& changed) {
    pendingTransactions_.insert(pendingTransactions_.end(), changed.begin(), changed.end());
  });
}

// If the initialisation fails, isInitialised_ stays false, the loop is skipped and the queued
// transactions remain unhandled for this session.
Routine IAPWrapper::HandleTransactions() {
  co_await CheckAndInitialiseStore();
  while (isInitialised_) {
    co_await Until([this] { return !pendingTransactions_.empty() && gameHasStarted_ && player_.IsLoaded(); });
    // The exchange empties the queue before the loop starts, so transactions that are reported
    // during the loop go into a new list and wait for the next round.
    for (const Transaction& transaction : std::exchange(pendingTransactions_, {})) {
      // One try block per transaction, so that an exception neither skips the remaining ones nor
      // ends the routine.
      try {
        HandleTransaction(transaction);
      } catch (...) {
        ReportCaughtException("A purchase was not brought to its end");
      }
    }
  }
}

Routine IAPWrapper::CheckAndInitialiseStore() {
  const auto isAvailable = [this] {
    const bool available = billing_.IsAvailable();
    ReportInformation("IAPWrapper | Billing is available: {}", available);
    return available;
  };
  while (!isAvailable()) co_await RealSeconds{kSecondsBetweenAvailabilityChecks};
  const auto answer = billing_.InitializeStore(Definitions());
  const Result<std::vector<Product>> store = co_await answer;
  if (!store.Succeeded()) co_return ReportError("OnInitializeStoreComplete Error: {}", store.error);
  OnStoreInitialised(store.value);
  // Comes after OnStoreInitialised(), so that products_ is already filled when the answers are
  // handled.
  billing_.RestorePurchases();
}

void IAPWrapper::OnStoreInitialised(std::vector<Product> products) {
  products_ = std::move(products);
  for (const Product& product : products_) {
    ReportInformation("IAPWrapper | {} | {} | {}", product.title, product.id, product.localizedPrice);
    // The last product decides; with no products the code stays empty.
    currencyCode_ = product.currencyCode;
  }
  CopyPricesFrom(products_);
  // Set last, because whoever sees isInitialised() return true expects the prices to be in the
  // offers.
  isInitialised_ = true;
}

void IAPWrapper::purchase(const std::string& productID, Action onOfferPurchased,
                          ErrorCallback onPurchaseFailed, ErrorCallback onError) {
  if (const std::string reason = ReasonAgainstPurchase(productID); !reason.empty()) {
    CallIfSet(onError, reason);
    return ReportError("{}", reason);
  }
  // Filed before the payment starts, so that the request can be found whenever the outcome is
  // handled. A purchase that was turned down above leaves no entry behind.
  requests_[productID].push_back({std::move(onOfferPurchased), std::move(onPurchaseFailed)});
  // The pointer can't be null here, because ReasonAgainstPurchase() has already looked up the same
  // id.
  billing_.BuyProduct(*FindProduct(productID));
}

// The id is compared with platformId, not with the product's id field. The result points into
// products_ and is valid only until that list is replaced.
const Product* IAPWrapper::FindProduct(const std::string& productID) const {
  const auto found = std::ranges::find(products_, productID, &Product::platformId);
  return found != products_.end() ? &*found : nullptr;
}

std::string IAPWrapper::ReasonAgainstPurchase(const std::string& productID) const {
  // Checked first, because products_ is still empty before the initialisation and each product
  // would be reported as not found.
  if (!isInitialised_) {
    return "Purchase initiated but IAP is not initialised please make sure you're connected to internet and "
           "try again later";
  }
  if (!billing_.CanMakePayments())
    return "Billing service can't make payments at the moment, please try again later";
  return FindProduct(productID) ? "" : "Product " + productID + "was not found in the store";
}

void IAPWrapper::HandleTransaction(const Transaction& transaction) {
  switch (transaction.state) {
    case TransactionState::Purchasing:
      return ReportInformation("Transaction state is purchasing");
    case TransactionState::Purchased:
      return DeliverPurchase(transaction);
    case TransactionState::Failed:
      ReportError("Purchase failed {} could not be bought: {}", transaction.productId, transaction.error);
      return ReportFailure(transaction.productId, transaction.error);
    // The waiting request is used up by this message. If the payment goes through later, the goods
    // are still delivered, but that request's onOfferPurchased is no longer called.
    case TransactionState::Deferred:
      ReportInformation("Transaction state is deferred");
      return ReportFailure(
          transaction.productId,
          "Your payment hasn't been confirmed yet. You'll get your purchase as soon as it goes through.");
    case TransactionState::Refunded:
      return ReportInformation("Transaction state is refunded");
    case TransactionState::Restored:
      return RestorePurchase(transaction.productId);
  }
}

// Gives the player the purchased goods. If the product is unknown or the disk is full, the transaction stays
// unfinished, and the app store reports it again at the next start.
void IAPWrapper::DeliverPurchase(const Transaction& transaction) {
  const std::optional<Goods> goods = GoodsInProduct(transaction.productId);
  if (!goods) return ReportError("IAPWrapper | {} was paid for, but is unknown", transaction.productId);
  // The order matters: grant, save, then finish. If the game ends between the save and
  // FinishTransaction(), the store reports the transaction again; GrantOnce() then finds the id
  // and returns false, and only the saving and finishing are repeated.
  const bool isFirstDelivery = GrantOnce(player_, transaction.id, *goods);
  const bool isSavedOnDisk = Api::CommitSave();
  if (isSavedOnDisk) billing_.FinishTransaction(transaction);
  if (!isFirstDelivery) return;

  // A product missing from the store's list is left out of the analytics, but its goods have been
  // delivered all the same.
  if (const Product* product = FindProduct(transaction.productId)) ReportToAnalytics(transaction, *product);
  Api::RemoteSave();
  CallIfSet(TakeOldestRequest(transaction.productId).onOfferPurchased);
}

// Gives permanent goods back to a player who has lost the save. The player can't buy them again, because the
// app store sells them only once.
void IAPWrapper::RestorePurchase(const std::string& productID) {
  // An unknown product counts as empty goods, so nothing is lacking and nothing changes.
  const Goods lacking = MissingPermanentGoods(GoodsInProduct(productID).value_or(Goods()), player_.Get());
  // Restored purchases are requested at each initialisation, so this avoids a needless save when
  // the player still has everything.
  if (lacking == Goods()) return;
  player_.Change([&](UserDataVO& record) { GrantGoods(lacking, record); });
  Api::CommitSave();
}

void IAPWrapper::ReportFailure(const std::string& productID, const std::string& message) {
  CallIfSet(TakeNewestRequest(productID).onPurchaseFailed, message);
}

IAPWrapper::Request IAPWrapper::TakeOldestRequest(const std::string& productID) {
  std::deque<Request>& pending = requests_[productID];
  // No request is waiting if, for example, the purchase was started before the game was restarted.
  // The returned request then has no callbacks, and CallIfSet() does nothing.
  if (pending.empty()) return {};
  Request oldest = std::move(pending.front());
  pending.pop_front();
  return oldest;
}

// Example: the player buys a product twice in a row, giving requests A and B. The store refuses
// the second, so the failure takes B from the back, and A stays for the success.
IAPWrapper::Request IAPWrapper::TakeNewestRequest(const std::string& productID) {
  std::deque<Request>& pending = requests_[productID];
  if (pending.empty()) return {};
  Request newest = std::move(pending.back());
  pending.pop_back();
  return newest;
}

}  // namespace HiddenObject
