#pragma once

#include <map>
#include <set>

#include "engine/motion/ClipMixer.h"

namespace Engine {

// A small state machine over clips: a door that opens and closes, a character that idles, talks and claps.
//
//   { "type": "Animator", "start": "Idle",
//     "states": {
//       "Idle": { "clip": "host/idle" },
//       "Clap": { "clip": "host/clap", "transitions": [{ "to": "Idle", "atEnd": true, "fade": 0.2 }] } },
//     "fromAnyState": [{ "to": "Clap", "trigger": "clap", "fade": 0.15 }] }
class Animator : public Component {
 public:
  // Taken when all that it names holds; those from any state are looked at first, then in the order written.
  struct Transition {
    std::string to;
    std::string trigger;  // used up by the transition
    std::string flag;     // "sitting", or "!sitting" for the opposite
    bool atEnd = false;   // only at the end of the clip, or of a turn when it loops
    float fade = 0;       // seconds in which the next clip blends in
    FIELDS(to, trigger, flag, atEnd, fade)
  };
  struct State {
    std::string clip;  // none holds everything at rest
    float speed = 1;
    std::vector<Transition> transitions;
    FIELDS(clip, speed, transitions)
  };

  std::map<std::string, State> states;
  std::vector<Transition> fromAnyState;
  std::string start;
  FIELDS(states, fromAnyState, start)

  // A trigger waits until a transition uses it. Both take effect when clips are stepped, later in the frame.
  void Trigger(const std::string& trigger) { triggers_.insert(trigger); }
  void ForgetTrigger(const std::string& trigger) { triggers_.erase(trigger); }
  void SetFlag(const std::string& flag, bool isSet);
  // Forgets triggers and goes to the start at once.
  void Reset();
  METHODS(Trigger, ForgetTrigger, Reset)

  const std::string& CurrentState() const { return current_; }
  // Raised with the name of every state that is entered.
  Event<const std::string&> onEnter;

 private:
  void OnCreate() override;
  void OnAnimate() override;

  void CheckNames() const;
  void Decide(bool clipEnded);
  bool Fits(const Transition& transition, bool clipEnded) const;
  void Enter(const std::string& state, float fade);

  ClipMixer mixer_{*this};
  std::string current_;
  std::set<std::string, std::less<>> triggers_, flags_;
};

}  // namespace Engine
