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
  for (auto& [text, english, shown] : labels_) {
    if (!text) continue;
    // If the text on this node was blank when the node was created, other code has set an English text later,
    // which is translated. Blank texts on child nodes are not translated, because other code fills them, for
    // example with a name.
    if (&text->Self() == &Self() && Zelbrook::Utils::Parsing::IsBlank(english)) english = shown = text->text;
    if (text->text != shown) continue;
    shown = Localized(english);
    text->SetText(shown);
  }
}

}  // namespace Vantorel::Museum
