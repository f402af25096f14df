#pragma once

#include <map>
#include <string>

#include "engine/base/Event.h"

// The museum's texts are written in English, and translated when they are shown:
//
//   label->SetText(Localized("Yes"));       // in code
//   { "type": "Localize" }                  // on the root of a template, for all texts written in it
//
// The translations are in the tables in content/museum/translations, whose first row is "en,de,es,fr", and in
// content/translations, which the hidden-object game uses too. A test finds texts that have no translation or
// more than one.
namespace Vantorel::Museum {

// Returns the translation of an English text, or the text itself if there is none. White space at the
// beginning and end of the text is removed, unless the translations contain exactly this text.
std::string Localized(std::string_view englishText);
std::string Localized(std::string_view englishText, const std::string& locale);

struct LocalizationEntry {
  std::string English;
  std::map<std::string, std::string> Localizations;  // by language code, such as "fr"
};

// Finds translations by their English text.
class LocalizationDatabase {
 public:
  static std::string GetLocalization(std::string_view text) { return Localized(text); }
  static std::string GetLocalization(std::string_view text, const std::string& language) {
    return Localized(text, language);
  }
  static bool HasLocalization(const std::string& text, const std::string& language);

  // Adds translations of a text, or replaces existing ones. Blank translations are ignored. Spare: not called
  // by the game, but code outside this repository may use this function.
  static void RegisterLocalization(const LocalizationEntry& entry);
};

// The museum's language. It changes together with the language of the hidden-object game.
class LocalizationManager {
 public:
  static std::string& CurrentLocale();
  static void SetLocale(const std::string& locale);
  static Engine::Event<const std::string&>& LocaleChanged();
};

class LocalizationImporter {
 public:
  // Adds the translations from a text in CSV format. Returns false if it has no header row, which begins with
  // "en".
  static bool ImportTextAsset(std::string_view csv);
};

}  // namespace Vantorel::Museum
