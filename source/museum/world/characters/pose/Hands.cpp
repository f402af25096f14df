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

// Returns the offset from the waist, where the chest's joint is, to the palm.
Vec3 OffsetFromWaistToPalm(const SpaceNode& forearm) {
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

void Hands::ChangePose(float) {
  constexpr float kMaxDistanceOfClaspedHands = 0.17f;
  const std::string& figureFile = figure_->CurrentShapesFile();
  const bool hasNewMeshesWithHandsAtRest = figureFile != previousFigureFile_;
  if (hasNewMeshesWithHandsAtRest) shownHandShapes_ = {};
  previousFigureFile_ = figureFile;
  const float distanceBetweenPalms =
      glm::distance(OffsetFromWaistToPalm(*forearms[0]), OffsetFromWaistToPalm(*forearms[1]));
  const bool areHandsTogether = distanceBetweenPalms < kMaxDistanceOfClaspedHands;
  for (size_t i = 0; i < forearms.size(); ++i) {
    std::string handShape = HandShapeFor(*forearms[i], *forearms[1 - i]);
    if (handShape.empty() && areHandsTogether) handShape = "Clasped";
    if (shownHandShapes_[i] == handShape) continue;
    shownHandShapes_[i] = handShape;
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
  const float distanceFromWaist = glm::length(OffsetFromWaistToPalm(forearm));
  const float otherDistanceFromWaist = glm::length(OffsetFromWaistToPalm(otherForearm));
  const bool isLow = IsLow(forearm), isOtherLow = IsLow(otherForearm);
  const bool isAtRest = isLow && distanceFromWaist < kMinDistanceFromWaist;
  if (isAtRest) return "";
  // Only one hand points. The other one hangs down, or lies on the hip or in the lap.
  const bool isMuchNearer = distanceFromWaist < kMuchNearerFactor * otherDistanceFromWaist;
  const bool isIdleHand = isLow != isOtherLow ? isLow : isMuchNearer;
  return act->hands == "Pointing" && isIdleHand ? "" : act->hands;
}

}  // namespace Vantorel::Museum
