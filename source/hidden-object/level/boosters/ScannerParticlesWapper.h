#pragma once

#include "engine/canvas/Particles.h"
#include "hidden-object/level/scene/Findable.h"
#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject {

// The sparkles that stay for a while on an item that the scanner has passed.
class ScannerParticlesWapper : public Engine::Widget {
 public:
  Engine::Ref<Engine::Particles> particles;
  double sparkleDuration = 6.5;
  FIELDS(particles, sparkleDuration)

  static void ShowOver(Findable& item, SceneView& scene);

 private:
  void Cover(const Engine::Rect& inScene);
};

}  // namespace HiddenObject
