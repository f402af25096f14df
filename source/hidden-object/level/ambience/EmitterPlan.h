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

// Which effect a level's record asks for, and where its particles are born: in pixels from the scene's
// middle, y upwards.
struct EmitterPlan {
  // NONE for a name that is not known.
  static EmitterPlan For(const std::string& sfx, const std::string& sfxOption, DIR direction,
                         Engine::Vec2 sceneSize);

  SFX_TYPE sfxType = SFX_TYPE::NONE;
  std::string templateName;
  Engine::Vec2 size{0, 0}, position{0, 0};
  bool reversed = false;  // it drifts the other way than its template
  float rate = 0;         // 0 leaves the template's
  bool fpsCheckOn = false;
};

}  // namespace HiddenObject::sfx
