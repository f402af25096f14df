/*
 * Looks up the museum's texts by their English wording and keeps track of the current language.
 * The shared Translations table is filled from the JSON files and then the CSV files, and later
 * from ImportTextAsset and RegisterLocalization; these paths all end in Register, so a later
 * translation replaces an earlier one for the same text and language. Localized reads that table
 * with the locale in the shared Language, which SetLocale changes before it tells the subscribers.
 */
#include "museum/data/text/Localization.h"

#include "engine/files/Content.h"
#include "engine/files/Preferences.h"
#include "game-bridge/CoreGame.h"
#include "museum/data/text/Csv.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using RenovationGame::CoreGame;
using Zelbrook::Utils::Parsing;

namespace {

constexpr char kFolderOfJsonFiles[] = "translations", kFolderOfCsvFiles[] = "museum/translations";
constexpr char kEnglish[] = "en";

class Translations {
 public:
  Translations() {
    // The JSON files come first, so that a museum table can override a shared translation of the
    // same text.
    for (const std::string& file : ListContent(kFolderOfJsonFiles)) ImportJsonFile(file);
    for (const std::string& file : ListContent(kFolderOfCsvFiles)) {
      if (!Import(ReadContentText(file).value_or(""))) ReportWarning("{}: no row begins with \"en\"", file);
    }
  }

  bool Contains(std::string_view text) const { return byEnglish_.contains(text); }

  const std::string* Find(std::string_view text, const std::string& language) const {
    const auto entry = byEnglish_.find(text);
    if (entry == byEnglish_.end()) return nullptr;
    const auto translation = entry->second.find(language);
    return translation == entry->second.end() ? nullptr : &translation->second;
  }

  void Register(const LocalizationEntry& entry) {
    if (entry.Localizations.empty()) return;
    // This creates the entry even if all its translations turn out blank. Contains is then true
    // for the text, while Find still returns null.
    auto& known = byEnglish_[entry.English];
    for (const auto& [language, translation] : entry.Localizations) {
      // A blank cell leaves an earlier translation in place instead of erasing it.
      if (!Parsing::IsBlank(translation)) known[language] = translation;
    }
  }

  bool Import(std::string_view csv) {
    CsvRow header;
    for (CsvRow& row : ReadCsv(csv)) {
      // ReadCsv leaves out empty rows, so front() has a cell to read. A further row that begins
      // with "en" replaces the header, so one text can hold several tables with different columns.
      // Rows before the first header are skipped.
      if (row.front() == kEnglish) {
        header = std::move(row);
      } else if (!header.empty()) {
        Register(MakeEntry(header, row));
      }
    }
    return !header.empty();
  }

 private:
  void ImportJsonFile(const std::string& file) {
    std::map<std::string, std::vector<std::string>> translationsByEnglishText;
    FromJsonText(ReadContentText(file).value_or("{}"), translationsByEnglishText, file);
    for (auto& [english, translations] : translationsByEnglishText) {
      // The file maps an English text to its translations in a fixed order. With the key in front,
      // "Yes" with ["Ja", "Sí", "Oui"] lines up with the header en, de, es, fr.
      translations.insert(translations.begin(), english);
      Register(MakeEntry({kEnglish, "de", "es", "fr"}, translations));
    }
  }

  // If two columns have the same language, the last one is used. Missing cells at the end of a row count as
  // blank.
  static LocalizationEntry MakeEntry(const CsvRow& header, const CsvRow& row) {
    LocalizationEntry entry;
    for (size_t column = 0; column < std::min(header.size(), row.size()); ++column) {
      if (Parsing::IsBlank(header[column])) continue;
      std::string& text = header[column] == kEnglish ? entry.English : entry.Localizations[header[column]];
      text = row[column];
    }
    return entry;
  }

  // std::less<> allows a lookup by string_view without building a std::string.
  std::map<std::string, std::map<std::string, std::string>, std::less<>> byEnglish_;
};

// The language is read from the preferences, because the loading screen is shown before the hidden-object
// game has loaded the language setting.
struct Language {
  std::string locale = Preferences::GetText(CoreGame::LanguageKey, kEnglish);
  Event<const std::string&> changed;
  Subscription gameSubscription =
      CoreGame::Instance().LanguageChanged.Subscribe(LocalizationManager::SetLocale);
};

}  // namespace

std::string Localized(std::string_view englishText) {
  return Localized(englishText, LocalizationManager::CurrentLocale());
}

std::string Localized(std::string_view englishText, const std::string& locale) {
  const auto& translations = Shared<Translations>();
  // The exact text goes first, because a table may contain a text with outer spaces. Otherwise "
  // Yes " is looked up, and returned if not found, as "Yes".
  if (!translations.Contains(englishText)) englishText = Parsing::Trimmed(englishText);
  const std::string* translation = translations.Find(englishText, locale);
  return translation ? *translation : std::string(englishText);
}

bool LocalizationDatabase::HasLocalization(const std::string& text, const std::string& language) {
  return Shared<Translations>().Find(text, language) != nullptr;
}

void LocalizationDatabase::RegisterLocalization(const LocalizationEntry& entry) {
  Shared<Translations>().Register(entry);
}

std::string& LocalizationManager::CurrentLocale() {
  return Shared<Language>().locale;
}

void LocalizationManager::SetLocale(const std::string& locale) {
  // Set the locale before raising the event: subscribers such as Localize call Localized at once
  // and would otherwise get the old language. Assigning through CurrentLocale() alone raises no
  // event.
  CurrentLocale() = locale;
  LocaleChanged().Raise(locale);
}

Event<const std::string&>& LocalizationManager::LocaleChanged() {
  return Shared<Language>().changed;
}

bool LocalizationImporter::ImportTextAsset(std::string_view csv) {
  return Shared<Translations>().Import(csv);
}

}  // namespace Vantorel::Museum
