#include "hidden-object/core/analytics/AttributionAnalyticsHandler.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "services/reports/Attribution.h"

namespace HiddenObject {

using namespace Engine;
using Attributes = AttributionAnalyticsHandler::Attributes;

namespace {

constexpr char kPurchaseEvent[] = "__iap__";
constexpr std::string_view kProductPrefix = "vantorel.quorvane.";

Services::Attribution& Service() {
  return Shared<Services::Attribution>();
}

Attributes PlayerLevel(const Attributes& more = {}) {
  return Attributes{{"sng_attr_level", metagame::Api::GetLevel()}} + more;
}

double AmountOf(const ProductInstance& product) {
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
  Service().TrackingOptIn();
  Service().ResumeAllTracking();
}

void AttributionAnalyticsHandler::AF_DeclineGDPR() {
  Service().StopAllTracking();
}

void AttributionAnalyticsHandler::AF_FB_Login(bool success) {
  Service().Event("sng_login", PlayerLevel({{"sng_attr_success", success}}));
}

void AttributionAnalyticsHandler::AF_PushNotificationSuccess(const std::string& notifNum) {
  Service().Event("opened_from_push_notification", PlayerLevel({{"reminder_nu", notifNum}}));
}

void AttributionAnalyticsHandler::AF_IAP(const Services::Transaction& transaction,
                                         const Services::Product& product) {
  InAppPurchase(ProductInstance(transaction, product), PlayerLevel());
}

void AttributionAnalyticsHandler::AF_Event(const std::string& eventName) {
  Service().Event(eventName, PlayerLevel());
}

void AttributionAnalyticsHandler::Send(const std::string& eventName, const EventValues& values) {
  Attributes attributes;
  for (const auto& [name, value] : values) attributes.push_back({name, value});
  Service().Event(eventName, attributes);
}

void AttributionAnalyticsHandler::InAppPurchase(const ProductInstance& product,
                                                const Attributes& attributes) {
  InAppPurchase(kPurchaseEvent, product, attributes);
}

void AttributionAnalyticsHandler::InAppPurchase(const std::string& eventName, const ProductInstance& product,
                                                const Attributes& attributes) {
  if (!product.Data || AssetsManager::Instance().onPC) return;
  if (product.HasReceipt()) {
    Service().Event(eventName, BuildAndroidPurchaseAttributes(product, attributes));
  } else {
    Service().CustomRevenue(eventName, product.Data->currencyCode, AmountOf(product));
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
  const std::string offer = data.id.substr(data.id.starts_with(kProductPrefix) ? kProductPrefix.size() : 0);
  ReportInformation("Reporting the purchase of {} ({}) as {}", data.id, data.platformId, offer);
  return attributes +
         Attributes{
             {"pk", offer}, {"is_revenue_event", true}, {"r", AmountOf(product)}, {"pcc", data.currencyCode}};
}

}  // namespace HiddenObject
