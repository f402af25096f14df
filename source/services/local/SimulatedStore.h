#pragma once

#include "services/local/ServiceLog.h"
#include "services/store/AppStoreUpdates.h"
#include "services/store/Billing.h"
#include "services/store/Review.h"

namespace Services {

// Simulates the purchases of the app store. The player only confirms them, and no money is paid. The prices
// come from LocalSettings, and purchases are stored in the SimulatedServerDatabase.
class SimulatedBilling : public Billing, public Engine::Object {
 public:
  bool IsAvailable() const override;
  FutureAnswer<Result<std::vector<Product>>> InitializeStore(
      const std::vector<ProductDefinition>& definitions) override;

  bool CanMakePayments() const override;
  void BuyProduct(const Product& product) override;
  void RestorePurchases() override;
  void FinishTransaction(const Transaction& transaction) override;

 private:
  void Pay(const Product& product);
  void ReportTransaction(const Product& product, TransactionState state, std::string id,
                         std::string error = "");
  void ReportFailure(const Product& product, std::string error);
  void ReportStoredTransactionsToGame(const char* sqlToSelectTransactions, TransactionState state);

  bool isBuying_ = false;
};

// Offers the game version in LocalSettings::storeVersionCode as an update.
class SimulatedAppStoreUpdates : public AppStoreUpdates {
 public:
  FutureAnswer<UpdateInfo> RequestUpdateInfo() override;
  FutureAnswer<UpdateError> StartImmediateUpdate(const UpdateInfo& info) override;
};

// Asks whether the player would recommend the game, and writes the answer to the file "reviews.log".
class SimulatedReview : public Review, public Engine::Object {
 public:
  FutureAnswer<Result<std::string>> RequestReviewDialogToken() override;
  FutureAnswer<Outcome> ShowReviewDialog(const std::string& preparedDialogToken) override;

 private:
  ServiceLog log_{"reviews.log"};
};

}  // namespace Services
