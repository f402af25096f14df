#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// A text that appears where an item was found, and rises (near the top of the screen, it sinks). It shows the
// player's score, which counts up by the points for this item.
class ScoreFlyUp : public Engine::Widget, protected LevelPart {
 public:
  enum class Boost { NONE, MAX_BONUS, DOUBLE_REWARD, MAX_BOOST };

  Engine::Ref<Engine::Text> txt, bonusTxt;
  FIELDS(txt, bonusTxt)

  // `layer` must be above the picture of the level and must not be zoomed with it.
  static ScoreFlyUp& Show(Engine::RectNode& layer, Engine::Vec2 screenPosition, int oldScore, int newScore);

 private:
  void RiseAndGrow(Engine::Vec2 screenPosition, float growthFactor);
  void CountUp(int oldScore, int newScore);
  void ShowBoostLabel(const std::string& label, const Engine::Color& color);
};

}  // namespace HiddenObject
