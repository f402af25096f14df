#pragma once

#include <filesystem>
#include <string>

#include "museum/assets/packs/AssetBundleGroup.h"

namespace Vantorel::Museum {

// The addresses of asset packs on the server, and their paths on the device. Use the object
// Shared<CdnLayout>(). By default, all addresses begin with AssetSettings::ContentAddress. Set the fields if
// the packs and their descriptions are on different servers.
struct CdnLayout {
  CdnLayout();

  std::string CDN_URL;  // the URL prefix for downloading packs
  std::string MDT_URL;  // the URL prefix for downloading the descriptions of packs
  // True if packs are downloaded from the cloud's file store instead of CDN_URL.
  bool USE_FIRESTORE = false;
  std::string BASE_URL_FIRESTORE;
  std::filesystem::path DL_FOLDER;

  static std::string GetEscapedURI(const AssetBundleMetaData& pack);
  std::string GetDLURL(const AssetBundleMetaData& packToDownload) const;
  std::string GetFileStoreURL(const AssetBundleMetaData& pack) const;
  std::string GetMetadataURL(const AssetBundleMetaData& pack) const;

  std::filesystem::path GetDLDirectory(const AssetBundleMetaData& downloadedPack) const;
  std::filesystem::path GetDLPath(const AssetBundleMetaData& downloadedPack) const;
};

}  // namespace Vantorel::Museum
