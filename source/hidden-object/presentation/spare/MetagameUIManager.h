#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"

namespace HiddenObject {

// A layout aid for the museum's buttons: it shows a copy of the template `Dummy`, which can be stretched to
// the width of the screen.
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

// Sorts points from top to bottom.
struct Vector2ComparerLocal {
  bool operator()(Engine::Vec2 first, Engine::Vec2 second) const { return first.y > second.y; }
};

}  // namespace HiddenObject
