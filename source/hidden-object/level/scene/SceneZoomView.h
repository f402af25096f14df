#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/scene/MultiTouchScrollRect.h"

namespace HiddenObject {

// Zooms the content of the scroll view beside it by two fingers or the wheel, as far as TutorialSO::zoomState
// allows. Zoom 1 is the content at rest, at whatever scale that fits the view.
class SceneZoomView : public Engine::Widget, public Engine::WheelListener, protected LevelPart {
 public:
  enum class ZoomTarget { Pointer, Custom };
  enum class ZoomType { Clamped, Elastic };
  enum class ZoomMode { Scale, Size };  // which of the two grows

  float minZoom = 1, maxZoom = 3;
  ZoomTarget zoomTarget = ZoomTarget::Pointer;
  Engine::Vec2 customPosition{0.5f, 0.5f};  // shares of the screen, as are the buttons' positions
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

  // Gives the content's scale at rest; again whenever the view has taken another size.
  void Setup(float originalScale);
  Engine::Event<> zoomSetupEvent;
  bool originalScaleSet() const { return originalSize_.has_value(); }
  bool hasContent() const { return scrollRect_ && scrollRect_->content; }
  Engine::RectNode& Content() const { return *scrollRect_->content; }
  Engine::RectNode& Viewport() const { return Self(); }

  float CurrentZoom() const { return currentZoom_; }
  bool IsZoomed() const { return currentZoom_ != 1; }

  // As shares of the content.
  void SetPivot(Engine::Vec2 pivot) { pivot_ = (pivot - Content().Pivot()) * Content().Size() / Growth(); }
  void SetZoom(float target, float smoothing);
  void ZoomIn(Engine::Vec2 pivot, float increment, float smoothing);
  void ZoomOut(Engine::Vec2 pivot, float increment, float smoothing) { ZoomIn(pivot, -increment, smoothing); }
  // Glides back to the smallest zoom, and to the middle.
  void zoomInOnDoubleTap();

  // Pans until that part of the content is as near the upper middle of the view as it can be.
  void BringIntoView(const Engine::RectNode& part);

  // Panning goes on meanwhile.
  void disableUserInput() { userInputEnabled_ = false; }
  void enableUserInput() { userInputEnabled_ = true; }

  // Spare: nothing calls these at present.
  float TargetZoom() const { return targetZoom_; }
  // How far the content reaches beyond the view: left, right, bottom, top.
  Engine::Vec4 ZoomMargin() const;
  float ZoomProgress() const { return (currentZoom_ - minZoom) / (maxZoom - minZoom); }

 private:
  struct Pinch {
    float initialDistance, initialZoom;
  };

  void OnCreate() override;
  void OnFrame() override;
  void OnWheel(float steps, const Engine::Pointer& pointer) override;

  void ConnectButtons();
  void FollowFingers();
  void EndPinch();
  void Glide();
  void Centre();
  void Apply(float zoom);
  void ShowZoom();
  // How many times its size at rest the content's rectangle has.
  float Growth() const { return zoomMode == ZoomMode::Size ? currentZoom_ : 1; }
  bool Allows(bool zoomingIn) const;
  float Limited(float zoom) const;
  void PivotAt(Engine::Vec2 onScreen);
  Engine::Vec2 CentreFor(Engine::Vec2 pointer) const;

  Engine::Ref<MultiTouchScrollRect> scrollRect_;
  float originalScale_ = 1, currentZoom_ = 1, targetZoom_ = 1, targetSmoothing_ = 0;
  std::optional<Engine::Vec2> originalSize_;
  Engine::Vec2 pivot_{0, 0};  // the place of the content at rest that zooming leaves where it is
  std::optional<Pinch> pinch_;
  bool userInputEnabled_ = true, returning_ = false;
};

ENUM_NAMES(SceneZoomView::ZoomTarget, Pointer, Custom)
ENUM_NAMES(SceneZoomView::ZoomType, Clamped, Elastic)
ENUM_NAMES(SceneZoomView::ZoomMode, Scale, Size)

}  // namespace HiddenObject
