#include "museum/world/characters/acting/Acts.h"

#include "engine/space/Camera.h"
#include "museum/world/characters/acting/StateBehaviours.h"
#include "museum/world/characters/look/CharacterFacialExpressions.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Flags of the animator that compare the right arm's distance to the camera with that of the left arm.
// Neither is set while the right hand holds something.
constexpr char kRightIsNearer[] = "rightIsNearer", kRightIsFarther[] = "rightIsFarther";
constexpr char kSeated[] = "Seated";

// Seconds in which one clip fades to the next.
constexpr float kFadeIn = 0.22f, kFadeOut = 0.35f, kFadeAway = 0.4f;
constexpr float kFadeIdly = 0.3f, kFadeToWalk = 0.15f;

// Returns the path of an act's clip: "characters/right/talk-ear" for the act "TalkEar" and the folder
// "right/".
std::string ClipPath(const std::string& id, const std::string& folder = "") {
  std::string name;
  for (const char letter : id) {
    if (std::isupper(letter) && !name.empty()) name += '-';
    name += static_cast<char>(std::tolower(letter));
  }
  return "characters/" + folder + name;
}

std::string ClipPathOf(const std::string& id, const Act& act) {
  return act.clip.empty() ? ClipPath(id) : act.clip;
}

// The transitions to acts come before those to random idle animations, because the first possible transition
// is used.
void InsertBeforeRandomIdles(const std::vector<StateChart::Transition>& transitionsToActs,
                             std::vector<StateChart::Transition>& transitions) {
  const auto hasNoTarget = [](const StateChart::Transition& transition) { return transition.to.empty(); };
  const auto firstRandomIdle = std::ranges::find_if_not(transitions, hasNoTarget);
  transitions.insert(firstRandomIdle, transitionsToActs.begin(), transitionsToActs.end());
}

}  // namespace

const Act* Acts::Find(const std::string& id) const {
  const auto found = acts.find(id);
  return found == acts.end() ? nullptr : &found->second;
}

const Work* Acts::FindFurnitureWork(const std::string& id) const {
  const Act* act = Find(id);
  return act && act->work ? &*act->work : nullptr;
}

void Acts::OnCreate() {
  animator_ = Self().Get<Animator>();
  const std::string& start = animator_->start;
  std::vector<CharacterAnimationStateTrigger*> triggers;
  Self().GetAllInChildren(triggers);
  const auto allowAfter = [&](const std::string& state, const std::string& actId) {
    for (CharacterAnimationStateTrigger* trigger : triggers)
      if (trigger->state == state) trigger->Animation.ValidNextAnimations.push_back(actId);
  };
  for (const auto& [id, reach] : ownReach) acts.at(id).work.value().reach = reach;
  std::vector<StateChart::Transition> transitionsToActs;
  for (const auto& [id, act] : acts) {
    AddStandingStates(id, act, transitionsToActs);
    allowAfter(start, id);
    if (!act.seated) continue;
    AddSeatedState(id);
    for (const char* sittingState : {kSeated, "SitDown"}) allowAfter(sittingState, id);
  }
  InsertBeforeRandomIdles(transitionsToActs, animator_->states[start].transitions);
  AddReactions(animator_->layers);
}

void Acts::AddStandingStates(const std::string& id, const Act& act,
                             std::vector<StateChart::Transition>& transitions) {
  const std::string& start = animator_->start;
  const bool hasClipForRightHand = act.right != Act::Right::Never;
  if (hasClipForRightHand) {
    transitions.push_back(AddState(id, id + "WithTheRight", ClipPath(id, "right/"), start, kFadeAway));
    transitions.back().flag = act.right == Act::Right::IfNearer ? kRightIsNearer : kRightIsFarther;
  }
  transitions.push_back(AddState(id, id, ClipPathOf(id, act), start, act.idle ? kFadeIdly : kFadeAway));
}

void Acts::AddSeatedState(const std::string& id) {
  auto& transitions = animator_->states[kSeated].transitions;
  transitions.push_back(AddState(id, id + kSeated, ClipPath(id, "seated/"), kSeated, kFadeOut));
}

StateChart::Transition Acts::AddState(const std::string& id, const std::string& state,
                                      const std::string& clip, const std::string& previousState,
                                      float fadeAway) {
  const Act& act = acts.at(id);
  SetFaceForState(state, act);
  animator_->states[state] = {.clip = clip,
                              .startsAt = "reached-" + id,
                              .transitions = {{.to = previousState, .trigger = "interrupt", .fade = fadeAway},
                                              {.to = previousState, .atEnd = true, .fade = kFadeOut}}};
  auto& transitions = animator_->states[state].transitions;
  if (act.idle)
    transitions.insert(transitions.begin(),
                       {.to = previousState, .number = "LocomotionSpeed", .above = 0, .fade = kFadeToWalk});
  auto& trigger = Self().Add<CharacterAnimationStateTrigger>();
  trigger.state = state;
  trigger.Animation = {.AnimationId = id, .IsLocomotionState = act.idle, .CanBeInterrupted = true};
  return {.to = state, .trigger = "animate-" + id, .fade = act.idle ? kFadeIdly : kFadeIn};
}

void Acts::SetFaceForState(const std::string& state, const Act& act) const {
  auto* face = Self().Get<CharacterFacialExpressions>();
  // Keeps a face that the character's template has set.
  if (face && !act.face.empty()) face->Faces.try_emplace(state, act.face);
}

void Acts::AddReactions(std::vector<StateChart>& layers) const {
  constexpr char kAttentive[] = "Attentive";
  constexpr float kAnswerFadeIn = 0.25f, kAnswerFadeOut = 0.3f;
  const auto reactionLayer = std::ranges::find(layers, kAttentive, &StateChart::start);
  if (reactionLayer == layers.end()) return;
  for (const auto& [id, reaction] : answers) {
    SetFaceForState(id, reaction);
    reactionLayer->fromAnyState.push_back({.to = id, .trigger = "answer-" + id, .fade = kAnswerFadeIn});
    reactionLayer->states[id] = {
        .clip = ClipPathOf(id, reaction),
        .transitions = {{.to = kAttentive, .flag = "!answering", .fade = kAnswerFadeOut},
                        {.to = kAttentive, .atEnd = true, .fade = kAnswerFadeOut}}};
  }
}

void Acts::OnFrame() {
  const Camera* camera = Camera::Main();
  const bool isRightNearer = camera && glm::dot(Self().Forward(), camera->Self().Right()) > 0;
  const bool isRightHandFree = !animator_->Flag("holding") && !animator_->Flag("showing");
  animator_->SetFlag(kRightIsNearer, isRightHandFree && isRightNearer);
  animator_->SetFlag(kRightIsFarther, isRightHandFree && !isRightNearer);
}

}  // namespace Vantorel::Museum
