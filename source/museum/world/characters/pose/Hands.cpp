/*
 * Picks a shape name for each hand whenever the pose is updated, and passes it to the figure only
 * if it differs from the name last passed. A fist round a prop comes first, then the shape of the
 * current act, then clasping; an empty name means that none applies. Palms are measured in the
 * chest's space, so leaning or turning the body doesn't change their distances.
 */
#include "museum/world/characters/pose/Hands.h"

#include "museum/world/characters/pose/HandPositioner.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// A lowered hand is at rest if it is nearer to the waist than this.
constexpr float kMinDistanceFromWaist = 0.4f;

bool IsLow(const SpaceNode& forearm) {
  // The hand lies at the forearm's negative y end, so a value above 0.5 means that the forearm
  // hangs within 60 degrees of straight down.
  return forearm.Up().y > 0.5f;
}

// Returns the offset from the waist, where the chest's joint is, to the palm.
Vec3 OffsetFromWaistToPalm(const SpaceNode& forearm) {
  const auto& chest = dynamic_cast<const SpaceNode&>(*forearm.Parent()->Parent());
  return TransformPoint(glm::inverse(chest.ToWorld()), HandPositioner::HandPosition(forearm));
}

bool IsAtRest(const SpaceNode& forearm) {
  return IsLow(forearm) && glm::length(OffsetFromWaistToPalm(forearm)) < kMinDistanceFromWaist;
}

// When a character points at something, only one hand points. The other one hangs down, or lies on the hip or
// in the lap.
bool IsPointingHand(const SpaceNode& forearm, const SpaceNode& otherForearm) {
  constexpr float kMuchNearerFactor = 0.86f;
  if (IsLow(forearm) != IsLow(otherForearm)) return !IsLow(forearm);
  const float distanceFromWaist = glm::length(OffsetFromWaistToPalm(forearm));
  const float otherDistanceFromWaist = glm::length(OffsetFromWaistToPalm(otherForearm));
  // With the palms at 0.3 and 0.4 from the waist, 0.3 is below 0.86 * 0.4 = 0.344, so the first
  // hand doesn't point. At 0.36 and 0.4, both hands count as pointing.
  const bool isMuchNearerToWaist = distanceFromWaist < kMuchNearerFactor * otherDistanceFromWaist;
  return !isMuchNearerToWaist;
}

bool AreHandsTogether(const SpaceNode& forearm, const SpaceNode& otherForearm) {
  constexpr float kMaxDistanceOfPalms = 0.17f;
  return glm::distance(OffsetFromWaistToPalm(forearm), OffsetFromWaistToPalm(otherForearm)) <
         kMaxDistanceOfPalms;
}

}  // namespace

void Hands::OnCreate() {
  figure_ = Self().Get<Figure>();
  acts_ = Self().Get<Acts>();
  animation_ = Self().Get<CharacterAnimationManager>();
  props_ = Self().Get<CharacterPropManager>();
}

void Hands::ChangePose(float) {
  ForgetHandShapesIfMeshesChanged();
  const bool areHandsTogether = AreHandsTogether(*forearms[0], *forearms[1]);
  for (size_t i = 0; i < forearms.size(); ++i) {
    // `forearms` must hold exactly two entries, because 1 - i picks the other arm.
    std::string handShape = ChooseHandShapeName(*forearms[i], *forearms[1 - i]);
    if (handShape.empty() && areHandsTogether) handShape = "Clasped";
    if (shownHandShapes_[i] == handShape) continue;
    shownHandShapes_[i] = handShape;
    figure_->SetHandShape(*forearms[i], handShape);
  }
}

void Hands::ForgetHandShapesIfMeshesChanged() {
  const std::string& figureFile = figure_->NameOfCharacterShapeFile();
  // An empty name then counts as already shown, which fits new hands in their default shape.
  if (figureFile != previousFigureFile_) shownHandShapes_ = {};
  previousFigureFile_ = figureFile;
}

std::string Hands::ChooseHandShapeName(const SpaceNode& forearm, const SpaceNode& otherForearm) const {
  const auto* prop = props_->CurrentProp();
  const bool holdsProp = prop && prop->Self().Parent() == &forearm;
  if (holdsProp) return "Fist";
  const std::string handShape = HandShapeOfCurrentAnimation();
  if (handShape.empty() || IsAtRest(forearm)) return "";
  const bool isIdle = handShape == "Pointing" && !IsPointingHand(forearm, otherForearm);
  return isIdle ? "" : handShape;
}

std::string Hands::HandShapeOfCurrentAnimation() const {
  // While idle, only a prop or clasping can shape the hands.
  const auto* animation = animation_->Idle() ? nullptr : animation_->CurrentAnimation();
  const Act* act = animation ? acts_->Find(animation->AnimationId) : nullptr;
  return act ? act->hands : "";
}

}  // namespace Vantorel::Museum
