#pragma once

#include "engine/canvas/Text.h"

namespace App {

// The frame around a page of the gallery, which demonstrates the user interface. It has a title and a line of
// text that tells what has just happened.
class Sheet : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> title, line;
  Engine::Ref<Engine::RectNode> content;
  FIELDS(title, line, content)

  void Say(std::string shownText);
  METHODS(Say)

  // Returns the sheet that contains the widget.
  static Sheet& FindSheetAround(const Engine::Widget& widget) { return *widget.Self().GetInParents<Sheet>(); }
};

}  // namespace App
