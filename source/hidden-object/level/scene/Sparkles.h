#pragma once

#include "engine/canvas/Particles.h"
#include "engine/scene/Template.h"

namespace HiddenObject {

// A copy of a particle template at a place on the screen, which removes itself with its last particle.
inline Engine::Particles& AddSparkles(const std::string& path, Engine::RectNode& layer,
                                      Engine::Vec2 onScreen) {
  auto& sparkles = Engine::Template::Load(path)->Copy<Engine::Particles>(layer);
  sparkles.Self().SetScreenPosition(onScreen);
  sparkles.onFinished.Subscribe(sparkles, [&sparkles] { sparkles.Self().Destroy(); });
  return sparkles;
}

}  // namespace HiddenObject
