/*
 * Turns pointer positions and given numbers into a value within the slider's range, and places the
 * knob and the fill to match.
 */
#include "engine/canvas/Slider.h"

namespace Engine {

void Slider::SetValue(float newValue) {
  const float before = value;
  SetWithoutEvent(newValue);
  if (value != before) onChange.Raise(value);
}

void Slider::SetWithoutEvent(float newValue) {
  // The upper limit is never below min, as std::clamp requires; with min 5 and max 2, the value is
  // 5.
  value = std::clamp(wholeNumbers ? std::nearbyint(newValue) : newValue, min, std::max(min, max));
  const float fraction = max > min ? (value - min) / (max - min) : 0;
  if (knob) knob->SetAnchor({fraction, 0.5f});
  if (fill) fill->SetAnchors(fill->AnchorMin(), {fraction, fill->AnchorMax().y});
}

void Slider::SetValueFromPointer(const Pointer& pointer) {
  const RectNode* trackNode = knob ? knob->ParentRect() : &Self();
  const Rect track = trackNode->LocalRect();
  if (track.width > 0)
    SetValue(Mix(min, max, (trackNode->FromScreen(pointer.position).x - track.x) / track.width));
}

}  // namespace Engine
