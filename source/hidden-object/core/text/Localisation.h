#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/routines/Routine.h"

namespace HiddenObject {

enum class AvailLang { DE, EN, ES, FR, IT, SK };
ENUM_NAMES(AvailLang, DE, EN, ES, FR, IT, SK)

// Translates the texts of the hidden-object levels; the museum has translations of its own. The code and the
// templates contain the texts in English. The translations are in an .xlsx file with a sheet for each
// language: column A contains the English text, and column B the translation.
class Localisation {
 public:
  static constexpr char EN[] = "en", DE[] = "de", ES[] = "es", FR[] = "fr", IT[] = "it", SK[] = "sk";
  static constexpr char LANG_KEY[] = "lang";

  // Loads the translations and sets the language that is stored in the preferences. After that, further calls
  // do nothing.
  static void init();
  static bool initialised();

  // Returns the translation into the current language, or the English text if there is none.
  static std::string translate(const std::string& enStr);

  static const std::string& lang();
  // Returns the languages with translations. English is the first one.
  static std::vector<std::string> availableLanguages();
  // Changes the language immediately, but only until the game is closed. If there are no translations into
  // this language, English is used.
  static void SetLang(const std::string& newLang);
  static Engine::Event<>& LanguageChanged();
  // Stores the language for the next start of the game.
  static void SaveLang(AvailLang lang);
  static std::string AvailLang2Str(AvailLang lang);

  // For developers: downloads the latest version of the .xlsx file, on which the translators work.
  static Engine::Routine LoadFromGoogleDocs(std::string address, std::filesystem::path contentFolder);
};

}  // namespace HiddenObject
