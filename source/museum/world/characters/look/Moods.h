#pragma once

#include "museum/world/characters/look/Face.h"

namespace Vantorel::Museum {

// How somebody in a portrait holds herself. Forwards is where she looks; lengths are shares of the picture's
// height.
struct Posture {
  float lean = 0;  // how far her shoulders are forwards
  float rise = 0;  // how much taller she is than drawn
  float tilt = 0;  // by how many degrees her head leans back
  float bow = 0;   // how far her head sinks and gets shorter
  float turn = 0;  // how far her face moves forwards on her head
  FIELDS(lean, rise, tilt, bow, turn)
};

// Postures that she takes one after the other, each from its second on. The last one stays.
struct PortraitMove {
  struct Key : Posture {
    float second = 0;
    FIELDS_OF(Posture, second)
  };
  float pace = 2.4f;  // how many times a second she would swing to and fro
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
  std::optional<MoodFace> face;         // of her figure, if it isn't her usual one
  PortraitMove portrait;                // her move when she begins a line or hears one
  std::optional<PortraitMove> hearing;  // another move for when she hears one
  std::vector<std::string> answers;     // that she gives while she feels so
  // The first answer of whoever hears it, unless the line answers somebody itself; and the first to an
  // exclamation.
  std::string first, firstIfExclaimed;
  Shared shared = Shared::Never;  // when the listener's portrait shows the mood, too
  bool lasts = false;             // whether she keeps it through plain words, until something else moves her
  bool spreads = false;           // whether the faces of all who hear it show it
  bool isMild = false;            // unless she exclaims, she talks as if she felt nothing
  FIELDS(face, portrait, hearing, answers, first, firstIfExclaimed, shared, lasts, spreads, isMild)

  static const std::map<std::string, Mood, std::less<>>& All();
  // Null without a row. The mood of "happy2", which is a second portrait, is "happy".
  static const Mood* Find(std::string_view name);
  static const Mood& FindOrNeutral(std::string_view name);
};
ENUM_NAMES(Mood::Shared, Never, IfExclaimed, IfAsked, Always)

}  // namespace Vantorel::Museum
