#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/scene/MultiTouchScrollRect.h"

namespace HiddenObject {

// Lets the player zoom the content of the scroll view on the same node, with two fingers or the mouse wheel.
// TutorialSO::zoomState can restrict this. At zoom 1, the content has the scale that was passed to Setup().
class SceneZoomView : public Engine::Widget, public Engine::WheelListener, protected LevelPart {
 public:
  enum class ZoomTarget { Pointer, Custom };
  enum class ZoomType { Clamped, Elastic };
  enum class ZoomMode { Scale, Size };  // the property of the content that zooming changes

  float minZoom = 1, maxZoom = 3;
  ZoomTarget zoomTarget = ZoomTarget::Pointer;
  Engine::Vec2 customPosition{0.5f, 0.5f};  // centre for ZoomTarget::Custom, as a fraction of the screen
  ZoomType zoomType = ZoomType::Clamped;
  ZoomMode zoomMode = ZoomMode::Scale;
  float elasticLimit = 2, elasticDamping = 0.1f;
  float scrollWheelIncrement = 0.5f, scrollWheelSmoothing = 0.1f;
  Engine::Ref<Engine::Button> zoomIn, zoomOut;  // optional
  Engine::Vec2 zoomInPosition{0.5f, 0.5f}, zoomOutPosition{0.5f, 0.5f};
  float zoomInIncrement = 0.5f, zoomOutIncrement = 0.5f, zoomInSmoothing = 0.1f, zoomOutSmoothing = 0.1f;
  FIELDS(minZoom, maxZoom, zoomTarget, customPosition, zoomType, zoomMode, elasticLimit, elasticDamping,
         scrollWheelIncrement, scrollWheelSmoothing, zoomIn, zoomOut, zoomInPosition, zoomOutPosition,
         zoomInIncrement, zoomOutIncrement, zoomInSmoothing, zoomOutSmoothing)

  // Sets the scale of the content at zoom 1. Call this again when the view has got another size.
  void Setup(float originalScale);
  Engine::Event<> zoomSetupEvent;
  bool originalScaleSet() const { return originalSize_.has_value(); }
  bool hasContent() const { return scrollRect_ && scrollRect_->content; }
  Engine::RectNode& Content() const { return *scrollRect_->content; }
  Engine::RectNode& Viewport() const { return Self(); }

  float CurrentZoom() const { return currentZoom_; }
  bool IsZoomed() const { return currentZoom_ != 1; }

  // Sets the point that doesn't move during zooming, as a fraction of the content's size.
  void SetPivot(Engine::Vec2 pivot) {
    pivot_ = (pivot - Content().Pivot()) * Content().Size() / ZoomFactorOfContentSize();
  }
  void SetZoom(float targetZoom, float smoothing);
  void ZoomIn(Engine::Vec2 pivot, float increment, float smoothing);
  void ZoomOut(Engine::Vec2 pivot, float increment, float smoothing) { ZoomIn(pivot, -increment, smoothing); }
  // Despite its name, this function zooms out smoothly and moves the content back to the middle.
  void zoomInOnDoubleTap();

  // Pans the content smoothly until `part` is in the middle of the view's upper half, or as near to it as
  // possible.
  void BringIntoView(const Engine::RectNode& part);

  // Disable and enable zooming with two fingers and the mouse wheel. Panning remains possible.
  void disableUserInput() { userInputEnabled_ = false; }
  void enableUserInput() { userInputEnabled_ = true; }

  // Spare: not called in this repository, but code outside it may need these functions.
  float TargetZoom() const { return targetZoom_; }
  // Returns the distances by which the content extends beyond the view on the left, right, bottom and top.
  Engine::Vec4 ZoomMargin() const;
  float ZoomProgress() const { return (currentZoom_ - minZoom) / (maxZoom - minZoom); }

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnWheel(float steps, const Engine::Pointer& pointer) override;

  void ConnectButtons();
  void UpdatePinch();
  void BeginPinch(Engine::Vec2 middleOfFingers, float fingerDistance);
  void EndPinch();
  void AnimateZoom();
  void MoveContentBackToMiddle();
  void ApplyZoom(float zoom);
  void UpdateContentSize();
  // The factor by which zooming has enlarged the content's rectangle. It is 1 if zooming changes the scale
  // and not the size.
  float ZoomFactorOfContentSize() const { return zoomMode == ZoomMode::Size ? currentZoom_ : 1; }
  enum class ZoomDirection { In, Out };
  bool CanZoomNow(ZoomDirection direction) const;
  float LimitZoom(float zoom) const;
  void SetPivotAt(Engine::Vec2 screenPosition);
  Engine::Vec2 ZoomCentreFor(Engine::Vec2 pointer) const;

  struct Pinch {
    float initialDistance, initialZoom;
  };

  Engine::Ref<MultiTouchScrollRect> scrollRect_;
  float originalScale_ = 1, currentZoom_ = 1, targetZoom_ = 1, targetSmoothing_ = 0;
  std::optional<Engine::Vec2> originalSize_;
  // The point of the content that stays in place during zooming. Its coordinates don't depend on the current
  // zoom.
  Engine::Vec2 pivot_{0, 0};
  std::optional<Pinch> pinch_;
  bool userInputEnabled_ = true, returnsToMiddle_ = false;
};

ENUM_NAMES(SceneZoomView::ZoomTarget, Pointer, Custom)
ENUM_NAMES(SceneZoomView::ZoomType, Clamped, Elastic)
ENUM_NAMES(SceneZoomView::ZoomMode, Scale, Size)

}  // namespace HiddenObject
