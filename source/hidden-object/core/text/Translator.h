#pragma once

#include <functional>
#include <vector>

#include "engine/canvas/Text.h"

namespace HiddenObject {

// Translates all texts of a template, including hidden ones, and translates them again when the language
// changes. To use it, add { "type": "Translator" } to the root of the template. If code has changed a text,
// the code must translate it, too, and again when `onTranslationUpdated` is called.
class Translator : public Engine::Component {
 public:
  // Called when `translate` has finished.
  std::function<void()> onTranslationUpdated;

  void translate();
  // Uses the current texts as the new English originals.
  void forceTextfieldRescan();
  void resetToEnglish();

  // Change the language of the game.
  void DE();
  void SK();
  void ES();
  void FR();
  void IT();
  METHODS(translate, forceTextfieldRescan, resetToEnglish, DE, SK, ES, FR, IT)

 private:
  void OnCreate() override;
  void OnStart() override;
  void FindTextsToTranslate();
  void ReplaceTextsWithTranslations();

  struct TransTxt {
    Engine::Ref<Engine::Text> txt;
    std::string enStr, shown;

    void Show(std::string translation);
  };
  std::vector<TransTxt> txtFields_arr;
};

}  // namespace HiddenObject
