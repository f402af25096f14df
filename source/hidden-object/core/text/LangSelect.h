#pragma once

#include "engine/canvas/Button.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

// Tells which language is chosen by the button on the same node.
class LangFlag : public Engine::Widget {
 public:
  AvailLang lang = AvailLang::EN;
  FIELDS(lang)
};

// A panel on which the player chooses the language for the next start of the game. It offers the languages
// for which translations exist. Its template is "hidden-object/language-picker".
class LangSelect : public Engine::Widget {
 public:
  enum class ConfEnum { OK, CANCEL };

  std::vector<Engine::Ref<LangFlag>> flags;
  FIELDS(flags)

  void onLangSelected(AvailLang lang);

  // Spare: not called in this repository, but code outside it may use this function.
  void setLangAfterConfirm(ConfEnum confirmationAnswer);

 private:
  void OnStart() override;
  void LayOutLanguageButtons();
  void SaveLanguageAndAskForRestart(const std::string& alertTitle);

  AvailLang lang_ = AvailLang::EN;
};

}  // namespace HiddenObject
