#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Vantorel::Museum {

// The file of an installed pack: a zip archive of assets. Safe on any thread.
class AssetBundle {
 public:
  // Where the bundle of a pack lies in the folder in which that is installed.
  static std::filesystem::path FileOf(const std::filesystem::path& folder, std::string_view packName);
  // None when it is missing or damaged, which is reported.
  static std::shared_ptr<const AssetBundle> LoadFromFile(const std::filesystem::path& file);

  const std::vector<std::string>& GetAllAssetNames() const { return names_; }
  std::optional<std::string> Read(const std::string& assetName) const;

 private:
  std::filesystem::path file_;
  std::vector<std::string> names_;
};

using AssetBundleRef = std::shared_ptr<const AssetBundle>;

}  // namespace Vantorel::Museum
