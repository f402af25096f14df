#pragma once

#include "engine/canvas/ScrollView.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// A scroll view that is panned by the point between up to two fingers, unless TutorialSO::zoomState forbids
// it.
class MultiTouchScrollRect : public Engine::ScrollView, protected LevelPart {
 public:
  static constexpr size_t maximumTouchCount = 2;

  bool zoomMovement = true;  // whether two fingers pan as well
  FIELDS_OF(ScrollView, zoomMovement)

  Engine::Event<const Engine::Pointer&> onLetGo;  // by a finger that has dragged

  // Where those fingers are now that came down on the content.
  std::vector<Engine::Vec2> Fingers();
  bool actuallyDragging() const { return leading_ > 0; }
  // For half a second after a drag.
  bool doingDragGesture() const { return afterDrag_.IsActive(); }

 private:
  void OnFrame() override;
  void OnDragBegin(const Engine::Pointer& pointer) override;
  void OnDrag(const Engine::Pointer& pointer) override;
  void OnDragEnd(const Engine::Pointer& pointer) override;
  void OnWheel(float, const Engine::Pointer&) override {}

  void NoteNewFingers();

  std::vector<int> fingers_;
  size_t leading_ = 0;  // how many of them the drag began with
  Engine::Motion afterDrag_;
};

}  // namespace HiddenObject
