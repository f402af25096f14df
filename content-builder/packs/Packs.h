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

// Adds the ZIP file of an asset pack to the files to build. It is needed twice: for the local stand-in of the
// app store, and for the download server (CDN), which also gets a file with the size and the checksum.
// `filesToBuild` can write its files to a subfolder of the built content, such as "museum/rooms". Then `root`
// is the path from there back to the built content: "../../". Returns the bytes of the ZIP file, which are
// created when they are first needed.
std::shared_future<std::string> AddFilesOfPack(const AssetPack& pack, BuildQueue& filesToBuild,
                                               const std::string& root = "");

// Adds the asset packs that are listed in the content's packs.json to the files to build.
void AddFilesOfAllPacks(const std::filesystem::path& content, BuildQueue& filesToBuild);

}  // namespace ContentBuilder
