#include "museum/world/characters/pose/Hands.h"

#include "museum/world/characters/pose/HandPositioner.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// A low hand that is nearer to the waist than this is at rest.
constexpr float kMinDistanceFromWaist = 0.4f;
constexpr float kMuchNearerFactor = 0.86f;

bool IsLow(const SpaceNode& forearm) {
  return forearm.Up().y > 0.5f;
}

// Returns the position of the palm relative to the chest.
Vec3 PalmOf(const SpaceNode& forearm) {
  const auto& chest = dynamic_cast<const SpaceNode&>(*forearm.Parent()->Parent());
  return TransformPoint(glm::inverse(chest.ToWorld()), HandPositioner::HandPosition(forearm));
}

}  // namespace

void Hands::OnCreate() {
  figure_ = Self().Get<Figure>();
  acts_ = Self().Get<Acts>();
  animation_ = Self().Get<CharacterAnimationManager>();
  props_ = Self().Get<CharacterPropManager>();
}

void Hands::Lay(float) {
  constexpr float kMaxDistanceOfClaspedHands = 0.17f;
  const std::string& figureShapes = figure_->CurrentShapesFile();
  const bool hasNewMeshes = std::exchange(previousShapes_, figureShapes) != figureShapes;
  if (hasNewMeshes) shownShapes_ = {};
  const bool areHandsTogether =
      glm::distance(PalmOf(*forearms[0]), PalmOf(*forearms[1])) < kMaxDistanceOfClaspedHands;
  for (size_t i = 0; i < forearms.size(); ++i) {
    std::string handShape = HandShapeFor(*forearms[i], *forearms[1 - i]);
    if (handShape.empty() && areHandsTogether) handShape = "Clasped";
    if (shownShapes_[i] == handShape) continue;
    shownShapes_[i] = handShape;
    figure_->SetHandShape(*forearms[i], handShape);
  }
}

std::string Hands::HandShapeFor(const SpaceNode& forearm, const SpaceNode& otherForearm) const {
  const auto* prop = props_->CurrentProp();
  const bool holdsProp = prop && prop->Self().Parent() == &forearm;
  if (holdsProp) return "Fist";
  const auto* animation = animation_->Idle() ? nullptr : animation_->CurrentAnimation();
  const Act* act = animation ? acts_->Find(animation->AnimationId) : nullptr;
  if (!act || act->hands.empty()) return "";
  const float distance = glm::length(PalmOf(forearm)), otherDistance = glm::length(PalmOf(otherForearm));
  const bool isLow = IsLow(forearm), isOtherLow = IsLow(otherForearm);
  const bool isAtRest = isLow && distance < kMinDistanceFromWaist;
  if (isAtRest) return "";
  // Only one hand points. The other one hangs down, or lies on the hip or in the lap.
  const bool isMuchNearer = distance < kMuchNearerFactor * otherDistance;
  const bool isIdleHand = isLow != isOtherLow ? isLow : isMuchNearer;
  return act->hands == "Pointing" && isIdleHand ? "" : act->hands;
}

}  // namespace Vantorel::Museum
