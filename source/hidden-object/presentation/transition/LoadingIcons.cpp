#include "hidden-object/presentation/transition/LoadingIcons.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void LoaderAnimatedSquare::OnCreate() {
  img_ = Self().Get<Image>();
  col_ = img_->color;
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
  img_->SetColor(col_);
  Self().SetActive(false);
}

void SquareLoadingAnim::startAnim() {
  idx_ = 0;
  timer_.Kill();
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
  squares[idx_]->AnimIn();
  idx_ = (idx_ + 1) % squares.size();
}

Routine LoadingIconAnimation::Flip() {
  const int count = std::min(totalFrames, static_cast<int>(frames.size()));
  for (int nextFrame = 0; count > 0 && IsEnabled(); nextFrame = (nextFrame + 1) % count) {
    loadingIco->SetSprite(frames[nextFrame]);
    co_await Seconds{0.08};
  }
}

}  // namespace HiddenObject
