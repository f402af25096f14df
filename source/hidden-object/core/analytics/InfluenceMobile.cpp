/*
 * Sends game events to an advertising partner as GET requests whose query carries the event, the
 * ids of the player and the app version. An event passes two gates: the flag saved in the
 * preferences, then a check of the configured address. The advertising id is requested at the
 * start and arrives later through a callback.
 */
#include "hidden-object/core/analytics/InfluenceMobile.h"

#include "engine/application/Version.h"
#include "engine/files/Http.h"
#include "engine/files/Preferences.h"
#include "services/device/Device.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr char kIdKey[] = "influenceId", kEnabledKey[] = "sendInfluenceRequests";

void LogResponse(const HttpResponse& response) {
  if (response.code == 200) {
    ReportInformation("Got response, {} ", response.body);
  } else {
    ReportInformation("Unable to send web request");
  }
}

}  // namespace

void InfluenceMobile::OnStart() {
  Shared<Services::Device>().RequestAdvertisingId()->Then(*this, [this](const std::string& id) {
    // Until this callback has run, advertisingID_ is empty, and a request sent earlier carries an
    // empty "advertising_id".
    advertisingID_ = id;
    ReportInformation("advertisingId = {}", id);
  });
}

void InfluenceMobile::SendInfluenceRequest(const std::string& eventName, const NamedValues& eventArgs) {
  const bool cameThroughLinkOfAdvertisingPartner = IsInfluenceRequestsEnabled();
  if (cameThroughLinkOfAdvertisingPartner) ReportToAdvertisingPartner(eventName, eventArgs);
}

void InfluenceMobile::ReportToAdvertisingPartner(const std::string& eventName, const NamedValues& eventArgs) {
  if (!IsAdvertisingPartnerUrlValid()) return;
  // The address is built twice: this placeholder goes into the log, and the configured key goes
  // only into the request itself.
  constexpr char kHiddenApiKey[] = "xxxx";
  ReportInformation("Sending GET Request {}", RequestAddress(kHiddenApiKey, eventName, eventArgs));
  const std::string addressWithRealKey = RequestAddress(influenceApiKey, eventName, eventArgs);
  Http::Get(addressWithRealKey)->Then(*this, LogResponse);
}

bool InfluenceMobile::IsAdvertisingPartnerUrlValid() const {
  // Tests only the beginning, so "https" addresses pass too. An empty address fails, and then
  // nothing is sent.
  const bool isValid = influenceUrl.starts_with("http");
  if (!isValid) ReportInformation("Caught exception: \"{}\" is no address", influenceUrl);
  return isValid;
}

std::string InfluenceMobile::RequestAddress(const std::string& key, const std::string& eventName,
                                            const NamedValues& eventArgs) const {
  NamedValues query{{"network_id", influenceNetworkId}, {"api_key", key},
                    {"offer_id", "vt_museum"},          {"advertising_id", advertisingID_},
                    {"influence_id", GetInfluenceId()}, {"event", eventName},
                    {"version", AppVersion()}};
  // The values of the event follow the fixed ones and don't replace a fixed value of the same
  // name.
  query.insert(query.end(), eventArgs.begin(), eventArgs.end());
  // Cuts off a query or fragment that the configured address already has: "path?x=1#top" becomes
  // "path?" plus the new query. Without "?" or "#", find_first_of returns npos, and substr keeps
  // the whole address.
  return influenceUrl.substr(0, influenceUrl.find_first_of("?#")) + "?" + ToUrlQuery(query);
}

void InfluenceMobile::SetInfluenceId(const std::string& playerIdAtAdvertisingPartner) {
  Preferences::SetText(kIdKey, playerIdAtAdvertisingPartner);
}

std::string InfluenceMobile::GetInfluenceId() {
  return Preferences::GetText(kIdKey, "???");
}

void InfluenceMobile::UsedInfluenceLink() {
  Preferences::SetText(kEnabledKey, "true");
}

bool InfluenceMobile::IsInfluenceRequestsEnabled() {
  return Preferences::GetText(kEnabledKey, "false") == "true";
}

}  // namespace HiddenObject
