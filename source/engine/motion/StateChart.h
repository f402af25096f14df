#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace Engine {

// The states and transitions of an Animator or of one of its layers. They are usually written in a JSON file
// in content/templates.
struct StateChart {
  // A transition is taken when all its conditions are met. Transitions from any state are checked first, then
  // those of the current state, in the order of the file.
  struct Transition {
    std::string to;       // if empty, the transition only clears its trigger
    std::string trigger;  // cleared by the transition
    std::string flag;     // such as "sitting", or "!sitting" if the flag must not be set
    std::string number;   // name of the number that is compared with the next three fields
    std::optional<float> equals, above, below;
    bool atEnd = false;  // if true, the transition waits until the clip, or a repetition of a loop, has ended
    float fade = 0;      // duration of the fade to the next clip, in seconds
    FIELDS(to, trigger, flag, number, equals, above, below, atEnd, fade)
  };
  struct BlendedClip {
    float at = 0;
    std::string clip;
    FIELDS(at, clip)
  };
  struct State {
    std::string clip;  // without a clip or a blend, all properties have their rest values
    // Instead of a single clip, a state can blend several loops, such as standing, walking and running. The
    // blend depends on a number, such as the speed, and `blendBy` is the name of this number. `blend` lists
    // the loops, each with the number at which only this loop is visible, the lowest number first.
    std::string blendBy;
    std::vector<BlendedClip> blend;
    float speed = 1;
    // The name of an animator parameter (see Animator::SetNumber). Its value is the position at which the
    // clip starts, as a fraction of the clip's length.
    std::string startsAt;
    std::vector<Transition> transitions;
    FIELDS(clip, blendBy, blend, speed, startsAt, transitions)
  };

  std::map<std::string, State> states;
  std::vector<Transition> fromAnyState;
  std::string start;
  FIELDS(states, fromAnyState, start)
};

// The triggers, flags and numbers that the game has set. A flag that was never set is false, and a number is
// 0.
struct AnimatorParameters {
  std::set<std::string, std::less<>> triggers, flags;
  std::map<std::string, float, std::less<>> numbers;

  float Number(std::string_view name) const;
  bool MeetConditionsOf(const StateChart::Transition& transition) const;
};

}  // namespace Engine
