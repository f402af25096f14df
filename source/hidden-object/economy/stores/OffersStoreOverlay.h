#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "hidden-object/economy/rewards/TimedOverlay.h"

namespace HiddenObject {

// Shows the special offer that the player has just bought. JSON template:
// "hidden-object/stores/offer-overlay".
class OffersStoreOverlay : public TimedOverlay {
 public:
  OffersStoreOverlay() : TimedOverlay(Sound::WHEEL, 3) {}

  Engine::Ref<Engine::Text> rewardName_txt, rewardDetail_txt;
  Engine::Ref<Engine::Image> ico;
  FIELDS(rewardName_txt, rewardDetail_txt, ico)
};

}  // namespace HiddenObject
