#pragma once

#include "engine/motion/Animator.h"
#include "museum/world/furnishing/FurnitureReaction.h"

namespace Vantorel::Museum {

// Describes how a character works on a piece of furniture during an act, such as sweeping.
struct Work {
  float reach = 0;  // distance from the character to the furniture
  // Where the hands or the tool touch the furniture, as an offset to the right, up and forwards. Set only for
  // work that restores the furniture, during which the character faces it.
  std::optional<Engine::Vec3> meets;
  std::string whereLow;  // act that replaces this one if the furniture is much lower than `meets`
  // How the furniture moves at each stroke, and how it moves as long as it still resists.
  std::optional<FurnitureReaction::Movement> thing, inVain;
  FIELDS(reach, meets, whereLow, thing, inVain)
};

// Something that a character does on the spot, such as clapping. Each act is a row of `acts` in person.json.
struct Act {
  enum class Right { Never, IfNearer, IfFarther };

  // Path of the clip; only needed if it doesn't follow from the act's name, as "characters/talk-ear" does
  // from "TalkEar".
  std::string clip;
  // Acts with one hand usually have a clip for the left hand. If there is another one for the right hand,
  // this tells when it is used: while the right arm is nearer to the camera than the left one, or, for
  // gestures above the head, while it is farther away. The right hand must be free.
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

// The table of everything that a character does on the spot. For each act, it adds a state to the Animator,
// which must come after this component on the same node. The state follows the animator's start state,
// returns to it, and can be interrupted.
class Acts : public Engine::SpaceComponent {
 public:
  std::map<std::string, Act> acts;  // by animation id
  // Reactions to what other characters say. They are played in the animator's layer that starts with the
  // state "Attentive". The trigger "answer-" + id begins a reaction, and clearing the flag "answering" ends
  // it. Only the clips and faces of these acts are used.
  std::map<std::string, Act> answers;
  // Replaces Work::reach of some acts, for a character who stands nearer to the furniture than others.
  std::map<std::string, float> ownReach;
  std::vector<std::string> joys;      // acts that show joy, used in turn
  std::vector<std::string> pastimes;  // acts for the time between tasks
  FIELDS(acts, answers, ownReach, joys, pastimes)

  // Returns null for animations that aren't acts, such as sitting down.
  const Act* Find(const std::string& id) const;
  // Returns null unless the act is work on furniture.
  const Work* FindFurnitureWork(const std::string& id) const;

 private:
  void OnCreate() override;
  void OnFrame() override;
  // Adds a state for an act to the animator, and returns the transition that leads to it. The state returns
  // to previousState.
  Engine::StateChart::Transition AddState(const std::string& id, const std::string& state,
                                          const std::string& clip, const std::string& previousState,
                                          float fadeAway);
  // Adds the states of an act for a standing character, and the transitions that lead to them.
  void AddStandingStates(const std::string& id, const Act& act,
                         std::vector<Engine::StateChart::Transition>& transitions);
  void AddSeatedState(const std::string& id);
  void AddReactions(std::vector<Engine::StateChart>& animatorLayers) const;
  void SetFaceForState(const std::string& state, const Act& act) const;

  Engine::Ref<Engine::Animator> animator_;
};

}  // namespace Vantorel::Museum
