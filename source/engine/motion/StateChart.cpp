#include "engine/motion/StateChart.h"

namespace Engine {

float AnimatorParameters::Number(std::string_view name) const {
  const auto number = numbers.find(name);
  return number == numbers.end() ? 0 : number->second;
}

bool AnimatorParameters::MeetConditionsOf(const StateChart::Transition& transition) const {
  if (!transition.trigger.empty() && !triggers.contains(transition.trigger)) return false;
  const float number = Number(transition.number);
  if (transition.equals && number != *transition.equals) return false;
  if (transition.above && number <= *transition.above) return false;
  if (transition.below && number >= *transition.below) return false;
  std::string_view flag = transition.flag;
  if (flag.empty()) return true;
  const bool mustBeUnset = flag.starts_with('!');
  if (mustBeUnset) flag.remove_prefix(1);
  const bool isSet = flags.contains(flag);
  return isSet != mustBeUnset;
}

}  // namespace Engine
