/*
 * Gives a button its reactions to the pointer and its disabled look. Press and release only
 * animate scale and tint; a click plays the sound, then calls the hook for subclasses, then raises
 * the event. Both ways into the disabled state, OnCreate and SetInteractable, go through
 * UpdateSprite after `interactable` has its new value.
 */
#include "engine/canvas/Button.h"

#include "engine/canvas/CanvasMotions.h"

namespace Engine {

std::function<void(const std::string& name)> Button::playSound;

void Button::OnCreate() {
  if (interactable) return;
  UpdateSprite();
  Self().SetTint(disabledTint);
}

void Button::SetInteractable(bool newInteractable) {
  // Disabling twice must not reach UpdateSprite, which would then remember the disabled sprite as
  // the enabled one.
  if (interactable == newInteractable) return;
  interactable = newInteractable;
  UpdateSprite();
  AnimateScaleAndTint(1, interactable ? Color() : disabledTint, 0.15);
}

void Button::Click() {
  if (!interactable) return;
  if (playSound && !sound.empty()) playSound(sound);
  OnClick();
  onClick.Raise();
}

void Button::OnPress(const Pointer&) {
  if (interactable) AnimateScaleAndTint(pressedSwell, pressedTint, 0.08);
}

void Button::OnRelease(const Pointer&) {
  if (interactable) AnimateScaleAndTint(1, Color(), 0.25);
}

void Button::UpdateSprite() {
  Image* image = disabledSprite ? Self().Get<Image>() : nullptr;
  if (!image) return;
  if (!interactable) enabledSprite_ = image->sprite;
  image->SetSprite(interactable ? enabledSprite_ : disabledSprite);
}

// These animations use real time, because some buttons pause the game and with it the game's clock.
void Button::AnimateScaleAndTint(float scaleFactor, const Color& tint, double seconds) {
  // Ends the previous animations, so that a quick release doesn't compete with the press for the
  // same properties.
  scaling_.Kill();
  tinting_.Kill();
  scaling_ = ExtraScaleTo(Self(), scaleFactor, seconds)
                 .Eased(scaleFactor < 1 ? Ease::QuadEaseOut : Ease::BackEaseOut)
                 .InRealTime();
  tinting_ = TintTo(Self(), tint, seconds).InRealTime();
}

}  // namespace Engine
