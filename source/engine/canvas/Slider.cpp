#include "engine/canvas/Slider.h"

namespace Engine {

void Slider::SetValue(float newValue) {
  const float before = value;
  SetSilently(newValue);
  if (value != before) onChange.Raise(value);
}

void Slider::SetSilently(float newValue) {
  value = std::clamp(wholeNumbers ? std::nearbyint(newValue) : newValue, min, std::max(min, max));
  const float share = max > min ? (value - min) / (max - min) : 0;
  if (knob) knob->SetAnchor({share, 0.5f});
  if (fill) fill->SetAnchors(fill->AnchorMin(), {share, fill->AnchorMax().y});
}

void Slider::Follow(const Pointer& pointer) {
  const RectNode* path = knob ? knob->ParentRect() : &Self();
  const Rect reach = path->LocalRect();
  if (reach.width > 0)
    SetValue(Mix(min, max, (path->FromScreen(pointer.position).x - reach.x) / reach.width));
}

}  // namespace Engine
