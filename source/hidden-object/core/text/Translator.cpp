/*
 * Remembers the English original of each text below its node and replaces the text by its
 * translation, at creation and after each language change. An entry also remembers what it showed
 * last, which tells whether other code has changed the text since.
 */
#include "hidden-object/core/text/Translator.h"

#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

void Translator::TransTxt::Show(std::string translation) {
  // If the entry showed "Play" and other code has set "Level 7", the texts differ and the new one
  // is kept.
  if (!txt || txt->text != shown) return;
  shown = std::move(translation);
  txt->SetText(shown);
}

// Translate the texts as soon as they are created, so that the player never sees the English ones.
void Translator::OnCreate() {
  FindTextsToTranslate();
  ReplaceTextsWithTranslations();
  Localisation::LanguageChanged().Subscribe(*this, &Translator::translate);
}

void Translator::OnStart() {
  // OnCreate replaces the texts without calling onTranslationUpdated, so this is the first call
  // for code that sets its own texts.
  if (Localisation::lang() != Localisation::EN) translate();
}

void Translator::FindTextsToTranslate() {
  std::vector<Text*> texts;
  Self().GetAllInChildren(texts);
  txtFields_arr.clear();
  // Both strings start as the current text, so that the first Show finds a match.
  for (Text* text : texts) txtFields_arr.push_back({text, text->text, text->text});
}

void Translator::ReplaceTextsWithTranslations() {
  for (TransTxt& field : txtFields_arr) field.Show(Localisation::translate(field.enStr));
}

void Translator::translate() {
  ReplaceTextsWithTranslations();
  if (onTranslationUpdated) onTranslationUpdated();
}

void Translator::forceTextfieldRescan() {
  FindTextsToTranslate();
  OnStart();
}

void Translator::resetToEnglish() {
  // The language of the game stays the same, so the next translate brings the translations back.
  for (TransTxt& field : txtFields_arr) field.Show(field.enStr);
}

void Translator::DE() {
  Localisation::SetLang(Localisation::DE);
}
void Translator::SK() {
  Localisation::SetLang(Localisation::SK);
}
void Translator::ES() {
  Localisation::SetLang(Localisation::ES);
}
void Translator::FR() {
  Localisation::SetLang(Localisation::FR);
}
void Translator::IT() {
  Localisation::SetLang(Localisation::IT);
}

}  // namespace HiddenObject
