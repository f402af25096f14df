#pragma once

#include "story/CompilerState.h"

namespace ContentBuilder::Story {

// Keeps track of where the characters are at each line of a script, and checks that the player can see them.
class CharacterTracker {
 public:
  struct Actor {
    std::string name, waypoint;
    Engine::Vec3 position;        // position of the feet
    bool isSmall;                 // no taller than a cat
    std::string lookTarget = "";  // the object to which the character turned last
    bool hasTurned = false;       // has turned to an object or to the player, and hasn't spoken since
  };

  explicit CharacterTracker(const CompilerState& state) : state_(state) {}

  // Applies a method call of the script to the characters, for example moves one of them to a waypoint.
  // Throws a Mistake if that can't work or would look wrong, for example if one character walks through
  // another.
  void Apply(const Line& call);

  // Find returns null if the character isn't present.
  const Actor* Find(CharacterId character) const;
  const Actor* Find(const std::string& name) const;
  const std::map<CharacterId, Actor>& Actors() const { return actors_; }
  std::vector<Engine::Vec3> AllPositions() const;

  // Returns 1 if the two characters of a dialogue stand on the opposite sides from their portraits, -1 if
  // they stand on the same sides, and 0 if one of them isn't present.
  int CompareSidesWithPortraits(const DialogueSlideDefinition& slide) const;
  // Returns which of the two characters in a dialogue turn to each other. A speaker who has just been turned
  // to an object keeps looking at it during this line.
  CharacterLookType TakeLookType(const DialogueSlideDefinition& slide);
  // Throws a Mistake if furniture or another character hides the speaker, or if the two who talk stand too
  // close together for their gestures.
  void CheckSpeakerIsVisible(const DialogueSlideDefinition& slide) const;

 private:
  // Moves a character to the waypoint of the call, or adds the character there.
  void Move(CharacterId id, const Line& call);
  void CheckWalk(const Actor& walker, Engine::Vec3 goal) const;
  void CheckWork(const Actor& worker, const Work& work) const;
  // While the player chooses a look for an object, the nearest character helps to set it up. Throws a Mistake
  // if this character would stand inside other furniture.
  void CheckHelper(const Furniture& chosen, const std::string& name) const;

  const CompilerState& state_;
  std::map<CharacterId, Actor> actors_;
};

}  // namespace ContentBuilder::Story
