/*
 * Forwards requests to the shared PackDelivery and converts its answers to the callback types of
 * the loader interface. The lambdas capture only the caller's callback and not the loader, so an
 * answer may arrive after the loader is gone.
 */
#include "museum/assets/packs/PADAssetBundleLoader.h"

#include "engine/scene/Shared.h"
#include "museum/assets/packs/KnownPacks.h"

namespace Vantorel::Museum {

using Engine::Shared;
using Services::PackDelivery;

void PADAssetBundleLoader::DownloadAssetPackAsync(const Packs& packs, DownloadCallback callback) {
  Shared<PackDelivery>().Download(packs, [callback](const AssetBundleInfo& info) {
    callback(info);
    if (info.status != PackStatus::Completed) return;
    // The version for the event comes from the settings, so a completed pack that they don't list
    // is reported to the caller but not to the analytics.
    if (const auto* pack = KnownPacks::GetMetaData(info.name))
      KnownPacks::LogDLStatusEvent("PADDownloadSuccess", pack->Name, pack->Version);
  });
}

void PADAssetBundleLoader::GetAssetPackStateAsync(const Packs& packs, StateCallback callback) {
  Shared<PackDelivery>().RequestPackStates(packs)->Then(
      [callback](const Services::PackStates& answer) { callback(answer.totalSize, answer.states); });
}

void PADAssetBundleLoader::RequestToUseMobileDataAsync(MobileDataCallback callback) {
  Shared<PackDelivery>().AskToUseMobileData()->Then([callback](bool allowed) { callback({allowed}); });
}

std::optional<std::filesystem::path> PADAssetBundleLoader::GetAssetPackPath(
    const std::string& packName) const {
  return Shared<PackDelivery>().FolderOf(packName);
}

}  // namespace Vantorel::Museum
