#pragma once

#include <map>
#include <string>

#include "engine/base/Event.h"

// The museum's texts are written in English and translated on their way to the screen:
//
//   label->SetText(Localized("Yes"));       // in code
//   { "type": "Localize" }                  // on the root of a template, for all texts written in it
//
// The translations are all the tables in content/museum/translations, each beginning "en,de,es,fr", and those
// in content/translations, which both halves read. A test lists the texts that lack one or have two.
namespace Vantorel::Museum {

// The English text, trimmed unless it is known as it is, when there is no translation.
std::string Localized(std::string_view value);
std::string Localized(std::string_view value, const std::string& locale);

struct LocalizationEntry {
  std::string English;
  std::map<std::string, std::string> Localizations;  // by language, such as "fr"
};

// All translations, by their English text.
class LocalizationDatabase {
 public:
  static std::string GetLocalization(std::string_view text) { return Localized(text); }
  static std::string GetLocalization(std::string_view text, const std::string& language) {
    return Localized(text, language);
  }
  static bool HasLocalization(const std::string& text, const std::string& language);

  // Spare: nothing calls these at present.
  // Adds to what is known of that text; a blank translation replaces none.
  static void RegisterLocalization(const LocalizationEntry& entry);
};

// The museum's language, which follows the game's.
class LocalizationManager {
 public:
  static std::string& CurrentLocale();
  static void SetLocale(const std::string& locale);
  static Engine::Event<const std::string&>& LocaleChanged();
};

class LocalizationImporter {
 public:
  // Registers the rows of a table with commas; false when it has no header row.
  static bool ImportTextAsset(std::string_view csv);
};

}  // namespace Vantorel::Museum
