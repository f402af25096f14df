/*
 * Plays requested animations in turn by setting triggers of the animator, and learns from the
 * animator's states what is really playing. A request is a routine that goes from Play through
 * WaitUntilPlayable and TriggerAndWaitForStart to the end of the animation. The animator answers
 * through EnterAnimation, which updates currentAnimation_ and changeCount_, and the routines check
 * these fields once per frame. An increase of resetCount_ tells routines from before a reset or a
 * walk to give up. Apart from that, OnFrame steers the head and the flags for looking and
 * answering.
 */
#include "museum/world/characters/acting/CharacterAnimationManager.h"

#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "engine/space/Camera.h"
#include "museum/assets/sound/AudioHelpers.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/world/characters/acting/Acts.h"
#include "museum/world/characters/acting/StateBehaviours.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kInterrupt[] = "interrupt", kAnimate[] = "animate-";
constexpr double kMaxWaitSeconds = 30;
constexpr float kPitchSpread = 0.1f;

// Returns whether the animation puts the character into a lasting state, such as sitting.
bool BeginsLastingState(const EngineAnimationDefinition& animation) {
  return !Zelbrook::Utils::Parsing::IsBlank(animation.SetsCharacterState);
}

}  // namespace

void CharacterAnimationManager::OnCreate() {
  Animator = Self().Get<Engine::Animator>();
  ResetAnimator();
  head_ = Self().Get<HeadLook>();
  std::vector<CharacterAnimationStateTrigger*> states;
  Self().GetAllInChildren(states);
  for (CharacterAnimationStateTrigger* state : states) {
    knownIds_.insert(state->Animation.AnimationId);
    state->Entered.Subscribe(*this, &CharacterAnimationManager::EnterAnimation);
  }
}

// The routines are static and take a Ref and a copy of the id, because the character can disappear
// while they wait. After a co_await, they check `self` before they use it again.
Routine CharacterAnimationManager::Play(ManagerRef self, std::string animationId, bool skipIfNotIdle) {
  if (!self) co_return;
  const bool isPose = animationId.ends_with("Pose");
  if (isPose) co_return self->Animator->Trigger(kAnimate + animationId);
  if (!self->knownIds_.contains(animationId))
    co_return ReportWarning("Character {} has no animation \"{}\"", self->Self().name, animationId);
  // An animation that can be interrupted doesn't make the character busy. It gives way to the new
  // one even if skipIfNotIdle is true.
  const bool isBusy = !self->pendingAnimationId_.empty() || !self->CanPlay(animationId);
  if (!skipIfNotIdle || !isBusy) co_await PlayWhenPossible(self, animationId);
}

Routine CharacterAnimationManager::PlayWhenPossible(ManagerRef self, std::string animationId) {
  const auto wasCancelledByReset = [&, resets = self->resetCount_] { return self->resetCount_ != resets; };
  co_await WaitUntilPlayable(self, animationId);
  // ResetState wakes the waiting routines by marking their entries as ready, so readiness alone
  // doesn't mean that the animation may begin. The count tells the two cases apart.
  if (!self || wasCancelledByReset()) co_return;
  co_await TriggerAndWaitForStart(self, animationId);
  const bool hasBegun = self && self->IsCurrent(animationId);
  if (!hasBegun) co_return;
  if (!BeginsLastingState(*self->currentAnimation_)) co_await self->WaitUntilCurrentAnimationEnds();
  if (self) self->PlayNextInQueue();
}

Routine CharacterAnimationManager::TriggerAndWaitForStart(ManagerRef self, std::string animationId) {
  const std::string trigger = kAnimate + animationId;
  self->Animator->Trigger(trigger);
  self->pendingAnimationId_ = animationId;
  // Also stops waiting after a reset of the animator, because the reset clears the trigger.
  const auto wasReset = [&, resets = self->resetCount_] { return self->resetCount_ != resets; };
  co_await WaitForAnimatorCondition(self, [&] { return self->IsCurrent(animationId) || wasReset(); });
  if (!self) co_return;
  if (self->pendingAnimationId_ == animationId) self->pendingAnimationId_.clear();
  // A trigger left behind could begin the animation at some later time, when no routine waits for
  // it any more.
  if (!self->IsCurrent(animationId)) self->Animator->ForgetTrigger(trigger);
}

Routine CharacterAnimationManager::WaitUntilPlayable(ManagerRef self, std::string animationId) {
  // If the current animation can't make way yet, the request joins the queue. If it can make way
  // only by an interruption, the routine interrupts it and waits until the next one begins.
  // Otherwise, the new animation can follow directly.
  if (!self->CanPlay(animationId)) {
    const auto entry = std::make_shared<QueuedAnimation>(QueuedAnimation{animationId});
    self->queue_.push_back(entry);
    co_await WaitForAnimatorCondition(self, [&] { return entry->isReady; });
  } else if (self->currentAnimation_ && !self->currentAnimation_->LeadsTo(animationId)) {
    self->Animator->Trigger(kInterrupt);
    co_await self->WaitUntilCurrentAnimationEnds();
  }
}

Routine CharacterAnimationManager::WaitForWalkable() {
  // This function isn't a coroutine, so these two steps happen in the call itself and not when the
  // returned routine is awaited. Requests that are still in the queue give up when their turn
  // comes, because resetCount_ has changed.
  Animator->ForgetTrigger(kAnimate + std::exchange(pendingAnimationId_, {}));
  ++resetCount_;
  return WaitForAnimatorCondition(this, [this] {
    // This is repeated in each frame, because an animation that can't be interrupted may be
    // followed by one that can.
    if (!Idle() && currentAnimation_->CanBeInterrupted) Animator->Trigger(kInterrupt);
    return Idle();
  });
}

void CharacterAnimationManager::InterruptAnimationAfter(const std::string& animationId, double seconds) {
  ending_.Kill();
  ending_ = After(seconds, [this, animationId] {
    if (IsCurrent(animationId) && currentAnimation_->CanBeInterrupted) Animator->Trigger(kInterrupt);
  });
}

Routine CharacterAnimationManager::WaitUntilCurrentAnimationEnds() {
  return WaitForAnimatorCondition(this, [this, changes = changeCount_] { return changeCount_ != changes; });
}

Routine CharacterAnimationManager::WaitForAnimatorCondition(ManagerRef self,
                                                            std::function<bool()> condition) {
  const double deadline = GameClock().now + kMaxWaitSeconds;
  // The conditions may use the manager through a plain pointer, so `self` is checked first. The
  // routine ends in the same way after a timeout as after success, so callers have to check the
  // result themselves.
  while (self && !condition()) {
    if (!GameClock().IsInFuture(deadline))
      co_return ReportInformation("Gave up waiting for the animator of {}", self->Self().name);
    co_await NextFrame{};
  }
}

void CharacterAnimationManager::EnterAnimation(const EngineAnimationDefinition& newCurrentAnimation) {
  if (IsCurrent(newCurrentAnimation.AnimationId)) return;
  currentAnimation_ = newCurrentAnimation;
  if (IsCurrent(pendingAnimationId_)) pendingAnimationId_.clear();
  // An animation without a lasting state keeps the old one: a sitting character who claps still
  // counts as "sitting".
  if (BeginsLastingState(newCurrentAnimation)) characterState_ = newCurrentAnimation.SetsCharacterState;
  // The order matters: the phase depends on the new count, and CanPlay judges the queue by the new
  // currentAnimation_.
  ++changeCount_;
  RandomizeIdlePhase();
  PlayNextInQueue();
}

bool CharacterAnimationManager::CanPlay(const std::string& animationId) const {
  return !currentAnimation_ || currentAnimation_->LeadsTo(animationId) || currentAnimation_->CanBeInterrupted;
}

void CharacterAnimationManager::PlayNextInQueue() {
  if (currentAnimation_ && currentAnimation_->DisableInterruptOnCheck) return;
  std::erase_if(queue_, [](const auto& entry) { return entry.expired(); });
  // The oldest request that can be played now goes first. An older one that can't be played stays
  // in the queue without blocking the others.
  const auto next =
      std::ranges::find_if(queue_, [this](const auto& entry) { return CanPlay(entry.lock()->AnimationId); });
  if (next == queue_.end()) return;
  Animator->Trigger(kInterrupt);
  next->lock()->isReady = true;
  queue_.erase(next);
}

// The queue stays as it is, and currentAnimation_ keeps its value until the animator enters a
// state with another animation.
void CharacterAnimationManager::ResetAnimator() {
  ++resetCount_;
  pendingAnimationId_.clear();
  Animator->Rebind();
  RandomizeIdlePhase();
  Animator->Reset();
}

void CharacterAnimationManager::ResetState() {
  for (const auto& queued : std::exchange(queue_, {})) {
    if (const auto entry = queued.lock()) entry->isReady = true;
  }
  ResetAnimator();
}

bool CharacterAnimationManager::IsStandingOrSittingStill() const {
  if (!pendingAnimationId_.empty()) return false;
  // This is stricter than Idle(): an act marked as idle makes Idle() true, but its id is neither
  // "default" nor "Seated".
  return IsSitting() ? IsCurrent("Seated") : IsCurrent("default") && Animator->Number("LocomotionSpeed") == 0;
}

void CharacterAnimationManager::PlayReaction(const std::string& reaction) {
  const auto* acts = Self().Get<Acts>();
  if (!acts || !IsStandingOrSittingStill()) return;
  std::string reactionId = reaction;
  if (IsSitting()) {
    const std::string seatedId = reaction + "Seated";
    reactionId = acts->answers.contains(seatedId) ? seatedId : "NodSeated";
  }
  Animator->SetFlag("answering", true);
  Animator->Trigger("answer-" + reactionId);
}

std::string CharacterAnimationManager::ChooseTalkGesture(int randomNumber) const {
  constexpr int kGestures = 5;
  const auto& states = Animator->states;
  if (IsSitting()) {
    const std::string gesture = randomNumber % 2 ? "SitTalk2" : "SitTalk";
    return states.contains(gesture) ? gesture : "";
  }
  // The number 7 gives 7 % 5 + 1 = 3, so "Talk3". If the animator lacks this state, the result is
  // "Talk", which isn't checked.
  const std::string gesture = fmt::format("Talk{}", randomNumber % kGestures + 1);
  return states.contains(gesture) ? gesture : "Talk";
}

void CharacterAnimationManager::BeginLookingAt(SpaceNode* target) {
  // Clears the end of a glance that may still be running. Otherwise, OnFrame would drop the new
  // target when that glance is over.
  StopLooking();
  LookAt = target;
  LastLookAtChange = GameClock().now;
}

void CharacterAnimationManager::GlanceAt(SpaceNode& target, Vec3 offset, float seconds) {
  LookAt = target;
  LookOffset = offset;
  glanceEnds_ = GameClock().now + seconds;
}

void CharacterAnimationManager::StopLooking() {
  LookAt = nullptr;
  LookOffset = Vec3(0);
  glanceEnds_.reset();
}

// Gives the idle animation a different phase for each character. Otherwise, characters who arrive or clap
// together would also shift their weight in unison afterwards.
void CharacterAnimationManager::RandomizeIdlePhase() {
  // The fractional parts of its multiples are spread evenly between 0 and 1.
  constexpr float kGoldenRatio = 0.618f;
  // For the number 37 and 5 changes, the phase is the fraction of 42 * 0.618 = 25.956, so 0.956.
  // After the next change, it is 0.574.
  const size_t ownNumber = std::hash<std::string>()(Self().name) % 100;
  const auto multiple = static_cast<float>(ownNumber + static_cast<size_t>(changeCount_));
  Animator->SetNumber("phase", glm::fract(kGoldenRatio * multiple));
}

void CharacterAnimationManager::OnFrame() {
  if (!IsStandingOrSittingStill()) StopReaction();
  const bool isGlanceOver = glanceEnds_ && !GameClock().IsInFuture(*glanceEnds_);
  if (isGlanceOver) StopLooking();
  Animator->SetFlag("looking", static_cast<bool>(LookAt));
  TakeStudyingPoseAfterLongLook();
  if (LookAt) head_->position = LookAt->WorldPosition() + LookOffset;
  const bool isAsleep = LookAt && Animator->CurrentState() == SleepsIn;
  head_->weight = LookAt && !isAsleep ? 1 : 0;
}

void CharacterAnimationManager::TakeStudyingPoseAfterLongLook() {
  constexpr float kSecondsUntilStudying = 1.2f;
  const bool isLookingAtThing = LookAt == &Self();  // see secondsOfStudying_
  // Moving on from one thing to another doesn't restart the time, because LookAt stays the same.
  // Looking at another node does.
  secondsOfStudying_ = isLookingAtThing ? secondsOfStudying_ + static_cast<float>(GameClock().delta) : 0;
  Animator->SetFlag("studying", secondsOfStudying_ > kSecondsUntilStudying);
}

void CharacterAnimationManager::AudioTrigger(const std::string& soundToPlay) {
  PlaySoundAtCharacter(soundToPlay, Shared<Random>().Between(1 - kPitchSpread, 1 + kPitchSpread));
}

void CharacterAnimationManager::PlayFootstepSound() {
  const Camera* camera = Camera::Main();
  if (camera && camera->size > AudioHelpers::kMaxAudibleCameraSize) return;
  const auto* building = MuseumBuildingManager::Current();
  const RoomDefinition* room = building ? building->GetRoomFromPoint(Self().WorldPosition()) : nullptr;
  // Without a building or a room at this point, the step sounds like one on stone.
  AudioTrigger(room ? room->StepSound : RoomDefinition::kStepOnStone);
}

void CharacterAnimationManager::PlaySoundAfter(const std::string& clip, double seconds) {
  ReportInformation("Delayed audio trigger with {} in {:.1f}s", clip, seconds);
  // The lambda copies the name, because the caller's string may be gone by then.
  After(seconds, [this, clip] { PlaySoundAtCharacter(clip, 1); });
}

void CharacterAnimationManager::PlaySoundAtCharacter(const std::string& soundClip, float pitch) {
  if (auto* bank = SoundEffectBank::Instance())
    bank->PlayWithPositionalAudio(LoadSound(soundClip), Self(), 1, pitch);
}

}  // namespace Vantorel::Museum
