#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"

namespace HiddenObject {

// A ruler for laying out the museum's buttons: a copy of `Dummy`, which can be stretched across the screen.
class MetagameUIManager : public Engine::Component, public Engine::Single<MetagameUIManager> {
 public:
  std::shared_ptr<const Engine::Template> Dummy;
  FIELDS(Dummy)

  void visualiseTopOffset();
  METHODS(visualiseTopOffset)

 private:
  void OnCreate() override;

  Engine::Ref<Engine::RectNode> dummy_;
};

// Orders points from the top down.
struct Vector2ComparerLocal {
  bool operator()(Engine::Vec2 one, Engine::Vec2 other) const { return one.y > other.y; }
};

}  // namespace HiddenObject
