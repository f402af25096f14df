#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// The large star on the panels after a level. Its filled part shows the player's progress in the level.
// In a challenge or quest, a badge replaces the star.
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
  // Fills the star. Returns how long the animation takes, even if it is skipped.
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
