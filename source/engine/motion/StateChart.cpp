/*
 * Checks whether the current parameters allow a transition. The conditions that the transition
 * sets must all hold, and the parameters are not changed.
 */
#include "engine/motion/StateChart.h"

namespace Engine {

float AnimatorParameters::Number(std::string_view name) const {
  const auto number = numbers.find(name);
  return number == numbers.end() ? 0 : number->second;
}

bool AnimatorParameters::MeetConditionsOf(const StateChart::Transition& transition) const {
  const std::string &triggerName = transition.trigger, &numberName = transition.number;
  if (!triggerName.empty() && !triggers.contains(triggerName)) return false;
  // A number that is not in the map counts as 0, so it can meet `below` 1 but not `above` 0.
  const float number = Number(numberName);
  if (transition.equals && number != *transition.equals) return false;
  if (transition.above && number <= *transition.above) return false;
  if (transition.below && number >= *transition.below) return false;
  std::string_view flagName = transition.flag;
  if (flagName.empty()) return true;
  const bool mustBeUnset = flagName.starts_with('!');
  if (mustBeUnset) flagName.remove_prefix(1);
  const bool isSet = flags.contains(flagName);
  // "!" reverses the test, so a flag that is not set passes.
  return isSet != mustBeUnset;
}

}  // namespace Engine
