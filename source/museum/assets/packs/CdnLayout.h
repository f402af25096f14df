#pragma once

#include <filesystem>
#include <string>

#include "museum/assets/packs/AssetBundleGroup.h"

namespace Vantorel::Museum {

// Where a pack lies on the CDN and on this device: Shared<CdnLayout>(). All addresses begin at the content
// address; a game whose files and descriptions are on different hosts sets them.
struct CdnLayout {
  CdnLayout();

  std::string CDN_URL;  // of the packs
  std::string MDT_URL;  // of their descriptions
  // Downloads come from the cloud's file store instead.
  bool USE_FIRESTORE = false;
  std::string BASE_URL_FIRESTORE;
  std::filesystem::path DL_FOLDER;

  static std::string GetEscapedURI(const AssetBundleMetaData& pack);
  std::string GetDLURL(const AssetBundleMetaData& pack) const;
  std::string GetFileStoreURL(const AssetBundleMetaData& pack) const;
  std::string GetMetadataURL(const AssetBundleMetaData& pack) const;

  std::filesystem::path GetDLDirectory(const AssetBundleMetaData& pack) const;
  std::filesystem::path GetDLPath(const AssetBundleMetaData& pack) const;
};

}  // namespace Vantorel::Museum
