#pragma once

#include "engine/canvas/Text.h"

namespace App {

// The paper that carries a page of the gallery. Its line tells the player what has just happened.
class Sheet : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> title, line;
  Engine::Ref<Engine::RectNode> content;
  FIELDS(title, line, content)

  void Say(std::string what);
  METHODS(Say)

  // The sheet that a widget lies on.
  static Sheet& Under(const Engine::Widget& widget) { return *widget.Self().GetInParents<Sheet>(); }
};

}  // namespace App
