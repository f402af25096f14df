#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/Widget.h"

namespace Vantorel::Museum {

// Lets a text rise and fade in whenever it is shown.
class TextDisplayTween : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> Text;  // by default the one beside it
  float Duration = 0.3f;
  FIELDS(Text, Duration)

 private:
  void OnCreate() override;
  void OnEnable() override;

  Engine::Vec2 basePosition_{0};
  Engine::Color targetColor_;
};

// Hides what belongs to another presentation of a screen than the standard one.
class ABTextureSwapper : public Engine::Component {
 public:
  std::vector<Engine::Ref<Engine::Node>> hideIfNotNewObjects;
  FIELDS(hideIfNotNewObjects)

 private:
  void OnStart() override;
};

}  // namespace Vantorel::Museum
