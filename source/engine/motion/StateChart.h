#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace Engine {

// The states of an Animator, or of one of its layers, as templates write them.
struct StateChart {
  // Taken when all that it names holds; those from any state are looked at first, then in the order written.
  struct Transition {
    std::string to;       // without one, it only uses its trigger up
    std::string trigger;  // used up by the transition
    std::string flag;     // "sitting", or "!sitting" for the opposite
    std::string number;   // compared with the next three
    std::optional<float> equals, above, below;
    bool atEnd = false;  // only at the end of the clip, or of a turn when it loops
    float fade = 0;      // seconds in which the next clip blends in
    FIELDS(to, trigger, flag, number, equals, above, below, atEnd, fade)
  };
  struct BlendedClip {
    float at = 0;
    std::string clip;
    FIELDS(at, clip)
  };
  struct State {
    std::string clip;  // none holds everything at rest
    // In place of one clip: a number, and in rising order the loops for some of its values.
    std::string blendBy;
    std::vector<BlendedClip> blend;
    float speed = 1;
    std::string startsAt;  // a number: the share of its loop with which it begins
    std::vector<Transition> transitions;
    FIELDS(clip, blendBy, blend, speed, startsAt, transitions)
  };

  std::map<std::string, State> states;
  std::vector<Transition> fromAnyState;
  std::string start;
  FIELDS(states, fromAnyState, start)
};

// What the game has told an Animator. A flag is unset and a number 0 until then.
struct AnimatorParameters {
  std::set<std::string, std::less<>> triggers, flags;
  std::map<std::string, float, std::less<>> numbers;

  float Number(std::string_view name) const;
  bool Allow(const StateChart::Transition& transition) const;
};

}  // namespace Engine
