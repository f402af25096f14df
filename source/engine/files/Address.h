#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

// Names with their values, in order: of a form, of a query, of headers.
using NamedValues = std::vector<std::pair<std::string, std::string>>;

// "old key/2" becomes "old%20key%2F2": safe as one value anywhere in an address.
std::string PercentEncode(std::string_view value);
// The same for a path, whose "/" stay.
std::string EncodePath(std::string_view path);
// "name=value&name=value", encoded: the body of a form, or what follows the "?" of an address.
std::string EncodeValues(const NamedValues& values);

// The "file://" address under which Http finds a file of this device.
std::string AddressOf(const std::filesystem::path& file);
// The address below which a game's downloads lie, ending in "/". When none is given it is the folder "cdn" of
// the game's own content.
std::string CompleteContentAddress(const std::string& given);

}  // namespace Engine
