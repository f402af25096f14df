/*
 * Picks the pair of rays for one light origin, switches the other pairs off and starts both rays
 * of the chosen pair, the second one later.
 */
#include "hidden-object/level/ambience/SFXRays.h"

#include "engine/motion/Motion.h"
#include "hidden-object/level/ambience/RayLight.h"

namespace HiddenObject::sfx {

using namespace Engine;

void SFXRays::Show(const std::string& nameOfLightOrigin) {
  std::string originName = nameOfLightOrigin;
  // Two spellings are translated: an empty name and "Top". Other names must equal a child's name
  // exactly, or all children are hidden.
  if (nameOfLightOrigin.empty()) originName = "Top Left";
  if (nameOfLightOrigin == "Top") originName = "Top Middle";
  for (Node* rays : Self().Children()) {
    const bool isVisible = rays->name == originName;
    rays->SetActive(isVisible);
    if (isVisible) AnimateBothLightRays(*rays);
  }
}

void SFXRays::AnimateBothLightRays(const Node& pairOfRays) {
  const Ref firstRay(pairOfRays.Children()[0]->Get<RayLight>());
  const Ref secondRay(pairOfRays.Children()[1]->Get<RayLight>());
  firstRay->Shine(minAlpha, maxAlpha, duration, delay1);
  AfterRealTime(delayBetweenRays,
                [this, secondRay] { secondRay->Shine(minAlpha, maxAlpha, duration, delay2); });
}

}  // namespace HiddenObject::sfx
