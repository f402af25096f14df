#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/scene/Component.h"

namespace HiddenObject {

// Marks the place for the host's speech bubble on a panel that has no free space beside the host. The bubble
// covers the least there.
class BubblePlace : public Engine::Component {
 public:
  Engine::Ref<Engine::RectNode> place;
  // Optional: a node that the bubble would cover only partly. It is hidden until the tutorial ends.
  Engine::Ref<Engine::RectNode> covered;
  FIELDS(place, covered)
};

}  // namespace HiddenObject
