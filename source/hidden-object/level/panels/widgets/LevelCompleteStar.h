#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// The large star on the panels after a level. The more points the player has earned in this level, the more
// of the star is filled. After a time-out, the filled part shows the fraction of items that were found. In
// challenges and quests, a badge can replace the star.
class LevelCompleteStar : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::Image> bg, star;
  Engine::Ref<Engine::RectNode> shineGFX;
  Engine::Ref<Engine::Particles> starsPS;
  Engine::SpriteRef starBG, starImg, challengeBG, challengeImg, questBG, questImg;
  FIELDS(bg, star, shineGFX, starsPS, starBG, starImg, challengeBG, challengeImg, questBG, questImg)

  // Called when the star is completely filled.
  std::function<void()> onStarAnimComplete;

  void init(float progress, bool gameOver, std::function<void()> onStarAnimComplete, bool isTimeChallenge,
            bool isQuest);
  using AnimationSeconds = float;
  // Fills the star up to the player's progress, without an animation if `skipAnim` is true. The returned
  // duration of the animation is the same in both cases, and doesn't include the delay.
  AnimationSeconds showProgress(bool skipAnim, float delay);
  Engine::RectNode& getStarRT() const { return star->Self(); }
  void KillShineAndParticles();

 private:
  void ShowShine();
  void FlashBackground();
  void NotifyOwnerIfStarIsFull() const;

  float progress_ = 0;
  Engine::Motion fill_, rotation_;
};

}  // namespace HiddenObject
