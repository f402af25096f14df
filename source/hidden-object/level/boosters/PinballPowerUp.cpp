#include "hidden-object/level/boosters/PinballPowerUp.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

// What is shaken is this empty node, and the scene follows it.
Motion PinballPowerUp::Begin(double seconds) {
  PlayAlong(AudioManager::PW_SFX::PINBALL);
  return ShakePosition(Self(), seconds,
                       {.strength = strength, .vibrations = 6, .randomness = 40, .fades = false});
}

void PinballPowerUp::OnFrame() {
  IPowerUp::OnFrame();
  guard.Restore();
}

void PinballPowerUp::OnLateFrame() {
  RectNode& background = Scene().background->Self();
  const Vec2 offset = glm::round(Self().Position());
  guard.Shift(background, offset * background.Scale());
  for (const Ref<Findable>& item : ItemsToFind()) {
    if (item->Self().Parent() == &background) guard.Shift(item->Self(), -offset);
  }
}

}  // namespace HiddenObject
