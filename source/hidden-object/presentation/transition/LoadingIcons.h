#pragma once

#include "engine/canvas/Image.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// One square of a row: it lights up, grows and fades.
class LoaderAnimatedSquare : public Engine::Widget {
 public:
  void AnimIn();
  void StopAnim();
  // Hidden, in its first colour.
  void Reset();

 private:
  void OnCreate() override;

  Engine::Ref<Engine::Image> img_;
  Engine::Color col_;
  Engine::Motion scaleTween_, fadeTween_;
};

// Lights a row of squares one after another: "hidden-object/transition/squares".
class SquareLoadingAnim : public Engine::Widget {
 public:
  std::vector<Engine::Ref<LoaderAnimatedSquare>> squares;
  FIELDS(squares)

  void startAnim();
  void stopAnim();
  METHODS(startAnim, stopAnim)

 private:
  void moveLoadingBar();

  size_t idx_ = 0;
  Engine::Motion timer_;
};

// A flip-book that loops from its start until it is first found disabled.
class LoadingIconAnimation : public Engine::Widget {
 public:
  std::vector<Engine::SpriteRef> frames;
  Engine::Ref<Engine::Image> loadingIco;
  int totalFrames = 150;  // or as many as there are
  FIELDS(frames, loadingIco, totalFrames)

 private:
  void OnStart() override { StartRoutine(Flip()); }
  Engine::Routine Flip();
};

}  // namespace HiddenObject
