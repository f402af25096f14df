#include "hidden-object/level/ambience/VisualEffectSettings.h"

#include <optional>

namespace HiddenObject::sfx {

using namespace Engine;

namespace {

enum class PS_SIZE_TYPE { FULL, WID_QUARTER_HEI, HEI_QUARTER_WID };
enum class PS_POS { CENTER, TOP, TOP_OUT, BOT, BOT_OUT, SIDE };

struct Effect {
  const char* name;
  const char* templateName;
  SFX_TYPE type;
  // Size and place of the area with particles. If one of them is nullopt, it depends on the setting
  // `sfxOption` of the level, for example "Top".
  std::optional<PS_SIZE_TYPE> size = {};
  std::optional<PS_POS> pos = {};
};

using enum SFX_TYPE;
using enum PS_SIZE_TYPE;
using enum PS_POS;

constexpr Effect kEffects[] = {
    {"Fog", "fog", FOG},
    {"Smoke", "smoke", SMOKE},
    {"Clouds", "clouds", CLOUDS},
    {"Snow", "snow", SNOW, WID_QUARTER_HEI, TOP_OUT},
    {"Rain", "rain", RAIN, WID_QUARTER_HEI, TOP_OUT},
    {"Leaves", "leaves", LEAVES, WID_QUARTER_HEI, TOP_OUT},
    {"Embers", "embers", EMBERS, WID_QUARTER_HEI, BOT_OUT},
    {"Butterflies", "butterflies", BUTTERFLIES, HEI_QUARTER_WID, SIDE},
    {"Dust", "dust", DUST},
    {"Fireflies", "fireflies", FIREFLIES},
    {"Sparkles", "sparkles", SPARKLES, FULL},
    {"Golden Sparkles", "golden-sparkles", GOLDEN_SPARKLES, FULL},
    {"Rays", "rays", RAYS},
};

// The three functions below return how far the centre of the area with particles (the emitter) is above the
// centre of the scene.
float OffsetAcrossSceneTop(float sceneHeight, float emitterHeight) {
  // The emitter's upper edge is a little above the scene's upper edge, which is at 0.5f * sceneHeight.
  const float upperEdge = 0.6f * sceneHeight;
  const float halfEmitter = 0.5f * emitterHeight;
  return upperEdge - halfEmitter;
}

float OffsetAcrossSceneBottom(float sceneHeight, float emitterHeight) {
  const float sceneBottom = -0.5f * sceneHeight;
  const float lessThanHalfEmitter = 0.4f * emitterHeight;
  return sceneBottom + lessThanHalfEmitter;
}

// With TOP and BOT, the emitter lies across an edge of the scene. With TOP_OUT and BOT_OUT, the whole emitter
// is outside.
float VerticalEmitterOffset(PS_POS emitterPosition, float sceneHeight, float emitterHeight) {
  const float sceneTop = 0.5f * sceneHeight, sceneBottom = -sceneTop;
  const float halfEmitter = 0.5f * emitterHeight;
  if (emitterPosition == TOP) return OffsetAcrossSceneTop(sceneHeight, emitterHeight);
  if (emitterPosition == TOP_OUT) return sceneTop + halfEmitter;
  if (emitterPosition == BOT) return OffsetAcrossSceneBottom(sceneHeight, emitterHeight);
  if (emitterPosition == BOT_OUT) return sceneBottom - halfEmitter;
  return 0;
}

Vec2 EmitterSize(PS_SIZE_TYPE type, Vec2 scene) {
  constexpr float kHeightOfStrip = 0.18f, kWidthOfColumn = 0.2f;
  switch (type) {
    case WID_QUARTER_HEI:
      return {scene.x, scene.y * kHeightOfStrip};
    case HEI_QUARTER_WID:
      return {scene.x * kWidthOfColumn, scene.y};
    default:
      return scene;
  }
}

void PlaceFogOrSmoke(VisualEffectSettings& settings, PS_POS pos, bool coversWholeScene, float startX,
                     float sceneHeight) {
  settings.position.x = startX;
  settings.fpsCheckOn = coversWholeScene;
  if (coversWholeScene) return;
  constexpr float kParticlesPerSecond = 5;
  settings.rate = kParticlesPerSecond;
  const float distanceFromSceneCentre = 0.5f * (sceneHeight - settings.size.y);
  settings.position.y = pos == TOP ? distanceFromSceneCentre : -distanceFromSceneCentre;
}

}  // namespace

VisualEffectSettings VisualEffectSettings::ForEffect(const std::string& sfx, const std::string& sfxOption,
                                                     DIR direction, Vec2 scene) {
  const auto effect = std::ranges::find_if(kEffects, [&](const Effect& known) { return sfx == known.name; });
  if (effect == std::end(kEffects)) return {};
  const PS_POS optionPos = sfxOption == "Top" ? TOP : sfxOption == "Bottom" ? BOT : CENTER;
  const PS_POS pos = effect->pos.value_or(optionPos);
  const PS_SIZE_TYPE size = effect->size.value_or(optionPos == CENTER ? FULL : WID_QUARTER_HEI);
  const bool isLeftToRight = direction == DIR::LR;
  const float startSide = isLeftToRight ? -1 : 1;

  VisualEffectSettings settings{effect->type, effect->templateName};
  settings.size = EmitterSize(size, scene);
  settings.position.y = VerticalEmitterOffset(pos, scene.y, settings.size.y);
  if (effect->type == BUTTERFLIES) {
    settings.position.x = startSide * 0.5f * (scene.x + settings.size.x);
    settings.reversed = isLeftToRight;
  } else if (effect->type == CLOUDS) {
    settings.position.x = startSide * 1.3f * scene.x;
    settings.reversed = !isLeftToRight;
  } else if (effect->type == FOG || effect->type == SMOKE) {
    const float startX = (effect->type == FOG ? startSide : -startSide) * scene.x;
    settings.reversed = !isLeftToRight;
    const bool coversWholeScene = size == FULL;
    PlaceFogOrSmoke(settings, pos, coversWholeScene, startX, scene.y);
  }
  return settings;
}

}  // namespace HiddenObject::sfx
