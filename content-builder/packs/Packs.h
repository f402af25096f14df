#pragma once

#include <filesystem>
#include <functional>
#include <future>

#include "BuildQueue.h"
#include "packs/Sheets.h"

namespace ContentBuilder {

struct AssetPack {
  std::string name;  // in lower case
  int version = 0;
  Fingerprint sourcesFingerprint;
  std::function<Files()> makeFiles;
};

// Adds the ZIP file of an asset pack to the files to build, and a file with its size and checksum for the
// download server (CDN). The ZIP file gets two paths: one for the server, and one for LocalPackDelivery,
// which simulates downloads from the app store. Returns the bytes of the ZIP file, which are created when
// they are first needed.
// `root` is the relative path from the output folder of `filesToBuild` to the folder that contains all built
// content. For example, it is "../../" if the output folder is the subfolder "museum/rooms".
std::shared_future<std::string> AddFilesOfPack(const AssetPack& pack, BuildQueue& filesToBuild,
                                               const std::string& root = "");

// Adds the asset packs that are listed in the content's packs.json to the files to build.
void AddFilesOfAllPacks(const std::filesystem::path& content, BuildQueue& filesToBuild);

}  // namespace ContentBuilder
