#include "museum/world/characters/animation/Acts.h"

#include "engine/motion/Animator.h"
#include "museum/world/characters/animation/StateBehaviours.h"

namespace Vantorel::Museum {

using namespace Engine;

void Acts::OnCreate() {
  constexpr float kFadeIn = 0.22f, kFadeOut = 0.35f, kFadeAway = 0.4f;
  auto& animator = *Self().Get<Animator>();
  const std::string& start = animator.start;
  std::vector<CharacterAnimationStateTrigger*> triggers;
  Self().GetAllInChildren(triggers);
  auto& beginning = **std::ranges::find(triggers, start, &CharacterAnimationStateTrigger::state);
  std::vector<StateChart::Transition> ways;
  for (const auto& [id, clip] : clips) {
    ways.push_back({.to = id, .trigger = "animate-" + id, .fade = kFadeIn});
    animator.states[id] = {.clip = clip,
                           .startsAt = "reached-" + id,
                           .transitions = {{.to = start, .trigger = "interrupt", .fade = kFadeAway},
                                           {.to = start, .atEnd = true, .fade = kFadeOut}}};
    beginning.Animation.ValidNextAnimations.push_back(id);
    auto& trigger = Self().Add<CharacterAnimationStateTrigger>();
    trigger.state = id;
    trigger.Animation = {.AnimationId = id, .CanBeInterrupted = true};
  }
  // What she is asked to do comes before what she does to pass the time.
  auto& all = animator.states[start].transitions;
  const auto leadsNowhere = [](const StateChart::Transition& way) { return way.to.empty(); };
  all.insert(std::ranges::find_if_not(all, leadsNowhere), ways.begin(), ways.end());
  AddAnswers(animator.layers);
}

void Acts::AddAnswers(std::vector<StateChart>& layers) const {
  constexpr char kAttentive[] = "Attentive";
  constexpr float kFadeIn = 0.25f, kFadeOut = 0.3f;
  const auto layer = std::ranges::find(layers, kAttentive, &StateChart::start);
  if (layer == layers.end()) return;
  for (const auto& [id, clip] : answers) {
    layer->fromAnyState.push_back({.to = id, .trigger = "answer-" + id, .fade = kFadeIn});
    layer->states[id] = {.clip = clip,
                         .transitions = {{.to = kAttentive, .flag = "!answering", .fade = kFadeOut},
                                         {.to = kAttentive, .atEnd = true, .fade = kFadeOut}}};
  }
}

}  // namespace Vantorel::Museum
