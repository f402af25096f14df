#pragma once

#include "engine/canvas/ScrollView.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// A scroll view whose content follows one finger, or the point between two fingers. The player can't drag the
// content while TutorialSO::zoomState is PAN_DISABLED.
class MultiTouchScrollRect : public Engine::ScrollView, protected LevelPart {
 public:
  static constexpr size_t maximumTouchCount = 2;

  bool zoomMovement = true;  // true if the player can also drag the content with two fingers
  FIELDS_OF(ScrollView, zoomMovement)

  Engine::Event<const Engine::Pointer&> onLetGo;  // raised when a finger that has dragged is lifted

  // Returns the current positions of the fingers that were put down on the content.
  std::vector<Engine::Vec2> FingerPositions();
  bool actuallyDragging() const { return draggingFingers_ > 0; }
  // True for half a second after the end of a drag. During the drag, actuallyDragging() is true.
  bool doingDragGesture() const { return afterDrag_.IsActive(); }

 private:
  void OnFrame() override;
  void OnDragBegin(const Engine::Pointer& pointer) override;
  void OnDrag(const Engine::Pointer& pointer) override;
  void OnDragEnd(const Engine::Pointer& pointer) override;
  void OnWheel(float, const Engine::Pointer&) override {}

  void TrackNewFingers();
  bool IsPanDisabled(size_t fingerCount) const;

  std::vector<int> fingerIds_;
  size_t draggingFingers_ = 0;  // number of fingers in the current drag
  Engine::Motion afterDrag_;
};

}  // namespace HiddenObject
