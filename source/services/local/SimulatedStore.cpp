/*
 * Simulates a shop, its update service and its review dialog. A purchase goes from BuyProduct
 * through a dialog to Pay, which saves a row in the transactions table and reports the new state
 * through TransactionsChanged. The row stays unfinished until FinishTransaction, and
 * InitializeStore reports unfinished rows again, so a purchase survives a restart. Handlers of
 * TransactionsChanged must therefore be connected before InitializeStore to receive them.
 * LocalSettings decides which steps fail.
 */
#include "services/local/SimulatedStore.h"

#include "services/Uuid.h"
#include "services/local/SimulatedServerDatabase.h"
#include "services/local/StandInBox.h"
#include "services/local/Wording.h"

namespace Services {

using BillingTrouble = LocalSettings::BillingTrouble;

namespace {

// Throws for a permanent product that is already owned, which Pay turns into a failed purchase.
// Other kinds can be bought repeatedly and skip the query. The row starts unfinished by the
// default of the table.
void SavePurchase(const Product& product, const std::string& transactionId) {
  const bool isPermanent = product.kind == ProductKind::NonConsumable;
  const bool isOwned =
      isPermanent && !Sql("select id from transactions where platformId = ?", {product.platformId}).empty();
  if (isOwned) throw std::runtime_error(translate("You already own this"));
  Sql("insert into transactions (id, product, platformId, lasting) values (?, ?, ?, ?)",
      {transactionId, product.id, product.platformId, isPermanent ? "1" : "0"});
}

// Products without a price in the local settings are not for sale.
std::vector<Product> ProductsWithPrices(const std::vector<ProductDefinition>& definitions) {
  const auto& prices = LocalSettings::Current().prices;
  std::vector<Product> products;
  for (const ProductDefinition& definition : definitions) {
    const auto price = prices.find(definition.platformId);
    // A price of 1.5 becomes "$1.50".
    if (price != prices.end())
      products.push_back({definition, price->second, "USD", fmt::format("${:.2f}", price->second)});
  }
  return products;
}

}  // namespace

bool SimulatedBilling::IsAvailable() const {
  return LocalSettings::Current().online;
}

FutureAnswer<Result<std::vector<Product>>> SimulatedBilling::InitializeStore(
    const std::vector<ProductDefinition>& definitions) {
  // ReportStoredTransactionsToGame reads the columns by position, so their order must stay
  // product, platformId, id.
  constexpr char kUnfinishedPurchases[] =
      "select product, platformId, id from transactions where not finished";
  ReportStoredTransactionsToGame(kUnfinishedPurchases, TransactionState::Purchased);
  return SimulateServerRequest([&] { return ProductsWithPrices(definitions); });
}

bool SimulatedBilling::CanMakePayments() const {
  return IsAvailable() && LocalSettings::Current().billingTrouble != BillingTrouble::PaymentsOff;
}

void SimulatedBilling::BuyProduct(const Product& product) {
  // The flag is left alone here, because it belongs to the purchase that is still waiting for its
  // dialog.
  if (isBuying_) return ReportFailure(product, translate("Another purchase is already in progress"));
  isBuying_ = true;
  ReportTransaction(product, TransactionState::Purchasing, "");
  // A translated format is known only at run time, so fmt can't check it when compiling. A
  // translation with more placeholders than the two arguments would throw.
  const std::string offer =
      fmt::format(fmt::runtime(translate("{} for {}")), translate(product.title), product.localizedPrice);
  AskInSimulatedSystemDialog({.title = translate("Purchase"),
                              .message = offer,
                              .smallPrint = translate("This is a test store. You won't be charged."),
                              .yes = translate("Buy")})
      ->Then(*this, [this, product](bool isConfirmed) {
        // Cleared before the result is reported, so that a handler can start the next purchase.
        // The product is captured by value because the dialog can outlast this call.
        isBuying_ = false;
        if (isConfirmed) return Pay(product);
        ReportFailure(product, translate("Your purchase was cancelled"));
      });
}

void SimulatedBilling::Pay(const Product& product) {
  const BillingTrouble simulatedTrouble = LocalSettings::Current().billingTrouble;
  const std::string transactionId = NewUuid();
  // SimulateServerRequest returns a finished answer, so Result() can be read at once.
  const Outcome payment = SimulateServerRequest([&] {
                            if (simulatedTrouble == BillingTrouble::Refuses)
                              throw std::runtime_error(translate("Your payment was declined"));
                            SavePurchase(product, transactionId);
                          })->Result();
  if (!payment.Succeeded()) return ReportFailure(product, payment.error);
  // The purchase is already saved at this point. Deferred carries no id, and the unfinished row is
  // reported as Purchased by the next InitializeStore.
  const bool isConfirmedOnlyAfterRestart = simulatedTrouble == BillingTrouble::AnswersAtNextStart;
  if (isConfirmedOnlyAfterRestart) return ReportTransaction(product, TransactionState::Deferred, "");
  ReportTransaction(product, TransactionState::Purchased, transactionId);
}

void SimulatedBilling::ReportFailure(const Product& product, std::string error) {
  ReportTransaction(product, TransactionState::Failed, "", std::move(error));
}

void SimulatedBilling::RestorePurchases() {
  // Finished purchases are included, since the filter looks at "lasting" alone.
  ReportStoredTransactionsToGame("select product, platformId, id from transactions where lasting",
                                 TransactionState::Restored);
}

// An error needs no handling: the purchase is then reported again at the next start.
void SimulatedBilling::FinishTransaction(const Transaction& transaction) {
  // Finishing stops the repeated reports. The row remains, so RestorePurchases and the ownership
  // check still find a permanent product.
  SimulateServerRequest([&] { Sql("update transactions set finished = 1 where id = ?", {transaction.id}); });
}

void SimulatedBilling::ReportTransaction(const Product& product, TransactionState state, std::string id,
                                         std::string error) {
  // The id fills two fields, so it is copied, while the error can be moved.
  TransactionsChanged.Raise({{product.id, product.platformId, state, id, std::move(error), id}});
}

void SimulatedBilling::ReportStoredTransactionsToGame(const char* sqlToSelectTransactions,
                                                      TransactionState state) {
  const auto rows =
      SimulateServerRequest([sqlToSelectTransactions] { return Sql(sqlToSelectTransactions); })->Result();
  // A failed query, for example when offline, is reported as one Failed transaction without a
  // product.
  if (!rows.Succeeded())
    return TransactionsChanged.Raise({{.state = TransactionState::Failed, .error = rows.error}});
  std::vector<Transaction> stored;
  for (const auto& row : rows.value) stored.push_back({row[0], row[1], state, row[2], "", row[2]});
  // Without rows no event is raised, so the game can't count on one after RestorePurchases.
  if (!stored.empty()) TransactionsChanged.Raise(stored);
}

FutureAnswer<UpdateInfo> SimulatedAppStoreUpdates::RequestUpdateInfo() {
  const LocalSettings& settings = LocalSettings::Current();
  if (!settings.online) return MakeFinishedAnswer(UpdateInfo{.error = UpdateError::StoreUnreachable});
  // A version code of 0 in the settings means that no update is available.
  return MakeFinishedAnswer(UpdateInfo{.available = settings.storeVersionCode > 0,
                                       .immediateAllowed = true,
                                       .availableVersionCode = settings.storeVersionCode});
}

FutureAnswer<UpdateError> SimulatedAppStoreUpdates::StartImmediateUpdate(const UpdateInfo&) {
  const LocalSettings& settings = LocalSettings::Current();
  return MakeFinishedAnswer(settings.online ? settings.updateResult : UpdateError::StoreUnreachable);
}

FutureAnswer<Result<std::string>> SimulatedReview::RequestReviewDialogToken() {
  return SimulateServerRequest([] { return std::string("local"); });
}

FutureAnswer<Outcome> SimulatedReview::ShowReviewDialog(const std::string&) {
  if (!LocalSettings::Current().online) return MakeFinishedAnswer(Outcome{kOffline});
  const FutureAnswer<Outcome> answer = MakeUnfinishedAnswer<Outcome>();
  AskInSimulatedSystemDialog({.title = translate("Review"),
                              .message = translate("Would you recommend Quorvane?"),
                              .smallPrint = translate("Your answer stays on this device."),
                              .yes = translate("Yes"),
                              .no = translate("No")})
      ->Then(*this, [this, answer](bool yes) {
        // Yes and no both finish with success; the choice itself goes to the log.
        log_.Write("review", {{"recommended", yes}});
        const Outcome success;
        answer->Finish(success);
      });
  return answer;
}

}  // namespace Services
