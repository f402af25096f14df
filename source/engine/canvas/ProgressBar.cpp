/*
 * Clamps the fraction and stretches `fill` to it by its right anchor, hiding it at 0.
 */
#include "engine/canvas/ProgressBar.h"

namespace Engine {

void ProgressBar::SetValue(float newValue) {
  value = std::clamp(newValue, 0.f, 1.f);
  if (!fill) return;
  fill->SetAnchors(fill->AnchorMin(), {value, fill->AnchorMax().y});
  fill->SetActive(value > 0);
}

}  // namespace Engine
