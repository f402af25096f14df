#pragma once

#include <filesystem>
#include <functional>
#include <future>

#include "Workshop.h"
#include "packs/Sheets.h"

namespace ContentBuilder {

struct AssetPack {
  std::string name;  // in lower case
  int version = 0;
  Fingerprint ingredients;
  std::function<Files()> makeFiles;
};

// Orders the pack's archive for the store that stands in and for the CDN, and the CDN's description of it.
// `root` leads from the workshop's folder to the built content. Gives the archive, which is made when first
// asked for.
std::shared_future<std::string> AddPack(const AssetPack& pack, Workshop& workshop,
                                        const std::string& root = "");

// Orders the packs of drawings that the content's packs.json lists.
void AddPacks(const std::filesystem::path& content, Workshop& workshop);

}  // namespace ContentBuilder
