#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/routines/Routine.h"
#include "museum/data/content/SequenceRecords.h"

namespace Vantorel::Museum {

// The portraits and photographs that a script will show. They are decoded in the background, so that none
// holds up the frame in which it appears, and stay for as long as this does.
class StoryPictures {
 public:
  explicit StoryPictures(std::span<const SequenceItemId> items);

 private:
  std::vector<std::shared_ptr<Engine::Waitable>> kept_;
};

}  // namespace Vantorel::Museum
