#pragma once

#include "story/CharacterTracker.h"
#include "story/Shot.h"

namespace ContentBuilder::Story {

// Plans the camera for a script of the story. It remembers what the camera shows, and finds the positions for
// the next lines.
class CameraPlanner {
 public:
  CameraPlanner(const CharacterTracker& characters, const CompilerState& state)
      : characters_(characters), state_(state) {}

  // Applies a method call of the script, such as a camera movement. CharacterTracker::Apply must have been
  // called for it before.
  void Apply(const Line& call);
  // Returns nullopt if the position of the camera is unknown, for example at the beginning of a script.
  const std::optional<Shot>& CurrentShot() const { return shot_; }

  // Returns a new camera position for a spoken line, which shows the speaker and the listener. Returns
  // nullopt if the camera should stay, because both are visible already or the script has just shown
  // something else on purpose.
  std::optional<Shot> FindShotForDialogue(const DialogueSlideDefinition& slide);
  // Returns a position that is nearer to characters who go on talking, or nullopt. The first line after a
  // camera movement keeps the wider view of the surroundings.
  std::optional<Shot> FindCloserShot(const DialogueSlideDefinition& slide);
  // Returns a position that shows a character who is about to do something. Returns nullopt if the script has
  // already determined where the camera is.
  std::optional<Shot> FindShotForAct(const Line& animation);
  // Throws a Mistake if two characters begin to talk about an object of which hardly anything is visible.
  void CheckSubjectIsVisible(const DialogueSlideDefinition& slide);

  // Returns whether the camera has to move before the object is visible.
  bool IsOutOfView(const std::string& object) const;
  // Returns the position from which the player sees an object while choosing its look. It also shows nearby
  // characters if they fit in. For floors and walls, it shows the surroundings of all characters. Throws a
  // Mistake if a character stands in front of the object or behind the list of looks.
  std::optional<Shot> FindShotForChoice(const std::string& object);
  // Returns the position for the time between two tasks. It shows the room with the object that has changed
  // last, the largest objects and all characters.
  Shot FindShotOfRoom(const Engine::Box& room) const;

 private:
  using Actors = std::vector<const CharacterTracker::Actor*>;

  void ApplyCameraCall(const Line& call);
  void AimAtCharacters(const Line& call);
  std::optional<Shot> FindBetterShot(Motif motif);
  Actors PresentSpeakers(const DialogueSlideDefinition& slide) const;
  // Returns what a shot of these characters has to show, including the object that they talk about.
  Motif MotifOf(const Actors& people) const;
  // Adds more characters to the motif, as long as they fit into the view. The nearest ones come first.
  Motif WithMoreCharacters(Motif motif) const;
  // Returns the name of the object that these characters talk about, or "". One of them has turned to it or
  // stands at it, or its look has just changed.
  std::string SubjectOf(Actors people) const;
  // Returns whether players have already seen the object with its present look.
  bool WasShown(const std::string& object) const;
  std::optional<Engine::Rect> OutlineOf(const std::string& object, bool isChanging = false) const;

  const CharacterTracker& characters_;
  const CompilerState& state_;
  std::optional<Shot> shot_;
  bool isCloseUp_ = false;  // the script has asked for a close-up
  // The script has set the position for the next spoken line, even if it doesn't show the speaker.
  bool isSetByScript_ = false;
  bool isUnchanged_ = false;       // no character has moved or acted since the last spoken line
  bool hasJustMoved_ = false;      // no line was spoken since the camera moved
  std::set<std::string> shown_;    // objects that the camera has shown
  std::set<std::string> changed_;  // objects whose look this script has changed
  std::string lastChanged_;        // the object that was changed last
};

}  // namespace ContentBuilder::Story
