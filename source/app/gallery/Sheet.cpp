#include "app/gallery/Sheet.h"

#include "engine/canvas/CanvasMotions.h"

namespace App {

using namespace Engine;

void Sheet::Say(std::string shownText) {
  line->SetPlainText(
      std::move(shownText));  // plain text, because it can contain a name that the player has typed
  AlphaTo(*line, 1, 0.3).From(0);
}

}  // namespace App
