#include "hidden-object/core/helpers/Cdn.h"

#include "engine/files/Content.h"

namespace HiddenObject {

using namespace Engine;

namespace {

std::string OwnFolder() {
  const auto config = FindContent("cdn/config.json");
  return Engine::AddressOf(std::filesystem::absolute(config ? config->parent_path() : "cdn"));
}

}  // namespace

std::string Cdn::AddressOf(const std::string& path) const {
  return AddressOfEscaped(EncodePath(path));
}

std::string Cdn::AddressOfEscaped(const std::string& path) const {
  const std::string base = BASE_URL.empty() ? OwnFolder() : BASE_URL;
  return fmt::format("{}{}{}{}", base, base.ends_with('/') ? "" : "/", path,
                     fileStorageMode ? "?alt=media" : "");
}

Http::Transfer Cdn::Download(const std::string& path, std::filesystem::path file, HttpOptions options) const {
  return Http::Download(AddressOf(path), std::move(file), std::move(options));
}

}  // namespace HiddenObject
