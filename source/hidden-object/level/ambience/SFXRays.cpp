#include "hidden-object/level/ambience/SFXRays.h"

#include "engine/motion/Motion.h"
#include "hidden-object/level/ambience/RayLight.h"

namespace HiddenObject::sfx {

using namespace Engine;

void SFXRays::Show(const std::string& nameOfLightOrigin) {
  std::string originName = nameOfLightOrigin;
  if (nameOfLightOrigin.empty()) originName = "Top Left";
  if (nameOfLightOrigin == "Top") originName = "Top Middle";
  for (Node* rays : Self().Children()) {
    const bool isVisible = rays->name == originName;
    rays->SetActive(isVisible);
    if (isVisible) AnimateBothRays(*rays);
  }
}

void SFXRays::AnimateBothRays(const Node& rays) {
  const Ref firstRay(rays.Children()[0]->Get<RayLight>()), secondRay(rays.Children()[1]->Get<RayLight>());
  firstRay->Shine(minAlpha, maxAlpha, duration, delay1);
  AfterRealTime(delayBetweenRays,
                [this, secondRay] { secondRay->Shine(minAlpha, maxAlpha, duration, delay2); });
}

}  // namespace HiddenObject::sfx
