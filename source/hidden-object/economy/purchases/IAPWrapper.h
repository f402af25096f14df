#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/economy/purchases/Catalogue.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The one way to buy for real money. What was paid is granted by its product id, once, and is on the disk
// before the store or anyone else hears of it: also when the window that asked has gone, or the answer comes
// only at the next start. Windows just show it.
class IAPWrapper : public Engine::Component, public Engine::Single<IAPWrapper>, public Catalogue {
 public:
  using Problem = std::function<void(const std::string& message)>;

  static constexpr double kSecondsBetweenChecks = 5;

  // The store has answered, and the offers have their prices.
  bool isInitialised() const { return isInitialised_; }

  // Calls one of the three at most, perhaps at once and perhaps much later, so hand in Guarded ones.
  // `onError` is for a purchase that could not even begin. Messages are English or the store's own.
  void purchase(const std::string& productID, Action onOfferPurchased, Problem onPurchaseFailed,
                Problem onError = {});

  // Spare: nothing calls these at present.
  bool IsInitialized() const { return isInitialised(); }
  const std::string& getCurrencySymbol() const { return currencyCode_; }

 private:
  using Transaction = Services::Transaction;

  struct Request {
    Action onOfferPurchased;
    Problem onPurchaseFailed;
  };

  void OnCreate() override;
  void OnStart() override { StartRoutine(Run()); }
  Engine::Routine Run();
  Engine::Routine CheckAndInitialiseStore();
  void OnStoreInitialised(std::vector<Services::Product> products);

  const Services::Product* ProductOf(const std::string& productID) const;
  std::string ObstacleTo(const std::string& productID) const;

  void Handle(const Transaction& transaction);
  void Deliver(const Transaction& transaction);
  void Restore(const std::string& productID);
  void Fail(const std::string& productID, const std::string& message);
  Request TakeRequest(const std::string& productID, bool served);

  Services::Billing& billing_ = Engine::Shared<Services::Billing>();
  PlayerRecord& player_ = PlayerRecord::Instance();
  bool isInitialised_ = false, playerHasEntered_ = false;
  std::string currencyCode_;
  std::vector<Services::Product> products_;
  std::map<std::string, std::deque<Request>> requests_;  // by product id, the oldest first
  // These wait until there is a player to give things to.
  std::vector<Transaction> announced_;
};

}  // namespace HiddenObject
