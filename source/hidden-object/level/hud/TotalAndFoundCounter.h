#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// Says how many things of the level have been found, from when play begins.
class TotalAndFoundCounter : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::Text> txt;
  FIELDS(txt)

  void AssignTotalAndFound();

 private:
  void OnFrame() override;

  std::optional<TotalAndFoundSO> shown_;
};

}  // namespace HiddenObject
