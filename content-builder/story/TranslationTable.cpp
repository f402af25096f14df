/*
 * Collects the story's texts under their English version and writes them out as one table. Add
 * checks a text when its English version first appears; later uses may omit the translations or
 * repeat the same ones.
 */
#include "story/TranslationTable.h"

#include <fmt/ranges.h>

#include <regex>
#include <set>

#include "utils/Encoding.h"

namespace ContentBuilder::Story {
namespace {

// Returns a set, so order and repetition don't matter: "{a} and {b}" matches "{b}, {a}, {a}".
std::set<std::string> VariablesIn(const std::string& text) {
  static const std::regex variable(R"(\{[^}]*\})");
  return {std::sregex_token_iterator(text.begin(), text.end(), variable), {}};
}

void CheckTranslations(const Text& text) {
  for (size_t i = 0; i < kLanguages.size(); ++i) {
    if (text.translations[i].empty()) throw Mistake("the translation '{}' is missing", kLanguages[i]);
    if (VariablesIn(text.translations[i]) != VariablesIn(text.english))
      throw Mistake("the translation '{}' has other {{variables}} than the English text", kLanguages[i]);
  }
}

}  // namespace

TranslationTable::EnglishTextAsKey TranslationTable::Add(const Text& text) {
  const auto earlierText = textsByEnglish_.find(text.english);
  const bool isNew = earlierText == textsByEnglish_.end();
  const bool hasTranslations = text.translations != Text().translations;
  if (isNew) {
    // Checked before it is stored, so a text with a mistake doesn't get into the table.
    CheckTranslations(text);
    textsByEnglish_[text.english] = text;
  } else if (hasTranslations && text.translations != earlierText->second.translations) {
    throw Mistake("this text is translated differently further up");
  }
  return text.english;
}

std::string TranslationTable::ToCsv() const {
  using Zelbrook::Utils::Encoding;
  std::string table = fmt::format("en,{}\n", fmt::join(kLanguages, ","));
  // The map is sorted by the English text, so the order of the rows doesn't depend on the order of
  // the Add calls.
  for (const auto& [english, text] : textsByEnglish_) {
    table += Encoding::CsvEncode(english);
    for (const std::string& translation : text.translations) table += ',' + Encoding::CsvEncode(translation);
    table += '\n';
  }
  return table;
}

}  // namespace ContentBuilder::Story
