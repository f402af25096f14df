#pragma once

#include "story/Draft.h"

namespace ContentBuilder::Story {

// Who stands where while a script is read.
class Stage {
 public:
  explicit Stage(const Draft& draft) : draft_(draft) {}

  // Notes where a call sends somebody.
  void Follow(const Line& call);

  // A speaker whom furniture or her partner hides is a Mistake.
  void CheckSight(const DialogueSlideDefinition& slide) const;

 private:
  struct Actor {
    std::string name, waypoint;
  };

  const Actor* Find(CharacterId character) const;
  Engine::Vec3 PositionOf(const Actor& actor) const;

  const Draft& draft_;
  std::map<CharacterId, Actor> actors_;
};

}  // namespace ContentBuilder::Story
