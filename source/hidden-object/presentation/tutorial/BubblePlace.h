#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/scene/Component.h"

namespace HiddenObject {

// In tutorials, a character called the host explains the game in a speech bubble. This component marks the
// best place for the bubble on a panel that has no free space beside the character.
class BubblePlace : public Engine::Component {
 public:
  Engine::Ref<Engine::RectNode> place;
  // Optional: a node that the bubble would cover only partly. It is hidden until the tutorial ends.
  Engine::Ref<Engine::RectNode> covered;
  FIELDS(place, covered)
};

}  // namespace HiddenObject
