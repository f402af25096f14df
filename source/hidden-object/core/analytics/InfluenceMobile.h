#pragma once

#include "engine/files/Address.h"
#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Reports events to an advertising partner by HTTP requests. This is done only for players who came to the
// game through a link of this partner.
class InfluenceMobile : public Engine::Component, public Engine::Single<InfluenceMobile> {
 public:
  std::string influenceUrl, influenceNetworkId, influenceApiKey;
  FIELDS(influenceUrl, influenceNetworkId, influenceApiKey)

  // Spare: nothing calls this function at present. Reports an event to the advertising partner. A failed
  // report is written to the log and not repeated.
  void SendInfluenceRequest(const std::string& eventName, const Engine::NamedValues& eventArgs = {});

  // Returns the id that the advertising partner uses for this player, or "???" if it is unknown.
  static std::string GetInfluenceId();

  static bool IsInfluenceRequestsEnabled();

  // Spare: nothing calls these at present.
  static void SetInfluenceId(const std::string& playerIdAtAdvertisingPartner);
  static void UsedInfluenceLink();

 private:
  void OnStart() override;
  void ReportToAdvertisingPartner(const std::string& eventName, const Engine::NamedValues& eventArgs);
  bool IsAdvertisingPartnerUrlValid() const;
  std::string RequestAddress(const std::string& key, const std::string& eventName,
                             const Engine::NamedValues& eventArgs) const;

  std::string advertisingID_;
};

}  // namespace HiddenObject
