#include "hidden-object/level/boosters/PinballPowerUp.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

// Returns an animation that shakes only the booster's own node, which is invisible. In each frame,
// OnLateFrame() moves the level's picture by the same distance.
Motion PinballPowerUp::Begin(double durationSeconds) {
  AddBackgroundBehindShakingPicture();
  PlaySoundWhileActive(AudioManager::PW_SFX::PINBALL);
  return ShakePosition(Self(), durationSeconds,
                       {.strength = strength, .vibrations = 6, .randomness = 40, .fades = false});
}

// Adds a copy of the background that doesn't shake, so that no gaps appear at the edges.
void PinballPowerUp::AddBackgroundBehindShakingPicture() {
  const RawImage& background = *Scene().background;
  auto& stillNode = background.Self().Parent()->AddChild<RectNode>("StillScene");
  stillNode.MoveBehindSiblings();
  stillNode.FillParent();
  auto& picture = stillNode.Add<RawImage>();
  picture.tapTarget = false;
  picture.SetTexture(background.texture);
  picture.SetUv(background.uv);
  stillBackground_ = stillNode;
}

void PinballPowerUp::End() {
  if (stillBackground_) stillBackground_->Destroy();
}

void PinballPowerUp::OnFrame() {
  IPowerUp::OnFrame();
  layerChanges.UndoAll();
}

void PinballPowerUp::OnLateFrame() {
  RectNode& background = Scene().background->Self();
  const Vec2 offset = glm::round(Self().Position());
  layerChanges.Shift(background, offset * background.Scale());
  for (const Ref<Findable>& item : ItemsToFind()) {
    if (item->Self().Parent() == &background) layerChanges.Shift(item->Self(), -offset);
  }
}

}  // namespace HiddenObject
