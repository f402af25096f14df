#pragma once

#include "engine/canvas/Text.h"

namespace Vantorel::Museum {

// Keeps the label that it sits on, and all labels beneath, in the museum's language. One that code has
// written to since is left to that code.
class Localize : public Engine::Component {
 private:
  struct Label {
    Engine::Ref<Engine::Text> text;
    std::string english, written;
  };

  void OnCreate() override;
  void OnEnable() override;
  void OnStart() override { Update(); }
  void OnDisable() override { following_.End(); }
  void Update();

  std::vector<Label> labels_;
  Engine::Subscription following_;
};

}  // namespace Vantorel::Museum
