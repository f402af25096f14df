#pragma once

#include <string>

#include "engine/base/Maths.h"

namespace HiddenObject::sfx {

enum class SFX_TYPE {
  NONE,
  DEFAULT,
  RAYS,
  SNOW,
  EMBERS,
  RAIN,
  DUST,
  LEAVES,
  BUTTERFLIES,
  FIREFLIES,
  CLOUDS,
  FOG,
  SMOKE,
  SMOKE_TOP,
  SMOKE_BOT,
  SMOKE_FULL,
  RAY_TL,
  RAY_TM,
  RAY_TR,
  SPARKLES,
  GOLDEN_SPARKLES,
};

enum class DIR { LR, RL };

// Describes the ambient effect of a level, such as snow, and the area in which its particles appear. This
// area is in pixels, measured from the middle of the level's picture; y points up.
struct VisualEffectSettings {
  // Returns the settings for the effect with the name `sfx`. Its type is NONE if the name is unknown.
  static VisualEffectSettings ForEffect(const std::string& sfx, const std::string& sfxOption, DIR direction,
                                        Engine::Vec2 sceneSize);

  SFX_TYPE sfxType = SFX_TYPE::NONE;
  std::string templateName;
  Engine::Vec2 size{0, 0}, position{0, 0};
  bool reversed = false;  // true if the particles drift in the opposite direction of those in the template
  float rate = 0;         // particles per second; 0 keeps the template's rate
  bool fpsCheckOn = false;
};

}  // namespace HiddenObject::sfx
