#pragma once

#include "services/local/Journal.h"
#include "services/store/Billing.h"
#include "services/store/Review.h"
#include "services/store/StoreUpdates.h"

namespace Services {

// Sells at the prices of the settings, for a tap on "Buy" and no money. Purchases are kept in the
// LocalDatabase.
class LocalBilling : public Billing, public Engine::Object {
 public:
  bool IsAvailable() const override;
  Answer<Result<std::vector<Product>>> InitializeStore(
      const std::vector<ProductDefinition>& definitions) override;

  bool CanMakePayments() const override;
  void BuyProduct(const Product& product) override;
  void RestorePurchases() override;
  void FinishTransaction(const Transaction& transaction) override;

 private:
  void Pay(const Product& product);
  void PrepareForPlay(const Product& product, TransactionState state, std::string id, std::string error = "");
  void AnnounceStored(const char* query, TransactionState state);

  bool buying_ = false;
};

// Offers the version that the settings name.
class LocalStoreUpdates : public StoreUpdates {
 public:
  Answer<UpdateInfo> RequestUpdateInfo() override;
  Answer<UpdateError> StartImmediateUpdate(const UpdateInfo& info) override;
};

// Writes the player's answer into "reviews.log".
class LocalReview : public Review, public Engine::Object {
 public:
  Answer<Result<std::string>> RequestReviewFlow() override;
  Answer<Outcome> LaunchReviewFlow(const std::string& token) override;

 private:
  Journal journal_{"reviews.log"};
};

}  // namespace Services
