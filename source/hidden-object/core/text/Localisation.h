#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/routines/Routine.h"

namespace HiddenObject {

enum class AvailLang { DE, EN, ES, FR, IT, SK };
ENUM_NAMES(AvailLang, DE, EN, ES, FR, IT, SK)

// Texts are written in English and translated on their way to the screen, by a workbook with a sheet for each
// language: English in column A, the translation in column B.
class Localisation {
 public:
  static constexpr char EN[] = "en", DE[] = "de", ES[] = "es", FR[] = "fr", IT[] = "it", SK[] = "sk";
  static constexpr char LANG_KEY[] = "lang";

  // Reads the workbook and takes up the stored language. Later calls do nothing.
  static void init();
  static bool initialised();

  // The English text itself when there is no translation.
  static std::string translate(const std::string& enStr);

  static const std::string& lang();
  // English first.
  static std::vector<std::string> availableLanguages();
  // At once, and for this run only. A language without a sheet is English.
  static void SetLang(const std::string& newLang);
  static Engine::Event<>& LanguageChanged();
  // From the next start on.
  static void SaveLang(AvailLang lang);
  static std::string AvailLang2Str(AvailLang lang);

  // For developers: fetches the workbook that the translators are working on.
  static Engine::Routine LoadFromGoogleDocs(std::string address, std::filesystem::path contentFolder);
};

}  // namespace HiddenObject
