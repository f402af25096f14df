#include "museum/data/text/Localize.h"

#include "museum/data/text/Localization.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using Engine::Text;

void Localize::OnCreate() {
  std::vector<Text*> found;
  Self().GetAllInChildren(found);
  for (Text* text : found) labels_.push_back({text, text->text, text->text});
}

void Localize::OnEnable() {
  languageSubscription_ =
      LocalizationManager::LocaleChanged().Subscribe([this](const std::string&) { TranslateLabels(); });
  TranslateLabels();
}

void Localize::TranslateLabels() {
  for (Label& label : labels_) {
    if (!label.text) continue;
    UpdateEnglishTextIfBlank(label);
    const bool hasOtherCodeChangedText = label.text->text != label.lastText;
    if (hasOtherCodeChangedText) continue;
    label.lastText = Localized(label.english);
    label.text->SetText(label.lastText);
  }
}

// If the label was blank until now, its present text becomes the English text to translate. This is done only
// for the label on this node. In blank labels on child nodes, other code shows names and similar texts, which
// must not be translated.
void Localize::UpdateEnglishTextIfBlank(Label& label) const {
  const bool isOnThisNode = &label.text->Self() == &Self();
  if (isOnThisNode && Zelbrook::Utils::Parsing::IsBlank(label.english))
    label.english = label.lastText = label.text->text;
}

}  // namespace Vantorel::Museum
