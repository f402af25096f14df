#pragma once

#include "engine/canvas/Text.h"

namespace HiddenObject {

// Changes the colour of a text to a light one while a tutorial shows the text in front of its dark backdrop.
class TutorialHelper : public Engine::Component {
 public:
  static constexpr Engine::Color lightCol{1, 0.95f, 0.78f, 1};

  Engine::Ref<Engine::Text> txt;
  FIELDS(txt)

  void ToggleTutorialColor(bool isTextInFrontOfDarkBackdrop) {
    txt->SetColor(isTextInFrontOfDarkBackdrop ? lightCol : origColor_);
  }

 private:
  void OnCreate() override { origColor_ = txt->color; }

  Engine::Color origColor_;
};

}  // namespace HiddenObject
