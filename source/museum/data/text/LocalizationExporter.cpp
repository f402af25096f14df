#include "museum/data/text/LocalizationExporter.h"

#include "utils/Encoding.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Utils;

std::string LocalizationExporter::ExportJsonStrings(const RenoJsonContainer& contentFromJsonFiles) {
  std::string textsToTranslateAsCsv;
  std::set<std::string> addedRows;
  const auto addRowUnlessDuplicate = [&](const std::string& text) {
    const std::string row = Encoding::CsvEncode(Parsing::Trimmed(text));
    if (addedRows.insert(row).second) textsToTranslateAsCsv += row + '\n';
  };
  for (const auto& slide : contentFromJsonFiles.SequenceData.DialogueSlides)
    addRowUnlessDuplicate(slide.DialogueText);
  for (const auto& object : contentFromJsonFiles.Objects) {
    for (const auto& design : object.Placements) {
      if (!Parsing::IsBlank(design.Name)) addRowUnlessDuplicate(design.Name);
    }
  }
  for (const auto& task : contentFromJsonFiles.Tasks) addRowUnlessDuplicate(task.Name);
  return textsToTranslateAsCsv.erase(textsToTranslateAsCsv.find_last_not_of('\n') + 1);
}

}  // namespace Vantorel::Museum
