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
  if (std::exchange(previousShapes_, figure_->CurrentShapes()) != figure_->CurrentShapes()) shownForms_ = {};
  const bool areTogether =
      glm::distance(PalmOf(*forearms[0]), PalmOf(*forearms[1])) < kMaxDistanceOfClaspedHands;
  for (size_t i = 0; i < forearms.size(); ++i) {
    std::string form = FormFor(*forearms[i], *forearms[1 - i]);
    if (form.empty() && areTogether) form = "Clasped";
    if (shownForms_[i] == form) continue;
    shownForms_[i] = form;
    figure_->SetHandShape(*forearms[i], form);
  }
}

std::string Hands::FormFor(const SpaceNode& forearm, const SpaceNode& other) const {
  const auto* prop = props_->CurrentProp();
  if (prop && prop->Self().Parent() == &forearm) return "Fist";
  const auto* current = animation_->Idle() ? nullptr : animation_->CurrentAnimation();
  const Act* act = current ? acts_->Find(current->AnimationId) : nullptr;
  if (!act || act->hands.empty()) return "";
  const float distance = glm::length(PalmOf(forearm)), otherDistance = glm::length(PalmOf(other));
  const bool isLow = IsLow(forearm), isOtherLow = IsLow(other);
  if (isLow && distance < kMinDistanceFromWaist) return "";
  // Only one hand points. The other one hangs down, or lies on the hip or in the lap.
  const bool isMuchNearer = distance < kMuchNearerFactor * otherDistance;
  const bool isOtherHand = isLow != isOtherLow ? isLow : isMuchNearer;
  return act->hands == "Pointing" && isOtherHand ? "" : act->hands;
}

}  // namespace Vantorel::Museum
