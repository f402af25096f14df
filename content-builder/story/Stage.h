#pragma once

#include "story/Draft.h"

namespace ContentBuilder::Story {

// Who stands where while a script is read. Actors on a stage turn half to their partner and half to the
// house, and so does whoever talks here: the game's own way is to turn straight to each other, which would
// show us backs.
class Stage {
 public:
  explicit Stage(Draft& draft) : draft_(draft) {}

  // Notes where a call sends somebody, and what turns her away.
  void Follow(const Line& call);

  // Settles who looks where during a slide, with calls that come before it. A speaker whom furniture or her
  // partner hides is a Mistake.
  std::vector<Line> Pose(DialogueSlideDefinition& slide);

 private:
  struct Actor {
    std::string name, place, facing;  // both places are waypoints; no place when nobody knows it
    bool isSeated = false;
  };

  Actor* Find(int character);
  Engine::Vec3 PositionOf(const std::string& waypoint) const;
  void CheckSight(const Actor& speaker, const Actor* listener) const;
  // Towards us, and to the right or left of the screen.
  std::string PointBefore(const std::string& place, bool isToTheRight);

  Draft& draft_;
  std::map<int, Actor> actors_;
};

}  // namespace ContentBuilder::Story
