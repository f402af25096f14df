/*
 * Connects each flag button with its language, hides the flags of languages without translations
 * and stores the player's choice. A tap only writes the preference and shows an alert, so the
 * current language stays in use until the next start.
 */
#include "hidden-object/core/text/LangSelect.h"

#include "engine/canvas/GridLayout.h"
#include "hidden-object/core/helpers/Alerts.h"

namespace HiddenObject {

using namespace Engine;

void LangSelect::OnStart() {
  const auto available = Localisation::availableLanguages();
  for (const auto& flag : flags) {
    // The lambda keeps its own copy of the language, because the loop variable is gone when the
    // button is clicked.
    flag->Self().Get<Button>()->onClick.Subscribe(*this, [this, lang = flag->lang] { onLangSelected(lang); });
    // Compares the language code, such as "fr", with the names of the loaded sheets. English is
    // always in that list, so its flag stays visible even if no translations were loaded.
    flag->Self().SetActive(std::ranges::count(available, Localisation::AvailLang2Str(flag->lang)) > 0);
  }
  LayOutLanguageButtons();
}

// Arranges the flags in two rows with up to three columns that fit the size of the panel.
void LangSelect::LayOutLanguageButtons() {
  GridLayout& grid = *Self().Get<GridLayout>();
  grid.cellSize = Self().Size() / Vec2(3.1f, 2.6f);
  grid.spacing = Self().Size() * Vec2(0.02f, 0.08f);
  // The margins get rounded values: if the panel is 620 wide, the spacing is 12.4 and the side
  // margins are 12.
  const int beside = RoundToInt(grid.spacing.x), above = RoundToInt(grid.spacing.y);
  grid.margins = {beside, above, beside, above};
  grid.Rebuild();
}

void LangSelect::onLangSelected(AvailLang lang) {
  // In the order of the enumeration AvailLang.
  const std::array langNames{Localisation::translate("German"),  Localisation::translate("English"),
                             Localisation::translate("Spanish"), Localisation::translate("French"),
                             Localisation::translate("Italian"), Localisation::translate("Slovak")};
  // Must be set before the next call, which saves lang_ and not a parameter.
  lang_ = lang;
  SaveLanguageAndAskForRestart(Localisation::translate("Language changed to ") +
                               langNames.at(static_cast<size_t>(lang)));
}

// Saves the language of the last onLangSelected call, or English if there was none. CANCEL changes
// nothing.
void LangSelect::setLangAfterConfirm(ConfEnum confirmationAnswer) {
  if (confirmationAnswer == ConfEnum::OK)
    SaveLanguageAndAskForRestart(Localisation::translate("Language changed"));
}

void LangSelect::SaveLanguageAndAskForRestart(const std::string& alertTitle) {
  Localisation::SaveLang(lang_);
  Shared<Alerts>().ShowAlert(alertTitle,
                             Localisation::translate("Please restart the app to activate the changes."));
}

}  // namespace HiddenObject
