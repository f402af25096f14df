#include "museum/world/characters/animation/Hands.h"

namespace Vantorel::Museum {

using namespace Engine;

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
  const bool areTogether = AreTogether();
  for (size_t i = 0; i < forearms.size(); ++i) {
    if (!forearms[i]) continue;
    std::string form = FormFor(*forearms[i]);
    if (form.empty() && areTogether) form = "Clasped";
    if (shown_[i] == form) continue;
    shown_[i] = form;
    figure_->ShapeHand(*forearms[i], form);
  }
}

bool Hands::AreTogether() const {
  constexpr float kNear = 0.17f;
  constexpr Vec3 kPalm{0, -0.24f, 0};
  if (forearms.size() != 2 || !forearms[0] || !forearms[1]) return false;
  const auto palm = [&](size_t i) { return TransformPoint(forearms[i]->ToWorld(), kPalm); };
  return glm::distance(palm(0), palm(1)) < kNear;
}

const std::string& Hands::FormFor(const SpaceNode& forearm) const {
  constexpr float kHanging = 0.5f;  // the cosine of how far from there it takes part
  static const std::string kAtRest;
  const auto* prop = props_->CurrentProp();
  const auto* act = animation_->CurrentAnimation();
  const bool isHeld = prop && prop->Self().Parent() == &forearm;
  const auto found = isHeld ? formsByUse_.find(prop->PropName)
                     : act  ? formsByUse_.find(act->AnimationId)
                            : formsByUse_.end();
  if (found == formsByUse_.end() || (!isHeld && forearm.Up().y > kHanging)) return kAtRest;
  return found->second;
}

}  // namespace Vantorel::Museum
