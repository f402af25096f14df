#include "hidden-object/core/analytics/AttributionAnalyticsHandler.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "services/reports/Attribution.h"

namespace HiddenObject {

using namespace Engine;
using Attributes = AttributionAnalyticsHandler::Attributes;

namespace {

constexpr char kPurchaseEvent[] = "__iap__";
constexpr std::string_view kProductPrefix = "vantorel.quorvane.";

Services::Attribution& AttributionService() {
  return Shared<Services::Attribution>();
}

Attributes AttributesWithLevel(const Attributes& others = {}) {
  return Attributes{{"sng_attr_level", metagame::Api::GetLevel()}} + others;
}

double PaidAmount(const ProductInstance& product) {
  return product.IsRestored() ? 0 : product.Data->price;
}

}  // namespace

ProductInstance::ProductInstance(Services::Transaction transaction, const Services::Product& product)
    : Transaction(std::move(transaction)) {
  if (Transaction.productPlatformId == product.platformId) {
    Data = product;
  } else {
    ReportError("Transaction does not match product.\nTransaction product id: {}\nProduct platform id: {}",
                Transaction.productPlatformId, product.platformId);
  }
}

void AttributionAnalyticsHandler::AF_AcceptGDPR() {
  AttributionService().OptInToTracking();
  AttributionService().ResumeAllTracking();
}

void AttributionAnalyticsHandler::AF_DeclineGDPR() {
  AttributionService().StopAllTracking();
}

void AttributionAnalyticsHandler::AF_FB_Login(bool success) {
  AttributionService().Event("sng_login", AttributesWithLevel({{"sng_attr_success", success}}));
}

void AttributionAnalyticsHandler::AF_PushNotificationSuccess(const std::string& tappedNotificationNumber) {
  AttributionService().Event("opened_from_push_notification",
                             AttributesWithLevel({{"reminder_nu", tappedNotificationNumber}}));
}

void AttributionAnalyticsHandler::AF_IAP(const Services::Transaction& transaction,
                                         const Services::Product& product) {
  InAppPurchase(ProductInstance(transaction, product), AttributesWithLevel());
}

void AttributionAnalyticsHandler::AF_Event(const std::string& eventName) {
  AttributionService().Event(eventName, AttributesWithLevel());
}

void AttributionAnalyticsHandler::SendEvent(const std::string& eventName, const EventValues& values) {
  Attributes attributes;
  for (const auto& [name, value] : values) attributes.push_back({name, value});
  AttributionService().Event(eventName, attributes);
}

void AttributionAnalyticsHandler::InAppPurchase(const ProductInstance& product,
                                                const Attributes& attributes) {
  InAppPurchase(kPurchaseEvent, product, attributes);
}

void AttributionAnalyticsHandler::InAppPurchase(const std::string& eventName, const ProductInstance& product,
                                                const Attributes& attributes) {
  if (!product.Data || AssetsManager::Instance().onPC) return;
  if (product.HasReceipt()) {
    AttributionService().Event(eventName, BuildAndroidPurchaseAttributes(product, attributes));
  } else {
    AttributionService().ReportCustomRevenue(eventName, product.Data->currencyCode, PaidAmount(product));
  }
}

void AttributionAnalyticsHandler::InAppPurchase(std::span<const ProductInstance> products,
                                                const Attributes& attributes) {
  InAppPurchase(kPurchaseEvent, products, attributes);
}

void AttributionAnalyticsHandler::InAppPurchase(const std::string& eventName,
                                                std::span<const ProductInstance> products,
                                                const Attributes& attributes) {
  for (const ProductInstance& product : products) InAppPurchase(eventName, product, attributes);
}

Attributes AttributionAnalyticsHandler::BuildAndroidPurchaseAttributes(const ProductInstance& product,
                                                                       Attributes attributes) {
  if (!product.HasReceipt()) return attributes;
  if (!product.Data) return attributes + Attributes{{"is_revenue_event", true}};

  const Services::Product& data = *product.Data;
  const std::string productName =
      data.id.substr(data.id.starts_with(kProductPrefix) ? kProductPrefix.size() : 0);
  ReportInformation("Reporting the purchase of {} ({}) as {}", data.id, data.platformId, productName);
  return attributes + Attributes{{"pk", productName},
                                 {"is_revenue_event", true},
                                 {"r", PaidAmount(product)},
                                 {"pcc", data.currencyCode}};
}

}  // namespace HiddenObject
