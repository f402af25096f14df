#pragma once

#include "engine/files/Address.h"
#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Tells a partner what the players do who came by its link; of all others it hears nothing.
class InfluenceMobile : public Engine::Component, public Engine::Single<InfluenceMobile> {
 public:
  std::string influenceUrl, influenceNetworkId, influenceApiKey;
  FIELDS(influenceUrl, influenceNetworkId, influenceApiKey)

  // One try, whose outcome is only logged.
  void SendInfluenceRequest(const std::string& eventName, const Engine::NamedValues& eventArgs = {});

  // The partner's id for this player.
  static std::string GetInfluenceId();

  static bool IsInfluenceRequestsEnabled();

  // Spare: nothing calls these at present.
  static void SetInfluenceId(const std::string& id);
  static void UsedInfluenceLink();

 private:
  void OnStart() override;
  std::string Address(const std::string& key, const std::string& eventName,
                      const Engine::NamedValues& eventArgs) const;

  std::string advertisingID_;
};

}  // namespace HiddenObject
