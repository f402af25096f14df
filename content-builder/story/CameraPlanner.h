#pragma once

#include "story/CameraShot.h"
#include "story/CharacterTracker.h"

namespace ContentBuilder::Story {

// Furniture has several designs. Present is the one that it has at the current line of the script. Repaired
// is the one after the repair, also if the script hasn't repaired the furniture yet.
enum class FurnitureState { Present, Repaired };

// Plans the camera for a script of the story. It remembers what the camera shows, and finds the camera
// positions for the next lines. The functions that begin with SwitchTo also update CurrentShot().
class CameraPlanner {
 public:
  CameraPlanner(const CharacterTracker& characters, const StoryCompilerState& storyCompilerState)
      : characters_(characters), state_(storyCompilerState) {}

  // Updates CurrentShot() and the planner's other data for a method call of the script, such as a camera
  // movement. Call CharacterTracker::SimulateMethodCall for the same method call first.
  void SimulateMethodCall(const ScriptLine& methodCall);
  // Returns nullopt if the position of the camera is unknown, for example at the beginning of a script.
  const std::optional<CameraShot>& CurrentShot() const { return currentShot_; }

  // Returns a new camera position that shows the speaker and the listener of a spoken line. Returns nullopt
  // if the camera should stay, for example because both are visible already or the script has just shown
  // something else on purpose.
  std::optional<CameraShot> SwitchToShotForDialogue(const DialogueSlideDefinition& dialogueSlide);
  // Returns a camera position that is nearer to the speaker and the listener than the present one, or nullopt
  // if the camera should stay. If the camera has just moved for an animation or because the script asked for
  // it, this function returns nullopt for the next spoken line, so that the player has time to see the
  // surroundings.
  std::optional<CameraShot> SwitchToCloserShot(const DialogueSlideDefinition& dialogueSlide);
  // Returns a camera position for a character who is about to play an animation. Returns nullopt if the
  // character isn't present, or if an earlier line has already determined the camera's position.
  std::optional<CameraShot> SwitchToShotForAnimation(const ScriptLine& scriptLine);
  // Throws a Mistake if two characters begin to talk about an object of which hardly anything is visible.
  void ThrowIfDiscussedObjectIsHidden(const DialogueSlideDefinition& dialogueSlide) const;
  // Remembers that the player sees the object at which the speaker stands.
  void RememberThatPlayerSawObjectBesideSpeaker(const DialogueSlideDefinition& dialogueSlide);

  // Returns whether the camera has to move before the object is visible. Returns false if the position of the
  // camera is unknown, and for floors and walls.
  bool IsOutOfView(const std::string& objectName) const;
  // Returns the camera position from which the player sees an object while choosing its design. Characters
  // near the object are also in view if they fit in. For floors and walls, all characters are in view, with
  // some space around them. Returns nullopt for a floor or wall if no characters are present. Throws a
  // Mistake if a character hides too much of the object, or if the list of designs would cover a character.
  std::optional<CameraShot> SwitchToShotForFurnitureChoice(const std::string& furnitureName);
  // Returns the camera position for the time after a task, until the next one starts. From this position,
  // the player sees the middle of the room, and as much as possible of the object that has changed last, the
  // largest objects and the characters.
  CameraShot FindShotOfWholeRoom(const Engine::Box& room) const;

 private:
  using Characters = std::vector<const CharacterInScene*>;

  // Remembers which objects the camera shows, and which ones the script repairs or replaces.
  void RememberSeenAndRepairedObjects(const ScriptLine& scriptLine);
  void UpdateCurrentShot(const ScriptLine& scriptLine);
  void LetCameraFollowAction(const ScriptLine& scriptLine);
  float OrthographicSizeAfterZoom(const ScriptLine& scriptLine) const;
  // Returns the position of the camera after a line of the script has moved it to a waypoint or an object,
  // for example with Camera.ZoomOnObject. Returns nullopt if the position is unknown.
  std::optional<CameraShot> FindShotOfWaypointOrObject(const ScriptLine& scriptLine) const;
  std::optional<CameraShot> FindShotOfWholeFurniture(const std::string& name,
                                                     const Furniture& furniture) const;
  // Returns a shot of this size that is aimed at the furniture's position. Returns nullopt if the name is
  // that of a group of objects.
  std::optional<CameraShot> FindShotAimedAtFurniture(const std::string& name, float shotSize) const;
  // Leaves out characters who aren't present.
  Characters FindCharactersNamedIn(const ScriptLine& scriptLine) const;
  // Updates CurrentShot() for a call of Camera.PanToCharacters, the script method that moves the camera to
  // the characters named in the call.
  void SwitchToShotOfNamedCharacters(const ScriptLine& scriptLine);
  // Returns a camera position that shows these characters. `space` is the distance that the script wants
  // between the characters and the edge of the view, in floor tiles.
  CameraShot MakeShotWithSpaceAround(const std::vector<Engine::Vec3>& characterPositions, float space) const;
  std::optional<CameraShot> SwitchToBetterShot(CameraSubject subject);
  // Returns whether the camera can stay where it is. It can if the present position is almost as good as the
  // best one, or if the way to the best one is very short. But the camera must move if a character of the
  // subject isn't clearly visible or looks too small.
  bool IsCurrentShotGoodEnough(const CameraShot& bestShot, const CameraSubject& subject) const;
  // Leaves out characters who aren't present.
  Characters FindSpeakerAndListener(const DialogueSlideDefinition& dialogueSlide) const;
  // Returns what a shot of these characters has to show, including the object that they talk about.
  CameraSubject MakeCameraSubject(const Characters& charactersToShow) const;
  // Returns what a shot of the speaker and the listener has to show, without the object that they talk about.
  CameraSubject MakeSubjectOfSpeakerAndListener(const DialogueSlideDefinition& dialogueSlide) const;
  // Adds more characters to the subject, as long as they fit into the view. The nearest ones come first. If
  // the subject's own characters stand too far apart for one view, some of them become less important: the
  // view may then leave them out.
  CameraSubject WithNearbyCharacters(CameraSubject subject) const;
  // Returns the name of the object that these characters talk about, or "". That is an object to which one of
  // them has turned, at which one of them stands, or whose design has just changed.
  std::string GuessDiscussedObject(Characters speakers) const;
  // Returns the name of the object that this speaker has turned to or stands at, or "". The museum may have
  // no furniture with this name.
  std::string InferObjectOfInterest(const CharacterInScene& speaker) const;
  // Returns whether players already know the object. They know the objects that this script has shown. They
  // also know the objects that earlier scripts have repaired, unless this script has changed them again.
  bool HasPlayerSeen(const std::string& objectName) const;
  // Returns the area that the picture of the furniture takes up on the screen. Returns nullopt for floors and
  // walls, and for unrepaired furniture that is still invisible. Furniture that disappears with its repair,
  // such as rubbish, keeps the area that it had before.
  std::optional<Engine::Rect> OutlineOnScreen(const std::string& furnitureName,
                                              FurnitureState state = FurnitureState::Present) const;

  const CharacterTracker& characters_;
  const StoryCompilerState& state_;
  std::optional<CameraShot> currentShot_;
  bool isScriptedCloseUp_ = false;
  // The script has moved the camera. It stays there during the next spoken line, even if it doesn't show the
  // speaker.
  bool mustStayForNextSpokenLine_ = false;
  bool hasSceneChangedSinceLastSpokenLine_ = true;  // a character has moved or acted, or the camera has moved
  // True after the camera has moved for an animation or because the script asked for it. Then it doesn't move
  // closer to the speakers during the next spoken line, so that the player has time to see the surroundings.
  bool mustKeepDistanceForNextSpokenLine_ = false;
  std::set<std::string> objectsSeenByPlayer_;
  std::set<std::string> objectsRepairedByScript_;
  std::string lastRepairedObject_;
};

}  // namespace ContentBuilder::Story
