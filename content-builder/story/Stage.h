#pragma once

#include "story/Draft.h"

namespace ContentBuilder::Story {

// Who stands where while a script is read.
class Stage {
 public:
  struct Actor {
    std::string name, waypoint;
    Engine::Vec3 place;      // of her feet
    bool isSmall;            // no taller than a cat
    std::string thing = "";  // the last that she turned to
    bool isTurned = false;   // to the thing or to us, and not yet to anybody
  };

  explicit Stage(const Draft& draft) : draft_(draft) {}

  // Sends people where a call does. It is a Mistake when there is no way, when somebody walks through
  // another, or when another or a thing hides her at work.
  void Follow(const Line& call);

  // None when she isn't there.
  const Actor* Find(CharacterId character) const;
  const Actor* Find(const std::string& name) const;
  const std::map<CharacterId, Actor>& Actors() const { return actors_; }
  std::vector<Engine::Vec3> Everybody() const;

  // 1 when those who talk are seen the other way round than their portraits, -1 when they aren't, and 0 when
  // one of them isn't there.
  int Crossing(const DialogueSlideDefinition& slide) const;
  // Whoever has just been turned to a thing goes on looking at it while she speaks.
  CharacterLookType WhoLooksUp(const DialogueSlideDefinition& slide);
  // It is a Mistake when furniture or anybody before her hides the speaker, or when two have no room for
  // their gestures.
  void CheckSight(const DialogueSlideDefinition& slide) const;

 private:
  void CheckWalk(const Actor& walker, Engine::Vec3 goal) const;
  void CheckWork(const Actor& worker, const Work& work) const;
  // Whoever is nearest to what is chosen lends a hand.
  void CheckHelp(const Thing& chosen, const std::string& name) const;

  const Draft& draft_;
  std::map<CharacterId, Actor> actors_;
};

}  // namespace ContentBuilder::Story
