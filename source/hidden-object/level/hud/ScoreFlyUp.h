#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// The score that rises from a find and counts up what it has earned.
class ScoreFlyUp : public Engine::Widget, protected LevelPart {
 public:
  enum class Boost { NONE, MAX_BONUS, DOUBLE_REWARD, MAX_BOOST };

  Engine::Ref<Engine::Text> txt, bonusTxt;
  FIELDS(txt, bonusTxt)

  // At a place on the screen, in pixels. The layer is one over the scene that is not zoomed with it.
  static ScoreFlyUp& Show(Engine::RectNode& layer, Engine::Vec2 pos, int scoreFrom, int scoreTo);

 private:
  void Rise(Engine::Vec2 pos, float growth);
  void Count(int scoreFrom, int scoreTo);
  void ShowBoost(const std::string& label, const Engine::Color& color);
};

}  // namespace HiddenObject
