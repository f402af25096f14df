#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "services/Answer.h"

namespace Services {

enum class ProductKind { Consumable, NonConsumable };

// What the game would like to sell.
struct ProductDefinition {
  std::string id, platformId;
  ProductKind kind = ProductKind::Consumable;
  std::string title, description;
};

// The same as the store offers it.
struct Product : ProductDefinition {
  double price = 0;
  std::string currencyCode, localizedPrice;
};

enum class TransactionState { Purchasing, Purchased, Failed, Restored, Deferred, Refunded };

struct Transaction {
  std::string productId, productPlatformId;
  TransactionState state = TransactionState::Purchasing;
  std::string receipt, error;
  std::string id;  // of one that was paid; the same however often it is announced
};

// Purchases for real money.
class Billing {
 public:
  virtual ~Billing() = default;

  virtual bool IsAvailable() const = 0;
  // Gives those that the store sells.
  virtual Answer<Result<std::vector<Product>>> InitializeStore(
      const std::vector<ProductDefinition>& definitions) = 0;

  virtual bool CanMakePayments() const = 0;
  // Both answer through TransactionsChanged.
  virtual void BuyProduct(const Product& product) = 0;
  virtual void RestorePurchases() = 0;
  Engine::Event<const std::vector<Transaction>&> TransactionsChanged;
  // The player has got what was paid for. Until this is said, every InitializeStore announces it again.
  virtual void FinishTransaction(const Transaction& transaction) = 0;
};

}  // namespace Services
