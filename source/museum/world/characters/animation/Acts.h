#pragma once

#include "engine/motion/Animator.h"

namespace Vantorel::Museum {

// Gives the Animator behind it on its node a state for each of many clips that all begin where that starts,
// lead back there and may be cut short: what people do on the spot.
class Acts : public Engine::Component {
 public:
  std::map<std::string, std::string> clips;  // by the animation's id
  // What they make of a talk, in the layer that starts at "Attentive": begun by the trigger "answer-" + id,
  // and over with the flag "answering".
  std::map<std::string, std::string> answers;
  // Clips with her right hand instead of her left, if that is free and on the side on which it is seen
  // better: the nearer one, but the farther one for what reaches above her head.
  std::map<std::string, std::string> rightIfNearer, rightIfFarther;
  std::map<std::string, std::string> seated;  // while she sits
  std::vector<std::string> joys;              // those of the clips with which she is glad, each in its turn
  FIELDS(clips, answers, rightIfNearer, rightIfFarther, seated, joys)

  bool IsDoneSeated(const std::string& id) const { return seated.contains(id); }

 private:
  void OnCreate() override;
  void OnFrame() override;
  void AddSeated();
  void AddAnswers(std::vector<Engine::StateChart>& layers) const;

  Engine::Ref<Engine::Animator> animator_;
};

}  // namespace Vantorel::Museum
