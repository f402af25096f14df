/*
 * Runs two independent loading animations: squares that a timer starts in turn, and an icon whose
 * sprites a coroutine swaps. Each square plays its own grow and fade, then resets itself, so the
 * timer only has to choose the next one.
 */
#include "hidden-object/presentation/transition/LoadingIcons.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void LoaderAnimatedSquare::OnCreate() {
  img_ = Self().Get<Image>();
  // Read before Reset, which writes this colour back to the image.
  originalColor_ = img_->color;
  Reset();
}

void LoaderAnimatedSquare::AnimIn() {
  Reset();
  Self().SetActive(true);
  scaleTween_ = ScaleTo(Self(), 1.f, 0.65).From(0.5f).OnEnd([this] {
    fadeTween_ = AlphaTo(*img_, 0, 0.9).OnEnd([this] { Reset(); });
  });
}

void LoaderAnimatedSquare::StopAnim() {
  scaleTween_.Kill();
  fadeTween_.Kill();
}

void LoaderAnimatedSquare::Reset() {
  StopAnim();
  img_->SetColor(originalColor_);
  Self().SetActive(false);
}

void SquareLoadingAnim::startAnim() {
  nextSquare_ = 0;
  timer_.Kill();
  // Without squares, moveLoadingBar would index an empty vector and divide by zero.
  if (squares.empty()) return;
  timer_ = Every(0.6, [this] { moveLoadingBar(); }).Delay(0.5).OnStart([this] { moveLoadingBar(); });
}

void SquareLoadingAnim::stopAnim() {
  for (const auto& square : squares) {
    if (square) square->Reset();
  }
  timer_.Kill();
}

void SquareLoadingAnim::moveLoadingBar() {
  squares[nextSquare_]->AnimIn();
  nextSquare_ = (nextSquare_ + 1) % squares.size();
}

Routine LoadingIconAnimation::PlayFrames() {
  const int count = std::min(totalFrames, static_cast<int>(frames.size()));
  // With 40 sprites and totalFrames 150, count is 40 and the index wraps from 39 to 0. A count of
  // 0 ends the loop before any sprite is read.
  for (int nextFrame = 0; count > 0 && IsEnabled(); nextFrame = (nextFrame + 1) % count) {
    loadingIco->SetSprite(frames[nextFrame]);
    co_await Seconds{0.08};
  }
}

}  // namespace HiddenObject
