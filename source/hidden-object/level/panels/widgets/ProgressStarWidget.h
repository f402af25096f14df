#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/level/panels/widgets/LevelCompleteProgressStar.h"
#include "hidden-object/level/panels/widgets/LevelLock.h"

namespace HiddenObject {

class PlayContext;

enum class StarWidgetType { Time, Bonus };
ENUM_NAMES(StarWidgetType, Time, Bonus)

// A row of three stars for the time bonus or the combo bonus. In the levels before the bonus is unlocked, the
// row shows a padlock, and a tap on it tells which level unlocks the bonus.
class ProgressStarWidget : public Engine::Widget {
 public:
  Engine::Ref<LevelCompleteProgressStar> star1, star2, star3;
  StarWidgetType type = StarWidgetType::Time;
  Engine::Ref<Engine::RectNode> hint;
  Engine::Ref<Engine::Text> hintTxt, label_txt;
  Engine::Ref<LevelLock> lock;
  FIELDS(star1, star2, star3, type, hint, hintTxt, label_txt, lock)

  void SetLevel(const PlayContext& playedLevel);
  void ShowProgress(int numberOfStars, bool animateIn, float delay);
  void AllStarsInactive();
  void ShowDisabled();
  void ShowHint();

 private:
  std::array<LevelCompleteProgressStar*, 3> Stars() const { return {&*star1, &*star2, &*star3}; }
  Engine::Routine AnimateStars(int numberOfStars, float delay);

  int enabledFrom_ = 0;
  bool isDisabled_ = false;
  Engine::RoutineHandle routine_;
  Engine::Motion hintFade_;
};

}  // namespace HiddenObject
