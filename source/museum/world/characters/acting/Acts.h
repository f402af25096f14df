#pragma once

#include "engine/motion/Animator.h"
#include "museum/world/furnishing/FurnitureReaction.h"

namespace Vantorel::Museum {

// The part of an act that is done to furniture, up to which she comes for it.
struct Work {
  float reach = 0;  // how far before her the furniture is
  // Only if the work restores the furniture, so that she faces it: where her hands or her tool meet it, as a
  // way to her right, up and forwards.
  std::optional<Engine::Vec3> meets;
  std::string whereLow;  // the act that she does instead to furniture that ends far below that place
  // What her strokes do to the furniture, and what they do as long as it resists.
  std::optional<FurnitureReaction::Movement> thing, inVain;
  FIELDS(reach, meets, whereLow, thing, inVain)
};

// One of the things that people do on the spot.
struct Act {
  enum class Right { Never, IfNearer, IfFarther };

  std::string clip;  // if it isn't called like the act: "characters/talk-ear" for "TalkEar"
  // When she uses her right hand, for which there is a clip of its own: if that arm is nearer to the camera,
  // or, for gestures above her head, if it is farther away. It has to be free.
  Right right = Right::Never;
  bool seated = false;    // whether there is also a clip for those who sit
  bool idle = false;      // whether it counts as standing about, so that she leaves off when she sets out
  std::string hands;      // the form that her figure has for them
  std::string face;       // the mood that it shows
  std::string tool;       // the prop that she needs for it
  bool caresses = false;  // whether her right hand is on whoever has a Handhold
  std::optional<Work> work;
  FIELDS(clip, right, seated, idle, hands, face, tool, caresses, work)
};
ENUM_NAMES(Act::Right, Never, IfNearer, IfFarther)

// The table of all that a figure does on the spot. It gives the Animator that follows it on its node a state
// for each act, which begins where the Animator starts, leads back there and may be cut short.
class Acts : public Engine::SpaceComponent {
 public:
  std::map<std::string, Act> acts;  // by the animation's id
  // How people react to what they hear, in the layer that starts at "Attentive". The trigger "answer-" + id
  // begins a reaction, and it ends with the flag "answering". Only the clips and faces of these acts count.
  std::map<std::string, Act> answers;
  // Replaces the reach of works at which she stands nearer than others.
  std::map<std::string, float> ownReach;
  std::vector<std::string> joys;      // the acts with which she is glad, each in its turn
  std::vector<std::string> pastimes;  // the acts for when nobody needs her
  FIELDS(acts, answers, ownReach, joys, pastimes)

  // Null for animations that are no acts, such as sitting down.
  const Act* Find(const std::string& id) const;
  // Null unless that act is done to furniture.
  const Work* FindWork(const std::string& id) const;

 private:
  void OnCreate() override;
  void OnFrame() override;
  void AddAnswers(std::vector<Engine::StateChart>& layers) const;
  void ShowFace(const std::string& state, const Act& act) const;

  Engine::Ref<Engine::Animator> animator_;
};

}  // namespace Vantorel::Museum
