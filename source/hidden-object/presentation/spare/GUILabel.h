#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace HiddenObject {

// For developers: a line of text in the top left corner of the scene, over everything else.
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
