#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "services/Answer.h"

namespace Services {

enum class ProductKind { Consumable, NonConsumable };

// A product that the game wants to sell.
struct ProductDefinition {
  std::string id, platformId;
  ProductKind kind = ProductKind::Consumable;
  std::string title, description;
};

// A product that the store sells, with its price.
struct Product : ProductDefinition {
  double price = 0;
  std::string currencyCode, localizedPrice;
};

enum class TransactionState { Purchasing, Purchased, Failed, Restored, Deferred, Refunded };

struct Transaction {
  std::string productId, productPlatformId;
  TransactionState state = TransactionState::Purchasing;
  std::string receipt, error;
  std::string id;  // identifies a paid purchase. It stays the same if the store reports the purchase again
};

// Purchases for real money.
class Billing {
 public:
  virtual ~Billing() = default;

  virtual bool IsAvailable() const = 0;
  // Connects to the store and returns those of the products that the store sells.
  virtual FutureAnswer<Result<std::vector<Product>>> InitializeStore(
      const std::vector<ProductDefinition>& definitions) = 0;

  virtual bool CanMakePayments() const = 0;
  // BuyProduct and RestorePurchases report their results through the event TransactionsChanged.
  virtual void BuyProduct(const Product& product) = 0;
  virtual void RestorePurchases() = 0;
  Engine::Event<const std::vector<Transaction>&> TransactionsChanged;
  // Tells the store that the player has received the product. Until then, each call of InitializeStore
  // reports the purchase again.
  virtual void FinishTransaction(const Transaction& transaction) = 0;
};

}  // namespace Services
