#pragma once

#include "engine/space/Pose.h"
#include "museum/world/characters/acting/Acts.h"
#include "museum/world/characters/look/Figure.h"
#include "museum/world/characters/props/CharacterPropManager.h"

namespace Vantorel::Museum {

// Closes a hand round what it holds, and gives both the form that suits what she does. One that hangs is at
// rest, and two that meet are clasped.
class Hands : public Engine::PoseLayer {
 public:
  std::vector<Engine::Ref<Engine::SpaceNode>> forearms;  // both
  FIELDS(forearms)

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::Hands; }
  void Lay(float seconds) override;

 private:
  void OnCreate() override;
  std::string FormFor(const Engine::SpaceNode& forearm, const Engine::SpaceNode& other) const;

  Engine::Ref<Figure> figure_;
  Engine::Ref<Acts> acts_;
  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Ref<CharacterPropManager> props_;
  std::vector<std::string> shown_;
  std::string worn_;  // with which her hands were at rest at first
};

}  // namespace Vantorel::Museum
