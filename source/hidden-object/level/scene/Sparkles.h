#pragma once

#include "engine/canvas/Particles.h"
#include "engine/scene/Template.h"

namespace HiddenObject {

// Shows a particle effect at a position on the screen. It is a copy of the template `path`, and is destroyed
// when its last particle has disappeared.
inline Engine::Particles& AddSparkles(const std::string& path, Engine::RectNode& layer,
                                      Engine::Vec2 onScreen) {
  auto& sparkles = Engine::Template::Load(path)->Copy<Engine::Particles>(layer);
  sparkles.Self().SetScreenPosition(onScreen);
  sparkles.onFinished.Subscribe(sparkles, [&sparkles] { sparkles.Self().Destroy(); });
  return sparkles;
}

}  // namespace HiddenObject
