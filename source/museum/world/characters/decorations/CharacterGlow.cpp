/*
 * Draws a textured square that faces along the view axis, with an opacity that rises and falls
 * evenly over time. The base class takes the phase from the game clock alone, while the second
 * class counts from its enabling and lets a fade replace the pulse.
 */
#include "museum/world/characters/decorations/CharacterGlow.h"

#include "engine/scene/World.h"
#include "museum/world/Axes.h"
#include "museum/world/ScopeExit.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

void CharacterGlow::SetData() {
  // The texture is set on a copy, so that other users of the material keep theirs.
  materialCopy_ = material ? material->Copy() : nullptr;
  if (materialCopy_ && picture) materialCopy_->texture = picture->texture;
}

float CharacterGlow::Alpha() const {
  return AlphaAfter(GameClock().now);
}

float CharacterGlow::AlphaAfter(double pulsingSeconds) const {
  const float range = pulseRange.max - pulseRange.min;
  if (range <= 0) return pulseRange.min;
  // With a range from 0 to 1 and speed 1, the opacity is 0.5 after 0.5 seconds, 1 after 1, 0.5
  // after 1.5 and 0 after 2.
  return pulseRange.min +
         static_cast<float>(std::abs(std::remainder(pulsingSeconds * pulseSpeed, 2 * range)));
}

void CharacterGlow::Draw(MeshList& list) const {
  constexpr float kMinAlpha = 0.0001f;
  if (!materialCopy_ || Alpha() < kMinAlpha) return;
  const Mat4 place =
      MakeTransform(Self().WorldPosition() - kViewAxis * dist + offset, LookAlong(kViewAxis), scale);
  const MeshLook look{.tint = Color().WithAlpha(Alpha()),
                      .frame = picture ? AtlasFrame::Of(*picture) : AtlasFrame()};
  const Box bounds = square_->Bounds().Transformed(place);
  if (list.IsInView(bounds)) list.Add(square_, 0, materialCopy_, place, look, bounds.Centre());
}

float CharacterGlowV2::Alpha() const {
  return fadingAlpha_.value_or(AlphaAfter(GameClock().now - enabledAt_));
}

void CharacterGlowV2::OnEnable() {
  CharacterGlow::OnEnable();
  enabledAt_ = GameClock().now;
  // Otherwise the glow would keep the opacity at which its last fade ended.
  fadingAlpha_.reset();
}

Routine CharacterGlowV2::FadeOutAndDisable(Ref<CharacterGlowV2> self, float duration) {
  if (!self || !self->IsEnabled()) co_return;
  const ScopeExit end([&] {
    if (self) self->SetEnabled(false);
  });
  const auto setAlpha = [&](float alpha) {
    if (self) self->fadingAlpha_ = alpha;
  };
  const float alpha = self->Alpha();
  // An opacity of 0.4 and a duration of 2 give a fade of 0.8 seconds.
  co_await Zelbrook::Utils::Tween::Start(alpha * duration, alpha, 0.f, setAlpha, {}, Ease::Linear);
}

}  // namespace Vantorel::Museum
