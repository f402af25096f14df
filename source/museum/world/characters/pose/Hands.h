#pragma once

#include "engine/space/Pose.h"
#include "museum/world/characters/acting/Acts.h"
#include "museum/world/characters/look/Figure.h"
#include "museum/world/characters/props/CharacterPropManager.h"

namespace Vantorel::Museum {

// Changes the shape of a character's hands: a fist round a prop, or the shape for the current animation, such
// as a pointing finger. Two hands that meet are clasped, and a hand that hangs down is at rest.
class Hands : public Engine::PoseLayer {
 public:
  std::vector<Engine::Ref<Engine::SpaceNode>> forearms;  // of both arms
  FIELDS(forearms)

  Engine::PoseOrder PoseUpdateOrder() const override { return Engine::PoseOrder::Hands; }
  void ChangePose(float frameSeconds) override;

 private:
  void OnCreate() override;
  // When the character changes its clothes, its hands are replaced by new ones in the default shape. This
  // function then clears shownHandShapes_, the shapes of the old hands.
  void ForgetHandShapesIfMeshesChanged();
  std::string HandShapeOfCurrentAnimation() const;
  std::string ChooseHandShapeName(const Engine::SpaceNode& forearm,
                                  const Engine::SpaceNode& otherForearm) const;

  Engine::Ref<Figure> figure_;
  Engine::Ref<Acts> acts_;
  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Ref<CharacterPropManager> props_;
  std::array<std::string, 2> shownHandShapes_;
  // Name of the file whose meshes the figure showed in the previous frame.
  std::string previousFigureFile_;
};

}  // namespace Vantorel::Museum
