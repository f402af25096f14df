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
constexpr double kLongestWait = 30;
constexpr float kPitchSpread = 0.1f;

}  // namespace

void CharacterAnimationManager::OnCreate() {
  Animator = Self().Get<Engine::Animator>();
  ResetAnimator();
  head_ = Self().Get<HeadLook>();
  std::vector<CharacterAnimationStateTrigger*> states;
  Self().GetAllInChildren(states);
  for (CharacterAnimationStateTrigger* state : states) {
    known_.insert(state->Animation.AnimationId);
    state->Entered.Subscribe(*this, &CharacterAnimationManager::EnterAnimation);
  }
}

Routine CharacterAnimationManager::Play(ManagerRef self, std::string id, bool skipIfNotIdle) {
  if (!self) co_return;
  if (id.ends_with("Pose")) co_return self->Animator->Trigger(kAnimate + id);
  if (!self->known_.contains(id))
    co_return ReportWarning("Character {} has no animation \"{}\"", self->Self().name, id);
  if (skipIfNotIdle && (!self->awaited_.empty() || !self->IsRunnable(id))) co_return;

  const int resets = self->resets_;
  co_await GetTurn(self, id);
  if (!self || self->resets_ != resets) co_return;
  self->Animator->Trigger(kAnimate + id);
  self->awaited_ = id;
  // Also stops waiting after a reset of the animator, because the reset clears the trigger.
  co_await Await(self, [&] { return self->IsCurrent(id) || self->resets_ != resets; });
  if (!self) co_return;
  if (self->awaited_ == id) self->awaited_.clear();
  if (!self->IsCurrent(id)) co_return self->Animator->ForgetTrigger(kAnimate + id);

  if (Zelbrook::Utils::Parsing::IsBlank(self->current_->SetsCharacterState)) co_await self->NextChange();
  if (self) self->CheckQueue();
}

Routine CharacterAnimationManager::GetTurn(ManagerRef self, std::string id) {
  if (!self->IsRunnable(id)) {
    const auto entry = std::make_shared<QueuedAnimation>(QueuedAnimation{id});
    self->queue_.push_back(entry);
    co_await Await(self, [&] { return entry->isServed; });
  } else if (self->current_ && !self->current_->LeadsTo(id)) {
    self->Animator->Trigger(kInterrupt);
    co_await self->NextChange();
  }
}

Routine CharacterAnimationManager::WaitForWalkable() {
  Animator->ForgetTrigger(kAnimate + std::exchange(awaited_, {}));
  ++resets_;
  return Await(this, [this] {
    if (!Idle() && current_->CanBeInterrupted) Animator->Trigger(kInterrupt);
    return Idle();
  });
}

void CharacterAnimationManager::InterruptAnimationAfter(const std::string& animationId, double seconds) {
  ending_.Kill();
  ending_ = After(seconds, [this, animationId] {
    if (IsCurrent(animationId) && current_->CanBeInterrupted) Animator->Trigger(kInterrupt);
  });
}

Routine CharacterAnimationManager::NextChange() {
  return Await(this, [this, changes = changes_] { return changes_ != changes; });
}

Routine CharacterAnimationManager::Await(ManagerRef self, std::function<bool()> holds) {
  const double patientUntil = GameClock().now + kLongestWait;
  while (self && !holds()) {
    if (!GameClock().IsBefore(patientUntil))
      co_return ReportInformation("Gave up waiting for the animator of {}", self->Self().name);
    co_await NextFrame{};
  }
}

void CharacterAnimationManager::EnterAnimation(const EngineAnimationDefinition& animation) {
  if (IsCurrent(animation.AnimationId)) return;
  current_ = animation;
  if (IsCurrent(awaited_)) awaited_.clear();
  if (!Zelbrook::Utils::Parsing::IsBlank(animation.SetsCharacterState)) state_ = animation.SetsCharacterState;
  ++changes_;
  RandomizeIdlePhase();
  CheckQueue();
}

bool CharacterAnimationManager::IsRunnable(const std::string& id) const {
  return !current_ || current_->LeadsTo(id) || current_->CanBeInterrupted;
}

void CharacterAnimationManager::CheckQueue() {
  if (current_ && current_->DisableInterruptOnCheck) return;
  std::erase_if(queue_, [](const auto& entry) { return entry.expired(); });
  const auto next = std::ranges::find_if(
      queue_, [this](const auto& entry) { return IsRunnable(entry.lock()->AnimationId); });
  if (next == queue_.end()) return;
  Animator->Trigger(kInterrupt);
  next->lock()->isServed = true;
  queue_.erase(next);
}

void CharacterAnimationManager::ResetAnimator() {
  ++resets_;
  awaited_.clear();
  Animator->Rebind();
  RandomizeIdlePhase();
  Animator->Reset();
}

void CharacterAnimationManager::ResetState() {
  for (const auto& queued : std::exchange(queue_, {})) {
    if (const auto entry = queued.lock()) entry->isServed = true;
  }
  ResetAnimator();
}

bool CharacterAnimationManager::IsFree() const {
  if (!awaited_.empty()) return false;
  return IsSitting() ? IsCurrent("Seated") : IsCurrent("default") && Animator->Number("LocomotionSpeed") == 0;
}

void CharacterAnimationManager::Answer(const std::string& answer) {
  const auto* acts = Self().Get<Acts>();
  if (!acts || !IsFree()) return;  // animals have no Acts
  const std::string seated = answer + "Seated";
  Animator->SetFlag("answering", true);
  Animator->Trigger("answer-" + (!IsSitting()                     ? answer
                                 : acts->answers.contains(seated) ? seated
                                                                  : "NodSeated"));
}

std::string CharacterAnimationManager::ChooseTalkGesture(int number) const {
  constexpr int kGestures = 5;
  const auto& states = Animator->states;
  if (IsSitting()) {
    const std::string gesture = number % 2 ? "SitTalk2" : "SitTalk";
    return states.contains(gesture) ? gesture : "";
  }
  const std::string gesture = fmt::format("Talk{}", number % kGestures + 1);
  return states.contains(gesture) ? gesture : "Talk";
}

void CharacterAnimationManager::BeginLookingAt(SpaceNode* target) {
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
  constexpr float kNeverTheSame = 0.618f;
  const size_t own = std::hash<std::string>()(Self().name) % 100;
  Animator->SetNumber("phase",
                      glm::fract(kNeverTheSame * static_cast<float>(own + static_cast<size_t>(changes_))));
}

void CharacterAnimationManager::OnFrame() {
  if (!IsFree()) StopReaction();
  if (glanceEnds_ && !GameClock().IsBefore(*glanceEnds_)) StopLooking();
  constexpr float kSecondsToTakeItIn = 1.2f;
  const auto seconds = static_cast<float>(GameClock().delta);
  studied_ = LookAt == &Self() ? studied_ + seconds : 0;
  Animator->SetFlag("looking", static_cast<bool>(LookAt));
  Animator->SetFlag("studying", studied_ > kSecondsToTakeItIn);
  if (LookAt) head_->position = LookAt->WorldPosition() + LookOffset;
  const bool isAsleep = LookAt && Animator->CurrentState() == SleepsIn;
  head_->weight = LookAt && !isAsleep ? 1 : 0;
}

void CharacterAnimationManager::AudioTrigger(const std::string& clip) {
  PlaySound(clip, Shared<Random>().Between(1 - kPitchSpread, 1 + kPitchSpread));
}

void CharacterAnimationManager::Step() {
  const Camera* camera = Camera::Main();
  if (camera && camera->size > AudioHelpers::kEarshot) return;
  const auto* building = MuseumBuildingManager::Current();
  const RoomDefinition* room = building ? building->GetRoomFromPoint(Self().WorldPosition()) : nullptr;
  AudioTrigger(room ? room->StepSound : RoomDefinition::kStepOnStone);
}

void CharacterAnimationManager::PlayLater(const std::string& clip, double seconds) {
  ReportInformation("Delayed audio trigger with {} in {:.1f}s", clip, seconds);
  After(seconds, [this, clip] { PlaySound(clip, 1); });
}

void CharacterAnimationManager::PlaySound(const std::string& clip, float pitch) {
  if (auto* bank = SoundEffectBank::Instance())
    bank->PlayWithPositionalAudio(LoadSound(clip), Self(), 1, pitch);
}

}  // namespace Vantorel::Museum
