#pragma once

#include "story/Ground.h"
#include "story/Screens.h"

namespace ContentBuilder::Story {

// What a picture is to show: people, a thing or both. People are told by where their feet are.
struct Motif {
  // The shares of a thing's box that have to be seen, and that had better be. Much of such a box is air.
  static constexpr float kEnough = 0.4f, kMost = 0.55f;

  std::vector<Engine::Vec3> people;
  const Engine::Box* thing = nullptr;
  std::vector<Engine::Vec3> others = {};      // the picture had better not cut them
  std::vector<Engine::Vec3> bystanders = {};  // they may be out of sight, but not behind the looks
  Cover cover = Cover::Words;
  float enough = kMost;                      // the share of the thing that is looked for
  std::optional<Engine::Rect> outline = {};  // had better be seen to its top and its sides

  // People talk about what has just been found or restored, which is to be whole.
  bool IsOfNews() const { return !people.empty() && thing && enough == kMost; }
  // The faces of those who talk count most, unless the thing is yet to be seen.
  bool IsOfFaces() const { return !people.empty() && (!thing || enough < kMost); }
};

// Something that had better be clear of all buttons, and how much that counts.
struct Sight {
  Engine::Rect outline;
  float worth;
};

// A picture that the camera takes. Its size is half its height, in tiles, and its middle is told as
// ScreenOffset() does.
class Shot {
 public:
  // In a larger picture people are less than a third of it, which only those need who stand far apart or
  // before something great. They never need more than the second.
  static constexpr float kFarthest = 2.9f, kFarthestOfAll = 3.5f;
  // In a smaller one floors and furniture are blurred, so it is for faces alone.
  static constexpr float kNearest = 2.2f;

  Shot(std::vector<Engine::Vec3> people, Engine::Vec2 centre, float size);
  // Shows those people with so much room around them.
  Shot(std::vector<Engine::Vec3> people, float padding);
  // The best shot of a motif: as near as can be, with much of the thing and little of what lies around the
  // rooms. There is none when the people stand too far apart.
  static std::optional<Shot> Of(const Motif& motif, const Ground& ground);
  // The shot near the middle of a room from which those things and people are clear of all buttons.
  static Shot AtRest(Engine::Vec2 middle, const std::vector<Sight>& sights,
                     const std::vector<Engine::Vec3>& people);

  // How well it shows a motif. None when one of the people can't be seen.
  std::optional<float> Worth(const Motif& motif, const Ground& ground) const;
  // The shot with its people further up, where portraits leave all faces free.
  Shot Raised() const;
  // Nearly the same shot, in which no edge cuts the heads of others, and neither words nor portraits lie
  // before its people.
  Shot WithoutCutHeads(const std::vector<Engine::Vec3>& others) const;

  float Size() const { return size_; }
  // How far the camera has to go from the other shot to this one, in halves of the picture.
  float WayFrom(const Shot& other) const;
  // Whether it was made for people rather than for a thing or a place.
  bool IsOfPeople() const { return !people_.empty(); }
  // The place at which the camera has to look.
  Engine::Vec3 Target() const;

  // Whether all of those people are between its edges, though words may cover them.
  bool Frames(const std::vector<Engine::Vec3>& people) const;
  // Whether nothing covers them on most screens, nor their heads on any.
  bool Shows(const std::vector<Engine::Vec3>& people) const;
  // Whether most of somebody is covered while the player chooses.
  bool IsBehindLooks(Engine::Vec3 feet) const;
  // Whether some of somebody is seen and some isn't, on one screen or another.
  bool Cuts(Engine::Vec3 feet, Cover cover) const;
  // The share of a thing that is seen, from 0 to 1.
  float ShareSeen(const Engine::Box& thing, Cover cover = Cover::Words) const;
  // The share of a thing that the shot's people hide.
  float ShareHidden(const Engine::Box& thing) const;
  // The share of an outline's upper part that is outside the picture or covered.
  float ShareCut(const Engine::Rect& outline, Cover cover) const;

 private:
  // Gives up, with none, as soon as it can't be more than the least.
  std::optional<float> Worth(const Motif& motif, Engine::Vec2 middle, const Ground& ground,
                             float least) const;
  Engine::Vec2 PlaceOf(Engine::Vec2 point) const { return (point - centre_) / size_; }
  // The share of the picture in which there is no room of the museum.
  float ShareOutside(const std::vector<Engine::Box>& rooms, Cover cover) const;
  bool IsHidden(Engine::Vec3 point) const;
  bool CutsHead(Engine::Vec3 feet) const;
  bool ShowsOnMostScreens(Engine::Vec3 feet) const;

  std::vector<Engine::Vec3> people_;
  Engine::Vec2 centre_{0};
  float size_ = 0;
};

}  // namespace ContentBuilder::Story
