#pragma once

#include "story/MuseumMeasurements.h"
#include "story/ScreenLayout.h"

namespace ContentBuilder::Story {

// The subject that the camera has to show: characters, an object or both. The position of a character is
// that of the feet.
struct CameraSubject {
  // The fraction of an object's bounding box that should be visible: kMinVisibleFractionOfNewObject if
  // players haven't seen the object yet, otherwise kMinVisibleFractionOfKnownObject. Much of such a box is
  // empty, so both are far below 1.
  static constexpr float kMinVisibleFractionOfKnownObject = 0.4f, kMinVisibleFractionOfNewObject = 0.55f;

  std::vector<Engine::Vec3> characterPositions;
  const Engine::Box* objectToShow = nullptr;
  // Positions of further characters. During a dialogue, these characters should be either completely visible
  // or not at all. At other times, they should be completely visible.
  std::vector<Engine::Vec3> lessImportantCharacters = {};
  // Positions of characters who may be outside the view or cut off, but should not be hidden by the list from
  // which the player chooses furniture.
  std::vector<Engine::Vec3> bystanders = {};
  UiOverlay overlay = UiOverlay::Dialogue;
  bool hasPlayerSeenObject = false;
  // The area that the picture of an object takes up on the screen. Its top and sides should be visible. Its
  // lower end may be covered.
  std::optional<Engine::Rect> objectOutline = {};

  // Returns whether the characters talk about an object that players haven't seen yet with its present
  // design. Then the whole object should be visible.
  bool DoCharactersDiscussNewObject() const {
    return !characterPositions.empty() && objectToShow && !hasPlayerSeenObject;
  }
  // Returns whether the faces of the characters matter more than the object.
  bool AreFacesMostImportant() const {
    return !characterPositions.empty() && (!objectToShow || hasPlayerSeenObject);
  }
  // Returns the fraction of `objectToShow` that should be visible.
  float WantedVisibleFraction() const {
    return hasPlayerSeenObject ? kMinVisibleFractionOfKnownObject : kMinVisibleFractionOfNewObject;
  }
};

// The area of an object on the screen that no button should cover, and how important that is.
struct ImportantArea {
  Engine::Rect objectOutline;
  float importance;
};

// A position of the camera. It is described by the centre and the size of the view. The centre is a 2D
// position in the plane of the screen, as ScreenOffset() computes it from a point in the museum. The size is
// half the height of the view, in floor tiles.
class CameraShot {
 public:
  // The largest sizes for a shot of characters. At kLargestUsualSize, a character fills about a third of the
  // view's height. Only characters who stand far apart or near a large object need a larger shot, up to
  // kLargestSizeForDistantCharacters.
  static constexpr float kLargestUsualSize = 2.9f, kLargestSizeForDistantCharacters = 3.5f;
  CameraShot(std::vector<Engine::Vec3> characterPositions, Engine::Vec2 centre, float size)
      : characterPositions_(std::move(characterPositions)), centre_(centre), size_(size) {}
  // Returns a shot of these characters. Their feet and heads are at least `padding` tiles away from the edges
  // of the view.
  static CameraShot Around(const std::vector<Engine::Vec3>& characterPositions, float padding);
  // Returns a shot in which this point of the museum is in the middle of the view.
  static CameraShot AimedAt(Engine::Vec3 position, float halfViewHeight);
  // Returns the best shot of a subject. A good shot is near the subject. It shows much of
  // `subject.objectToShow` and little of the area outside the rooms. Returns nullopt if no shot shows all
  // characters of the subject clearly, for example because they stand too far apart.
  static std::optional<CameraShot> FindBest(const CameraSubject& subject, const MuseumMeasurements& museum);
  // Returns the shot for the time between two tasks. It is near the middle of the room, and buttons cover as
  // little as possible of the given objects and characters.
  static CameraShot FindBestOfWholeRoom(Engine::Vec2 middleOfRoom,
                                        const std::vector<ImportantArea>& importantAreas,
                                        const std::vector<Engine::Vec3>& characterPositions);

  // Returns how well the player would see the subject from this camera position; higher is better. Returns
  // nullopt if one of the subject's characters isn't clearly visible.
  std::optional<float> Rate(const CameraSubject& subject, const MuseumMeasurements& museum) const;
  // Returns a similar shot in which the characters are higher up on the screen, so that portraits don't cover
  // their faces.
  CameraShot WithCharactersHigherOnScreen() const;
  // Returns a similar shot that avoids two problems if possible: heads of background characters that are cut
  // off by the edge of the screen, and text or portraits in front of the characters that the shot is meant to
  // show.
  CameraShot WithBetterVisibleCharacters(
      const std::vector<Engine::Vec3>& positionsOfBackgroundCharacters) const;

  float OrthographicSize() const { return size_; }
  // Returns whether the shot is a close-up. In such a shot, floors and furniture look blurred.
  bool IsCloseUp() const { return size_ < kSmallestUsualSize; }
  bool MakesCharactersTooSmall() const { return size_ > kLargestSizeForDistantCharacters; }
  // Returns how far the camera has to move from the previous shot to this one, in units of half the view's
  // height. Zooming counts, too.
  float CameraTravelFrom(const CameraShot& previousShot) const;
  // Returns whether the shot was made to show characters, and not an object or a place.
  bool IsFramedAroundCharacters() const { return !characterPositions_.empty(); }
  // Returns the point in the museum at which the camera has to look.
  Engine::Vec3 Target() const;

  // Returns whether these characters are completely inside the view, although text or portraits may cover
  // them.
  bool AreAllInsideView(const std::vector<Engine::Vec3>& characterPositions) const;
  // Returns whether these characters are well visible: completely on most screens, and at least the head and
  // chest on the narrowest one.
  bool AreAllClearlyVisible(const std::vector<Engine::Vec3>& characterPositions) const;
  // Returns whether the list from which the player chooses furniture would cover most of a character.
  bool IsCoveredByFurnitureMenu(Engine::Vec3 characterPosition) const;
  // Returns whether a character is cut off: partly visible and partly not, on at least one screen size. If
  // `overlay` isn't Dialogue, a character who isn't visible at all counts, too.
  bool CutsOffCharacter(Engine::Vec3 characterPosition, UiOverlay overlay) const;
  // Returns the visible fraction of an object's bounding box.
  float VisibleFraction(const Engine::Box& object, UiOverlay overlay = UiOverlay::Dialogue) const;
  // Returns the fraction of an object's bounding box that the characters of this shot hide.
  float FractionHiddenByCharacters(const Engine::Box& object) const;
  // Returns which fraction of an object is outside the view or covered by the user interface. Ignores the
  // lower end of the object.
  float CoveredFractionOfObject(const Engine::Rect& objectOutline, UiOverlay overlay) const;

 private:
  static constexpr float kSmallestUsualSize = 2.2f;

  // Does the same as Rate, but returns nullopt as soon as the result can't exceed `ratingToExceed`. That
  // makes the search for the best shot much faster.
  std::optional<float> RateIfBetter(float ratingToExceed, const CameraSubject& subject,
                                    Engine::Vec2 middleOfSubject, const MuseumMeasurements& museum) const;
  // Returns where a point is on the screen in this shot. In the result, (0, 0) is the middle of the screen,
  // and the unit is half the screen's height. `point` is a position in the museum that ScreenOffset() has
  // converted to 2D.
  Engine::Vec2 PositionInView(Engine::Vec2 point) const { return (point - centre_) / size_; }
  // Returns whether a room of the museum is visible at this position in the view.
  bool ShowsRoomAt(Engine::Vec2 positionInView, const std::vector<Engine::Box>& rooms) const;
  // Returns the fraction of the view that shows no room of the museum.
  float FractionOfViewOutsideRooms(const std::vector<Engine::Box>& rooms, UiOverlay overlay) const;
  bool IsHiddenByCharacters(Engine::Vec3 point) const;
  // Counts the characters that the shot is meant to show, but who aren't completely visible during a dialogue
  // on a 16:9 screen. Also counts the background characters whose heads are cut off by the edge of the
  // screen.
  ptrdiff_t CountBadlyVisibleCharacters(
      const std::vector<Engine::Vec3>& positionsOfBackgroundCharacters) const;
  bool CutsHeadAtScreenEdge(Engine::Vec3 characterPosition) const;
  bool ShowsWholeCharacterOn16To9Screen(Engine::Vec3 characterPosition, UiOverlay overlay) const;
  // Returns whether a character is partly visible and partly not, during a dialogue on a screen with this
  // aspect ratio.
  bool CutsOffCharacterInDialogue(Engine::Vec3 characterPosition, float screenAspect) const;

  std::vector<Engine::Vec3> characterPositions_;
  Engine::Vec2 centre_{0};
  float size_ = 0;
};

}  // namespace ContentBuilder::Story
