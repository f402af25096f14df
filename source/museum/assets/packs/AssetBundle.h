#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Vantorel::Museum {

// The file of an installed asset pack, which is a zip archive. It can be used on any thread.
class AssetBundle {
 public:
  // Returns the path of a pack's file. `folder` is the folder in which the pack is installed.
  static std::filesystem::path BundlePath(const std::filesystem::path& folder, std::string_view packName);
  // Returns null and reports an error if the file is missing or damaged.
  static std::shared_ptr<const AssetBundle> LoadFromFile(const std::filesystem::path& file);

  const std::vector<std::string>& GetAllAssetNames() const { return names_; }
  std::optional<std::string> Read(const std::string& assetName) const;

 private:
  std::filesystem::path file_;
  std::vector<std::string> names_;
};

using AssetBundleRef = std::shared_ptr<const AssetBundle>;

}  // namespace Vantorel::Museum
