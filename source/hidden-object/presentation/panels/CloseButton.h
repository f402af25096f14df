#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// A close button with a cross. It slides into the top right corner of the screen shortly after its panel has
// appeared. Its template is "hidden-object/panels/close-button".
class CloseButton : public Engine::Widget {
 public:
  Engine::Ref<Engine::Graphic> label;
  Action onClicked;
  FIELDS(label)

  void Disable();
  void AnimateOut();

 private:
  void OnCreate() override;
  void OnStart() override;

  Engine::Vec2 restingPos_{0, 0}, startingPos_{0, 0};
  Engine::Motion moveTween_, fadeTween_;
};

}  // namespace HiddenObject
