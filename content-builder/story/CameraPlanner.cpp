#include "story/CameraPlanner.h"

#include "museum/world/Axes.h"
#include "story/Calls.h"
#include "story/Waypoints.h"

namespace ContentBuilder::Story {

using Engine::Box;
using Engine::Rect;
using Engine::Vec3;

// The camera doesn't move if the way is shorter than this, in units of half the view's height.
static constexpr float kShortestMove = 0.25f;

// Returns the characters who are so near to the furniture that they belong to its picture.
static std::vector<Vec3> PositionsNear(const Furniture& furniture, std::vector<Vec3> characterPositions) {
  constexpr float kLargestDistance = 1.8f;  // tiles
  std::erase_if(characterPositions, [&](Vec3 position) {
    const Vec3 wayToFurniture = furniture.box.ClosestPoint(position) - position;
    return glm::length(Horizontal(wayToFurniture)) > kLargestDistance;
  });
  return characterPositions;
}

CameraPlanner::CameraPlanner(const CharacterTracker& characters, const StoryCompilerState& compilerState)
    : characters_(characters), state_(compilerState) {}

void CameraPlanner::Apply(const Line& methodCall) {
  const Staging effect = EffectOnMuseum(methodCall);
  const bool movesCamera = effect == Staging::MovesCamera;
  const bool playerChoosesFurniture = effect == Staging::OffersLooks;
  const std::string object = methodCall.ValueOr("object");
  if (!object.empty() && (movesCamera || playerChoosesFurniture)) shownObjects_.insert(object);
  if (RestoresObject(methodCall)) {
    objectsRestoredByScript_.insert(object);
    lastRestoredObject_ = object;
  }
  const bool leavesCharactersAndCameraAlone =
      effect == Staging::Nothing || effect == Staging::ChangesLook || effect == Staging::Shows;
  if (leavesCharactersAndCameraAlone) return;

  hasSceneChangedSinceLastLine_ = true;
  if (movesCamera) return ApplyCameraMovement(methodCall);
  const bool characterTurnsToObject =
      effect == Staging::LooksAtThing && characters_.Find(methodCall.Value("character"));
  const bool mustShowObjectAgain = characterTurnsToObject;
  if (mustShowObjectAgain) shownObjects_.erase(object);
  const bool drawsAttentionToOtherPlace =
      characterTurnsToObject || playerChoosesFurniture || MovesCharacterToWaypoint(methodCall);
  if (drawsAttentionToOtherPlace) keepsShotForNextLine_ = false;
}

void CameraPlanner::ApplyCameraMovement(const Line& cameraCall) {
  keepsShotForNextLine_ = true;
  hasCameraJustMoved_ = true;
  isCloseUp_ = false;
  shot_.reset();
  const std::string& method = cameraCall.words[0];
  if (method == "Camera.PanToCharacters") return ShowCharactersNamedInCall(cameraCall);

  const MuseumMeasurements& museum = state_.measurements;
  const bool hasZoomAmount = cameraCall.values.contains("amount");
  const float zoomAmount = ParseFloat(cameraCall.ValueOr("amount", "1"));  // from 0 (far away) to 1 (near)
  const float shotSize = Engine::Mix(museum.largestShotSize, museum.smallestShotSize, zoomAmount);
  const std::string objectName = cameraCall.ValueOr("object");
  const Furniture* furniture = museum.FindFurniture(objectName);
  if (method == "Camera.ZoomOnWaypoint") {
    const Vec3 waypoint = WaypointPosition(cameraCall.Value("waypoint"), state_);
    shot_ = CameraShot({}, ScreenOffset(waypoint), shotSize);
  } else if (furniture && hasZoomAmount) {
    const auto object = std::ranges::find(state_.content.Objects, objectName, &ObjectDefinition::Name);
    if (object != state_.content.Objects.end())
      shot_ = CameraShot({}, ScreenOffset(Vec3(object->Position)), shotSize);
  } else if (furniture) {
    const ShotSubject wholeFurniture{.object = &furniture->box,
                                     .others = characters_.PositionsOfPresentCharacters(),
                                     .objectOutline = OutlineOnScreen(objectName)};
    shot_ = CameraShot::FindBest(wholeFurniture, museum);
  }
}

void CameraPlanner::ShowCharactersNamedInCall(const Line& cameraCall) {
  constexpr float kLargestCloseUpSize = 3.4f;  // tiles
  Characters charactersToShow;
  for (const auto& [argument, value] : cameraCall.values) {
    if (argument.starts_with("character")) charactersToShow.push_back(characters_.Find(value));
  }
  std::erase(charactersToShow, nullptr);
  if (charactersToShow.empty()) return;
  const ShotSubject subject = MakeShotSubject(charactersToShow);
  const bool doesScriptSetDistance = cameraCall.values.contains("padding");
  if (!doesScriptSetDistance) {
    shot_ = CameraShot::FindBest(WithNearbyCharacters(subject), state_.measurements);
    return;
  }

  const float spaceAroundCharacters = ParseFloat(cameraCall.Value("padding"));
  const CameraShot requestedShot(subject.characterPositions, spaceAroundCharacters);
  shot_ = requestedShot.WithCharactersHigherOnScreen();
  const bool showsOnlyFaces = requestedShot.Size() < CameraShot::kSmallestSize;
  if (!showsOnlyFaces) {
    std::vector<Vec3> positionsOfOthers;
    for (const auto& [id, character] : characters_.PresentCharacters()) {
      const bool isInSubject = std::ranges::count(subject.characterPositions, character.position) > 0;
      if (!character.isSmall && !isInSubject) positionsOfOthers.push_back(character.position);
    }
    shot_ = shot_->WithoutHeadsCutAtEdge(positionsOfOthers);
  }
  isCloseUp_ = shot_->Size() < kLargestCloseUpSize;
}

std::optional<CameraShot> CameraPlanner::FindShotForDialogue(const DialogueSlideDefinition& spokenLine) {
  const bool hasSceneChanged = hasSceneChangedSinceLastLine_;
  const bool keepsShot = keepsShotForNextLine_;
  hasSceneChangedSinceLastLine_ = false;
  keepsShotForNextLine_ = false;
  if (keepsShot) return std::nullopt;
  const ShotSubject subject = MakeShotSubject(FindSpeakerAndListener(spokenLine));
  const bool areSpeakersVisible = shot_ && shot_->ShowsAll(subject.characterPositions);
  if (!hasSceneChanged && areSpeakersVisible) return std::nullopt;
  const auto shot = FindBetterShot(subject);
  if (shot) hasCameraJustMoved_ = false;
  return shot;
}

std::optional<CameraShot> CameraPlanner::FindCloserShot(const DialogueSlideDefinition& spokenLine) {
  constexpr float kLargestRelativeSize = 0.93f;  // a smaller change isn't worth a camera movement
  ShotSubject speakers = MakeShotSubject(FindSpeakerAndListener(spokenLine));
  speakers.object = nullptr;
  const bool showsSpeakers = shot_ && shot_->ShowsCharacters() && !speakers.characterPositions.empty() &&
                             shot_->ShowsAll(speakers.characterPositions);
  const bool keepsWiderView = hasCameraJustMoved_;
  hasCameraJustMoved_ = false;
  if (keepsWiderView || !showsSpeakers) return std::nullopt;
  const auto closerShot = CameraShot::FindBest(WithNearbyCharacters(speakers), state_.measurements);
  if (!closerShot || closerShot->Size() > kLargestRelativeSize * shot_->Size()) return std::nullopt;
  shot_ = closerShot;
  return shot_;
}

std::optional<CameraShot> CameraPlanner::FindShotForAnimation(const Line& animationCall) {
  const PresentCharacter* character = characters_.Find(animationCall.Value("character"));
  const bool isCameraPositionDetermined = shot_ || keepsShotForNextLine_;
  if (isCameraPositionDetermined || !character) return std::nullopt;
  return FindBetterShot(MakeShotSubject({character}));
}

// Returns the best camera position for a subject, or nullopt if the present position is almost as good.
std::optional<CameraShot> CameraPlanner::FindBetterShot(ShotSubject subject) {
  constexpr float kSmallestGain = 0.15f;
  if (subject.characterPositions.empty()) return std::nullopt;
  const bool fitsIntoPresentCloseUp = isCloseUp_ && shot_ && shot_->ContainsAll(subject.characterPositions);
  if (fitsIntoPresentCloseUp) return std::nullopt;

  subject = WithNearbyCharacters(std::move(subject));
  const std::optional<CameraShot> bestShot = CameraShot::FindBest(subject, state_.measurements);
  const bool isPresentShotNearEnough = shot_ && shot_->Size() <= CameraShot::kLargestSizeForDistance;
  if (bestShot && isPresentShotNearEnough) {
    const auto bestRating = bestShot->Rate(subject, state_.measurements);
    const auto presentRating = shot_->Rate(subject, state_.measurements);
    const bool isPresentShotAlmostAsGood = presentRating && *presentRating > *bestRating - kSmallestGain;
    const bool isMoveTooShort = presentRating && bestShot->CameraTravelFrom(*shot_) < kShortestMove;
    if (isPresentShotAlmostAsGood || isMoveTooShort) return std::nullopt;
  }
  hasCameraJustMoved_ = true;
  isCloseUp_ = false;
  shot_ = bestShot;
  return shot_;
}

void CameraPlanner::ThrowIfDiscussedObjectIsHidden(const DialogueSlideDefinition& spokenLine) {
  if (!characters_.Find(spokenLine.SpeakerId())) return;
  const Characters speakerAndListener = FindSpeakerAndListener(spokenLine);
  const std::string objectName = FindDiscussedObject(speakerAndListener);
  const Furniture* furniture = state_.measurements.FindFurniture(objectName);
  const bool isListenerAtObject =
      speakerAndListener.size() > 1 && ObjectNameOfWaypoint(speakerAndListener[1]->waypoint) == objectName;
  const bool mustBeVisible =
      furniture && isListenerAtObject && !WasShown(objectName) && shot_ && shot_->ShowsCharacters();
  if (mustBeVisible && shot_->VisibleFraction(furniture->box) < ShotSubject::kFractionIfNew)
    throw Mistake("hardly anything of '{}' is visible while characters talk about it", objectName);
  shownObjects_.insert(ObjectNameOfWaypoint(speakerAndListener[0]->waypoint));
}

bool CameraPlanner::IsOutOfView(const std::string& objectName) const {
  const Furniture* furniture = state_.measurements.FindFurniture(objectName);
  return shot_ && furniture && shot_->VisibleFraction(furniture->box) < ShotSubject::kFractionIfKnown;
}

std::optional<CameraShot> CameraPlanner::FindShotForLookChoice(const std::string& objectName) {
  constexpr float kPaddingForRoom = 3.2f;          // tiles around the characters
  constexpr float kLargestHiddenFraction = 0.12f;  // of the object, by a character in front of it
  hasCameraJustMoved_ = false;
  isCloseUp_ = false;
  const std::vector<Vec3> allCharacters = characters_.PositionsOfPresentCharacters();
  const Furniture* furniture = state_.measurements.FindFurniture(objectName);
  const bool isFloorOrWall = !furniture;
  if (isFloorOrWall) {
    shot_.reset();
    if (!allCharacters.empty())
      shot_ = CameraShot(allCharacters, kPaddingForRoom).WithCharactersHigherOnScreen();
    return shot_;
  }

  for (const auto& [id, character] : characters_.PresentCharacters()) {
    const float hiddenFraction = CameraShot({character.position}, 0).HiddenFraction(furniture->box);
    if (!character.isSmall && hiddenFraction > kLargestHiddenFraction)
      throw Mistake("'{}' stands in front of '{}' while its look is chosen", character.name, objectName);
  }
  const ShotSubject subject{.object = &furniture->box,
                            .others = PositionsNear(*furniture, allCharacters),
                            .bystanders = allCharacters,
                            .overlay = Overlay::FurnitureChoices,
                            .objectOutline = OutlineOnScreen(objectName, FurnitureState::Restored)};
  const auto bestShot = CameraShot::FindBest(subject, state_.measurements);
  const bool isMoveTooShort = bestShot && shot_ && bestShot->CameraTravelFrom(*shot_) <= kShortestMove;
  if (!isMoveTooShort) shot_ = bestShot;
  for (const auto& [id, character] : characters_.PresentCharacters()) {
    if (shot_ && !character.isSmall && shot_->IsBehindFurnitureChoices(character.position))
      throw Mistake("the list of looks hides '{}' while a look for '{}' is chosen", character.name,
                    objectName);
  }
  return shot_;
}

CameraShot CameraPlanner::FindShotBetweenTasks(const Box& room) const {
  constexpr float kViewHeightInRoom =
      0.35f;  // height of the view's middle, as a fraction of the room's height
  constexpr float kPreferenceForLargeFurniture = 2;
  const auto isInRoom = [&](const Furniture& furniture) {
    const Vec3 position = furniture.box.Centre();
    return room.Contains({position.x, room.Centre().y, position.z});
  };
  const bool hasRestoredFurniture =
      std::ranges::any_of(state_.measurements.furniture, [&](const auto& nameAndFurniture) {
        const auto& [name, furniture] = nameAndFurniture;
        return state_.restoredObjects.contains(name) && isInRoom(furniture);
      });

  std::vector<ImportantArea> importantAreas;
  float sumOfImportance = 0;
  for (const auto& [name, furniture] : state_.measurements.furniture) {
    const bool isUninterestingRuin = hasRestoredFurniture && !state_.restoredObjects.contains(name);
    const auto outline = OutlineOnScreen(name);
    if (!outline || !isInRoom(furniture) || isUninterestingRuin) continue;
    const float frontArea = outline->width * furniture.box.Size().y;
    const float importance = std::pow(frontArea, kPreferenceForLargeFurniture);
    importantAreas.push_back({*outline, importance});
    sumOfImportance += importance;
  }
  for (ImportantArea& area : importantAreas) area.importance /= sumOfImportance;

  const Furniture* lastRestored = state_.measurements.FindFurniture(lastRestoredObject_);
  const auto outlineOfLastRestored = OutlineOnScreen(lastRestoredObject_);
  constexpr float kAsImportantAsAllOthers = 1;
  if (outlineOfLastRestored && isInRoom(*lastRestored))
    importantAreas.push_back({*outlineOfLastRestored, kAsImportantAsAllOthers});
  const Vec3 middleOfView = room.min + room.Size() * Vec3(0.5f, kViewHeightInRoom, 0.5f);
  return CameraShot::FindBestBetweenTasks(ScreenOffset(middleOfView), importantAreas,
                                          characters_.PositionsOfPresentCharacters());
}

CameraPlanner::Characters CameraPlanner::FindSpeakerAndListener(
    const DialogueSlideDefinition& spokenLine) const {
  Characters speakerAndListener{characters_.Find(spokenLine.SpeakerId()),
                                characters_.Find(spokenLine.ListenerId())};
  std::erase(speakerAndListener, nullptr);
  return speakerAndListener;
}

ShotSubject CameraPlanner::MakeShotSubject(const Characters& charactersToShow) const {
  ShotSubject subject;
  for (const PresentCharacter* character : charactersToShow)
    subject.characterPositions.push_back(character->position);
  const std::string discussedObject = FindDiscussedObject(charactersToShow);
  if (discussedObject.empty()) return subject;
  subject.objectOutline = OutlineOnScreen(discussedObject);
  const bool hasTurnedToObject = std::ranges::any_of(charactersToShow, &PresentCharacter::hasTurned);
  if (hasTurnedToObject || !WasShown(discussedObject))
    subject.object = &state_.measurements.FindFurniture(discussedObject)->box;
  if (WasShown(discussedObject)) subject.wantedVisibleFraction = ShotSubject::kFractionIfKnown;
  return subject;
}

ShotSubject CameraPlanner::WithNearbyCharacters(ShotSubject subject) const {
  constexpr float kNearlyAll = 0.9f;
  const MuseumMeasurements& museum = state_.measurements;
  std::vector<Vec3> furtherCharacters = characters_.PositionsOfPresentCharacters();
  std::erase_if(furtherCharacters,
                [&](Vec3 position) { return std::ranges::count(subject.characterPositions, position) > 0; });
  std::ranges::sort(furtherCharacters, {},
                    [&](Vec3 position) { return glm::distance(position, subject.characterPositions[0]); });

  std::optional<CameraShot> shot = CameraShot::FindBest(subject, museum);
  const auto areCharactersTooFarApart = [&] { return !shot && subject.characterPositions.size() > 1; };
  while (areCharactersTooFarApart()) {
    subject.others.push_back(subject.characterPositions.back());
    subject.characterPositions.pop_back();
    shot = CameraShot::FindBest(subject, museum);
  }
  if (!shot) return subject;

  const float leastVisibleFraction =
      subject.object
          ? std::min(kNearlyAll * shot->VisibleFraction(*subject.object), subject.wantedVisibleFraction)
          : 0;
  for (const Vec3 furtherCharacter : furtherCharacters) {
    ShotSubject largerSubject = subject;
    largerSubject.characterPositions.push_back(furtherCharacter);
    const auto widerShot = CameraShot::FindBest(largerSubject, museum);
    // For two speakers who stand far apart, the camera moves far away. It doesn't do that just to add a third
    // character.
    const bool mayMoveFarAway = !subject.object && largerSubject.characterPositions.size() <= 2;
    const bool isTooFarAway =
        widerShot && !mayMoveFarAway && widerShot->Size() > std::max(shot->Size(), CameraShot::kLargestSize);
    const bool hidesObject =
        widerShot && subject.object && widerShot->VisibleFraction(*subject.object) < leastVisibleFraction;
    if (widerShot && !isTooFarAway && !hidesObject) {
      subject = largerSubject;
    } else {
      subject.others.push_back(furtherCharacter);
    }
  }
  return subject;
}

std::string CameraPlanner::FindDiscussedObject(Characters speakers) const {
  std::ranges::stable_partition(speakers, &PresentCharacter::hasTurned);
  for (const PresentCharacter* speaker : speakers) {
    const bool looksAtRestoredObject =
        !lastRestoredObject_.empty() && speaker->lookTarget == lastRestoredObject_;
    const std::string objectName = speaker->hasTurned || looksAtRestoredObject
                                       ? speaker->lookTarget
                                       : ObjectNameOfWaypoint(speaker->waypoint);
    if (state_.measurements.furniture.contains(objectName)) return objectName;
  }
  return "";
}

bool CameraPlanner::WasShown(const std::string& objectName) const {
  const bool wasRestoredByEarlierScript =
      state_.restoredObjects.contains(objectName) && !objectsRestoredByScript_.contains(objectName);
  return shownObjects_.contains(objectName) || wasRestoredByEarlierScript;
}

std::optional<Rect> CameraPlanner::OutlineOnScreen(const std::string& furnitureName,
                                                   FurnitureState state) const {
  const Furniture* furniture = state_.measurements.FindFurniture(furnitureName);
  if (!furniture) return std::nullopt;
  const bool isRestored = state == FurnitureState::Restored || state_.restoredObjects.contains(furnitureName);
  const bool hasRestoredPicture = furniture->restored.width > 0;
  const Rect& outline = isRestored && hasRestoredPicture ? furniture->restored : furniture->found;
  const bool isInvisible = outline.width == 0;
  return isInvisible ? std::nullopt : std::optional(outline);
}

}  // namespace ContentBuilder::Story
