#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace HiddenObject {

// A button on the result panel that leads to the museum, to the next level, or to another attempt.
class LevelCompleteButton : public Engine::Widget {
 public:
  enum class TYPE { HOME, PLAY };

  Engine::Ref<Engine::Button> btn;
  Engine::Ref<Engine::Text> txt;
  FIELDS(btn, txt)

  void render(TYPE buttonType, bool isLevelComplete);
  void ShowInactive();
  const std::string& text() const { return txt->text; }
  void SetText(std::string text) { txt->SetText(std::move(text)); }
};

}  // namespace HiddenObject
