#pragma once

#include "engine/canvas/Particles.h"
#include "hidden-object/level/ambience/VisualEffectSettings.h"
#include "hidden-object/level/boosters/UndoableLayerChanges.h"

namespace HiddenObject {
class SceneView;
}

namespace HiddenObject::sfx {

// Draws an ambient effect, such as snow, fog or rays of light, over the picture of a level. The level's
// configuration names the effect.
class SFXRenderer : public Engine::Widget {
 public:
  // The effects and options that designers can choose from. In the level's configuration, their names have
  // spaces in place of underscores.
  // clang-format off
  enum class SFX_TYPE_STR { Snow, Embers, Rain, Dust, Leaves, Fireflies, Fog, Clouds, Smoke, Sparkles, Golden_Sparkles,
                            Rays, Butterflies };
  enum class SFX_OPTION_STR { None, Top, Bottom, Full, Top_Left, Top_Middle, Top_Right, Left, Right };
  // clang-format on

  // Creates a renderer that fills the effects layer of a level's picture. When the picture is flipped, the
  // effect is flipped, too.
  static SFXRenderer& CreateOn(Engine::RectNode& visualEffectsLayer);

  // Removes the current effect, and creates the one that the level's configuration names now.
  void RenderFromSFXPanel();
  void destroyCurrentSFX();
  // These functions ignore effects that look the same when they are flipped, such as dust.
  void FlipHorizontal() { MirrorVisualEffect({-1, 1}); }
  void FlipVertical() { MirrorVisualEffect({1, -1}); }

  // Spare, for designers: not called by the game, but code outside this repository may need these functions.
  void TestSFX(SFX_TYPE_STR visualEffect, SFX_OPTION_STR placeInPicture, bool hidesBackground);
  void moveSFX2Front() { Self().MoveInFrontOfSiblings(); }
  void setPos(float particlesX, float particlesY);

 private:
  void OnStart() override;

  void FlipVisualEffectTogetherWith(SceneView& levelPicture);
  void CreateVisualEffect();
  // Sets `nameOfLightOrigin` to its default value if it is empty.
  void ShowLightRays(std::string& nameOfLightOrigin);

  void ConfigureParticles(Engine::Particles& particles) const;
  void MirrorVisualEffect(Engine::Vec2 mirrorScale);
  void ReplaceBackgroundWithColor(const Engine::Color& color);
  Engine::Routine ReduceParticlesWhileFrameRateIsLow();

  VisualEffectSettings visualEffectSettings_;
  Engine::Ref<Engine::RectNode> visualEffect_;
  UndoableLayerChanges blackOut_;
};
ENUM_NAMES(SFXRenderer::SFX_TYPE_STR, Snow, Embers, Rain, Dust, Leaves, Fireflies, Fog, Clouds, Smoke,
           Sparkles, Golden_Sparkles, Rays, Butterflies)
ENUM_NAMES(SFXRenderer::SFX_OPTION_STR, None, Top, Bottom, Full, Top_Left, Top_Middle, Top_Right, Left, Right)

}  // namespace HiddenObject::sfx
