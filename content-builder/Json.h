#pragma once

#include <filesystem>
#include <nlohmann/json.hpp>

namespace ContentBuilder {

using Json = nlohmann::json;

// Reads an authored file, which may hold comments; problems name the file.
Json ReadJson(const std::filesystem::path& file);

}  // namespace ContentBuilder
