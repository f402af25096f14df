/*
 * Simulates the purchases, updates and reviews of an app store. A purchase runs from BuyProduct
 * through a question to the player to Pay, which records it in the database, and each step is made
 * known through TransactionsChanged rather than a return value. Requests wrapped in Serve fail
 * while offline, and an exception in them becomes the error of the answer.
 */
#include "services/local/LocalStore.h"

#include "services/local/LocalDatabase.h"
#include "services/local/StandInBox.h"
#include "services/local/Wording.h"

namespace Services {

Answer<Result<std::vector<Product>>> LocalBilling::InitializeStore(
    const std::vector<ProductDefinition>& definitions) {
  return Serve([&] {
    const auto& prices = LocalSettings::Current().prices;
    std::vector<Product> products;
    for (const ProductDefinition& definition : definitions) {
      const auto price = prices.find(definition.platformId);
      // A product without a price is left out without an error. A price of 5 is shown as "$5.00".
      if (price != prices.end())
        products.push_back({definition, price->second, "USD", fmt::format("${:.2f}", price->second)});
    }
    return products;
  });
}

bool LocalBilling::CanMakePayments() const {
  return LocalSettings::Current().online;
}

void LocalBilling::BuyProduct(const Product& product) {
  // Sets the flag and tests its old value in one step. The refused call leaves it set, because the
  // first purchase is still waiting for the player.
  if (std::exchange(buying_, true))
    return Announce(product, TransactionState::Failed, "", "Another purchase is under way");
  Announce(product, TransactionState::Purchasing, "");
  // The translated pattern is known only at run time, so fmt can't check it while compiling. It
  // must not have more than two placeholders; "{} for {}" gives, for example, "Coins for $4.99".
  const std::string offer =
      fmt::format(fmt::runtime(translate("{} for {}")), translate(product.title), product.localizedPrice);
  StandInBox::Ask({translate("Purchase"), offer,
                   translate("This is a stand-in store: no money changes hands."), translate("Buy")})
      ->Then(*this, [this, product](bool yes) {
        // Cleared before the result is announced, so that a listener can start the next purchase
        // right away.
        buying_ = false;
        if (yes) return Pay(product);
        Announce(product, TransactionState::Failed, "", "The purchase was cancelled");
      });
}

void LocalBilling::Pay(const Product& product) {
  // Serve has its answer ready when it returns, so Result can be read at once. It checks the
  // connection again, which may have been lost while the question was open.
  const auto paid =
      Serve([&] {
        const bool lasting = product.kind == ProductKind::NonConsumable;
        // Only lasting products are refused when owned; others can be bought again and get a new
        // row each time.
        if (lasting && !Sql("select id from purchases where platformId = ?", {product.platformId}).empty()) {
          throw std::runtime_error("You own this already");
        }
        // The database numbers the new row and returns its receipt, for example "local-7" for id
        // 7.
        return Sql(
            "insert into purchases (product, platformId, lasting) values (?, ?, ?) returning 'local-' || id",
            {product.id, product.platformId, lasting ? "1" : "0"})[0][0];
      })->Result();
  Announce(product, paid.Succeeded() ? TransactionState::Purchased : TransactionState::Failed, paid.value,
           paid.error);
}

void LocalBilling::RestorePurchases() {
  // The order of the columns matters, because the rows are read by position below. Products that
  // are used up are not restored.
  const auto owned = Serve([] {
                       return Sql("select product, platformId, 'local-' || id from purchases where lasting");
                     })->Result();
  if (!owned.Succeeded())
    return TransactionsChanged.Raise({{.state = TransactionState::Failed, .error = owned.error}});
  std::vector<Transaction> restored;
  for (const auto& row : owned.value)
    restored.push_back({row[0], row[1], TransactionState::Restored, row[2]});
  // Raised even if nothing was found, so that listeners learn that the restoring is over.
  TransactionsChanged.Raise(restored);
}

void LocalBilling::Announce(const Product& product, TransactionState state, std::string receipt,
                            std::string error) {
  TransactionsChanged.Raise({{product.id, product.platformId, state, std::move(receipt), std::move(error)}});
}

Answer<UpdateInfo> LocalStoreUpdates::RequestUpdateInfo() {
  const LocalSettings& settings = LocalSettings::Current();
  if (!settings.online) return Answered(UpdateInfo{.error = UpdateError::StoreUnreachable});
  // A version code of 0 means that there is no update.
  return Answered(UpdateInfo{.available = settings.storeVersionCode > 0,
                             .immediateAllowed = true,
                             .availableVersionCode = settings.storeVersionCode});
}

Answer<UpdateError> LocalStoreUpdates::StartImmediateUpdate(const UpdateInfo&) {
  const LocalSettings& settings = LocalSettings::Current();
  return Answered(settings.online ? settings.updateResult : UpdateError::StoreUnreachable);
}

Answer<Result<std::string>> LocalReview::RequestReviewFlow() {
  return Serve([] { return std::string("local"); });
}

Answer<Outcome> LocalReview::LaunchReviewFlow(const std::string&) {
  if (!LocalSettings::Current().online) return Answered(Outcome{kOffline});
  const Answer<Outcome> answer = Unanswered<Outcome>();
  StandInBox::Ask({translate("Review"), translate("Would you recommend Quorvane?"),
                   translate("Your answer stays on this machine."), translate("Yes"), translate("No")})
      ->Then(*this, [this, answer](bool yes) {
        // Both "yes" and "no" finish the answer without an error; the choice itself is found only
        // in the journal. Until the player chooses, the caller's answer stays open.
        journal_.Write("review", {{"recommended", yes}});
        answer->Finish({});
      });
  return answer;
}

}  // namespace Services
