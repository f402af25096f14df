/*
 * Turns input from the wheel, two fingers and the buttons into a target zoom and a pivot, and
 * moves the content of the scroll rect towards them frame by frame. ZoomIn() and the pinch
 * functions only set the target. OnFrame() then reads the fingers, animates the zoom and finally
 * moves the unzoomed picture back to the middle. ApplyZoom() changes position and size together,
 * so that the pivot stays in place. Setup() has to supply the base scale and size first.
 */
#include "hidden-object/level/scene/SceneZoomView.h"

#include <numbers>

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kReturnSmoothing = 0.1f;
// The zoom approaches its target by fractions of the remaining distance. This tolerance ends the
// approach with the exact target value, which ApplyZoom() needs for its comparison with minZoom.
constexpr float kZoomTolerance = 0.00005f;

}  // namespace

void SceneZoomView::OnCreate() {
  scrollRect_ = Self().Get<MultiTouchScrollRect>();
  if (!scrollRect_) ReportError("ScrollRect is Null");
}

void SceneZoomView::ConnectButtons() {
  if (zoomIn)
    zoomIn->onClick.Subscribe(*this, [this] { ZoomIn(zoomInPosition, zoomInIncrement, zoomInSmoothing); });
  if (zoomOut) {
    zoomOut->onClick.Subscribe(*this,
                               [this] { ZoomOut(zoomOutPosition, zoomOutIncrement, zoomOutSmoothing); });
  }
}

void SceneZoomView::Setup(float originalScale) {
  if (!hasContent()) return ReportError("The zoom view's content is missing");
  // This check must come before originalSize_ is set below. A later Setup() would otherwise
  // subscribe again, and one tap on a button would zoom twice.
  if (!originalScaleSet()) ConnectButtons();
  // Scaling the offset keeps the same part of the picture in the middle. If the base scale grows
  // from 1 to 1.5, an offset of 100 becomes 150.
  Content().SetPosition(Content().Position() * originalScale / originalScale_);
  originalScale_ = originalScale;
  originalSize_ = Content().Size() / ZoomFactorOfContentSize();
  UpdateContentSize();
  zoomSetupEvent.Raise();
}

Vec4 SceneZoomView::ZoomMargin() const {
  const Rect all = scrollRect_->ContentRect(), seen = scrollRect_->ViewRect();
  return {seen.x - all.x, all.Right() - seen.Right(), seen.y - all.y, all.Top() - seen.Top()};
}

void SceneZoomView::SetZoom(float targetZoom, float smoothing) {
  if (targetZoom != minZoom) returnsToMiddle_ = false;
  targetZoom_ = targetZoom;
  targetSmoothing_ = smoothing;
}

// The pivot is a fraction of the screen. The increment is added to the zoom reached so far, not to
// the target: a step of 0.5 during an animation from 1 to 1.5 that has reached 1.2 leads to 1.7.
void SceneZoomView::ZoomIn(Vec2 pivot, float increment, float smoothing) {
  SetPivotAt(pivot * ScreenSize());
  SetZoom(std::clamp(currentZoom_ + increment, minZoom, maxZoom), smoothing);
}

void SceneZoomView::zoomInOnDoubleTap() {
  pinch_.reset();
  SetZoom(minZoom, kReturnSmoothing);
  returnsToMiddle_ = true;
  scrollRect_->StopMoving();
  if (currentZoom_ <= minZoom) return;
  // With this pivot, the shifts in ApplyZoom() add up to the content's offset, which is therefore
  // 0 at minZoom. For example, offset 300, zoom 2, minZoom 1 and base scale 1.5 give the pivot
  // -200, and -200 * (2 - 1) * 1.5 is -300. The return above prevents a division by zero.
  pivot_ = -Content().Position() / ((currentZoom_ - minZoom) * originalScale_);
}

void SceneZoomView::BringIntoView(const RectNode& part) {
  const Vec2 upperMiddle = Self().LocalRect().Centre() + Vec2(0, Self().Size().y / 4);
  const Vec2 from = Content().Position(), to = from + upperMiddle - Self().FromScreen(part.ScreenPosition());
  scrollRect_->StopMoving();
  Animate(*this, from, to, 0.6, [this](Vec2 place) {
    Content().SetPosition(place);
    scrollRect_->CloseGapsAtEdges();
  });
}

void SceneZoomView::OnFrame() {
  if (!hasContent()) return;
  UpdatePinch();
  AnimateZoom();
  if (IsZoomed()) return;
  // Move the picture back to the middle after it was zoomed out, and whenever the player can't pan. Otherwise
  // a part of it could remain hidden beyond an edge.
  const bool canPan = tutorialState.zoomState != ZoomState::PAN_DISABLED;
  if (!canPan || (returnsToMiddle_ && !scrollRect_->actuallyDragging())) MoveContentBackToMiddle();
}

void SceneZoomView::OnWheel(float steps, const Pointer& pointer) {
  if (!hasContent() || !CanZoomNow(steps > 0 ? ZoomDirection::In : ZoomDirection::Out)) return;
  ZoomIn(ZoomCentreFor(pointer.position) / ScreenSize(), steps * scrollWheelIncrement, scrollWheelSmoothing);
}

void SceneZoomView::UpdatePinch() {
  const auto fingers = scrollRect_->FingerPositions();
  const bool canZoom = CanZoomNow(ZoomDirection::In) || CanZoomNow(ZoomDirection::Out);
  if (fingers.size() < 2 || !canZoom) return EndPinch();
  const float fingerDistance = std::max(1.f, glm::distance(fingers[0], fingers[1]));
  if (!pinch_) BeginPinch((fingers[0] + fingers[1]) / 2.f, fingerDistance);
  // The factor refers to the start of the gesture. If the fingers move from 200 to 300 pixels
  // apart and the zoom was 1.2, the new target is 1.8.
  const float zoomFactor = fingerDistance / pinch_->initialDistance;
  const auto direction = zoomFactor > 1 ? ZoomDirection::In : ZoomDirection::Out;
  constexpr float kNoSmoothing = 0;
  if (CanZoomNow(direction)) SetZoom(LimitZoom(zoomFactor * pinch_->initialZoom), kNoSmoothing);
}

// While the picture is zoomed, another pinch gesture uses the same pivot as the one before, unless that point
// is no longer visible.
void SceneZoomView::BeginPinch(Vec2 middleOfFingers, float fingerDistance) {
  pinch_ = {fingerDistance, currentZoom_};
  const bool keepsPivot = IsZoomed() && Self().ContainsScreenPoint(
                                            Content().ToScreen().Apply(pivot_ * ZoomFactorOfContentSize()));
  if (!keepsPivot) SetPivotAt(ZoomCentreFor(middleOfFingers));
}

// This also runs on frames without a pinch, so it corrects a target outside the limits that was
// passed to SetZoom(). A target within the limits keeps its own smoothing.
void SceneZoomView::EndPinch() {
  pinch_.reset();
  const float allowed = std::clamp(targetZoom_, minZoom, maxZoom);
  if (allowed != targetZoom_) SetZoom(allowed, kReturnSmoothing);
}

void SceneZoomView::AnimateZoom() {
  if (currentZoom_ == targetZoom_) return;
  if (targetSmoothing_ == 0 || std::abs(currentZoom_ - targetZoom_) < kZoomTolerance)
    return ApplyZoom(targetZoom_);
  const float fraction = static_cast<float>(GameClock().realDelta) / targetSmoothing_;
  ApplyZoom(fraction >= 1 ? targetZoom_ : Mix(currentZoom_, targetZoom_, fraction));
}

void SceneZoomView::MoveContentBackToMiddle() {
  const float fraction = std::min(1.f, static_cast<float>(GameClock().realDelta) / kReturnSmoothing);
  const Vec2 place = Content().Position() * (1 - fraction);
  returnsToMiddle_ = glm::length(place) > 0.5f;
  Content().SetPosition(returnsToMiddle_ ? place : Vec2(0));
}

void SceneZoomView::ApplyZoom(float zoom) {
  // Needs the old currentZoom_, so it precedes the assignment. With base scale 1, zooming from 1
  // to 2 around a pivot of 100 shifts the content by -100, which cancels the pivot's movement from
  // 100 to 200.
  Content().SetPosition(Content().Position() + pivot_ * (currentZoom_ - zoom) * originalScale_);
  currentZoom_ = zoom;
  if (zoom == minZoom) returnsToMiddle_ = true;
  UpdateContentSize();
  scrollRect_->CloseGapsAtEdges();
}

void SceneZoomView::UpdateContentSize() {
  // In the mode Size, the zoom cancels out here and the scale stays at originalScale_, because the
  // line below puts the zoom into the size.
  Content().SetScale(currentZoom_ / ZoomFactorOfContentSize() * originalScale_);
  if (zoomMode == ZoomMode::Size && originalSize_) Content().SetSize(*originalSize_ * currentZoom_);
}

bool SceneZoomView::CanZoomNow(ZoomDirection direction) const {
  if (!userInputEnabled_) return false;
  switch (tutorialState.zoomState) {
    case ZoomState::DISABLED:
    case ZoomState::PAN_ONLY:
      return false;
    case ZoomState::ZOOM_IN_ONLY:
      return direction == ZoomDirection::In;
    case ZoomState::ZOOM_OUT_ONLY:
      return direction == ZoomDirection::Out;
    default:
      return true;
  }
}

float SceneZoomView::LimitZoom(float zoom) const {
  const float clamped = std::clamp(zoom, minZoom, maxZoom);
  if (zoomType == ZoomType::Clamped) return clamped;
  constexpr float kQuarterTurn = std::numbers::pi_v<float> / 2;
  // Beyond the limits, the zoom follows a sine that rises by at most elasticLimit. With maxZoom 3,
  // damping 0.1 and limit 2, a requested zoom of 5 gives 3 + 2 * sin(0.2), about 3.4. Without the
  // clamp to a quarter turn, the zoom would swing back as the fingers move on.
  return clamped +
         elasticLimit * std::sin(std::clamp((zoom - clamped) * elasticDamping, -kQuarterTurn, kQuarterTurn));
}

void SceneZoomView::SetPivotAt(Vec2 onScreen) {
  pivot_ = Content().FromScreen(onScreen) / ZoomFactorOfContentSize();
}

Vec2 SceneZoomView::ZoomCentreFor(Vec2 pointer) const {
  return zoomTarget == ZoomTarget::Pointer ? pointer : customPosition * ScreenSize();
}

}  // namespace HiddenObject
