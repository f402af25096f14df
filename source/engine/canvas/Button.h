#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Input.h"
#include "engine/motion/Motion.h"
#include "engine/render/Sprite.h"

namespace Engine {

class Image;

// A button that raises onClick when the player has pressed and released it. It gets smaller while it is
// pressed, and grey while it is disabled.
class Button : public Widget, public PressListener {
 public:
  bool interactable = true;
  Event<> onClick;
  std::string sound;  // the name of the sound that is played at every click
  float pressedSwell = 0.94f;
  Color pressedTint{0.88f, 0.88f, 0.88f, 1}, disabledTint{0.75f, 0.75f, 0.75f, 1};
  SpriteRef disabledSprite;  // replaces the sprite of the Image on the same node while the button is disabled
  FIELDS(interactable, onClick, sound, pressedSwell, pressedTint, disabledTint, disabledSprite)
  METHODS(Click)

  void SetInteractable(bool interactable);
  // Does the same as a tap on the button.
  void Click();

  // Plays the sound with this name. The game sets this function, and all buttons use it.
  static std::function<void(const std::string& name)> playSound;

 protected:
  void OnCreate() override;
  void OnPress(const Pointer&) override;
  void OnRelease(const Pointer&) override;
  void OnTap(const Pointer&) override { Click(); }

  // Called at each click, before onClick is raised. Subclasses can override it.
  virtual void OnClick() {}

 private:
  void UpdateSprite();
  void AnimateScaleAndTint(float scaleFactor, const Color& tint, double seconds);

  SpriteRef enabledSprite_;
  Motion scaling_, tinting_;
};

}  // namespace Engine
