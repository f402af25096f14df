/*
 * Builds the server addresses and local paths of asset packs from their name and version. Each
 * version has its own folder on both sides, so a new version is stored beside the older ones.
 */
#include "museum/assets/packs/CdnLayout.h"

#include "engine/files/Address.h"
#include "engine/files/Files.h"
#include "museum/assets/AssetSettings.h"
#include "museum/assets/packs/AssetBundle.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kPackFolder[] = "quorvane-assetpacks/";
constexpr char FIRESTORE_SUFFIX[] = "?alt=media";

std::string ObjectPath(const AssetBundleMetaData& pack) {
  return fmt::format("AssetBundles/v{0}/{1}", pack.Version, pack.Name);
}

}  // namespace

CdnLayout::CdnLayout() : DL_FOLDER(DataFolder() / "AssetBundles") {
  // The parts below are appended without a separator, so this address has to end with a slash.
  const std::string base = DownloadFolderUrl(AssetSettings::Current().ContentAddress);
  CDN_URL = base + kPackFolder;
  MDT_URL = base + "storage/v1/b/quorvane/o/";
  BASE_URL_FIRESTORE = base + "v0/b/quorvane/o/";
}

std::string CdnLayout::GetEscapedURI(const AssetBundleMetaData& pack) {
  return PercentEncode(ObjectPath(pack));
}

std::string CdnLayout::GetDLURL(const AssetBundleMetaData& pack) const {
  return USE_FIRESTORE ? GetFileStoreURL(pack) : CDN_URL + GetEscapedURI(pack);
}

std::string CdnLayout::GetFileStoreURL(const AssetBundleMetaData& pack) const {
  return BASE_URL_FIRESTORE + GetEscapedURI(pack) + FIRESTORE_SUFFIX;
}

std::string CdnLayout::GetMetadataURL(const AssetBundleMetaData& pack) const {
  // The folder and the object path are encoded together because they form a single object name in
  // this address.
  return MDT_URL + PercentEncode(kPackFolder + ObjectPath(pack));
}

std::filesystem::path CdnLayout::GetDLDirectory(const AssetBundleMetaData& pack) const {
  return DL_FOLDER / fmt::format("v{0}", pack.Version);
}

std::filesystem::path CdnLayout::GetDLPath(const AssetBundleMetaData& pack) const {
  // Only the local file name is in lower case: version 3 of "Sprites" is stored as v3/sprites, but
  // requested as AssetBundles/v3/Sprites.
  return AssetBundle::BundlePath(GetDLDirectory(pack), pack.Name);
}

}  // namespace Vantorel::Museum
