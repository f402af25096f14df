#pragma once

#include "museum/assets/packs/AssetBundleGroup.h"
#include "services/store/PackDelivery.h"

namespace Vantorel::Museum {

// Finds asset packs in the settings, and reports events about their download to the analytics.
class KnownPacks {
 public:
  static const AssetBundleMetaData* GetMetaData(std::string_view pack);

  static void LogDLStatusEvent(const std::string& downloadStatus, const std::string& pack, int packVersion);
  static void LogPADStatusEvent(bool isAppStoreUsable, const std::string& pack, bool hasTimedOut,
                                Services::PackError error);

 protected:
  static void LogCDNSwitchEvent();
};

}  // namespace Vantorel::Museum
