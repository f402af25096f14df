#pragma once

#include "story/Compiler.h"

namespace ContentBuilder::Story {

// What lies before a picture: words with their portraits, the looks among which the player chooses, or
// between tasks the balances, the buttons and the notices of new tasks.
enum class Cover { Words, Looks, Buttons };

// What a picture is to show: people, a thing or both.
struct Motif {
  // How much of a thing's box has to be seen, and had better be. Much of such a box is air.
  static constexpr float kEnough = 0.4f, kMost = 0.55f;

  std::vector<Engine::Vec3> people;
  const Engine::Box* thing = nullptr;
  std::vector<Engine::Vec3> others = {};      // who had better not be cut
  std::vector<Engine::Vec3> bystanders = {};  // they may be out of sight, but not behind the looks
  Cover cover = Cover::Words;
  float enough = kMost;  // of the thing
  // What had better be seen to its top and its sides.
  std::optional<Engine::Rect> outline = {};

  // People talk about what has just been found or restored, which is to be whole.
  bool IsOfNews() const { return !people.empty() && thing && enough == kMost; }
  // Those of whoever talks count most, unless the thing is yet to be seen.
  bool IsOfFaces() const { return !people.empty() && (!thing || enough < kMost); }
};

// What had better be clear of all buttons, and how much that counts.
struct Sight {
  Engine::Rect outline;
  float worth;
};

// What the camera shows.
class Shot {
 public:
  // Half the height of the picture, in tiles, at which people are a third of it, and what those need who
  // stand far apart or before something great.
  static constexpr float kFarthest = 2.9f, kFarthestOfAll = 3.5f;
  // Nearer, floors and furniture would blur, and only faces count.
  static constexpr float kNearest = 2.2f;

  // The middle is told as InPicture() does.
  Shot(std::vector<Engine::Vec3> people, Engine::Vec2 centre, float size);
  // It shows them with so much room around them.
  Shot(std::vector<Engine::Vec3> people, float padding);
  // The camera comes as near as it can, shows as much as possible of the thing, and little but rooms. There
  // is none when the people stand too far apart.
  static std::optional<Shot> Of(const Motif& motif, const Ground& ground);

  // What the player has before her between tasks: the middle of a room, from where those things and people
  // are clear of all buttons.
  static Shot AtRest(Engine::Vec2 middle, const std::vector<Sight>& sights,
                     const std::vector<Engine::Vec3>& people);

  // How well it shows that; none when one of the people can't be seen.
  std::optional<float> Worth(const Motif& motif, const Ground& ground) const;
  // The same people further up in the picture, where portraits leave all faces free.
  Shot Raised() const;

  // Nearly the same, with the heads of others either in the picture or out of it, and neither words nor
  // portraits before its people.
  Shot WithoutCutHeads(const std::vector<Engine::Vec3>& others) const;

  float Size() const { return size_; }
  // How far the camera has to go from there, in halves of the picture.
  float WayFrom(const Shot& other) const;
  // Whether it was made for people rather than for a thing or a place.
  bool IsOfPeople() const { return !people_.empty(); }
  // Where the camera has to look.
  Engine::Vec3 Target() const;
  // Whether they are between its edges, though their legs may be covered.
  bool Frames(const std::vector<Engine::Vec3>& people) const;
  // Whether they are seen from head to foot.
  bool Shows(const std::vector<Engine::Vec3>& people) const;
  // Whether most of her is covered while the player chooses.
  bool IsBehindLooks(Engine::Vec3 feet) const;
  // How much of a thing is seen, from 0 to 1.
  float ShareSeen(const Engine::Box& thing, Cover cover = Cover::Words) const;
  // How much of the upper part of an outline leaves the picture, or lies behind a portrait or a button.
  float ShareCut(const Engine::Rect& outline, Cover cover) const;
  // Whether some of her is seen and some isn't, on one screen or another.
  bool Cuts(Engine::Vec3 feet, Cover cover) const;
  // How much of it the people stand before.
  float ShareHidden(const Engine::Box& thing) const;

 private:
  // There is none either when it is no more than `least`.
  std::optional<float> Worth(const Motif& motif, Engine::Vec2 middle, const Ground& ground,
                             float least) const;
  Engine::Vec2 PlaceOf(Engine::Vec2 point) const { return (point - centre_) / size_; }
  // How much of the picture shows no room.
  float ShareOutside(const std::vector<Engine::Box>& rooms, Cover cover) const;
  bool IsHidden(Engine::Vec3 point) const;
  bool CutsHead(Engine::Vec3 feet) const;
  bool ShowsOnMostScreens(Engine::Vec3 feet) const;

  std::vector<Engine::Vec3> people_;
  Engine::Vec2 centre_{0};  // in tiles on the picture, as is the size
  float size_ = 0;
};

}  // namespace ContentBuilder::Story
