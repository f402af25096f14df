#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace HiddenObject {

// One of the two ways on from a level's end.
class LevelCompleteButton : public Engine::Widget {
 public:
  enum class TYPE { HOME, PLAY };

  Engine::Ref<Engine::Button> btn;
  Engine::Ref<Engine::Text> txt;
  FIELDS(btn, txt)

  void render(TYPE type, bool isGameComplete);
  void ShowInactive();
  const std::string& text() const { return txt->text; }
  void SetText(std::string text) { txt->SetText(std::move(text)); }
};

}  // namespace HiddenObject
