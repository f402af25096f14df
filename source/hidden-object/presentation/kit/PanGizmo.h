#pragma once

#include "engine/input/Input.h"

namespace HiddenObject {

// A hand that shows for a moment how to drag across the scene: "hidden-object/widgets/pan-gizmo".
class PanGizmo : public Engine::Widget, public Engine::PressListener {
 public:
  Engine::Ref<Engine::RectNode> hand;
  double delayBySeconds = 2;
  bool baseMechanicTut = false;  // it then sits higher
  FIELDS(hand, delayBySeconds, baseMechanicTut)

  void hide();

 private:
  void OnStart() override;
  void OnPress(const Engine::Pointer&) override { hide(); }

  bool hidding_ = false;
};

}  // namespace HiddenObject
