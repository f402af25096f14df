#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// A text that appears where an item was found, and rises. It shows the player's score, which counts up by the
// points for this item.
class ScoreFlyUp : public Engine::Widget, protected LevelPart {
 public:
  enum class Boost { NONE, MAX_BONUS, DOUBLE_REWARD, MAX_BOOST };

  Engine::Ref<Engine::Text> txt, bonusTxt;
  FIELDS(txt, bonusTxt)

  // `pos` is in screen pixels. `layer` must be above the picture of the level and must not be zoomed with it.
  static ScoreFlyUp& Show(Engine::RectNode& layer, Engine::Vec2 pos, int scoreFrom, int scoreTo);

 private:
  void Rise(Engine::Vec2 pos, float growth);
  void Count(int scoreFrom, int scoreTo);
  void ShowBoostLabel(const std::string& label, const Engine::Color& color);
};

}  // namespace HiddenObject
