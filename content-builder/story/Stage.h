#pragma once

#include "story/Draft.h"

namespace ContentBuilder::Story {

// Who stands where while a script is read.
class Stage {
 public:
  explicit Stage(const Draft& draft) : draft_(draft) {}

  // Notes where a call sends somebody. Who works at a thing while another stands nearer to it is a Mistake.
  void Follow(const Line& call);

  // A speaker whom furniture, her partner or anybody before her hides is a Mistake.
  void CheckSight(const DialogueSlideDefinition& slide) const;

 private:
  struct Actor {
    std::string name, waypoint, thing;  // the last that she turned to
  };

  void CheckWork(const Actor& worker) const;
  const Actor* Find(CharacterId character) const;
  Engine::Vec3 PositionOf(const Actor& actor) const;

  const Draft& draft_;
  std::map<CharacterId, Actor> actors_;
};

}  // namespace ContentBuilder::Story
