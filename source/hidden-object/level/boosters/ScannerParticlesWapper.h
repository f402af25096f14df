#pragma once

#include "engine/canvas/Particles.h"
#include "hidden-object/level/scene/Findable.h"
#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject {

// Sparkles that the scanner booster leaves on an item for a few seconds.
class ScannerParticlesWapper : public Engine::Widget {
 public:
  Engine::Ref<Engine::Particles> particles;
  double sparkleDuration = 6.5;
  FIELDS(particles, sparkleDuration)

  static void ShowSparklesOver(Findable& item, SceneView& scene);

 private:
  void CoverScannedItemWithSparkles(const Engine::Rect& areaInScene);
};

}  // namespace HiddenObject
