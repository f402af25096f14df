/*
 * Looks packs up in the current settings and passes events about their delivery to the LogEvent
 * function found there.
 */
#include "museum/assets/packs/KnownPacks.h"

#include "museum/assets/AssetSettings.h"

namespace Vantorel::Museum {
namespace {

// Does nothing if the settings have no LogEvent function, so the methods below can be called
// without a check.
void LogEvent(const std::string& name, const RenovationGame::AnalyticsParameters& parameters) {
  if (const auto& log = AssetSettings::Current().LogEvent) log(name, parameters);
}

}  // namespace

// Returns null for a pack that the settings don't list, so test the result before use.
const AssetBundleMetaData* KnownPacks::GetMetaData(std::string_view pack) {
  return AssetBundleGroupExtensions::TryGetMetaData(AssetSettings::Current().AssetBundlesGroups, pack);
}

void KnownPacks::LogDLStatusEvent(const std::string& status, const std::string& pack, int packVersion) {
  LogEvent("asset_bundle_dl", {{"status", status}, {"pack", pack}, {"pack_version", packVersion}});
}

void KnownPacks::LogPADStatusEvent(bool pass, const std::string& pack, bool timeout,
                                   Services::PackError error) {
  LogEvent("pad_status",
           {{"chk_pass", pass}, {"pack", pack}, {"timeout", timeout}, {"error", Engine::EnumText(error)}});
}

void KnownPacks::LogCDNSwitchEvent() {
  LogEvent("cdn_switch", {});
}

}  // namespace Vantorel::Museum
