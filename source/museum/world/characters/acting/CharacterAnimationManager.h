#pragma once

#include "engine/motion/Animator.h"
#include "engine/routines/Routine.h"
#include "engine/space/HeadLook.h"
#include "museum/world/characters/acting/EngineAnimationDefinition.h"

namespace Vantorel::Museum {

// Plays a character's animations one after the other, and turns the character's head. To begin an animation,
// this class sets a trigger of the Animator on the same node: "animate-Clap" begins the animation "Clap". The
// trigger "interrupt" ends the current animation. The components CharacterAnimationStateTrigger on the
// character's nodes define which animations the character has. Routines that wait for the animator give up
// after 30 seconds.
class CharacterAnimationManager : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::Animator> Animator;
  // Name of the animator's state in which the character sleeps. While it sleeps, its head doesn't turn to
  // anything.
  std::string SleepsIn;
  FIELDS(SleepsIn)

  // Plays an animation. The returned routine ends together with the animation, with two exceptions. If the
  // animation begins a lasting state, such as sitting, the routine ends when the animation has begun. For a
  // pose, whose id ends in "Pose", the routine ends at once. If another animation prevents the new one from
  // beginning, the new one waits or, if skipIfNotIdle is true, is dropped.
  Engine::Routine PlayAnimation(std::string animationId, bool skipIfNotIdle) {
    return Play(this, std::move(animationId), skipIfNotIdle);
  }
  // Prepares the character for a walk: interrupts the current animation if this is allowed, and waits until
  // the character can walk. An animation that has been requested but hasn't begun is cancelled.
  Engine::Routine WaitForWalkable();
  // Interrupts the animation after some seconds, if it is still playing then and can be interrupted.
  void InterruptAnimationAfter(const std::string& animationId, double seconds);
  void EnterAnimation(const EngineAnimationDefinition& newCurrentAnimation);

  // Null until the animator has begun the first animation.
  const EngineAnimationDefinition* CurrentAnimation() const {
    return currentAnimation_ ? &*currentAnimation_ : nullptr;
  }
  const std::string& CurrentAnimationState() const { return characterState_; }
  bool Idle() const { return !currentAnimation_ || currentAnimation_->IsLocomotionState; }
  bool IsSitting() const { return characterState_ == "sitting"; }
  void ResetAnimator();
  // Resets the animator, and also drops all animations that are waiting.
  void ResetState();

  // Returns whether the character only stands or sits, and isn't about to begin an animation.
  bool IsStandingOrSittingStill() const;
  // Plays a reaction to a spoken line, such as "Laugh", unless the character is busy. The reactions are
  // defined in Acts::answers. A sitting character plays the variant for sitting characters, such as
  // "LaughSeated". If the reaction has no such variant, a sitting character nods.
  void PlayReaction(const std::string& reaction);
  void StopReaction() { Animator->SetFlag("answering", false); }
  // Returns a gesture for a spoken line that doesn't name one. `randomNumber` chooses between several. The
  // result is empty if a sitting character has no gesture.
  std::string ChooseTalkGesture(int randomNumber) const;
  // Tells the animator whether the character takes part in a conversation. During a conversation, it plays no
  // idle animations.
  void SetInConversation(bool takesPart) { Animator->SetFlag("talking", takesPart); }

  Engine::Ref<Engine::SpaceNode> LookAt;  // if null, the character looks straight ahead
  Engine::Vec3 LookOffset{0};
  double LastLookAtChange = 0;
  // Sets the three fields above, so that the character looks at the target from now on.
  void BeginLookingAt(Engine::SpaceNode* target);
  // The character looks at the target for some seconds, unless it gets another one.
  void GlanceAt(Engine::SpaceNode& target, Engine::Vec3 offset, float seconds);
  void StopLooking();

  // Events of animation clips call these functions to play a sound. The number in a function's name is the
  // delay in milliseconds.
  void AudioTrigger(const std::string& soundToPlay);
  void Step() { PlayFootstepSound(); }
  void AudioTriggerDelayed250(const std::string& soundToPlay) { PlaySoundAfter(soundToPlay, 0.25); }
  void AudioTriggerDelayed500(const std::string& soundToPlay) { PlaySoundAfter(soundToPlay, 0.5); }
  void AudioTriggerDelayed750(const std::string& soundToPlay) { PlaySoundAfter(soundToPlay, 0.75); }
  void AudioTriggerDelayed1000(const std::string& soundToPlay) { PlaySoundAfter(soundToPlay, 1); }
  void AudioTriggerDelayed1500(const std::string& soundToPlay) { PlaySoundAfter(soundToPlay, 1.5); }
  void AudioTriggerDelayed2000(const std::string& soundToPlay) { PlaySoundAfter(soundToPlay, 2); }
  METHODS(AudioTrigger, Step, AudioTriggerDelayed250, AudioTriggerDelayed500, AudioTriggerDelayed750,
          AudioTriggerDelayed1000, AudioTriggerDelayed1500, AudioTriggerDelayed2000)

 private:
  using ManagerRef = Engine::Ref<CharacterAnimationManager>;

  struct QueuedAnimation;

  void OnCreate() override;
  void OnFrame() override;
  // If the character has been looking at a thing for more than a second, allows the animator to play the
  // animation for studying this thing.
  void TakeStudyingPoseAfterLongLook();

  static Engine::Routine Play(ManagerRef self, std::string animationId, bool skipIfNotIdle);
  static Engine::Routine PlayWhenPossible(ManagerRef self, std::string animationId);
  static Engine::Routine TriggerAndWaitForStart(ManagerRef self, std::string animationId);
  static Engine::Routine WaitUntilPlayable(ManagerRef self, std::string animationId);
  Engine::Routine WaitUntilCurrentAnimationEnds();
  static Engine::Routine WaitForAnimatorCondition(ManagerRef self, std::function<bool()> condition);

  bool IsCurrent(const std::string& animationId) const {
    return currentAnimation_ && currentAnimation_->AnimationId == animationId;
  }
  bool CanPlay(const std::string& animationId) const;
  void PlayNextInQueue();
  void RandomizeIdlePhase();
  void PlayFootstepSound();
  void PlaySoundAtCharacter(const std::string& soundClip, float pitch);
  void PlaySoundAfter(const std::string& clip, double seconds);

  struct QueuedAnimation {
    std::string AnimationId;
    bool isReady = false;
  };

  Engine::Ref<Engine::HeadLook> head_;
  std::set<std::string> knownIds_;
  std::optional<EngineAnimationDefinition> currentAnimation_;
  std::string characterState_;
  std::string pendingAnimationId_;  // animation that has been triggered, but hasn't begun yet
  // The entries belong to the waiting routines, so an entry expires when its routine is stopped.
  std::vector<std::weak_ptr<QueuedAnimation>> queue_;
  Engine::Motion ending_;
  std::optional<double> glanceEnds_;
  // Seconds for which the character has looked at a thing, such as furniture, without a break. During this
  // time, LookAt is the character's own node, and LookOffset leads from this node to the thing.
  float secondsOfStudying_ = 0;
  int changeCount_ = 0, resetCount_ = 0;
};

}  // namespace Vantorel::Museum
