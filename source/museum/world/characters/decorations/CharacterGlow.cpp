#include "museum/world/characters/decorations/CharacterGlow.h"

#include "engine/scene/World.h"
#include "museum/world/AtExit.h"
#include "museum/world/Axes.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

void CharacterGlow::SetData() {
  shown_ = material ? material->Copy() : nullptr;
  if (shown_ && picture) shown_->texture = picture->texture;
}

float CharacterGlow::Alpha() const {
  return PulseAfter(GameClock().now);
}

float CharacterGlow::PulseAfter(double seconds) const {
  const float range = pulseRange.max - pulseRange.min;
  if (range <= 0) return pulseRange.min;
  return pulseRange.min + static_cast<float>(std::abs(std::remainder(seconds * pulseSpeed, 2 * range)));
}

void CharacterGlow::Draw(MeshList& list) const {
  constexpr float kFaintest = 0.0001f;
  if (!shown_ || Alpha() < kFaintest) return;
  const Mat4 place =
      PlaceMatrix(Self().WorldPosition() - kViewAxis * dist + offset, LookAlong(kViewAxis), scale);
  const MeshLook look{.tint = Color().WithAlpha(Alpha()),
                      .frame = picture ? AtlasFrame::Of(*picture) : AtlasFrame()};
  const Box bounds = square_->Bounds().Transformed(place);
  if (list.IsInView(bounds)) list.Add(square_, 0, shown_, place, look, bounds.Centre());
}

float CharacterGlowV2::Alpha() const {
  return fading_.value_or(PulseAfter(GameClock().now - enabledAt_));
}

void CharacterGlowV2::OnEnable() {
  CharacterGlow::OnEnable();
  enabledAt_ = GameClock().now;
  fading_.reset();
}

Routine CharacterGlowV2::Fade(Ref<CharacterGlowV2> self, float duration) {
  if (!self || !self->IsEnabled()) co_return;
  const AtExit end([&] {
    if (self) self->SetEnabled(false);
  });
  const auto dim = [&](float alpha) {
    if (self) self->fading_ = alpha;
  };
  const float alpha = self->Alpha();
  co_await Zelbrook::Utils::Tween::Start(alpha * duration, alpha, 0.f, dim, {}, Ease::Linear);
}

}  // namespace Vantorel::Museum
