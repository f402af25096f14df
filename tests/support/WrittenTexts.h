#pragma once

#include <filesystem>
#include <map>
#include <string>

// Finds the texts in code and templates that the player can see, for tests that check their translations.
namespace WrittenTexts {

using FilesByText = std::map<std::string, std::string>;  // maps each English text to a file that contains it

// Adds the string literals that directly follow `marker`, such as "translate(", in a file or in all files of
// a folder.
void CollectTextsMarkedBy(const std::string& marker, const std::filesystem::path& fileOrFolder,
                          FilesByText& texts);

}  // namespace WrittenTexts
