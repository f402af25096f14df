#pragma once

#include "story/StoryCompilerState.h"

namespace ContentBuilder::Story {

// A character who is present at the current line of a script.
struct CharacterInScene {
  std::string name, waypoint;
  Engine::Vec3 position;  // position of the feet
  bool isSmall;           // no taller than a cat
  // The object to which the character has turned. Empty after the character has moved or turned to the
  // player.
  std::string objectLookedAt = "";
  bool hasJustTurned = false;  // has turned to an object or to the player, and hasn't spoken or moved since
};

// In a dialogue, the portraits of two characters are at the left and right edge of the screen. This tells
// whether the characters themselves stand on the same sides.
enum class PortraitSides { Unknown, SameAsCharacters, OppositeToCharacters };

// Keeps track of where the characters are at each line of a script, and checks that the player can see them.
class CharacterTracker {
 public:
  explicit CharacterTracker(const StoryCompilerState& compilerState) : state_(compilerState) {}

  // Applies a method call of the script to the characters, for example moves one of them to a waypoint.
  // Throws a Mistake if that can't work or would look wrong, for example if one character walks through
  // another.
  void SimulateMethodCall(const ScriptLine& methodCall);

  // Find returns null if the character isn't present.
  const CharacterInScene* Find(CharacterId character) const;
  const CharacterInScene* Find(const std::string& characterName) const;
  const std::map<CharacterId, CharacterInScene>& CharactersInScene() const { return characters_; }
  std::vector<Engine::Vec3> PositionsOfCharactersInScene() const;

  // Returns whether the portraits of the speaker and the listener are on the same sides of the screen as the
  // characters themselves. Returns Unknown if the speaker or the listener isn't present, or if neither stands
  // further to the left.
  PortraitSides ComparePortraitSidesWithCharacters(const DialogueSlideDefinition& dialogueSlide) const;
  // Returns who turns to the other character while this line is spoken: usually both the speaker and the
  // listener. If the script has just turned the speaker to an object or to the player, the speaker keeps
  // looking there, and only the listener turns.
  CharacterLookType ChooseWhoLooksAtWhom(const DialogueSlideDefinition& dialogueSlide);
  // Throws a Mistake if furniture or another character hides the speaker, or if the two who talk stand too
  // close together for their gestures.
  void ThrowIfSpeakerIsHidden(const DialogueSlideDefinition& dialogueSlide) const;

 private:
  // Before the player chooses a design for a piece of furniture, the game turns all characters to it.
  void RecordThatAllWatchFurnitureChoice(const std::string& furnitureName);
  // Records that a line of the story's script moves a character to a waypoint. A character who wasn't present
  // before is added to `characters_`.
  void RecordMoveToWaypoint(CharacterId id, const ScriptLine& lineWithWaypoint);
  // Throws a Mistake if the line makes a character walk, and furniture blocks the way to the waypoint.
  void ThrowIfWayToWaypointIsBlocked(const ScriptLine& scriptLine) const;
  void ThrowIfFurnitureCoversSpeaker(const CharacterInScene& speaker) const;
  // `listener` is null if the listener isn't present.
  void ThrowIfOtherCharacterCoversSpeaker(const CharacterInScene& speaker,
                                          const CharacterInScene* listener) const;
  void ThrowIfWalkingThroughOthers(const CharacterInScene& walker, Engine::Vec3 destination) const;
  // If the line plays an animation in which a character works on furniture, such as "Sweep", returns the
  // settings of this work. Otherwise returns null.
  const Work* FindWorkOnFurniture(const ScriptLine& scriptLine) const;
  // Throws a Mistake if the player can't see a character who works on furniture.
  void ThrowIfWorkerIsHiddenFromCamera(const CharacterInScene& worker, const Work& workOnFurniture) const;
  struct PersonNearFurniture {
    const CharacterInScene* person = nullptr;  // null if no person is near the furniture
    Engine::Vec3 wayToFurniture{0};
  };
  // Leaves out small characters, such as a cat.
  PersonNearFurniture FindNearestPerson(const Furniture& furniture) const;
  // Before the player chooses a design for a piece of furniture, the nearest person walks there and helps to
  // set it up. Throws a Mistake if this person would stand inside other furniture.
  void ThrowIfNearestPersonHasNoSpaceToSetUp(const std::string& chosenFurnitureName) const;

  const StoryCompilerState& state_;
  std::map<CharacterId, CharacterInScene> characters_;
};

}  // namespace ContentBuilder::Story
