/*
 * Loads the translations into one shared object, with a dictionary for each sheet, and looks up
 * texts in the dictionary of the current language. The loading in init must come before a language
 * other than English is set, because SetLang accepts only languages that have a dictionary.
 * SetLang takes effect at once and informs the listeners, while SaveLang only writes the
 * preference that init reads.
 */
#include "hidden-object/core/text/Localisation.h"

#include "engine/files/Content.h"
#include "engine/files/Http.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Shared.h"
#include "engine/text/Numbers.h"
#include "game-bridge/CoreGame.h"
#include "hidden-object/core/text/Workbook.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr char kWorkbook[] = "Localisation/trans.xlsx";

// Returns the thousands separator of a language, such as the comma in 1,000.
const char* ThousandsSeparatorOf(const std::string& lang) {
  if (lang == Localisation::EN) return ",";
  // French and Slovak use a no-break space, so that a number is not split at the end of a line.
  return lang == Localisation::FR || lang == Localisation::SK ? "\u00a0" : ".";
}

// The state behind the static functions of Localisation. Until a file is loaded, it offers only
// English.
struct Languages {
  using Dictionary = std::unordered_map<std::string, std::string>;

  bool initialised = false;
  std::string lang = Localisation::EN;
  std::vector<std::string> available{Localisation::EN};
  std::map<std::string, Dictionary> dictionaries;
  Event<> changed;

  // The separator is set outside this object, so it would otherwise keep the value of the last
  // language.
  ~Languages() { SetThousandsSeparator(ThousandsSeparatorOf(Localisation::EN)); }

  // Adds the translations of one language. The first row of the sheet is a heading. If a text occurs twice,
  // the first translation is used.
  void Add(const Workbook::Sheet& sheet) {
    // English needs no dictionary, because its texts are the keys of the others. It is already the
    // first entry of `available`.
    if (sheet.name == Localisation::EN) return;
    available.push_back(sheet.name);
    Dictionary& dictionary = dictionaries[sheet.name];
    for (const auto& [number, cells] : sheet.rows) {
      // A row without a translation is skipped, so that translate returns the English text and not
      // an empty one.
      if (number > 1 && !cells[0].empty() && !cells[1].empty()) dictionary.emplace(cells[0], cells[1]);
    }
  }
};

Languages& LoadedLanguages() {
  return Shared<Languages>();
}

}  // namespace

void Localisation::init() {
  if (initialised()) return;
  const auto file = FindContent(kWorkbook);
  if (!file) return ReportWarning("Translation file could not be loaded");
  try {
    for (const Workbook::Sheet& sheet : Workbook::Read(*file).sheets) LoadedLanguages().Add(sheet);
  } catch (const std::runtime_error& problem) {
    // `initialised` stays false after a failure, and the stored language is not applied.
    return ReportError("Translation file could not be loaded: {}", problem.what());
  }
  LoadedLanguages().initialised = true;
  if (!Preferences::Has(LANG_KEY)) Preferences::SetText(LANG_KEY, EN);
  SetLang(Preferences::GetText(LANG_KEY));
}

bool Localisation::initialised() {
  return LoadedLanguages().initialised;
}
const std::string& Localisation::lang() {
  return LoadedLanguages().lang;
}
std::vector<std::string> Localisation::availableLanguages() {
  return LoadedLanguages().available;
}
Event<>& Localisation::LanguageChanged() {
  return LoadedLanguages().changed;
}

std::string Localisation::translate(const std::string& enStr) {
  const auto dictionary = LoadedLanguages().dictionaries.find(lang());
  // This is the normal path for English, which has no dictionary.
  if (dictionary == LoadedLanguages().dictionaries.end()) return enStr;
  const auto translation = dictionary->second.find(enStr);
  return translation != dictionary->second.end() ? translation->second : enStr;
}

void Localisation::SetLang(const std::string& newLang) {
  // "en" also has no dictionary, but the fallback is the same text, so there is no warning. An
  // unknown "xx" becomes "en" with a warning.
  const std::string chosen = LoadedLanguages().dictionaries.contains(newLang) ? newLang : EN;
  if (chosen != newLang) ReportWarning("There are no translations into \"{}\"", newLang);
  // Comes before the events, so that listeners who format numbers already get the new separator.
  SetThousandsSeparator(ThousandsSeparatorOf(chosen));
  // Stores the new language and compares the old one with it in one step. The event of CoreGame is
  // raised in any case, but LanguageChanged only if the language is a different one.
  const bool isNew = std::exchange(LoadedLanguages().lang, chosen) != chosen;
  Vantorel::RenovationGame::CoreGame::Instance().LanguageChanged.Raise(chosen);
  if (isNew) LanguageChanged().Raise();
}

void Localisation::SaveLang(AvailLang lang) {
  Preferences::SetText(LANG_KEY, AvailLang2Str(lang));
}

std::string Localisation::AvailLang2Str(AvailLang lang) {
  // Must have the same order as AvailLang: IT has the value 4 and gives "it".
  constexpr std::array kCodes{DE, EN, ES, FR, IT, SK};
  if (static_cast<size_t>(lang) >= kCodes.size()) throw std::out_of_range("No such language found!");
  return kCodes[static_cast<size_t>(lang)];
}

// The parameters are passed by value, because the coroutine still needs them after it has been
// suspended.
Routine Localisation::LoadFromGoogleDocs(std::string address, std::filesystem::path contentFolder) {
  const auto file = contentFolder / kWorkbook;
  const auto transfer = Http::Download(address, file);
  const HttpResponse answer = co_await transfer;
  if (!answer.Succeeded()) co_return Report(Severity::Error, answer.error);
  ReportInformation("File successfully downloaded and saved to {}", file.string());
  init();
}

}  // namespace HiddenObject
