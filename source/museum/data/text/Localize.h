#pragma once

#include "engine/canvas/Text.h"

namespace Vantorel::Museum {

// Translates the text on this node and all texts below it, also when the language changes. If other code has
// changed a text, that text is no longer translated.
class Localize : public Engine::Component {
 private:
  void OnCreate() override;
  void OnEnable() override;
  void OnStart() override { TranslateLabels(); }
  void OnDisable() override { languageSubscription_.End(); }

  struct Label {
    Engine::Ref<Engine::Text> text;
    std::string english;
    std::string lastText;  // the text that this component has set last, or the original text
  };

  void TranslateLabels();
  void UpdateEnglishTextIfBlank(Label& label) const;

  std::vector<Label> labels_;
  Engine::Subscription languageSubscription_;
};

}  // namespace Vantorel::Museum
