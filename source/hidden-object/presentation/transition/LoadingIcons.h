#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// One square of the loading animation: it appears, grows and fades out.
class LoaderAnimatedSquare : public Engine::Widget {
 public:
  void AnimIn();
  void StopAnim();
  // Stops the animation, hides this square of the loading animation and restores its original colour.
  void Reset();

 private:
  void OnCreate() override;

  Engine::Ref<Engine::Image> img_;
  Engine::Color originalColor_;
  Engine::Motion scaleTween_, fadeTween_;
};

// Shows a row of squares that light up one after another. Its template is "hidden-object/transition/squares".
class SquareLoadingAnim : public Engine::Widget {
 public:
  std::vector<Engine::Ref<LoaderAnimatedSquare>> squares;
  FIELDS(squares)

  void startAnim();
  void stopAnim();
  METHODS(startAnim, stopAnim)

 private:
  void moveLoadingBar();

  size_t nextSquare_ = 0;
  Engine::Motion timer_;
};

// An icon that is animated frame by frame in a loop. The animation ends for good when the component is
// disabled.
class LoadingIconAnimation : public Engine::Widget {
 public:
  std::vector<Engine::SpriteRef> frames;
  Engine::Ref<Engine::Image> loadingIco;
  int totalFrames = 150;  // largest number of frames to play
  FIELDS(frames, loadingIco, totalFrames)

 private:
  void OnStart() override { StartRoutine(PlayFrames()); }
  Engine::Routine PlayFrames();
};

}  // namespace HiddenObject
