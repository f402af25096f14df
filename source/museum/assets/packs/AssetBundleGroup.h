#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace Vantorel::Museum {

// An asset pack (a download with several assets) that is listed in the settings.
struct AssetBundleMetaData {
  std::string Name;
  uint64_t Size = 0;  // expected size in bytes, for when the real size isn't known
  int Version = 0;
  FIELDS(Name, Size, Version)

  // Opens the download screen for this pack.
  void DLTestUI() const;
};

// Asset packs with the same purpose. The group "spritesheets" contains the packs with sprite sheets.
struct AssetBundleGroup {
  std::string Name;
  std::vector<AssetBundleMetaData> Bundles;
  FIELDS(Name, Bundles)

  std::vector<std::string> GetBundleNames() const;

  // Opens the download screen for all packs of the group.
  void DLTestUI() const;
};

struct StringGroup {
  std::string Name;
  std::vector<std::string> Strings;
  FIELDS(Name, Strings)
};

// Finds an asset pack by its name in a list of groups. If several packs have this name, the first one is
// used.
class AssetBundleGroupExtensions {
 public:
  using Groups = std::span<const AssetBundleGroup>;

  static const AssetBundleMetaData* TryGetMetaData(Groups groups, std::string_view id);
  static std::optional<uint64_t> TryGetSize(Groups groups, std::string_view id);
  static bool Contains(Groups groups, std::string_view id) { return TryGetMetaData(groups, id) != nullptr; }
};

}  // namespace Vantorel::Museum
