#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/scene/Component.h"

namespace HiddenObject {

// On a panel that is too full for the host's bubble: where that covers the least.
class BubblePlace : public Engine::Component {
 public:
  Engine::Ref<Engine::RectNode> place;
  Engine::Ref<Engine::RectNode> covered;  // hidden meanwhile, if its ends would stick out
  FIELDS(place, covered)
};

}  // namespace HiddenObject
