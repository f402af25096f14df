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

// Other code may fill in a blank text on this node later. That text is in English and must be translated, so
// it is stored here. Blank texts on child nodes are not translated: other code fills in names and similar
// texts there.
void Localize::UpdateEnglishTextIfBlank(Label& label) const {
  const bool isOnThisNode = &label.text->Self() == &Self();
  if (isOnThisNode && Zelbrook::Utils::Parsing::IsBlank(label.english))
    label.english = label.lastText = label.text->text;
}

}  // namespace Vantorel::Museum
