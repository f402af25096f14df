#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// Shows how many items of the level have been found, for example "3/8". It appears with the first call of
// AssignTotalAndFound().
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
