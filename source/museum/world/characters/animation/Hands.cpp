/*
 * Chooses a form for each of two hands late in the frame and passes it to the figure only when it
 * differs from the one shown. The form belongs to the prop on that forearm or else to the current
 * animation, and is looked up in a map that is built once from `forms`. If this gives nothing,
 * palms close together are clasped.
 */
#include "museum/world/characters/animation/Hands.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// As her chest sees it.
Vec3 PalmOf(const SpaceNode& forearm) {
  // The node two levels above the forearm counts as the chest. The cast throws if that is no
  // SpaceNode.
  const auto& chest = dynamic_cast<const SpaceNode&>(*forearm.Parent()->Parent());
  return TransformPoint(glm::inverse(chest.ToWorld()) * forearm.ToWorld(), {0, -0.24f, 0});
}

}  // namespace

void Hands::OnCreate() {
  figure_ = Self().Get<Figure>();
  animation_ = Self().Get<CharacterAnimationManager>();
  props_ = Self().Get<CharacterPropManager>();
  for (const auto& [form, uses] : forms) {
    for (const std::string& use : uses) formsByUse_[use] = form;
  }
  shown_.resize(forearms.size());
}

void Hands::OnLateFrame() {
  if (forearms.size() != 2 || !forearms[0] || !forearms[1]) return;
  constexpr float kNear = 0.17f;
  const std::array palms{PalmOf(*forearms[0]), PalmOf(*forearms[1])};
  const bool areTogether = glm::distance(palms[0], palms[1]) < kNear;
  for (size_t i = 0; i < palms.size(); ++i) {
    std::string form = FormFor(*forearms[i], glm::length(palms[i]), glm::length(palms[1 - i]));
    if (form.empty() && areTogether) form = "Clasped";
    // Reshapes a hand only on a change, not in each frame.
    if (shown_[i] == form) continue;
    shown_[i] = form;
    figure_->ShapeHand(*forearms[i], form);
  }
}

std::string Hands::FormFor(const SpaceNode& forearm, float reach, float reachOfOther) const {
  constexpr float kHanging = 0.5f;  // the cosine of how far from there it takes part, unless it is held away
  constexpr float kAway = 0.4f;
  constexpr float kMuchNearer = 0.86f;  // one hand points while the other lies on her hip or her lap
  const auto* prop = props_->CurrentProp();
  const auto* act = animation_->CurrentAnimation();
  const bool isHeld = prop && prop->Self().Parent() == &forearm;
  // A held prop without an entry gives no form, and the animation isn't asked instead.
  const auto found = isHeld ? formsByUse_.find(prop->PropName)
                     : act  ? formsByUse_.find(act->AnimationId)
                            : formsByUse_.end();
  if (found == formsByUse_.end()) return "";
  if (isHeld) return found->second;
  // A cosine of 0.5 is 60 degrees from upright. With reaches of 0.3 and 0.4, the first hand
  // doesn't point, because 0.3 < 0.86 * 0.4 = 0.344.
  const bool hangs = forearm.Up().y > kHanging && reach < kAway;
  const bool leavesItToOther = found->second == "Pointing" && reach < kMuchNearer * reachOfOther;
  return hangs || leavesItToOther ? "" : found->second;
}

}  // namespace Vantorel::Museum
