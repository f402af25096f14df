#pragma once

#include "engine/motion/StateChart.h"
#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Gives the Animator behind it on its node a state for each of many clips that all begin where that starts,
// lead back there and may be cut short: what people do on the spot.
class Acts : public Engine::Component {
 public:
  std::map<std::string, std::string> clips;  // by the animation's id
  // What they make of a talk, in the layer that starts at "Attentive": begun by the trigger "answer-" + id,
  // and over with the flag "answering".
  std::map<std::string, std::string> answers;
  FIELDS(clips, answers)

 private:
  void OnCreate() override;
  void AddAnswers(std::vector<Engine::StateChart>& layers) const;
};

}  // namespace Vantorel::Museum
