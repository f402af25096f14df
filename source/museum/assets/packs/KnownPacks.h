#pragma once

#include "museum/assets/packs/AssetBundleGroup.h"
#include "services/store/PackDelivery.h"

namespace Vantorel::Museum {

// The packs that the settings list, and what analytics learns of their delivery.
class KnownPacks {
 public:
  static const AssetBundleMetaData* GetMetaData(std::string_view pack);

  static void LogDLStatusEvent(const std::string& status, const std::string& pack, int packVersion);
  static void LogPADStatusEvent(bool pass, const std::string& pack, bool timeout, Services::PackError error);

 protected:
  static void LogCDNSwitchEvent();
};

}  // namespace Vantorel::Museum
