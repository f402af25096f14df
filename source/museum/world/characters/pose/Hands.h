#pragma once

#include "engine/space/Pose.h"
#include "museum/world/characters/acting/Acts.h"
#include "museum/world/characters/look/Figure.h"
#include "museum/world/characters/props/CharacterPropManager.h"

namespace Vantorel::Museum {

// Closes a hand round the prop that it holds, and gives both hands the form that suits her act. A hand that
// hangs down is at rest, and two hands that meet are clasped.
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
  std::array<std::string, 2> shown_;  // the form of each hand
  std::string worn_;                  // the shapes that she wore then, for others come with hands at rest
};

}  // namespace Vantorel::Museum
