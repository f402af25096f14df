#include "museum/data/text/LocalizationExporter.h"

#include "utils/Encoding.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Utils;

std::string LocalizationExporter::ExportJsonStrings(const RenoJsonContainer& container) {
  std::string column;
  std::set<std::string> listed;
  const auto list = [&](const std::string& text) {
    const std::string cell = Encoding::CsvEncode(Parsing::Trimmed(text));
    if (listed.insert(cell).second) column += cell + '\n';
  };
  for (const auto& slide : container.SequenceData.DialogueSlides) list(slide.DialogueText);
  for (const auto& object : container.Objects) {
    for (const auto& placement : object.Placements) {
      if (!Parsing::IsBlank(placement.Name)) list(placement.Name);
    }
  }
  for (const auto& task : container.Tasks) list(task.Name);
  return column.erase(column.find_last_not_of('\n') + 1);
}

}  // namespace Vantorel::Museum
