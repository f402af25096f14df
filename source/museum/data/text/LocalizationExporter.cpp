/*
 * Collects the museum's English texts in a fixed order, dialogue lines, then design names, then
 * task names, and writes them as CSV rows. Each text is trimmed and encoded before it is compared,
 * so texts that differ only in outer white space give one row, at the place of the first.
 */
#include "museum/data/text/LocalizationExporter.h"

#include "utils/Encoding.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Utils;

namespace {

void AddDesignNames(const ObjectDefinition& furniture, std::vector<std::string>& texts) {
  for (const PlacementDefinition& design : furniture.Placements) {
    if (!Parsing::IsBlank(design.Name)) texts.push_back(design.Name);
  }
}

std::vector<std::string> TextsToTranslate(const RenoJsonContainer& content) {
  std::vector<std::string> texts;
  for (const auto& slide : content.SequenceData.DialogueSlides) texts.push_back(slide.DialogueText);
  for (const auto& furniture : content.Objects) AddDesignNames(furniture, texts);
  for (const auto& task : content.Tasks) texts.push_back(task.Name);
  return texts;
}

}  // namespace

std::string LocalizationExporter::ExportJsonStrings(const RenoJsonContainer& museumContent) {
  std::string csv;
  std::set<std::string> addedRows;
  for (const std::string& text : TextsToTranslate(museumContent)) {
    const std::string row = Encoding::CsvEncode(Parsing::Trimmed(text));
    const bool isNew = addedRows.insert(row).second;
    if (isNew) csv += row + '\n';
  }
  // If nothing was added, find_last_not_of returns npos, and npos + 1 is 0, so erase works on the
  // empty string too.
  return csv.erase(csv.find_last_not_of('\n') + 1);
}

}  // namespace Vantorel::Museum
