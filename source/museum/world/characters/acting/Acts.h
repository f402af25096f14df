#pragma once

#include "engine/motion/Animator.h"
#include "museum/world/furnishing/FurnitureReaction.h"

namespace Vantorel::Museum {

// Describes how a character works on a piece of furniture during an act, such as sweeping.
struct Work {
  float reach = 0;  // distance from the character to the furniture
  // The point where the hands or the tool touch the furniture, relative to the character: x to the right, y
  // up and z forwards. Set only for work that restores the furniture, during which the character faces it.
  std::optional<Engine::Vec3> meets;
  // Name of another act, such as "Heave", that the character plays on low furniture instead of this act.
  std::string whereLow;
  // `thing` is how the furniture moves each time the character strikes, lifts or pushes it successfully, and
  // `inVain` is how it moves each time the character tries without success.
  std::optional<FurnitureReaction::Movement> thing, inVain;
  FIELDS(reach, meets, whereLow, thing, inVain)
};

// An animation that a character plays on the spot, such as clapping. The acts are listed in the component
// Acts of a character's template, such as person.json.
struct Act {
  enum class Right { Never, IfNearer, IfFarther };

  // Path of the animation clip. If it is empty, the path follows from the act's name: the act "TalkEar" uses
  // the clip "characters/talk-ear".
  std::string clip;
  // A gesture with one hand usually has a clip for the left hand, and some gestures also have one for the
  // right hand. This field tells when the free right hand is used instead of the left one. IfNearer: when the
  // right arm is nearer to the camera than the left one. IfFarther: when it is farther away, which suits
  // gestures above the head.
  Right right = Right::Never;
  bool seated = false;    // there is also a clip for sitting characters
  bool idle = false;      // counts as standing idly, so it ends when the character starts to walk
  std::string hands;      // shape of the hands, such as "Fist"
  std::string face;       // name of the mood that the face shows
  std::string tool;       // name of the prop that the character needs
  bool caresses = false;  // the right hand touches another character's Handhold, such as the cat's head
  std::optional<Work> work;
  FIELDS(clip, right, seated, idle, hands, face, tool, caresses, work)
};
ENUM_NAMES(Act::Right, Never, IfNearer, IfFarther)

// The table of a character's acts. An act is an animation that the character plays on the spot, such as
// clapping.
// This component must come before the Animator on the same node. It adds a state for each act to the
// Animator. The Animator changes from its start state to this state, and back when the act has ended or is
// interrupted. There are additional states for acts with the right hand and for acts while sitting.
class Acts : public Engine::SpaceComponent {
 public:
  std::map<std::string, Act> acts;  // by animation id
  // Reactions to spoken lines, such as nodding. They are played in the animator's layer that starts with the
  // state "Attentive". The trigger "answer-" + id begins a reaction, and clearing the flag "answering" ends
  // it. Only the fields `clip` and `face` of these acts are used.
  std::map<std::string, Act> answers;
  // This character's distances to the furniture during work. They replace Work::reach, and the keys are the
  // animation ids of the work.
  std::map<std::string, float> ownReach;
  std::vector<std::string> joys;      // animations that show joy, used in turn
  std::vector<std::string> pastimes;  // animations for the time between tasks
  FIELDS(acts, answers, ownReach, joys, pastimes)

  // Returns the entry of `acts` with this animation id, or null if there is none.
  const Act* Find(const std::string& animationId) const;
  // Returns the work on furniture that the animation shows, or null if it shows none.
  const Work* FindWorkOnFurniture(const std::string& animationId) const;

 private:
  void OnCreate() override;
  void OnFrame() override;
  // Adds a state to the animator in which the character performs an act, such as clapping. Returns the
  // transition that leads to this state. After the act, the animator returns to previousState.
  Engine::StateChart::Transition AddState(const std::string& animationId, const std::string& state,
                                          const std::string& clip, const std::string& previousState,
                                          float fadeSecondsWhenInterrupted);
  // Allows CharacterAnimationManager to play each act while the character stands, and also while it sits if
  // the act has a clip for that.
  void AllowAnimationsWhileCharacterStandsOrSits() const;
  void AddCharacterAnimationsToAnimator();
  // Adds the animator's states in which a standing character performs the act. Also extends the list
  // `transitions` by one transition into each of these states.
  void AddStandingStates(const std::string& animationId, const Act& act,
                         std::vector<Engine::StateChart::Transition>& transitions);
  void AddAnimatorStateForSeatedCharacter(const std::string& animationId);
  void OverrideCharacterDistancesToFurniture();
  // Adds the reactions in Acts::answers, such as nodding, to the animator. Each one becomes a state of the
  // animator's layer for listeners.
  void AddListeningGesturesToCharacterAnimator() const;
  void SetFaceDuringAnimatorState(const std::string& animatorState, const std::string& mood) const;

  Engine::Ref<Engine::Animator> animator_;
};

}  // namespace Vantorel::Museum
