#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Curve.h"
#include "engine/render/Sprite.h"

namespace Engine {

// What a clip gives to a property: up to four numbers, or a picture.
struct ClipValue {
  Vec4 numbers{0};
  SpriteRef picture;
  bool isQuaternion = false;  // a rotation in space that is not, like a key, three angles
};
// Pictures change half way.
ClipValue Mix(const ClipValue& a, const ClipValue& b, float t);
using ClipValueMix = ClipValue (*)(const ClipValue& a, const ClipValue& b, float t);

// How some nodes change over time, written as JSON in content/clips:
//
//   { "loop": true,
//     "tracks": {
//       "opacity": [[0, 0], [0.2, 1]],
//       "Door/Left.position": [[0, [0, 0]], [0.4, [-300, 0], "BackEaseOut"]],
//       "Lamp.sprite": [[0, "props/lamp-off"], [0.3, "props/lamp-on"]] },
//     "events": [[0.4, "Doors.Opened"]] }
//
// A track is a property (see ClipProperty.h) of the node that plays the clip, or of the one at a path below
// it. A key has a time, a value and, if it isn't to be the clip's "ease", the curve that leads to it. An
// event calls a method of a component at or above the node, whichever way the clip plays.
class Clip {
 public:
  struct Key {
    float time = -1;
    ClipValue value;
    std::optional<Ease> ease;
  };
  struct Track {
    std::string name;  // "Door/Left.position"
    std::vector<Key> keys;

    ClipValue At(float time, ClipValueMix mix = Mix) const;
  };
  struct Event {
    float time = -1;
    std::string call;
  };

  // By its path without ending, such as "panels/open"; read once and kept. A missing or broken one is
  // reported, and what is left of it plays: nothing, at worst.
  static std::shared_ptr<const Clip> Load(const std::string& path);
  static std::shared_ptr<const Clip> FromText(const std::string& text, std::string source);
  // Reads every clip anew when it is next asked for.
  static void ForgetAll();

  std::string source;
  float length = 0;  // by default up to the last key or event
  bool loop = false;
  std::vector<Track> tracks;
  std::vector<Event> events;  // in order of time
};

}  // namespace Engine
