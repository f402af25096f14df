#include "app/gallery/Sheet.h"

#include "engine/canvas/CanvasMotions.h"

namespace App {

using namespace Engine;

void Sheet::Say(std::string what) {
  line->SetPlainText(std::move(what));  // it may hold what players have typed
  AlphaTo(*line, 1, 0.3).From(0);
}

}  // namespace App
