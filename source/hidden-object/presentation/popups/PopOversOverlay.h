#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/presentation/popups/BonusPopOver.h"
#include "hidden-object/presentation/popups/GreatJob.h"

namespace HiddenObject {

// The layer in front of a level for short messages and for the tooltips of boosters.
class PopOversOverlay : public Engine::Widget, public Engine::Single<PopOversOverlay> {
 public:
  Engine::Ref<BonusPopOver> bonusPopOver;
  Engine::Ref<GreatJob> greatJob;
  Engine::Ref<Engine::RectNode> tooltipLevel;  // as large as the screen
  FIELDS(bonusPopOver, greatJob, tooltipLevel)
};

}  // namespace HiddenObject
