#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

// An ordered list of names and values, for example of a web form or of HTTP headers.
using NamedValues = std::vector<std::pair<std::string, std::string>>;

// Encodes a text so that it can be one value in a URL: "old key/2" becomes "old%20key%2F2".
std::string PercentEncode(std::string_view value);
// Like PercentEncode, but for a whole path: "/" is not changed.
std::string PercentEncodePath(std::string_view path);
// Returns "name=value&name=value" with encoded names and values, for the body of a web form or the part of a
// URL after "?".
std::string ToUrlQuery(const NamedValues& values);

// Returns the "file://" address of a file on this device. Http can load it like any other address.
std::string FileUrlOf(const std::filesystem::path& file);
// Returns the address of the folder with the game's downloads, completed with "/". If `configuredAddress` is
// empty, this is the folder "cdn" of the local content.
std::string DownloadFolderUrl(const std::string& configuredAddress);

}  // namespace Engine
