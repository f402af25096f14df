#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace Vantorel::Museum {

// A pack that the game knows of.
struct AssetBundleMetaData {
  std::string Name;
  uint64_t Size = 0;  // in bytes; shown until the real one is known
  int Version = 0;
  FIELDS(Name, Size, Version)

  // For developers: opens the download screen for this pack.
  void DLTestUI() const;
};

// Packs that serve one purpose; those with sprite sheets are in the group "spritesheets".
struct AssetBundleGroup {
  std::string Name;
  std::vector<AssetBundleMetaData> Bundles;
  FIELDS(Name, Bundles)

  std::vector<std::string> GetBundleNames() const;

  // For developers: opens the download screen for these packs.
  void DLTestUI() const;
};

struct StringGroup {
  std::string Name;
  std::vector<std::string> Strings;
  FIELDS(Name, Strings)
};

// Of packs with the same name, the first one counts.
class AssetBundleGroupExtensions {
 public:
  using Groups = std::span<const AssetBundleGroup>;

  static const AssetBundleMetaData* TryGetMetaData(Groups list, std::string_view id);
  static std::optional<uint64_t> TryGetSize(Groups list, std::string_view id);
  static bool Contains(Groups list, std::string_view id) { return TryGetMetaData(list, id) != nullptr; }
};

}  // namespace Vantorel::Museum
