#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// What plays a film, as far as others steer it.
class VideoPlayer : public Component {
 public:
  virtual bool IsPlaying() const = 0;
  virtual void Stop() = 0;
};

}  // namespace Engine
