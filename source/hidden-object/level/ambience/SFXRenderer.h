#pragma once

#include "engine/canvas/Particles.h"
#include "hidden-object/level/ambience/EmitterPlan.h"
#include "hidden-object/level/boosters/LayerGuard.h"

namespace HiddenObject::sfx {

// Draws the ambient effect that the level's record names over the scene: snow, fog, rays of light, ...
class SFXRenderer : public Engine::Widget {
 public:
  // The lists of the designers' tool. The record has blanks for the underscores.
  // clang-format off
  enum class SFX_TYPE_STR { Snow, Embers, Rain, Dust, Leaves, Fireflies, Fog, Clouds, Smoke, Sparkles, Golden_Sparkles,
                            Rays, Butterflies };
  enum class SFX_OPTION_STR { None, Top, Bottom, Full, Top_Left, Top_Middle, Top_Right, Left, Right };
  // clang-format on

  // Covers the effects of a scene, and flips with that scene by itself.
  static SFXRenderer& CreateOver(Engine::RectNode& effects);

  // Anew, from what the record says now.
  void RenderFromSFXPanel();
  void destroyCurrentSFX();
  // Effects that look the same either way round take no notice.
  void FlipHorizontal() { Mirror({-1, 1}); }
  void FlipVertical() { Mirror({1, -1}); }

  // Spare, for designers: nothing calls these at present.
  void TestSFX(SFX_TYPE_STR effect, SFX_OPTION_STR option, bool blackOutScene);
  void moveSFX2Front() { Self().MoveToEnd(); }
  void setPos(float x, float y);

 private:
  void OnStart() override;

  void Fit(Engine::Particles& particles) const;
  void Mirror(Engine::Vec2 scale);
  void BlackOut(bool grey);
  Engine::Routine WatchFrameRate();

  EmitterPlan plan_;
  Engine::Ref<Engine::RectNode> effect_;
  LayerGuard blackOut_;
};
ENUM_NAMES(SFXRenderer::SFX_TYPE_STR, Snow, Embers, Rain, Dust, Leaves, Fireflies, Fog, Clouds, Smoke,
           Sparkles, Golden_Sparkles, Rays, Butterflies)
ENUM_NAMES(SFXRenderer::SFX_OPTION_STR, None, Top, Bottom, Full, Top_Left, Top_Middle, Top_Right, Left, Right)

}  // namespace HiddenObject::sfx
