#pragma once

#include "museum/data/content/RenoJsonContainer.h"

namespace Vantorel::Museum {

class LocalizationExporter {
 public:
  // For translators: the English texts of slides, looks and tasks, each once, as one column without a header.
  static std::string ExportJsonStrings(const RenoJsonContainer& container);
};

}  // namespace Vantorel::Museum
