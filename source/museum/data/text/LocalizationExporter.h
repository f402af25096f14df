#pragma once

#include "museum/data/content/RenoJsonContainer.h"

namespace Vantorel::Museum {

class LocalizationExporter {
 public:
  // Returns the English texts for translators: the lines of the dialogue screen, the names of furniture
  // designs, and the names of tasks. The result is a CSV column without a header, and contains each text
  // once.
  static std::string ExportJsonStrings(const RenoJsonContainer& museumContent);
};

}  // namespace Vantorel::Museum
