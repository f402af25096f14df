#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Curve.h"
#include "engine/render/Sprite.h"

namespace Engine {

// The value of an animated property: up to four numbers, or a picture.
struct ClipValue {
  Vec4 numbers{0};
  SpriteRef picture;
  // True if `numbers` is a quaternion. It is false in the keys of a clip, where a rotation consists of three
  // angles in degrees.
  bool isQuaternion = false;
};
// Interpolates between two values. Pictures can't be interpolated: they change at t = 0.5.
ClipValue Mix(const ClipValue& a, const ClipValue& b, float t);
using ClipValueInterpolator = ClipValue (*)(const ClipValue& a, const ClipValue& b, float t);

struct ClipKey {
  float time = -1;
  ClipValue value;
  std::optional<Ease> ease;
};

struct ClipTrack {
  std::string name;  // "Door/Left.position"
  std::vector<ClipKey> keys;

  ClipValue At(float time, ClipValueInterpolator mix = Mix) const;
};

struct ClipEvent {
  float time = -1;
  std::string call;
};

// An animation of one or more nodes, written as JSON in content/clips:
//
//   { "loop": true,
//     "tracks": {
//       "opacity": [[0, 0], [0.2, 1]],
//       "Door/Left.position": [[0, [0, 0]], [0.4, [-300, 0], "BackEaseOut"]],
//       "Lamp.sprite": [[0, "props/lamp-off"], [0.3, "props/lamp-on"]] },
//     "events": [[0.4, "Doors.Opened"]] }
//
// The name of a track is a property (see ClipProperty.h) of the node that plays the clip. A path before the
// property selects a node below that one. A key consists of a time, a value and optionally the easing curve
// from the previous key to this one; the default is the clip's "ease". An event calls a method of a component
// on the node or one of its ancestors, also when the clip plays backwards.
class Clip {
 public:
  using Key = ClipKey;
  using Track = ClipTrack;
  using Event = ClipEvent;

  // Loads a clip by its path without the file extension, such as "panels/open", and caches it. If the file is
  // missing or invalid, this reports an error and returns a clip with the tracks that could be read, which
  // may be none.
  static std::shared_ptr<const Clip> Load(const std::string& path);
  static std::shared_ptr<const Clip> FromText(const std::string& animationJson, std::string source);
  // Makes the next Load read the file again.
  static void ClearAnimationCache();

  std::string source;
  float length = 0;  // in seconds; at least the time of the last key or event
  bool loop = false;
  std::vector<Track> tracks;
  std::vector<Event> events;  // sorted by time
};

}  // namespace Engine
