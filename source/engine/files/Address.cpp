/*
 * Builds the text of URLs: encoded values and paths, queries made of encoded pairs, and addresses
 * of local files and of the download folder.
 */
#include "engine/files/Address.h"

#include "engine/files/Content.h"

#include <fmt/format.h>

namespace Engine {
namespace {

std::string Encode(std::string_view text, std::string_view allowedCharacters) {
  std::string encoded;
  for (const char c : text) {
    const bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
    if (isPlain || allowedCharacters.find(c) != std::string_view::npos) {
      encoded += c;
    } else {
      // The cast keeps bytes above 127 from being formatted as negative numbers. Each byte is
      // encoded separately, so a UTF-8 "é" becomes "%C3%A9".
      encoded += fmt::format("%{:02X}", static_cast<uint8_t>(c));
    }
  }
  return encoded;
}

}  // namespace

std::string PercentEncode(std::string_view value) {
  return Encode(value, "-._~");
}
std::string PercentEncodePath(std::string_view path) {
  return Encode(path, "-._~/");
}

std::string ToUrlQuery(const NamedValues& values) {
  std::string encoded;
  for (const auto& [name, value] : values) {
    if (!encoded.empty()) encoded += '&';
    encoded += PercentEncode(name) + '=' + PercentEncode(value);
  }
  return encoded;
}

std::string FileUrlOf(const std::filesystem::path& file) {
  return "file://" + PercentEncodePath(std::filesystem::absolute(file).generic_string());
}

std::string DownloadFolderUrl(const std::string& configuredAddress) {
  if (!configuredAddress.empty())
    return configuredAddress.ends_with('/') ? configuredAddress : configuredAddress + "/";
  // FindContent finds only files, not folders, so the folder is located through a file in it. If
  // that is missing, "cdn" is relative to the current working directory.
  const auto configFile = FindContent("cdn/config.json");
  return FileUrlOf(std::filesystem::absolute(configFile ? configFile->parent_path() : "cdn")) + "/";
}

}  // namespace Engine
