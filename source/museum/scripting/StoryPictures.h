#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/routines/Routine.h"
#include "museum/data/content/SequenceRecords.h"

namespace Vantorel::Museum {

// Loads the portraits and other pictures that a script will show. Built-in pictures are decoded in the
// background, so that no frame is delayed when they appear. They stay in memory as long as this object
// exists. For other pictures, only the download is started.
class StoryPictures {
 public:
  explicit StoryPictures(std::span<const SequenceItemId> items);

 private:
  std::vector<std::shared_ptr<Engine::Waitable>> pictures_;
};

}  // namespace Vantorel::Museum
