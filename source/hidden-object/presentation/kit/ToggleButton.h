#pragma once

#include <functional>

#include "engine/canvas/Button.h"

namespace HiddenObject {

// A switch with one picture for "on" and one for "off". Its template is "hidden-object/widgets/toggle".
class ToggleButton : public Engine::Widget {
 public:
  Engine::Ref<Engine::Button> btn;
  Engine::Ref<Engine::Node> onState, offState;
  FIELDS(btn, onState, offState)

  // The owner of the switch sets both fields before the first frame.
  bool isOn = false;
  std::function<void(bool)> onToggle;

  void toggle();
  // These functions do not call `onToggle`.
  void setState();
  void switchOn();
  void switchOff();

 private:
  void OnStart() override;
};

}  // namespace HiddenObject
