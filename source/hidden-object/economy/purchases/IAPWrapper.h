#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/economy/purchases/Catalogue.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Handles all purchases for real money. When the app store reports a payment, this class gives the goods to
// the player and saves them. Only then does it confirm the purchase to the store and call the callbacks. This
// also works if the window that started the purchase is gone, or if the store reports the payment only at the
// next start of the game. So windows only display the result and must not give the player anything.
class IAPWrapper : public Engine::Component, public Engine::Single<IAPWrapper>, public Catalogue {
 public:
  using ErrorCallback = std::function<void(const std::string& message)>;

  static constexpr double kSecondsBetweenAvailabilityChecks = 5;

  // Returns whether the app store has answered and the offers have their prices.
  bool isInitialised() const { return isInitialised_; }

  // Starts a purchase. At most one of the three callbacks is called, either immediately or possibly much
  // later. So wrap the callbacks in Guarded(), which skips them if their owner has been destroyed. `onError`
  // is called if the purchase could not even start. The error messages are in English or come from the app
  // store.
  void purchase(const std::string& productID, Action onOfferPurchased, ErrorCallback onPurchaseFailed,
                ErrorCallback onError = {});

  // Spare: nothing calls these at present.
  bool IsInitialized() const { return isInitialised(); }
  const std::string& getCurrencySymbol() const { return currencyCode_; }

 private:
  using Transaction = Services::Transaction;

  struct Request;

  void OnCreate() override;
  void OnStart() override { StartRoutine(HandleTransactions()); }
  Engine::Routine HandleTransactions();
  Engine::Routine CheckAndInitialiseStore();
  void OnStoreInitialised(std::vector<Services::Product> products);

  const Services::Product* FindProduct(const std::string& productID) const;
  std::string ReasonAgainstPurchase(const std::string& productID) const;

  void HandleTransaction(const Transaction& transaction);
  void DeliverPurchase(const Transaction& transaction);
  void RestorePurchase(const std::string& productID);
  void ReportFailure(const std::string& productID, const std::string& message);
  // These functions remove a request from the list and return it. The app store refuses a request while an
  // earlier purchase of the same product is still in progress. So a failure belongs to the newest request,
  // and a success to the oldest one.
  Request TakeOldestRequest(const std::string& productID);
  Request TakeNewestRequest(const std::string& productID);

  struct Request {
    Action onOfferPurchased;
    ErrorCallback onPurchaseFailed;
  };

  Services::Billing& billing_ = Engine::Shared<Services::Billing>();
  PlayerRecord& player_ = PlayerRecord::Instance();
  bool isInitialised_ = false, gameHasStarted_ = false;
  std::string currencyCode_;
  std::vector<Services::Product> products_;
  std::map<std::string, std::deque<Request>> requests_;  // by product id; the oldest request is the first one
  // Transactions that the app store has reported, but that wait until the player's data is loaded.
  std::vector<Transaction> pendingTransactions_;
};

}  // namespace HiddenObject
