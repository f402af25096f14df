#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace HiddenObject {

// A line of text for debugging. It is in the top left corner of the screen, in front of everything else in
// the engine scene.
class GUILabel {
 public:
  GUILabel()
      : label_(Engine::Template::Load("hidden-object/kit/developer-label")
                   ->Copy(Engine::World::Current().Scene())
                   .GetInChildren<Engine::Text>()) {}

  void SetText(std::string text) { label_->SetPlainText(std::move(text)); }

 private:
  Engine::Ref<Engine::Text> label_;
};

}  // namespace HiddenObject
