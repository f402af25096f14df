#pragma once

#include "museum/world/characters/look/Face.h"

namespace Vantorel::Museum {

// The posture of a character in a dialogue's portrait. "Forwards" is the direction in which the character
// looks. Lengths are fractions of the picture's height.
struct Posture {
  float lean = 0;  // how far the picture's upper edge moves forwards; the lower edge stays
  float rise = 0;  // how much taller the character is than in the drawing
  float tilt = 0;  // degrees by which the head leans back
  float bow = 0;   // how far the head bows: it moves down and looks shorter
  // Distance by which eyes, nose and mouth are shifted within the drawing of the head, in the direction in
  // which the character looks. This makes the head seem to turn.
  float turn = 0;
  FIELDS(lean, rise, tilt, bow, turn)
};

// A movement of a character's portrait. It consists of postures, which the character takes one after the
// other. `second` is the time in seconds, from the start of the movement, at which the character begins to
// change to a posture. The character keeps the last posture.
struct PortraitMove {
  struct Key : Posture {
    float second = 0;
    FIELDS_OF(Posture, second)
  };
  // Speed of the movement. The portrait follows each new posture like a spring, and this is the frequency of
  // the spring in swings per second.
  float pace = 2.4f;
  std::vector<Key> keys;
  FIELDS(pace, keys)
};

struct MoodFace {
  EyeState Eyes = EyeState::Normal;
  BrowState Brows = BrowState::Normal;
  MouthState Mouth = MouthState::Normal;
  FIELDS(Eyes, Brows, Mouth)
};

// A mood of the characters. Each one is a row of content/museum/people/moods.json.
struct Mood {
  enum class Shared { Never, IfExclaimed, IfAsked, Always };

  std::string name;
  std::optional<MoodFace> face;  // face of the 3D character; nullopt means the usual face
  PortraitMove portrait;         // movement of the portrait when the character begins to speak or to listen
  std::optional<PortraitMove> hearing;  // replaces `portrait` when the character begins to listen
  std::vector<std::string> answers;     // reactions of a character with this mood, such as nodding
  // Names of animations, such as "Laugh", with which a listener first reacts to a line in this mood. `first`
  // is for all lines except replies to the listener. `firstIfExclaimed` is for all lines with an exclamation
  // mark. If both apply, `first` is used.
  std::string first, firstIfExclaimed;
  Shared shared = Shared::Never;  // when the listener's portrait shows the speaker's mood
  bool lasts = false;    // the portrait keeps this mood while the other character speaks neutral lines
  bool spreads = false;  // all characters show it, not only the two who talk
  bool isMild = false;   // without an exclamation mark, the speaker's gestures don't show the mood
  FIELDS(face, portrait, hearing, answers, first, firstIfExclaimed, shared, lasts, spreads, isMild)

  static const std::map<std::string, Mood, std::less<>>& All();
  // Returns null if there is no such mood. Digits in the name are ignored: "happy2" is a second portrait for
  // the mood "happy".
  static const Mood* Find(std::string_view name);
  static const Mood& FindOrNeutral(std::string_view name);
};
ENUM_NAMES(Mood::Shared, Never, IfExclaimed, IfAsked, Always)

}  // namespace Vantorel::Museum
