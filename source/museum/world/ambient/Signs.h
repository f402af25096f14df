#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/Widget.h"

namespace Vantorel::Museum {

// Moves its node up a little and fades the text in each time this component is enabled.
class TextDisplayTween : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> Text;  // by default the one on the same node
  float Duration = 0.3f;
  FIELDS(Text, Duration)

 private:
  void OnCreate() override;
  void OnEnable() override;

  Engine::Vec2 basePosition_{0};
  Engine::Color targetColor_;
};

// Hides the nodes that belong to an alternative version of a screen. The game shows the standard version.
class ABTextureSwapper : public Engine::Component {
 public:
  std::vector<Engine::Ref<Engine::Node>> hideIfNotNewObjects;
  FIELDS(hideIfNotNewObjects)

 private:
  void OnStart() override;
};

}  // namespace Vantorel::Museum
