#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

// The button of one language.
class LangFlag : public Engine::Button {
 public:
  AvailLang lang = AvailLang::EN;
  FIELDS_OF(Button, lang)

  std::function<void(AvailLang)> OnLangSelected;

 private:
  void OnClick() override {
    if (OnLangSelected) OnLangSelected(lang);
  }
};

// Lets the player pick the language of the next start, among those that the workbook has. Its template is
// "hidden-object/language-picker".
class LangSelect : public Engine::Widget {
 public:
  enum class ConfEnum { OK, CANCEL };

  std::vector<Engine::Ref<LangFlag>> flags;
  FIELDS(flags)

  void onLangSelected(AvailLang lang);
  void setLangAfterConfirm(ConfEnum action);

 private:
  void OnStart() override;
  void LayOutGrid();
  void Save(const std::string& title);

  AvailLang lang_ = AvailLang::EN;
};

}  // namespace HiddenObject
