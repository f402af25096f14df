#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Input.h"
#include "engine/motion/Motion.h"
#include "engine/render/Sprite.h"

namespace Engine {

class Image;

// Raises onClick when it is pressed and released. It gives way under the finger, and looks dull while it
// can't be used.
class Button : public Widget, public PressListener {
 public:
  bool interactable = true;
  Event<> onClick;
  std::string sound;  // played at every click
  float pressedSwell = 0.94f;
  Color pressedTint{0.88f, 0.88f, 0.88f, 1}, disabledTint{0.75f, 0.75f, 0.75f, 1};
  SpriteRef disabledSprite;  // takes the place of the button's own image
  FIELDS(interactable, onClick, sound, pressedSwell, pressedTint, disabledTint, disabledSprite)
  METHODS(Click)

  void SetInteractable(bool interactable);
  // What a tap does.
  void Click();

  // Plays the sounds of all buttons by their names; the game sets it.
  static std::function<void(const std::string& name)> playSound;

 protected:
  void OnCreate() override;
  void OnPress(const Pointer&) override;
  void OnRelease(const Pointer&) override;
  void OnTap(const Pointer&) override { Click(); }

  // For buttons that do more than raise onClick; comes before it.
  virtual void OnClick() {}

 private:
  void ShowSprite();
  void ChangeLook(float swell, const Color& tint, double seconds);

  SpriteRef enabledSprite_;
  Motion swelling_, tinting_;
};

}  // namespace Engine
