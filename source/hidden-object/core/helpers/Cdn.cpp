/*
 * Builds the addresses of files on the content server and downloads from them.
 */
#include "hidden-object/core/helpers/Cdn.h"

namespace HiddenObject {

using namespace Engine;

std::string Cdn::AddressOf(const std::string& path) const {
  return AddressOfPercentEncodedPath(PercentEncodePath(path));
}

std::string Cdn::AddressOfPercentEncodedPath(const std::string& path) const {
  // The suffix is added after the path was encoded, so its question mark still begins a query.
  return DownloadFolderUrl(BASE_URL) + path + (fileStorageMode ? "?alt=media" : "");
}

Http::Transfer Cdn::Download(const std::string& path, std::filesystem::path file, HttpOptions options) const {
  return Http::Download(AddressOf(path), std::move(file), std::move(options));
}

}  // namespace HiddenObject
