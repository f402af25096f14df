#pragma once

#include "engine/motion/Animator.h"
#include "engine/routines/Routine.h"
#include "engine/space/HeadLook.h"
#include "museum/world/characters/acting/EngineAnimationDefinition.h"

namespace Vantorel::Museum {

// Plays a character's animations in turn, and turns her head. The Animator beside it starts one on the
// trigger "animate-" + id and leaves one on "interrupt"; its CharacterAnimationStateTriggers say what there
// is. No wait here outlasts the character, or half a minute.
class CharacterAnimationManager : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::Animator> Animator;
  std::string SleepsIn;  // the animator's state in which she looks at nothing
  FIELDS(SleepsIn)

  // Ends when the animation has been played out, or when it has begun if it sets her state. With
  // skipIfNotIdle an animation is dropped that would have to wait its turn, or that comes while she is about
  // to begin another. An id that ends in "Pose" is only triggered.
  Engine::Routine PlayAnimation(std::string animationId, bool skipIfNotIdle) {
    return Play(this, std::move(animationId), skipIfNotIdle);
  }
  // What she is at ends as soon as it may, and what she hasn't begun yet is off.
  Engine::Routine WaitForWalkable();
  // Ends the animation in so many seconds, if she still plays it then and may be interrupted.
  void EndAnimation(const std::string& animationId, double seconds);
  void EnterAnimation(const EngineAnimationDefinition& animation);

  // Null until the animator has reported one.
  const EngineAnimationDefinition* CurrentAnimation() const { return current_ ? &*current_ : nullptr; }
  const std::string& CurrentAnimationState() const { return state_; }
  bool Idle() const { return !current_ || current_->IsLocomotionState; }
  bool IsSitting() const { return state_ == "sitting"; }
  void ResetAnimator();
  // Also forgets the animations that wait their turn.
  void ResetState();

  // Whether she only stands or sits, and isn't about to begin anything.
  bool IsFree() const;
  // Plays one of the answers of her Acts, unless she does something else. There are some for those who sit.
  void Answer(const std::string& answer);
  void StopAnswering() { Animator->SetFlag("answering", false); }
  // The gesture for a line that names none, by any number. Some figures have only one, and whoever sits may
  // have none.
  std::string TalkGesture(int number) const;
  // Whoever takes part in a talk does nothing to pass the time.
  void TakePartInTalk(bool takesPart) { Animator->SetFlag("talking", takesPart); }

  Engine::Ref<Engine::SpaceNode> LookAt;  // without any she looks straight ahead
  Engine::Vec3 LookOffset{0};
  double LastLookAtChange = 0;
  // Sets the three fields above.
  void BeginLookingAt(Engine::SpaceNode* target);
  // She looks there for a while, unless she is given something else to look at.
  void GlanceAt(Engine::SpaceNode& target, Engine::Vec3 offset, float seconds);
  void StopLooking();

  // For the events of clips, with the name of a sound. The number is milliseconds.
  void AudioTrigger(const std::string& clip);
  void Step();  // sounds as the floor does
  void AudioTriggerDelayed250(const std::string& clip) { PlayLater(clip, 0.25); }
  void AudioTriggerDelayed500(const std::string& clip) { PlayLater(clip, 0.5); }
  void AudioTriggerDelayed750(const std::string& clip) { PlayLater(clip, 0.75); }
  void AudioTriggerDelayed1000(const std::string& clip) { PlayLater(clip, 1); }
  void AudioTriggerDelayed1500(const std::string& clip) { PlayLater(clip, 1.5); }
  void AudioTriggerDelayed2000(const std::string& clip) { PlayLater(clip, 2); }
  METHODS(AudioTrigger, Step, AudioTriggerDelayed250, AudioTriggerDelayed500, AudioTriggerDelayed750,
          AudioTriggerDelayed1000, AudioTriggerDelayed1500, AudioTriggerDelayed2000)

 private:
  using ManagerRef = Engine::Ref<CharacterAnimationManager>;

  struct QueuedAnimation {
    std::string AnimationId;
    bool isServed = false;
  };

  void OnCreate() override;
  void OnFrame() override;

  static Engine::Routine Play(ManagerRef self, std::string id, bool skipIfNotIdle);
  static Engine::Routine GetTurn(ManagerRef self, std::string id);
  Engine::Routine NextChange();
  static Engine::Routine Await(ManagerRef self, std::function<bool()> holds);

  bool IsCurrent(const std::string& id) const { return current_ && current_->AnimationId == id; }
  bool IsRunnable(const std::string& id) const;
  void CheckQueue();
  void FallOutOfStep();
  void PlaySound(const std::string& clip, float pitch);
  void PlayLater(const std::string& clip, double seconds);

  Engine::Ref<Engine::HeadLook> head_;
  std::set<std::string> known_;
  std::optional<EngineAnimationDefinition> current_;
  std::string state_;
  std::string awaited_;  // the animation that the animator has been told to play and hasn't begun
  // An entry goes with the routine that waits for it.
  std::vector<std::weak_ptr<QueuedAnimation>> queue_;
  Engine::Motion ending_;
  std::optional<double> glanceEnds_;
  float studied_ = 0;  // seconds for which she has looked at a thing, which is an offset from herself
  int changes_ = 0, resets_ = 0;
};

}  // namespace Vantorel::Museum
