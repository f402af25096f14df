#pragma once

#include "engine/render/Sprite.h"
#include "engine/routines/Routine.h"
#include "engine/space/Drawable.h"

namespace Vantorel::Museum {

// The smallest and the largest opacity of a glow.
struct GlowRange {
  float min = 0, max = 1;
  FIELDS(min, max)
};

// A pulsing glow in front of its node. Objects of this class with the same pulseSpeed and pulseRange pulse in
// unison.
class CharacterGlow : public Engine::Drawable {
 public:
  float dist = 40;  // the glow is moved towards the camera by the offset (-dist, dist, -dist)
  Engine::Vec3 scale{1}, offset{0};
  Engine::MaterialRef material;
  Engine::SpriteRef picture;
  GlowRange pulseRange;
  float pulseSpeed = 1;
  FIELDS(dist, scale, offset, material, picture, pulseRange, pulseSpeed)

  // Must be called after `material` or `picture` has changed.
  void SetData();
  virtual float Alpha() const;
  void Draw(Engine::MeshList& list) const override;

 protected:
  float AlphaAfter(double pulsingSeconds) const;

 private:
  void OnCreate() override { SetData(); }

  Engine::MeshRef square_ = Engine::Mesh::Basic("square");
  Engine::MaterialRef materialCopy_;
};

// A glow whose pulse starts when it is enabled, and which can fade out.
class CharacterGlowV2 : public CharacterGlow {
 public:
  // Fades the glow out and then disables it. `duration` is the number of seconds for an opaque glow; a
  // fainter one takes less time.
  Engine::Routine FadeOut(float duration) { return FadeOutAndDisable(this, duration); }
  float Alpha() const override;

 private:
  void OnEnable() override;
  static Engine::Routine FadeOutAndDisable(Engine::Ref<CharacterGlowV2> self, float duration);

  double enabledAt_ = 0;
  std::optional<float> fadingAlpha_;
};

}  // namespace Vantorel::Museum
