#include "museum/assets/packs/AssetBundle.h"

#include "engine/base/Report.h"
#include "engine/base/Utf8.h"
#include "engine/files/ZipFile.h"

namespace Vantorel::Museum {

using namespace Engine;

std::filesystem::path AssetBundle::BundlePath(const std::filesystem::path& folder,
                                              std::string_view packName) {
  return folder / ToLower(packName);
}

AssetBundleRef AssetBundle::LoadFromFile(const std::filesystem::path& file) {
  const auto bundle = std::make_shared<AssetBundle>();
  bundle->file_ = file;
  bundle->names_ = ZipFile(file).Names();
  if (!bundle->names_.empty()) return bundle;
  ReportError("{}: the asset pack is missing or damaged", file.string());
  return nullptr;
}

// Opens the archive again for each call, because an open ZipFile can be used by only one thread.
std::optional<std::string> AssetBundle::Read(const std::string& assetName) const {
  return ZipFile(file_).Read(assetName);
}

}  // namespace Vantorel::Museum
