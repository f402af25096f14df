/*
 * Builds states and transitions into an existing Animator from maps of ids to clips, so that a
 * trigger "animate-" + id plays a clip and then leads back. OnCreate does this once: first for
 * clips from the start state, then for answers in a layer of their own, then for what is done
 * while seated. The triggers it adds report the animation ids. OnFrame then keeps two flags up to
 * date, on which the transitions to right-handed clips depend.
 */
#include "museum/world/characters/animation/Acts.h"

#include "engine/space/Camera.h"
#include "museum/world/characters/animation/StateBehaviours.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Flags, neither of which is set while her right hand holds something.
constexpr char kIsNearer[] = "rightIsNearer", kIsFarther[] = "rightIsFarther";

}  // namespace

void Acts::OnCreate() {
  constexpr float kFadeIn = 0.22f, kFadeOut = 0.35f, kFadeAway = 0.4f;
  animator_ = Self().Get<Animator>();
  const std::string& start = animator_->start;
  std::vector<CharacterAnimationStateTrigger*> triggers;
  Self().GetAllInChildren(triggers);
  // One of the triggers must stand for the start state already, since its list of animations that
  // may follow is extended below.
  auto& beginning = **std::ranges::find(triggers, start, &CharacterAnimationStateTrigger::state);
  std::vector<StateChart::Transition> ways;
  const auto add = [&](const std::string& id, const std::string& state, const std::string& clip,
                       const std::string& flag) {
    ways.push_back({.to = state, .trigger = "animate-" + id, .flag = flag, .fade = kFadeIn});
    animator_->states[state] = {.clip = clip,
                                .startsAt = "reached-" + id,
                                .transitions = {{.to = start, .trigger = "interrupt", .fade = kFadeAway},
                                                {.to = start, .atEnd = true, .fade = kFadeOut}}};
    auto& trigger = Self().Add<CharacterAnimationStateTrigger>();
    trigger.state = state;
    // The variant with the right hand reports the same id as the usual one, though its state has
    // another name.
    trigger.Animation = {.AnimationId = id, .CanBeInterrupted = true};
  };
  const std::string kWithTheRight = "WithTheRight";
  // These come before the plain clips, which have the same trigger but no flag. The other way
  // round, the plain clip would be found first.
  for (const auto& [id, clip] : rightIfNearer) add(id, id + kWithTheRight, clip, kIsNearer);
  for (const auto& [id, clip] : rightIfFarther) add(id, id + kWithTheRight, clip, kIsFarther);
  for (const auto& [id, clip] : clips) {
    add(id, id, clip, "");
    beginning.Animation.ValidNextAnimations.push_back(id);
  }
  // What she is asked to do comes before what she does to pass the time.
  auto& all = animator_->states[start].transitions;
  const auto leadsNowhere = [](const StateChart::Transition& way) { return way.to.empty(); };
  // Transitions without a target at the head of the list stay there, and the new ones follow them
  // as one block in the order in which they were gathered.
  all.insert(std::ranges::find_if_not(all, leadsNowhere), ways.begin(), ways.end());
  AddAnswers(animator_->layers);
  AddSeated();
}

void Acts::AddSeated() {
  constexpr char kSeated[] = "Seated";
  constexpr float kFadeIn = 0.22f, kFadeOut = 0.35f;
  for (const auto& [id, clip] : seated) {
    const std::string state = id + kSeated;
    // The trigger is named as it is for standing, so the current state decides which clip it
    // begins.
    animator_->states[kSeated].transitions.push_back(
        {.to = state, .trigger = "animate-" + id, .fade = kFadeIn});
    animator_->states[state] = {.clip = clip,
                                .transitions = {{.to = kSeated, .trigger = "interrupt", .fade = kFadeOut},
                                                {.to = kSeated, .atEnd = true, .fade = kFadeOut}}};
    auto& trigger = Self().Add<CharacterAnimationStateTrigger>();
    trigger.state = state;
    trigger.Animation = {.AnimationId = id, .CanBeInterrupted = true};
  }
  std::vector<CharacterAnimationStateTrigger*> triggers;
  Self().GetAllInChildren(triggers);
  for (CharacterAnimationStateTrigger* trigger : triggers) {
    // Sitting down counts too, so what she does seated may already follow that.
    if (trigger->state != kSeated && trigger->state != "SitDown") continue;
    for (const auto& [id, clip] : seated) trigger->Animation.ValidNextAnimations.push_back(id);
  }
}

void Acts::AddAnswers(std::vector<StateChart>& layers) const {
  constexpr char kAttentive[] = "Attentive";
  constexpr float kFadeIn = 0.25f, kFadeOut = 0.3f;
  // The layer is recognised by its start state. A figure without such a layer gets no answers.
  const auto layer = std::ranges::find(layers, kAttentive, &StateChart::start);
  if (layer == layers.end()) return;
  for (const auto& [id, clip] : answers) {
    layer->fromAnyState.push_back({.to = id, .trigger = "answer-" + id, .fade = kFadeIn});
    layer->states[id] = {.clip = clip,
                         .transitions = {{.to = kAttentive, .flag = "!answering", .fade = kFadeOut},
                                         {.to = kAttentive, .atEnd = true, .fade = kFadeOut}}};
  }
}

void Acts::OnFrame() {
  const auto* body = dynamic_cast<const SpaceNode*>(&Self());
  const Camera* camera = Camera::Main();
  // Facing the right of the picture, she has her right hand towards the viewer. Without a camera
  // the hand counts as the farther one.
  const bool isNearer = body && camera && glm::dot(body->Forward(), camera->Self().Right()) > 0;
  const bool isFree = !animator_->Flag("holding") && !animator_->Flag("showing");
  animator_->SetFlag(kIsNearer, isFree && isNearer);
  animator_->SetFlag(kIsFarther, isFree && !isNearer);
}

}  // namespace Vantorel::Museum
