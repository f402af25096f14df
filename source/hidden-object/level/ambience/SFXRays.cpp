#include "hidden-object/level/ambience/SFXRays.h"

#include "engine/motion/Motion.h"
#include "hidden-object/level/ambience/RayLight.h"

namespace HiddenObject::sfx {

using namespace Engine;

void SFXRays::Show(const std::string& lightOrigin) {
  const std::string place = lightOrigin.empty()    ? "Top Left"
                            : lightOrigin == "Top" ? "Top Middle"
                                                   : lightOrigin;
  for (Node* group : Self().Children()) {
    group->SetActive(group->name == place);
    if (group->name != place) continue;
    group->Children()[0]->Get<RayLight>()->Shine(minAlpha, maxAlpha, duration, delay1);
    AfterRealTime(delayBetweenRays, [this, ray2 = Ref(group->Children()[1]->Get<RayLight>())] {
      ray2->Shine(minAlpha, maxAlpha, duration, delay2);
    });
  }
}

}  // namespace HiddenObject::sfx
