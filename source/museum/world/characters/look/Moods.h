#pragma once

#include "museum/world/characters/look/Face.h"

namespace Vantorel::Museum {

// How somebody in a portrait holds herself. Forwards is where she looks; lengths are shares of the picture's
// height.
struct Posture {
  float lean = 0;  // of her shoulders, forwards
  float rise = 0;  // by which she is taller than drawn
  float tilt = 0;  // of her head, in degrees, backwards
  float bow = 0;   // of her head, which sinks and shortens
  float turn = 0;  // of her face, forwards
  FIELDS(lean, rise, tilt, bow, turn)
};

// Postures that she takes one after the other, each from its second on. The last one stays.
struct PortraitMove {
  struct Key : Posture {
    float second = 0;
    FIELDS_OF(Posture, second)
  };
  float pace = 2.4f;  // swings a second
  std::vector<Key> keys;
  FIELDS(pace, keys)
};

struct MoodFace {
  EyeState Eyes = EyeState::Normal;
  BrowState Brows = BrowState::Normal;
  MouthState Mouth = MouthState::Normal;
  FIELDS(Eyes, Brows, Mouth)
};

// How somebody feels: a row of content/museum/people/moods.json.
struct Mood {
  enum class Shared { Never, IfExclaimed, IfAsked, Always };

  std::string name;
  std::optional<MoodFace> face;         // on her figure, if it isn't her usual one
  PortraitMove portrait;                // when she begins a line or hears one
  std::optional<PortraitMove> hearing;  // in place of that when she hears one
  std::vector<std::string> answers;     // that she gives while she feels so
  // What her listener answers first: to what is no answer itself, and to what she exclaims.
  std::string first, firstIfExclaimed;
  Shared shared = Shared::Never;  // when the listener's portrait shows it too
  bool lasts = false;             // until something else moves her, through plain words
  bool spreads = false;           // to the faces of all who hear it
  bool isMild = false;            // unless she exclaims, she talks as if she felt nothing
  FIELDS(face, portrait, hearing, answers, first, firstIfExclaimed, shared, lasts, spreads, isMild)

  static const std::map<std::string, Mood, std::less<>>& All();
  // None without a row. "happy2", a second portrait, is "happy".
  static const Mood* Find(std::string_view name);
  static const Mood& FindOrNeutral(std::string_view name);
};
ENUM_NAMES(Mood::Shared, Never, IfExclaimed, IfAsked, Always)

}  // namespace Vantorel::Museum
