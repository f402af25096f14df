#pragma once

#include "Workshop.h"

namespace ContentBuilder {

// Orders "Localisation/trans.xlsx", from the texts in translations/ and the names of the things in scenes/.
void AddTranslations(const std::filesystem::path& content, Workshop& workshop);

}  // namespace ContentBuilder
