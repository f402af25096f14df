/*
 * Moves, tilts, squashes and shrinks a thing in answer to strokes. Strike finds a visible look,
 * adapts the answer to the thing, spawns the effects and hands over to the Budging on the body.
 * Give sets the goals and starts two motions, which only write fields. OnLateFrame lays these
 * fields over the pose that the body has by then, and StepBack takes them off in the next OnFrame,
 * so that they don't add up from frame to frame.
 */
#include "museum/world/furnishing/Budging.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/Template.h"
#include "engine/space/SpaceParticles.h"
#include "museum/world/Axes.h"
#include "museum/world/furnishing/ObjectVisuals.h"
#include "ui/Turns.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Vtui::Asker;
using Zelbrook::Vtui::Turns;

namespace {

constexpr float kHeaviest = 5;  // what is larger only trembles, and gives a little

// Up by both hands, and down by itself.
float LiftAt(float share) {
  // Rises to 1 at a share of 0.6, then falls ever faster to 0 at 0.85 and stays there. At 0.725
  // half of the fall's time is over, and 1 - 0.5 * 0.5 = 0.75 is left.
  constexpr float kDrop = 0.6f, kFloor = 0.85f;
  if (share < kDrop) return std::sin(share / kDrop * std::numbers::pi_v<float> / 2);
  const float fallen = std::min((share - kDrop) / (kFloor - kDrop), 1.f);
  return 1 - fallen * fallen;
}

// Of a heap nothing is left at its second look, and any later one shows less of it.
bool IsToGo(const ObjectPlacement& thing) {
  const auto* object = thing.Self().GetInParents<ObjectVisuals>();
  if (!object ||
      std::ranges::any_of(object->Placements, [](const auto& look) { return look->Definition().Selectable; }))
    return false;
  const auto own = std::ranges::find(object->Placements, &thing, &Ref<ObjectPlacement>::Get);
  // True for the last look and the one before it: of three looks, the first has a distance of 3
  // and doesn't count, the second has 2.
  return std::distance(own, object->Placements.end()) <= 2;
}

// Where its feet are seen.
Vec3 FrontOf(const Box& thing) {
  constexpr float kFarthest = 0.8f;
  return thing.ClosestPoint(thing.Centre() - kFarthest * DirectionOf(Level(kViewAxis)));
}

void SpawnEffect(ObjectPlacement& thing, const std::string& name, Vec3 place) {
  constexpr double kSeconds = 2;
  if (name.empty()) return;
  Node& effect = Template::Load(name)->Copy(thing.Self());
  static_cast<SpaceNode&>(effect).SetWorldPosition(place);
  std::vector<SpaceParticles*> particles;
  effect.GetAllInChildren(particles);
  for (SpaceParticles* some : particles)
    if (!some->additive) some->darkness = thing.Renderer().darkness;
  thing.After(kSeconds, [effect = Ref(effect)] {
    if (effect) effect->Destroy();
  });
}

// There is less of it by now.
void StrikeWhatIsLeft(const ObjectPlacement& thing, const Budging::Answer& answer,
                      const Budging::Stroke& stroke) {
  const auto* object = thing.Self().GetInParents<ObjectVisuals>();
  if (!object) return;
  // This can't recurse further, because Strike only comes back here for a look that isn't visible.
  for (const auto& look : object->Placements)
    if (look->VisualsEnabled() && IsToGo(*look)) return Budging::Strike(*look, answer, stroke);
}

}  // namespace

void Budging::Strike(ObjectPlacement& thing, Answer answer, const Stroke& stroke) {
  if (!thing.VisualsEnabled()) return StrikeWhatIsLeft(thing, answer, stroke);
  SpawnEffect(thing, answer.atHands, stroke.touched);
  if (const float size = glm::length(stroke.thing.Size()); size > kHeaviest) {
    answer.slide = answer.tilt = 0;
    // With a diagonal of 10, 25 / 100 leaves a quarter of the squash.
    answer.squash *= kHeaviest * kHeaviest / (size * size);
  }
  // Who works between the story's scripts does so in vain.
  if (!IsToGo(thing) || !Turns::Current().Has(Asker::Story)) answer.dwindle = 0;
  Budging* budging = thing.Body().Get<Budging>();
  if (!budging) budging = &thing.Body().Add<Budging>();
  const Vec3 foot = answer.slide > 0 ? FrontOf(stroke.thing) + budging->slid_ : stroke.touched;
  SpawnEffect(thing, answer.atFoot, Level(foot) + stroke.hers.y * kUp);
  budging->Give(answer, stroke);
}

void Budging::Give(const Answer& answer, const Stroke& stroke) {
  const Vec3 away = DirectionOf(Level(stroke.touched - stroke.hers)), size = stroke.thing.Size();
  const float side = glm::dot(away, kViewRight) > 0 ? -1.f : 1.f;  // on which she is, in the picture
  const float halfWidth = (size.x + size.z) * std::abs(kViewRight.x) / 2;
  const Vec3 foot = stroke.thing.Centre() - size.y / 2 * kUp;
  // The pivot is at the bottom on the side away from her, so that her side rises: if she is on the
  // left, `side` is -1 and the pivot lies to the right.
  pivot_ = foot - side * halfWidth * kViewRight - Self().ParentInSpace()->WorldPosition();

  // Towards its place, a stroke covers half of the whole way: if the offset stays at 2, the goal
  // is at 1 after one stroke and at 2 after the next.
  if (stroke.toItsPlace == Vec3(0) || answer.slide == 0)
    slideGoal_ += away * answer.slide;
  else
    slideGoal_ = MoveTowards(slideGoal_, stroke.toItsPlace, glm::length(stroke.toItsPlace) / 2);
  leftGoal_ *= 1 - answer.dwindle;
  moving_.Kill();
  // Starts from the current values, so a stroke during an earlier motion causes no jump.
  moving_ = Animate(*this, 0.f, 1.f, answer.seconds, [this, slid = slid_, left = left_](float share) {
              slid_ = Mix(slid, slideGoal_, share);
              left_ = Mix(left, leftGoal_, share);
            }).Eased(Ease::SineEaseInOut);
  swinging_.Kill();
  swinging_ = Animate(*this, 0.f, 1.f, answer.seconds, [this, answer, side](float share) {
    const float swing = PunchOffset(share, 2, 0.5f);
    tilt_ = side * answer.tilt * LiftAt(share);
    squash_ = answer.squash * swing;
    aside_ = kViewRight * answer.shiver * PunchOffset(share, 5, 1);
  });
}

void Budging::OnLateFrame() {
  constexpr float kOffTheFloor = 0.06f;  // towards the camera, or it would sink in on one side
  SpaceNode& body = Self();
  before_ = {body.LocalPosition(), body.LocalScale(), body.LocalRotation()};
  const Quat turn = RotationAbout(kViewAxis, tilt_);
  const Vec3 leaning = pivot_ + turn * (before_->position - pivot_);
  // The shift towards the camera grows with the tilt up to one degree: 0.03 at half a degree, 0.06
  // from one degree on.
  body.SetLocalPosition(leaning + slid_ + aside_ - kOffTheFloor * std::min(std::abs(tilt_), 1.f) * kViewAxis);
  body.SetLocalRotation(turn * before_->rotation);
  // A squash of 0.1 makes it 0.9 times as high and 1.05 times as wide, which nearly keeps its
  // volume.
  body.SetLocalScale(before_->scale * Vec3(1 + squash_ / 2, 1 - squash_, 1 + squash_ / 2) * left_);
}

void Budging::StepBack() {
  if (!before_) return;
  Self().SetLocalPosition(before_->position);
  Self().SetLocalRotation(before_->rotation);
  Self().SetLocalScale(before_->scale);
  before_.reset();
}

void Budging::Rest() {
  before_.reset();
  moving_.Kill();
  swinging_.Kill();
  slid_ = slideGoal_ = aside_ = Vec3(0);
  left_ = leftGoal_ = 1;
  tilt_ = squash_ = 0;
}

void Budging::OnDisable() {
  // This has to come first, because Rest discards the pose that StepBack restores.
  StepBack();
  Rest();
}

}  // namespace Vantorel::Museum
