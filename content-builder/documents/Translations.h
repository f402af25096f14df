#pragma once

#include "BuildQueue.h"

namespace ContentBuilder {

// Adds the workbook "Localisation/trans.xlsx" to the files to build. It contains the texts in the folder
// translations/ and the names of the hidden items in scenes/things.json, in all languages.
void AddTranslations(const std::filesystem::path& content, BuildQueue& filesToBuild);

}  // namespace ContentBuilder
