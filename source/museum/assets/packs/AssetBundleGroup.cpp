/*
 * Looks up asset packs in the groups from the settings and opens the download screen for them. The
 * lookups are linear searches, and both DLTestUI methods pass their pack names to one helper,
 * which builds the intent for the screen.
 */
#include "museum/assets/packs/AssetBundleGroup.h"

#include <fmt/ranges.h>

#include "engine/files/Address.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {
namespace {

void OpenDownloadScreen(const std::vector<std::string>& packs) {
  // The names are joined before they are encoded: packs "a" and "b" give the encoded form of
  // "a,b".
  const std::string intent =
      "intent:/AssetPack?packIDs=" + Engine::PercentEncode(fmt::format("{}", fmt::join(packs, ",")));
  if (auto* ui = Zelbrook::Vtui::VtUserInterface::Instance())
    ui->TriggerOpen("AssetPackLoaderAutoUpdate", intent);
}

}  // namespace

void AssetBundleMetaData::DLTestUI() const {
  OpenDownloadScreen({Name});
}

std::vector<std::string> AssetBundleGroup::GetBundleNames() const {
  std::vector<std::string> names;
  for (const AssetBundleMetaData& bundle : Bundles) names.push_back(bundle.Name);
  return names;
}

void AssetBundleGroup::DLTestUI() const {
  OpenDownloadScreen(GetBundleNames());
}

// The result points into the caller's groups, so it becomes invalid if their Bundles change.
const AssetBundleMetaData* AssetBundleGroupExtensions::TryGetMetaData(Groups groups, std::string_view id) {
  for (const AssetBundleGroup& group : groups) {
    const auto found = std::ranges::find(group.Bundles, id, &AssetBundleMetaData::Name);
    if (found != group.Bundles.end()) return &*found;
  }
  return nullptr;
}

std::optional<uint64_t> AssetBundleGroupExtensions::TryGetSize(Groups groups, std::string_view id) {
  const AssetBundleMetaData* pack = TryGetMetaData(groups, id);
  return pack ? std::optional(pack->Size) : std::nullopt;
}

}  // namespace Vantorel::Museum
