#pragma once

#include <functional>

#include "engine/canvas/Button.h"

namespace HiddenObject {

// A switch with a picture for each of its two states: "hidden-object/widgets/toggle".
class ToggleButton : public Engine::Widget {
 public:
  Engine::Ref<Engine::Button> btn;
  Engine::Ref<Engine::Node> onState, offState;
  FIELDS(btn, onState, offState)

  // Its owner sets both before its first frame.
  bool isOn = false;
  std::function<void(bool)> onToggle;

  void toggle();
  // These tell nobody.
  void setState();
  void switchOn();
  void switchOff();

 private:
  void OnStart() override;
};

}  // namespace HiddenObject
