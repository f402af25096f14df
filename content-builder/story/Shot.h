#pragma once

#include "story/MuseumSurvey.h"
#include "story/ScreenLayout.h"

namespace ContentBuilder::Story {

// The subject of a camera picture: characters, an object or both. A character is given by the position of the
// feet.
struct Motif {
  // The fraction of an object's bounding box that should be visible: kFractionIfNew if players haven't seen
  // the object yet, otherwise kFractionIfKnown. Much of such a box is empty, so both are far below 1.
  static constexpr float kFractionIfKnown = 0.4f, kFractionIfNew = 0.55f;

  std::vector<Engine::Vec3> people;
  const Engine::Box* object = nullptr;
  std::vector<Engine::Vec3> others = {};  // more characters, who should not be cut off
  // They may be outside the view, but not behind the list of looks.
  std::vector<Engine::Vec3> bystanders = {};
  Overlay overlay = Overlay::Dialogue;
  float wantedFraction = kFractionIfNew;     // fraction of `thing` that should be visible
  std::optional<Engine::Rect> outline = {};  // area on the screen whose top and sides should be visible

  // Returns whether the characters talk about an object that players haven't seen yet with its present look.
  // Then the whole object should be visible.
  bool ShowsNewObject() const { return !people.empty() && object && wantedFraction == kFractionIfNew; }
  // Returns whether the faces of the characters matter more than the object.
  bool PrefersFaces() const { return !people.empty() && (!object || wantedFraction < kFractionIfNew); }
};

// An object that no button should cover, and how important that is.
struct ImportantArea {
  Engine::Rect outline;
  float rating;
};

// A position of the camera. It is described by the middle of its view, in the coordinates of ScreenOffset(),
// and by its size, which is half the height of the view in tiles.
class Shot {
 public:
  // The largest sizes for a shot of characters. At kLargestSize, a character fills about a third of the
  // view's height. Only characters who stand far apart or near a large object need a larger shot, up to
  // kLargestSizeForDistance.
  static constexpr float kLargestSize = 2.9f, kLargestSizeForDistance = 3.5f;
  // The smallest size for ordinary shots. In smaller ones floors and furniture look blurred, so they are for
  // close-ups of faces.
  static constexpr float kSmallestSize = 2.2f;

  Shot(std::vector<Engine::Vec3> people, Engine::Vec2 centre, float size);
  // Creates a shot of these characters. `padding` is the space around them in tiles.
  Shot(std::vector<Engine::Vec3> people, float padding);
  // Returns the best shot of a motif. It is as near as possible, with much of the object and little of what
  // lies outside the rooms. Returns nullopt if the characters stand too far apart.
  static std::optional<Shot> FindBest(const Motif& motif, const MuseumSurvey& survey);
  // Returns the shot for the time between two tasks. It is near `middle`, and buttons cover as little as
  // possible of the given objects and characters.
  static Shot FindBestBetweenTasks(Engine::Vec2 middle, const std::vector<ImportantArea>& areas,
                                   const std::vector<Engine::Vec3>& people);

  // Returns how well this shot shows a motif; higher is better. Returns nullopt if one of the motif's
  // characters isn't visible.
  std::optional<float> Rate(const Motif& motif, const MuseumSurvey& survey) const;
  // Returns a similar shot in which the characters are higher up on the screen, so that portraits don't cover
  // their faces.
  Shot Raised() const;
  // Returns a similar shot that avoids two problems if possible: heads of `others` that are cut off by the
  // edge of the screen, and text or portraits in front of the shot's own characters.
  Shot WithoutCutHeads(const std::vector<Engine::Vec3>& others) const;

  float Size() const { return size_; }
  // Returns how far the camera has to move from `other` to this shot, in units of half the view's height.
  float DistanceTo(const Shot& other) const;
  // Returns whether the shot was made to show characters, and not an object or a place.
  bool ShowsCharacters() const { return !people_.empty(); }
  // Returns the point in the museum at which the camera has to look.
  Engine::Vec3 Target() const;

  // Returns whether these characters are completely inside the view, although text or portraits may cover
  // them.
  bool ContainsAll(const std::vector<Engine::Vec3>& people) const;
  // Returns whether these characters are well visible: completely on most screens, and at least the head and
  // chest on the narrowest one.
  bool ShowsAll(const std::vector<Engine::Vec3>& people) const;
  // Returns whether the list of looks, from which the player chooses, would cover most of a character.
  bool IsHiddenByLooks(Engine::Vec3 feet) const;
  // Returns whether a character is cut off: partly visible and partly not, on at least one screen size. If
  // `overlay` isn't Dialogue, a character who isn't visible at all counts, too.
  bool CutsOff(Engine::Vec3 feet, Overlay overlay) const;
  // Returns the visible fraction of an object's bounding box.
  float VisibleFraction(const Engine::Box& object, Overlay overlay = Overlay::Dialogue) const;
  // Returns the fraction of an object's bounding box that the characters of this shot hide.
  float HiddenFraction(const Engine::Box& object) const;
  // Returns which fraction of an outline's upper part is outside the view or covered.
  float CoveredFraction(const Engine::Rect& outline, Overlay overlay) const;

 private:
  // Does the same as the public function, but returns nullopt as soon as the result can't exceed `least`.
  // That makes the search for the best shot much faster. `middle` is the middle of the motif.
  std::optional<float> Rate(const Motif& motif, Engine::Vec2 middle, const MuseumSurvey& survey,
                            float least) const;
  Engine::Vec2 ToScreen(Engine::Vec2 point) const { return (point - centre_) / size_; }
  // Returns the fraction of the view that shows no room of the museum.
  float FractionOutsideRooms(const std::vector<Engine::Box>& rooms, Overlay overlay) const;
  bool IsHiddenByCharacters(Engine::Vec3 point) const;
  bool CutsHead(Engine::Vec3 feet) const;
  bool IsVisibleOnMostScreens(Engine::Vec3 feet) const;

  std::vector<Engine::Vec3> people_;
  Engine::Vec2 centre_{0};
  float size_ = 0;
};

}  // namespace ContentBuilder::Story
