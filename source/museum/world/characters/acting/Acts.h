#pragma once

#include "engine/motion/Animator.h"
#include "museum/world/furnishing/Budging.h"

namespace Vantorel::Museum {

// How she does it to furniture, which she comes up to.
struct Work {
  float reach = 0;  // how far before her the thing is
  // Where hands or tool meet what they restore: to her right, up and before her. She faces it then.
  std::optional<Engine::Vec3> meets;
  std::string whereLow;  // the act that takes its place if the thing ends far below that
  std::optional<Budging::Answer> thing, inVain;  // what her strokes do to it, and do as long as it resists
  FIELDS(reach, meets, whereLow, thing, inVain)
};

// One of the things that people do on the spot.
struct Act {
  enum class Right { Never, IfNearer, IfFarther };

  std::string clip;  // if it isn't called like the act: "characters/talk-ear" for "TalkEar"
  // On which side its clip with her right hand is seen better, if that is free: the nearer one, but the
  // farther one for what reaches above her head.
  Right right = Right::Never;
  bool seated = false;    // there is a clip for those who sit, too
  std::string hands;      // their form in her figure
  std::string face;       // one of her moods
  std::string tool;       // the prop that she does it with
  bool caresses = false;  // her right hand is on whoever has a Handhold
  std::optional<Work> work;
  FIELDS(clip, right, seated, hands, face, tool, caresses, work)
};
ENUM_NAMES(Act::Right, Never, IfNearer, IfFarther)

// Gives the Animator behind it on its node a state for each act: all begin where that starts, lead back there
// and may be cut short.
class Acts : public Engine::Component {
 public:
  std::map<std::string, Act> acts;  // by the animation's id
  // What they make of a talk, in the layer that starts at "Attentive": begun by the trigger "answer-" + id,
  // and over with the flag "answering". Only their clips and faces count.
  std::map<std::string, Act> answers;
  std::map<std::string, float> ownReach;  // of those works at which she stands nearer than others
  std::vector<std::string> joys;          // the acts with which she is glad, each in its turn
  std::vector<std::string> pastimes;      // and those for when nobody needs her
  FIELDS(acts, answers, ownReach, joys, pastimes)

  // None for what else she may play, such as sitting down.
  const Act* Find(const std::string& id) const;
  // None unless it is done to furniture.
  const Work* FindWork(const std::string& id) const;

 private:
  void OnCreate() override;
  void OnFrame() override;
  void AddAnswers(std::vector<Engine::StateChart>& layers) const;
  void ShowFace(const std::string& state, const Act& act) const;

  Engine::Ref<Engine::Animator> animator_;
};

}  // namespace Vantorel::Museum
