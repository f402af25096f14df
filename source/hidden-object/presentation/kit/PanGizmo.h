#pragma once

#include "engine/input/Input.h"

namespace HiddenObject {

// An animated hand that shows the player how to drag the picture of a level. Its template is
// "hidden-object/widgets/pan-gizmo".
class PanGizmo : public Engine::Widget, public Engine::PressListener {
 public:
  Engine::Ref<Engine::RectNode> hand;
  double delayBySeconds = 2;
  bool baseMechanicTut = false;  // used by the first tutorial: the hand is placed higher
  FIELDS(hand, delayBySeconds, baseMechanicTut)

  void hide();

 private:
  void OnStart() override;
  void OnPress(const Engine::Pointer&) override { hide(); }

  bool isHiding_ = false;
};

}  // namespace HiddenObject
