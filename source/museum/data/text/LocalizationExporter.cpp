#include "museum/data/text/LocalizationExporter.h"

#include "utils/Encoding.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Utils;

std::string LocalizationExporter::ExportJsonStrings(const RenoJsonContainer& museumContent) {
  std::string csvColumn;
  std::set<std::string> addedCells;
  const auto addText = [&](const std::string& text) {
    const std::string cell = Encoding::CsvEncode(Parsing::Trimmed(text));
    if (addedCells.insert(cell).second) csvColumn += cell + '\n';
  };
  for (const auto& slide : museumContent.SequenceData.DialogueSlides) addText(slide.DialogueText);
  for (const auto& object : museumContent.Objects) {
    for (const auto& placement : object.Placements) {
      if (!Parsing::IsBlank(placement.Name)) addText(placement.Name);
    }
  }
  for (const auto& task : museumContent.Tasks) addText(task.Name);
  return csvColumn.erase(csvColumn.find_last_not_of('\n') + 1);
}

}  // namespace Vantorel::Museum
