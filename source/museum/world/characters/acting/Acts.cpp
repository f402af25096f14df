/*
 * Turns the tables of a character's acts and answers into states of its animator when the
 * component is created. An act gets up to three states: for standing, for the right hand and for
 * sitting. They share the trigger "animate-" + id, so the current state, the order of the
 * transitions and the flags for the hands decide which one plays. Each of them also gets a
 * CharacterAnimationStateTrigger, from which CharacterAnimationManager learns that the act exists
 * and when it begins. Answers go to a separate layer without such a component. Afterwards, only
 * the flags for the hands are refreshed in each frame.
 */
#include "museum/world/characters/acting/Acts.h"

#include "engine/space/Camera.h"
#include "museum/world/characters/acting/StateBehaviours.h"
#include "museum/world/characters/look/CharacterFacialExpressions.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Flags of the animator that compare the right arm's distance to the camera with that of the left arm.
// Neither is set while the flag "holding" or "showing" is set, because the right hand then holds a prop.
constexpr char kRightIsNearer[] = "rightIsNearer", kRightIsFarther[] = "rightIsFarther";
constexpr char kSeated[] = "Seated";

// Seconds in which one clip fades to the next.
constexpr float kFadeIn = 0.22f, kFadeAtEnd = 0.35f, kFadeWhenInterrupted = 0.4f;
constexpr float kFadeOfIdleAnimation = 0.3f, kFadeToWalk = 0.15f;

// Returns the path of the animation clip for an act, such as clapping. For the id "TalkEar" and the folder
// "right/", the path is "characters/right/talk-ear".
std::string ClipPath(const std::string& id, const std::string& folder = "") {
  std::string name;
  for (const char letter : id) {
    // A capital letter after the first character starts a new word, so "NodSeated" becomes
    // "nod-seated". A digit doesn't: "SitTalk2" becomes "sit-talk2".
    if (std::isupper(letter) && !name.empty()) name += '-';
    name += static_cast<char>(std::tolower(letter));
  }
  return "characters/" + folder + name;
}

// A path given in the table wins over the derived one. The clips for the right hand and for
// sitting don't pass through here, so Act::clip has no effect on them.
std::string ClipPathOf(const std::string& id, const Act& act) {
  return act.clip.empty() ? ClipPath(id) : act.clip;
}

// The animator uses the first possible transition of a state. So the transitions to acts, which are played on
// request, come before those to random idle animations.
void InsertBeforeRandomIdles(const std::vector<StateChart::Transition>& transitionsToActs,
                             std::vector<StateChart::Transition>& transitions) {
  const auto hasNoTarget = [](const StateChart::Transition& transition) { return transition.to.empty(); };
  // Transitions without a target keep their place at the front. If no transition has a target, the
  // acts are appended at the end.
  const auto firstRandomIdle = std::ranges::find_if_not(transitions, hasNoTarget);
  transitions.insert(firstRandomIdle, transitionsToActs.begin(), transitionsToActs.end());
}

// The gesture ends when its clip is over or as soon as the flag "answering" is off. So the flag
// must be set before the gesture begins, as CharacterAnimationManager::PlayReaction does.
StateChart::State GestureState(std::string clip, const std::string& nextState) {
  constexpr float kFadeOutSeconds = 0.3f;
  return {.clip = std::move(clip),
          .transitions = {{.to = nextState, .flag = "!answering", .fade = kFadeOutSeconds},
                          {.to = nextState, .atEnd = true, .fade = kFadeOutSeconds}}};
}

void AllowAnimationAfterState(const std::string& state, const std::string& nextAnimationId,
                              const std::vector<CharacterAnimationStateTrigger*>& animationsOfStates) {
  for (CharacterAnimationStateTrigger* animationOfState : animationsOfStates) {
    if (animationOfState->state == state)
      animationOfState->Animation.ValidNextAnimations.push_back(nextAnimationId);
  }
}

}  // namespace

const Act* Acts::Find(const std::string& animationId) const {
  const auto found = acts.find(animationId);
  return found == acts.end() ? nullptr : &found->second;
}

const Work* Acts::FindWorkOnFurniture(const std::string& animationId) const {
  const Act* act = Find(animationId);
  return act && act->work ? &*act->work : nullptr;
}

void Acts::OnCreate() {
  animator_ = Self().Get<Animator>();
  OverrideCharacterDistancesToFurniture();
  AllowAnimationsWhileCharacterStandsOrSits();
  // CharacterAnimationManager::OnCreate collects the ids of the animations only once. These states
  // must exist by then, or it would reject the acts as unknown.
  AddCharacterAnimationsToAnimator();
  AddListeningGesturesToCharacterAnimator();
}

void Acts::AllowAnimationsWhileCharacterStandsOrSits() const {
  std::vector<CharacterAnimationStateTrigger*> animationsOfStates;
  Self().GetAllInChildren(animationsOfStates);
  for (const auto& [animationId, animation] : acts) {
    AllowAnimationAfterState(animator_->start, animationId, animationsOfStates);
    if (!animation.seated) continue;
    for (const char* sittingState : {kSeated, "SitDown"})
      AllowAnimationAfterState(sittingState, animationId, animationsOfStates);
  }
}

void Acts::AddCharacterAnimationsToAnimator() {
  std::vector<StateChart::Transition> transitionsToAnimations;
  for (const auto& [animationId, animation] : acts) {
    AddStandingStates(animationId, animation, transitionsToAnimations);
    if (animation.seated) AddAnimatorStateForSeatedCharacter(animationId);
  }
  InsertBeforeRandomIdles(transitionsToAnimations, animator_->states[animator_->start].transitions);
}

void Acts::OverrideCharacterDistancesToFurniture() {
  // An id in ownReach must belong to an act with work. Otherwise, at() or value() throws an
  // exception.
  for (const auto& [animationId, distanceToFurniture] : ownReach)
    acts.at(animationId).work.value().reach = distanceToFurniture;
}

void Acts::AddStandingStates(const std::string& animationId, const Act& act,
                             std::vector<StateChart::Transition>& transitions) {
  const std::string& start = animator_->start;
  const bool hasClipForRightHand = act.right != Act::Right::Never;
  // This transition has the same trigger as the one for the plain state and must come before it.
  // The plain state is then the fallback when the flag isn't set, for example while the right hand
  // holds a prop.
  if (hasClipForRightHand) {
    transitions.push_back(AddState(animationId, animationId + "WithTheRight", ClipPath(animationId, "right/"),
                                   start, kFadeWhenInterrupted));
    transitions.back().flag = act.right == Act::Right::IfNearer ? kRightIsNearer : kRightIsFarther;
  }
  transitions.push_back(AddState(animationId, animationId, ClipPathOf(animationId, act), start,
                                 act.idle ? kFadeOfIdleAnimation : kFadeWhenInterrupted));
}

void Acts::AddAnimatorStateForSeatedCharacter(const std::string& animationId) {
  auto& transitions = animator_->states[kSeated].transitions;
  transitions.push_back(
      AddState(animationId, animationId + kSeated, ClipPath(animationId, "seated/"), kSeated, kFadeAtEnd));
}

StateChart::Transition Acts::AddState(const std::string& animationId, const std::string& state,
                                      const std::string& clip, const std::string& previousState,
                                      float fadeSecondsWhenInterrupted) {
  const Act& act = acts.at(animationId);
  const bool endsWhenCharacterWalks = act.idle;
  SetFaceDuringAnimatorState(state, act.face);
  animator_->states[state] = {
      .clip = clip,
      .startsAt = "reached-" + animationId,
      .transitions = {{.to = previousState, .trigger = "interrupt", .fade = fadeSecondsWhenInterrupted},
                      {.to = previousState, .atEnd = true, .fade = kFadeAtEnd}}};
  auto& transitions = animator_->states[state].transitions;
  // An idle act counts as a locomotion state, so CharacterAnimationManager::WaitForWalkable
  // neither interrupts it nor waits for it. This transition ends it instead. It stands first, so
  // that its short fade wins if "interrupt" is set at the same time.
  if (endsWhenCharacterWalks)
    transitions.insert(transitions.begin(),
                       {.to = previousState, .number = "LocomotionSpeed", .above = 0, .fade = kFadeToWalk});
  // Several states can report the same animation id, such as "Clap" and "ClapSeated". For
  // CharacterAnimationManager they are one animation, whichever variant the animator has chosen.
  auto& animationOfState = Self().Add<CharacterAnimationStateTrigger>();
  animationOfState.state = state;
  animationOfState.Animation = {
      .AnimationId = animationId, .IsLocomotionState = act.idle, .CanBeInterrupted = true};
  return {
      .to = state, .trigger = "animate-" + animationId, .fade = act.idle ? kFadeOfIdleAnimation : kFadeIn};
}

void Acts::SetFaceDuringAnimatorState(const std::string& animatorState, const std::string& mood) const {
  auto* face = Self().Get<CharacterFacialExpressions>();
  // Keeps a face that the character's template has set.
  if (face && !mood.empty()) face->Faces.try_emplace(animatorState, mood);
}

void Acts::AddListeningGesturesToCharacterAnimator() const {
  constexpr char kListeningState[] = "Attentive";
  constexpr float kFadeInSeconds = 0.25f;
  // The layer is recognized by its start state. A character without such a layer gets no states
  // for answers.
  const auto listenersLayer = std::ranges::find(animator_->layers, kListeningState, &StateChart::start);
  if (listenersLayer == animator_->layers.end()) return;
  for (const auto& [id, gesture] : answers) {
    SetFaceDuringAnimatorState(id, gesture.face);
    listenersLayer->fromAnyState.push_back({.to = id, .trigger = "answer-" + id, .fade = kFadeInSeconds});
    listenersLayer->states[id] = GestureState(ClipPathOf(id, gesture), kListeningState);
  }
}

void Acts::OnFrame() {
  const Camera* camera = Camera::Main();
  // A character who faces the right side of the picture turns the right arm to the camera. If the
  // character faces exactly towards the camera or there is no camera, the right arm counts as
  // farther away.
  const bool isRightNearer = camera && glm::dot(Self().Forward(), camera->Self().Right()) > 0;
  const bool isRightHandFree = !animator_->Flag("holding") && !animator_->Flag("showing");
  // A change of these flags doesn't switch hands during an act, because the states made by
  // AddState have no transition that checks them.
  animator_->SetFlag(kRightIsNearer, isRightHandFree && isRightNearer);
  animator_->SetFlag(kRightIsFarther, isRightHandFree && !isRightNearer);
}

}  // namespace Vantorel::Museum
