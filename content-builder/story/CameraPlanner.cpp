/*
 * Simulates what a script does to the camera and picks a shot for each situation that needs one.
 * SimulateMethodCall takes in the commands and updates the shared state: the current shot, the
 * flags for the next spoken line, and the objects that were seen or repaired. For dialogue and
 * animations, a CameraSubject is made from the characters and the object they probably discuss,
 * nearby characters are added, and CameraShot::FindBest searches for a position. The result
 * replaces currentShot_, which is empty while the position is unknown. Some functions use up
 * flags, so commands and dialogue slides must be passed in the order of the script.
 */
#include "story/CameraPlanner.h"

#include "museum/world/Axes.h"
#include "story/Calls.h"
#include "story/Waypoints.h"

namespace ContentBuilder::Story {

using Engine::Box;
using Engine::Rect;
using Engine::Vec3;

// The camera usually doesn't move if the way is shorter than this, in units of half the view's height.
static constexpr float kShortestMove = 0.25f;

// Returns the positions of the characters near the furniture. While the player chooses a design for the
// furniture, these characters should also be in view.
static std::vector<Vec3> PositionsNear(const Furniture& furniture, std::vector<Vec3> characterPositions) {
  constexpr float kLargestDistance = 1.8f;  // tiles
  std::erase_if(characterPositions, [&](Vec3 position) {
    // ClosestPoint makes this the distance to the edge of the furniture and not to its centre, so
    // long furniture doesn't lose the characters at its ends.
    const Vec3 wayToFurniture = furniture.box.ClosestPoint(position) - position;
    return glm::length(Horizontal(wayToFurniture)) > kLargestDistance;
  });
  return characterPositions;
}

// Effects that pass this test make the planner reconsider the shot for the next spoken line. A new
// design or an opened screen leaves the characters where they are, so the present shot can remain
// valid.
static bool AffectsCharactersOrCamera(MethodEffect effect) {
  const bool affectsOnlyFurniture = effect == MethodEffect::ChangesDesign;
  const bool opensScreenOrShowsEffect = effect == MethodEffect::Shows;
  return effect != MethodEffect::Nothing && !affectsOnlyFurniture && !opensScreenOrShowsEffect;
}

void CameraPlanner::SimulateMethodCall(const ScriptLine& methodCall) {
  // Done for every command, before the return below, so that a repair is remembered even if the
  // command affects neither characters nor camera.
  RememberSeenAndRepairedObjects(methodCall);
  const MethodEffect effect = EffectOnScene(methodCall);
  if (!AffectsCharactersOrCamera(effect)) return;
  hasSceneChangedSinceLastSpokenLine_ = true;
  if (effect == MethodEffect::MovesCamera) {
    UpdateCurrentShot(methodCall);
  } else {
    LetCameraFollowAction(methodCall);
  }
}

// Handles commands that affect the scene without aiming the camera. They don't change currentShot_
// themselves, but can lift the restriction that an earlier camera command put on the next spoken
// line.
void CameraPlanner::LetCameraFollowAction(const ScriptLine& scriptLine) {
  const bool characterTurnsToObject = EffectOnScene(scriptLine) == MethodEffect::LooksAtThing &&
                                      characters_.Find(scriptLine.Value("character"));
  // Forget that the player has seen the object, so that the camera shows it again.
  if (characterTurnsToObject) objectsSeenByPlayer_.erase(scriptLine.ValueOr("object"));
  const bool drawsAttentionToOtherPlace =
      characterTurnsToObject || LetsPlayerChooseFurniture(scriptLine) || MovesCharacterToWaypoint(scriptLine);
  // For example, if a script aims the camera and then sends a character to a waypoint, the next
  // spoken line may choose a new shot. Without the second command, the camera would stay for that
  // line.
  if (drawsAttentionToOtherPlace) mustStayForNextSpokenLine_ = false;
}

void CameraPlanner::RememberSeenAndRepairedObjects(const ScriptLine& scriptLine) {
  const std::string objectName = scriptLine.ValueOr("object");
  const bool cameraShowsObject =
      EffectOnScene(scriptLine) == MethodEffect::MovesCamera || LetsPlayerChooseFurniture(scriptLine);
  if (!objectName.empty() && cameraShowsObject) objectsSeenByPlayer_.insert(objectName);
  // A repaired object isn't marked as seen here. HasPlayerSeen stops counting it as known from
  // earlier scripts, so the camera shows its new state unless it has looked at the object during
  // this script.
  if (!RepairsOrReplacesObject(scriptLine)) return;
  objectsRepairedByScript_.insert(objectName);
  lastRepairedObject_ = objectName;
}

// Clears the old shot first, because the camera has left it even if the new target can't be
// determined. Both flags are set in that case too, so the next spoken line still respects the
// command.
void CameraPlanner::UpdateCurrentShot(const ScriptLine& scriptLine) {
  mustStayForNextSpokenLine_ = true;
  mustKeepDistanceForNextSpokenLine_ = true;
  isScriptedCloseUp_ = false;
  currentShot_.reset();
  if (scriptLine.words[0] == "Camera.PanToCharacters") return SwitchToShotOfNamedCharacters(scriptLine);
  currentShot_ = FindShotOfWaypointOrObject(scriptLine);
}

float CameraPlanner::OrthographicSizeAfterZoom(const ScriptLine& scriptLine) const {
  // Without an amount, the camera zooms in completely, as for an amount of 1.
  const float zoomAmount = ParseFloat(scriptLine.ValueOr("amount", "1"));  // from 0 (far away) to 1 (near)
  return Engine::Mix(state_.museum.shotSizeZoomedOut, state_.museum.shotSizeZoomedIn, zoomAmount);
}

// Returns nullopt if the command names no known furniture, and the position of the camera then
// counts as unknown. The waypoint is handled first because such a command needs no object.
std::optional<CameraShot> CameraPlanner::FindShotOfWaypointOrObject(const ScriptLine& scriptLine) const {
  const float shotSize = OrthographicSizeAfterZoom(scriptLine);
  if (scriptLine.words[0] == "Camera.ZoomOnWaypoint")
    return CameraShot::AimedAt(WaypointPosition(scriptLine.Value("waypoint"), state_), shotSize);

  const std::string furnitureName = scriptLine.ValueOr("object");
  const Furniture* furniture = state_.museum.FindFurniture(furnitureName);
  if (!furniture) return std::nullopt;
  // A given amount fixes the size of the shot, so the camera is just aimed at the object. Without
  // it, FindBest looks for a shot of the whole furniture.
  const bool doesScriptSetZoom = scriptLine.values.contains("amount");
  return doesScriptSetZoom ? FindShotAimedAtFurniture(furnitureName, shotSize)
                           : FindShotOfWholeFurniture(furnitureName, *furniture);
}

std::optional<CameraShot> CameraPlanner::FindShotAimedAtFurniture(const std::string& name,
                                                                  float shotSize) const {
  const auto& objects = state_.content.Objects;
  // The position comes from the game's content and not from the measured box, so an object that is
  // missing there has no such shot.
  const auto furniture = std::ranges::find(objects, name, &ObjectDefinition::Name);
  if (furniture == objects.end()) return std::nullopt;
  return CameraShot::AimedAt(furniture->Position, shotSize);
}

std::optional<CameraShot> CameraPlanner::FindShotOfWholeFurniture(const std::string& name,
                                                                  const Furniture& furniture) const {
  const CameraSubject wholeFurniture{.objectToShow = &furniture.box,
                                     .lessImportantCharacters = characters_.PositionsOfCharactersInScene(),
                                     .objectOutline = OutlineOnScreen(name)};
  return CameraShot::FindBest(wholeFurniture, state_.museum);
}

CameraPlanner::Characters CameraPlanner::FindCharactersNamedIn(const ScriptLine& scriptLine) const {
  Characters characters;
  for (const auto& [argument, value] : scriptLine.values) {
    // Accepts each argument whose name begins with this word, so a command can name several
    // characters.
    if (argument.starts_with("character")) characters.push_back(characters_.Find(value));
  }
  // Find returns null for characters who aren't in the scene. After this step, callers can use the
  // pointers without a test.
  std::erase(characters, nullptr);
  return characters;
}

void CameraPlanner::SwitchToShotOfNamedCharacters(const ScriptLine& scriptLine) {
  constexpr float kLargestCloseUpSize = 3.4f;  // tiles
  const Characters charactersToShow = FindCharactersNamedIn(scriptLine);
  // The shot stays empty here, because UpdateCurrentShot has reset it before the call.
  if (charactersToShow.empty()) return;
  const CameraSubject subject = MakeCameraSubject(charactersToShow);
  const bool doesScriptSetSpaceAroundCharacters = scriptLine.values.contains("padding");
  if (doesScriptSetSpaceAroundCharacters) {
    const float spaceAroundCharacters = ParseFloat(scriptLine.Value("padding"));
    currentShot_ = MakeShotWithSpaceAround(subject.characterPositions, spaceAroundCharacters);
    // A size of 3.3 counts as a close-up and 3.4 doesn't. SwitchToBetterShot keeps a scripted
    // close-up as long as the speakers are inside the view.
    isScriptedCloseUp_ = currentShot_->OrthographicSize() < kLargestCloseUpSize;
  } else {
    // Without padding, the planner is free to choose the size and may include characters whom the
    // script doesn't name.
    currentShot_ = CameraShot::FindBest(WithNearbyCharacters(subject), state_.museum);
  }
}

CameraShot CameraPlanner::MakeShotWithSpaceAround(const std::vector<Vec3>& characterPositions,
                                                  float space) const {
  const CameraShot shot = CameraShot::Around(characterPositions, space).WithCharactersHigherOnScreen();
  // A close-up is returned as it is, without regard to the characters in the background.
  if (shot.IsCloseUp()) return shot;
  std::vector<Vec3> positionsOfBackgroundCharacters;
  for (const auto& [id, character] : characters_.CharactersInScene()) {
    // The shot knows positions and not characters, so they are compared by position.
    const bool isInShot = std::ranges::count(characterPositions, character.position) > 0;
    if (!character.isSmall && !isInShot) positionsOfBackgroundCharacters.push_back(character.position);
  }
  return shot.WithBetterVisibleCharacters(positionsOfBackgroundCharacters);
}

std::optional<CameraShot> CameraPlanner::SwitchToShotForDialogue(
    const DialogueSlideDefinition& dialogueSlide) {
  // Both flags are taken and reset before the first return. A camera command therefore holds for
  // one spoken line, and the line after it is judged by what happens in between.
  const bool hasSceneChanged = std::exchange(hasSceneChangedSinceLastSpokenLine_, false);
  const bool mustCameraStay = std::exchange(mustStayForNextSpokenLine_, false);
  if (mustCameraStay) return std::nullopt;
  const CameraSubject subject = MakeCameraSubject(FindSpeakerAndListener(dialogueSlide));
  const bool areSpeakersVisible =
      currentShot_ && currentShot_->AreAllClearlyVisible(subject.characterPositions);
  // Speakers who are visible aren't enough after a change in the scene, since a better shot may
  // exist by then. SwitchToBetterShot makes that comparison.
  if (!hasSceneChanged && areSpeakersVisible) return std::nullopt;
  const auto newShot = SwitchToBetterShot(subject);
  // SwitchToBetterShot doesn't touch this flag. Clearing it lets SwitchToCloserShot move nearer
  // after this shot, even if a camera command had set the flag before.
  if (newShot) mustKeepDistanceForNextSpokenLine_ = false;
  return newShot;
}

// The smaller the size of a shot, the closer the camera seems to be.
static bool IsClearlyCloser(const CameraShot& newShot, const CameraShot& currentShot) {
  constexpr float kLargestFractionOfCurrentSize = 0.93f;
  // For a current size of 5, the new size must be at most 4.65. Smaller gains aren't worth a
  // movement.
  return newShot.OrthographicSize() <= kLargestFractionOfCurrentSize * currentShot.OrthographicSize();
}

std::optional<CameraShot> CameraPlanner::SwitchToCloserShot(const DialogueSlideDefinition& dialogueSlide) {
  // The flag is used up even if the camera stays for another reason, so it delays a closer shot by
  // one call.
  const bool mustKeepDistance = std::exchange(mustKeepDistanceForNextSpokenLine_, false);
  if (mustKeepDistance) return std::nullopt;
  const CameraSubject speakerAndListener = MakeSubjectOfSpeakerAndListener(dialogueSlide);
  // The test for characters also protects WithNearbyCharacters, which needs at least one position.
  const bool isCameraOnSpeakerAndListener =
      currentShot_ && currentShot_->IsFramedAroundCharacters() &&
      !speakerAndListener.characterPositions.empty() &&
      currentShot_->AreAllClearlyVisible(speakerAndListener.characterPositions);
  if (!isCameraOnSpeakerAndListener) return std::nullopt;
  // The subject contains no object to show, so the camera can come nearer than in a shot that must
  // include one.
  const auto newShot = CameraShot::FindBest(WithNearbyCharacters(speakerAndListener), state_.museum);
  if (!newShot || !IsClearlyCloser(*newShot, *currentShot_)) return std::nullopt;
  currentShot_ = newShot;
  return currentShot_;
}

std::optional<CameraShot> CameraPlanner::SwitchToShotForAnimation(const ScriptLine& scriptLine) {
  const CharacterInScene* character = characters_.Find(scriptLine.Value("character"));
  // An animation gets a shot of its own only while nothing else determines the camera, for example
  // before the first shot of a script.
  const bool isCameraPositionDetermined = currentShot_ || mustStayForNextSpokenLine_;
  if (isCameraPositionDetermined || !character) return std::nullopt;
  const auto newShot = SwitchToBetterShot(MakeCameraSubject({character}));
  // The player should see the animation from here for a while, so the next call of
  // SwitchToCloserShot keeps the distance.
  if (newShot) mustKeepDistanceForNextSpokenLine_ = true;
  return newShot;
}

// Switches to the best camera position for a subject and returns it. Returns nullopt if the camera should
// stay, for example because the present position is almost as good.
std::optional<CameraShot> CameraPlanner::SwitchToBetterShot(CameraSubject subject) {
  if (subject.characterPositions.empty()) return std::nullopt;
  const bool fitsIntoCurrentCloseUp =
      isScriptedCloseUp_ && currentShot_ && currentShot_->AreAllInsideView(subject.characterPositions);
  // A close-up that the script asked for has priority over a better rating, as long as it contains
  // everyone to be shown.
  if (fitsIntoCurrentCloseUp) return std::nullopt;

  // Must come before the rating, so that the current and the best shot are compared for the same,
  // larger group.
  subject = WithNearbyCharacters(std::move(subject));
  const std::optional<CameraShot> bestShot = CameraShot::FindBest(subject, state_.museum);
  if (bestShot && IsCurrentShotGoodEnough(*bestShot, subject)) return std::nullopt;
  // If no shot was found, this makes the current one unknown, and the function returns nullopt as
  // well.
  currentShot_ = bestShot;
  isScriptedCloseUp_ = false;
  return currentShot_;
}

// Decides whether a movement can be spared. Both shots are rated for the same subject, and a
// current shot without a rating is replaced.
bool CameraPlanner::IsCurrentShotGoodEnough(const CameraShot& bestShot, const CameraSubject& subject) const {
  constexpr float kSmallestGain = 0.15f;
  if (!currentShot_ || currentShot_->MakesCharactersTooSmall()) return false;
  const auto currentRating = currentShot_->Rate(subject, state_.museum);
  if (!currentRating) return false;
  const auto bestRating = bestShot.Rate(subject, state_.museum);
  // For a best rating of 0.9, a current rating of 0.8 is good enough, because it exceeds 0.75.
  // With 0.7, the camera stays only if the move would be too short.
  const bool isAlmostAsGood = *currentRating > *bestRating - kSmallestGain;
  const bool isMoveTooShort = bestShot.CameraTravelFrom(*currentShot_) < kShortestMove;
  return isAlmostAsGood || isMoveTooShort;
}

// Checks only conversations in which both characters are present and the listener stands beside
// the object. Objects that the player knows already may be hidden, and so may objects in shots
// that aren't framed around characters.
void CameraPlanner::ThrowIfDiscussedObjectIsHidden(const DialogueSlideDefinition& dialogueSlide) const {
  const Characters speakerAndListener = FindSpeakerAndListener(dialogueSlide);
  const bool areBothPresent = speakerAndListener.size() == 2;
  if (!areBothPresent) return;
  const std::string objectName = GuessDiscussedObject(speakerAndListener);
  const Furniture* discussedObject = state_.museum.FindFurniture(objectName);
  // FindSpeakerAndListener puts the speaker first, so with two entries the second is the listener.
  const CharacterInScene& listener = *speakerAndListener[1];
  const bool isListenerBesideObject = NameOfObjectAtWaypoint(listener.waypoint) == objectName;
  const bool isNewForPlayer = discussedObject && !HasPlayerSeen(objectName);
  const bool isCameraOnCharacters = currentShot_ && currentShot_->IsFramedAroundCharacters();
  if (isListenerBesideObject && isNewForPlayer && isCameraOnCharacters &&
      currentShot_->VisibleFraction(discussedObject->box) < CameraSubject::kMinVisibleFractionOfNewObject)
    throw Mistake("hardly anything of '{}' is visible while characters talk about it", objectName);
}

// Call this after ThrowIfDiscussedObjectIsHidden for the same slide. In the other order, an object
// beside both characters would already count as seen, and the check would not report it.
void CameraPlanner::RememberThatPlayerSawObjectBesideSpeaker(const DialogueSlideDefinition& dialogueSlide) {
  const CharacterInScene* speaker = characters_.Find(dialogueSlide.SpeakerId());
  if (speaker) objectsSeenByPlayer_.insert(NameOfObjectAtWaypoint(speaker->waypoint));
}

// Returns false if the current shot is unknown or the object isn't among the furniture, so a true
// result means that a known shot really shows too little of it.
bool CameraPlanner::IsOutOfView(const std::string& objectName) const {
  const Furniture* furniture = state_.museum.FindFurniture(objectName);
  return currentShot_ && furniture &&
         currentShot_->VisibleFraction(furniture->box) < CameraSubject::kMinVisibleFractionOfKnownObject;
}

std::optional<CameraShot> CameraPlanner::SwitchToShotForFurnitureChoice(const std::string& furnitureName) {
  // The space around the characters in the camera's view while the player chooses a design for a floor or a
  // wall. The unit is a floor tile (see CameraShot::Around).
  constexpr float kPaddingForRoom = 3.2f;
  // A character in front of the furniture may hide at most this fraction of it.
  constexpr float kLargestHiddenFraction = 0.12f;
  mustKeepDistanceForNextSpokenLine_ = false;
  isScriptedCloseUp_ = false;
  const std::vector<Vec3> allCharacters = characters_.PositionsOfCharactersInScene();
  const Furniture* furniture = state_.museum.FindFurniture(furnitureName);
  const bool isFloorOrWall = !furniture;
  if (isFloorOrWall) {
    // There is no box to aim at here. Everybody in the scene is shown with some space around them,
    // and in an empty scene the shot stays unknown.
    currentShot_.reset();
    if (!allCharacters.empty())
      currentShot_ = CameraShot::Around(allCharacters, kPaddingForRoom).WithCharactersHigherOnScreen();
    return currentShot_;
  }

  for (const auto& [id, character] : characters_.CharactersInScene()) {
    // A shot around the character alone, without padding, serves to measure how much of the
    // furniture the character covers. This doesn't depend on the current shot, so the check can
    // come before the search.
    const float hiddenFraction =
        CameraShot::Around({character.position}, 0).FractionHiddenByCharacters(furniture->box);
    if (!character.isSmall && hiddenFraction > kLargestHiddenFraction)
      throw Mistake("'{}' stands in front of '{}' while its look is chosen", character.name, furnitureName);
  }
  // Characters near the furniture should be in view if possible, while all others are passed as
  // bystanders. The outline is that of the repaired state, because the designs on offer are what
  // the player will look at.
  const CameraSubject subject{.objectToShow = &furniture->box,
                              .lessImportantCharacters = PositionsNear(*furniture, allCharacters),
                              .bystanders = allCharacters,
                              .overlay = UiOverlay::FurnitureMenu,
                              .objectOutline = OutlineOnScreen(furnitureName, FurnitureState::Repaired)};
  const auto bestShot = CameraShot::FindBest(subject, state_.museum);
  const bool isMoveTooShort =
      bestShot && currentShot_ && bestShot->CameraTravelFrom(*currentShot_) <= kShortestMove;
  // Also runs if no shot was found, and then makes the current shot unknown.
  if (!isMoveTooShort) currentShot_ = bestShot;
  // Must follow the assignment above, since the menu covers different places depending on the shot
  // that is finally used.
  for (const auto& [id, character] : characters_.CharactersInScene()) {
    if (currentShot_ && !character.isSmall && currentShot_->IsCoveredByFurnitureMenu(character.position))
      throw Mistake("the list of looks hides '{}' while a look for '{}' is chosen", character.name,
                    furnitureName);
  }
  return currentShot_;
}

// Weighs the furniture of the room by size and lets CameraShot find the position that shows the
// most important areas. It changes no state, so it can be called at any time.
CameraShot CameraPlanner::FindShotOfWholeRoom(const Box& room) const {
  constexpr float kViewHeightInRoom =
      0.35f;  // height of the view's middle, as a fraction of the room's height
  constexpr float kPreferenceForLargeFurniture = 2;
  const auto isInRoom = [&](const Furniture& furniture) {
    const Vec3 position = furniture.box.Centre();
    // Uses the room's own middle height, so that furniture counts as inside if its centre lies
    // within the room's floor area.
    return room.Contains({position.x, room.Centre().y, position.z});
  };
  const bool hasRepairedFurniture =
      std::ranges::any_of(state_.museum.furniture, [&](const auto& nameAndFurniture) {
        const auto& [name, furniture] = nameAndFurniture;
        return state_.repairedObjects.contains(name) && isInRoom(furniture);
      });

  std::vector<ImportantArea> importantAreas;
  float sumOfImportance = 0;
  for (const auto& [name, furniture] : state_.museum.furniture) {
    // Once something in the room is repaired, the ruins no longer attract the camera. In a room
    // without repairs they all count, since there is nothing better to show.
    const bool isUninterestingRuin = hasRepairedFurniture && !state_.repairedObjects.contains(name);
    const auto outline = OutlineOnScreen(name);
    if (!outline || !isInRoom(furniture) || isUninterestingRuin) continue;
    const float frontArea = outline->width * furniture.box.Size().y;
    // Squaring favours large furniture: with front areas of 6 and 2, the importance is 36 and 4,
    // so nine times as much instead of three times.
    const float importance = std::pow(frontArea, kPreferenceForLargeFurniture);
    importantAreas.push_back({*outline, importance});
    sumOfImportance += importance;
  }
  // Afterwards the values add up to 1, here 0.9 and 0.1. An empty list skips the loop and thus the
  // division.
  for (ImportantArea& area : importantAreas) area.importance /= sumOfImportance;

  const Furniture* lastRepaired = state_.museum.FindFurniture(lastRepairedObject_);
  const auto outlineOfLastRepaired = OutlineOnScreen(lastRepairedObject_);
  constexpr float kAsImportantAsAllOthers = 1;
  // OutlineOnScreen returns nullopt for an unknown name, so lastRepaired isn't null when it is
  // used. The object can be in the list twice, once with its share and once with this weight.
  if (outlineOfLastRepaired && isInRoom(*lastRepaired))
    importantAreas.push_back({*outlineOfLastRepaired, kAsImportantAsAllOthers});
  const Vec3 middleOfView = room.min + room.Size() * Vec3(0.5f, kViewHeightInRoom, 0.5f);
  return CameraShot::FindBestOfWholeRoom(ScreenOffset(middleOfView), importantAreas,
                                         characters_.PositionsOfCharactersInScene());
}

// Returns none, one or both of them. The speaker comes first if present, and GuessDiscussedObject
// relies on this order to prefer the speaker's object.
CameraPlanner::Characters CameraPlanner::FindSpeakerAndListener(
    const DialogueSlideDefinition& dialogueSlide) const {
  Characters speakerAndListener{characters_.Find(dialogueSlide.SpeakerId()),
                                characters_.Find(dialogueSlide.ListenerId())};
  std::erase(speakerAndListener, nullptr);
  return speakerAndListener;
}

CameraSubject CameraPlanner::MakeCameraSubject(const Characters& charactersToShow) const {
  CameraSubject subject;
  for (const CharacterInScene* character : charactersToShow)
    subject.characterPositions.push_back(character->position);
  const std::string discussedObject = GuessDiscussedObject(charactersToShow);
  if (discussedObject.empty()) return subject;

  subject.objectOutline = OutlineOnScreen(discussedObject);
  subject.hasPlayerSeenObject = HasPlayerSeen(discussedObject);
  const bool hasCharacterJustTurnedToObject =
      std::ranges::any_of(charactersToShow, &CharacterInScene::hasJustTurned);
  const bool mustCameraShowObject = !subject.hasPlayerSeenObject || hasCharacterJustTurnedToObject;
  // GuessDiscussedObject returns names from the furniture table, so the lookup succeeds. An object
  // that the player knows becomes optional unless somebody has just turned to it.
  if (mustCameraShowObject) subject.objectToShow = &state_.museum.FindFurniture(discussedObject)->box;
  return subject;
}

CameraSubject CameraPlanner::MakeSubjectOfSpeakerAndListener(
    const DialogueSlideDefinition& dialogueSlide) const {
  CameraSubject subject = MakeCameraSubject(FindSpeakerAndListener(dialogueSlide));
  // For a closer shot, the object must not keep the camera away. Its outline stays in the subject.
  subject.objectToShow = nullptr;
  return subject;
}

// Adds further characters as long as the shot stays close enough and still shows the object. Those
// who don't fit become less important characters. The subject must contain at least one position,
// because the distances are measured from the first.
CameraSubject CameraPlanner::WithNearbyCharacters(CameraSubject subject) const {
  constexpr float kNearlyAll = 0.9f;
  const MuseumMeasurements& museum = state_.museum;
  std::vector<Vec3> furtherCharacters = characters_.PositionsOfCharactersInScene();
  std::erase_if(furtherCharacters,
                [&](Vec3 position) { return std::ranges::count(subject.characterPositions, position) > 0; });
  std::ranges::sort(furtherCharacters, {},
                    [&](Vec3 position) { return glm::distance(position, subject.characterPositions[0]); });

  std::optional<CameraShot> shot = CameraShot::FindBest(subject, museum);
  const auto areCharactersTooFarApart = [&] { return !shot && subject.characterPositions.size() > 1; };
  // Gives up the last character each time, so the first one, normally the speaker, is kept
  // longest. If even one character allows no shot, the subject is returned without further
  // additions.
  while (areCharactersTooFarApart()) {
    subject.lessImportantCharacters.push_back(subject.characterPositions.back());
    subject.characterPositions.pop_back();
    shot = CameraShot::FindBest(subject, museum);
  }
  if (!shot) return subject;

  // Further characters may cost a little of the object's visibility. If 0.6 of it is visible and
  // 0.5 is wanted, 0.5 must remain. If just 0.4 is visible, 0.36 is enough.
  const float leastVisibleFraction = subject.objectToShow
                                         ? std::min(kNearlyAll * shot->VisibleFraction(*subject.objectToShow),
                                                    subject.WantedVisibleFraction())
                                         : 0;
  for (const Vec3 furtherCharacter : furtherCharacters) {
    // A copy is tried, so a rejected character leaves no trace in the subject's main positions.
    CameraSubject largerSubject = subject;
    largerSubject.characterPositions.push_back(furtherCharacter);
    const auto widerShot = CameraShot::FindBest(largerSubject, museum);
    // For two characters who stand far apart, the camera moves far away. It doesn't do that just to add a
    // third one.
    const bool mayMoveFarAway = !subject.objectToShow && largerSubject.characterPositions.size() <= 2;
    // The limit refers to the shot before anyone was added, so several small extensions can't push
    // the camera away step by step.
    const bool isTooFarAway =
        widerShot && !mayMoveFarAway &&
        widerShot->OrthographicSize() > std::max(shot->OrthographicSize(), CameraShot::kLargestUsualSize);
    const bool hidesObject = widerShot && subject.objectToShow &&
                             widerShot->VisibleFraction(*subject.objectToShow) < leastVisibleFraction;
    if (widerShot && !isTooFarAway && !hidesObject) {
      subject = largerSubject;
    } else {
      subject.lessImportantCharacters.push_back(furtherCharacter);
    }
  }
  return subject;
}

std::string CameraPlanner::GuessDiscussedObject(Characters speakers) const {
  // Characters who have just turned are asked first. The partition is stable, so the speaker
  // otherwise stays before the listener. The list is passed by value because it is reordered here.
  std::ranges::stable_partition(speakers, &CharacterInScene::hasJustTurned);
  for (const CharacterInScene* speaker : speakers) {
    const std::string objectName = InferObjectOfInterest(*speaker);
    // Skips names that aren't furniture, so the next character's object gets its chance.
    if (state_.museum.furniture.contains(objectName)) return objectName;
  }
  return "";
}

std::string CameraPlanner::InferObjectOfInterest(const CharacterInScene& speaker) const {
  const bool looksAtRepairedObject =
      !lastRepairedObject_.empty() && speaker.objectLookedAt == lastRepairedObject_;
  // What a character looks at counts if the character has just turned or if the object was
  // repaired last. In other cases an old glance says little, and the object beside the character's
  // waypoint is used.
  if (speaker.hasJustTurned || looksAtRepairedObject) return speaker.objectLookedAt;
  const std::string objectBesideSpeaker = NameOfObjectAtWaypoint(speaker.waypoint);
  return objectBesideSpeaker;
}

// Objects repaired before this script are taken as known. If this script repairs one again, it
// must be shown again before it counts.
bool CameraPlanner::HasPlayerSeen(const std::string& objectName) const {
  const bool wasRepairedByEarlierScript =
      state_.repairedObjects.contains(objectName) && !objectsRepairedByScript_.contains(objectName);
  return objectsSeenByPlayer_.contains(objectName) || wasRepairedByEarlierScript;
}

std::optional<Rect> CameraPlanner::OutlineOnScreen(const std::string& furnitureName,
                                                   FurnitureState state) const {
  const Furniture* furniture = state_.museum.FindFurniture(furnitureName);
  if (!furniture) return std::nullopt;
  // The caller can ask for the repaired outline in advance, while the object is still a ruin.
  // Otherwise the saved state decides.
  const bool isRepaired = state == FurnitureState::Repaired || state_.repairedObjects.contains(furnitureName);
  const bool hasRepairedPicture = furniture->screenOutlineAfterRepair.width > 0;
  const Rect& outline = isRepaired && hasRepairedPicture ? furniture->screenOutlineAfterRepair
                                                         : furniture->screenOutlineBeforeRepair;
  // Some designs have no picture, and nullopt keeps such empty outlines out of the search for a
  // shot.
  const bool isInvisible = outline.width == 0;
  return isInvisible ? std::nullopt : std::optional(outline);
}

}  // namespace ContentBuilder::Story
