#include "museum/world/characters/acting/Acts.h"

#include "engine/space/Camera.h"
#include "museum/world/characters/acting/StateBehaviours.h"
#include "museum/world/characters/look/CharacterFacialExpressions.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Flags of the animator that compare the right arm's distance to the camera with that of the left arm.
// Neither is set while the right hand holds something.
constexpr char kIsNearer[] = "rightIsNearer", kIsFarther[] = "rightIsFarther";
constexpr char kSeated[] = "Seated";

// Returns the path of an act's clip: "characters/right/talk-ear" for the act "TalkEar" and the folder
// "right/".
std::string ClipCalled(const std::string& id, const std::string& folder = "") {
  std::string name;
  for (const char letter : id) {
    if (std::isupper(letter) && !name.empty()) name += '-';
    name += static_cast<char>(std::tolower(letter));
  }
  return "characters/" + folder + name;
}

std::string ClipOf(const std::string& id, const Act& act) {
  return act.clip.empty() ? ClipCalled(id) : act.clip;
}

}  // namespace

const Act* Acts::Find(const std::string& id) const {
  const auto found = acts.find(id);
  return found == acts.end() ? nullptr : &found->second;
}

const Work* Acts::FindWork(const std::string& id) const {
  const Act* act = Find(id);
  return act && act->work ? &*act->work : nullptr;
}

void Acts::OnCreate() {
  constexpr float kFadeIn = 0.22f, kFadeOut = 0.35f, kFadeAway = 0.4f;
  constexpr float kFadeIdly = 0.3f, kFadeToWalk = 0.15f;
  animator_ = Self().Get<Animator>();
  const std::string& start = animator_->start;
  std::vector<CharacterAnimationStateTrigger*> triggers;
  Self().GetAllInChildren(triggers);
  const auto mayFollow = [&](const std::string& state, const std::string& id) {
    for (CharacterAnimationStateTrigger* trigger : triggers)
      if (trigger->state == state) trigger->Animation.ValidNextAnimations.push_back(id);
  };
  const auto add = [&](const std::string& id, const std::string& state, const std::string& clip,
                       const std::string& from, float fadeAway) {
    const Act& act = acts.at(id);
    ShowFace(state, act);
    animator_->states[state] = {.clip = clip,
                                .startsAt = "reached-" + id,
                                .transitions = {{.to = from, .trigger = "interrupt", .fade = fadeAway},
                                                {.to = from, .atEnd = true, .fade = kFadeOut}}};
    auto& transitions = animator_->states[state].transitions;
    if (act.idle)
      transitions.insert(transitions.begin(),
                         {.to = from, .number = "LocomotionSpeed", .above = 0, .fade = kFadeToWalk});
    auto& trigger = Self().Add<CharacterAnimationStateTrigger>();
    trigger.state = state;
    trigger.Animation = {.AnimationId = id, .IsLocomotionState = act.idle, .CanBeInterrupted = true};
    return StateChart::Transition{
        .to = state, .trigger = "animate-" + id, .fade = act.idle ? kFadeIdly : kFadeIn};
  };
  for (const auto& [id, reach] : ownReach) acts.at(id).work.value().reach = reach;
  std::vector<StateChart::Transition> ways;
  for (const auto& [id, act] : acts) {
    if (act.right != Act::Right::Never) {
      ways.push_back(add(id, id + "WithTheRight", ClipCalled(id, "right/"), start, kFadeAway));
      ways.back().flag = act.right == Act::Right::IfNearer ? kIsNearer : kIsFarther;
    }
    ways.push_back(add(id, id, ClipOf(id, act), start, act.idle ? kFadeIdly : kFadeAway));
    mayFollow(start, id);
    if (!act.seated) continue;
    auto& seated = animator_->states[kSeated].transitions;
    seated.push_back(add(id, id + kSeated, ClipCalled(id, "seated/"), kSeated, kFadeOut));
    for (const char* state : {kSeated, "SitDown"}) mayFollow(state, id);
  }
  // The transitions to acts come before those to random idle animations, because the first possible
  // transition is used.
  auto& all = animator_->states[start].transitions;
  const auto leadsNowhere = [](const StateChart::Transition& way) { return way.to.empty(); };
  all.insert(std::ranges::find_if_not(all, leadsNowhere), ways.begin(), ways.end());
  AddAnswers(animator_->layers);
}

void Acts::ShowFace(const std::string& state, const Act& act) const {
  auto* face = Self().Get<CharacterFacialExpressions>();
  // Keeps a face that the character's template has set.
  if (face && !act.face.empty()) face->Faces.try_emplace(state, act.face);
}

void Acts::AddAnswers(std::vector<StateChart>& layers) const {
  constexpr char kAttentive[] = "Attentive";
  constexpr float kFadeIn = 0.25f, kFadeOut = 0.3f;
  const auto layer = std::ranges::find(layers, kAttentive, &StateChart::start);
  if (layer == layers.end()) return;
  for (const auto& [id, answer] : answers) {
    ShowFace(id, answer);
    layer->fromAnyState.push_back({.to = id, .trigger = "answer-" + id, .fade = kFadeIn});
    layer->states[id] = {.clip = ClipOf(id, answer),
                         .transitions = {{.to = kAttentive, .flag = "!answering", .fade = kFadeOut},
                                         {.to = kAttentive, .atEnd = true, .fade = kFadeOut}}};
  }
}

void Acts::OnFrame() {
  const Camera* camera = Camera::Main();
  const bool isNearer = camera && glm::dot(Self().Forward(), camera->Self().Right()) > 0;
  const bool isFree = !animator_->Flag("holding") && !animator_->Flag("showing");
  animator_->SetFlag(kIsNearer, isFree && isNearer);
  animator_->SetFlag(kIsFarther, isFree && !isNearer);
}

}  // namespace Vantorel::Museum
