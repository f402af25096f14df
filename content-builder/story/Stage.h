#pragma once

#include "story/Draft.h"
#include "story/Shot.h"

namespace ContentBuilder::Story {

// Who stands where while a script is read, and what the camera shows of it.
class Stage {
 public:
  explicit Stage(const Draft& draft) : draft_(draft) {}

  // Notes where a call sends somebody or the camera. Who works at a thing while another stands nearer to it
  // is a Mistake.
  void Follow(const Line& call);

  // A speaker whom furniture, her partner or anybody before her hides is a Mistake, and so is a thing at
  // which two stand and talk when hardly any of it is seen.
  void CheckSight(const DialogueSlideDefinition& slide) const;

 private:
  struct Actor {
    std::string name, waypoint, thing;  // the last that she turned to
  };

  void Aim(const Line& call);
  void CheckWork(const Actor& worker) const;
  void CheckThing(const Actor& speaker, const Actor& listener) const;
  const Actor* Find(CharacterId character) const;
  Engine::Vec3 PositionOf(const Actor& actor) const;

  const Draft& draft_;
  std::map<CharacterId, Actor> actors_;
  std::optional<Shot> shot_;  // of people
};

}  // namespace ContentBuilder::Story
