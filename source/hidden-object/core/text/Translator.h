#pragma once

#include <functional>
#include <vector>

#include "engine/canvas/Text.h"

namespace HiddenObject {

// Put { "type": "Translator" } on the root of a template, and all texts written in it follow the language,
// hidden ones too. A text that code has changed since is left alone: that code translates it, and does so
// again in `onTranslationUpdated`.
class Translator : public Engine::Component {
 public:
  // Runs after each pass.
  std::function<void()> onTranslationUpdated;

  void translate();
  // Takes what the texts say now as their English.
  void forceTextfieldRescan();
  void resetToEnglish();

  // Switch the game's language.
  void DE();
  void SK();
  void ES();
  void FR();
  void IT();
  METHODS(translate, forceTextfieldRescan, resetToEnglish, DE, SK, ES, FR, IT)

 private:
  struct TransTxt {
    Engine::Ref<Engine::Text> txt;
    std::string enStr, shown;

    void Show(std::string text);
  };

  void OnCreate() override;
  void OnStart() override;
  void Collect();
  void WriteTexts();

  std::vector<TransTxt> txtFields_arr;
};

}  // namespace HiddenObject
