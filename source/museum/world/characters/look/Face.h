#pragma once

#include "engine/base/Json.h"

namespace Vantorel::Museum {

// The eyes, mouths and brows of a face. The values of each enumeration are numbers of cells in the face
// atlas, a texture that contains all of them. Cells are counted downwards in columns of ten.
enum class EyeState {
  Normal,
  LookLeft1,
  LookLeft2,
  LookRight1,
  LookRight2,
  LookUp1,
  LookUp2,
  LookDown1,
  LookDown2,
  SquintFront,
  SquintLeft,
  SquintRight,
  Blink,
  HappyEyesClosed,
  Stare,
  Surprise,
  SurpriseHurt,
  Suspicious,
  LaughEyesClosed,
  Sleepy,      // lids hang at their outer ends, as in a sad face
  VerySleepy,  // half closed
  Wink,
  Dizzy,
  Spare1,
  Spare2,
  Spare3,
  Hearts,
  Dead,
  Spare4,
  Spare5
};
ENUM_NAMES(EyeState, Normal, LookLeft1, LookLeft2, LookRight1, LookRight2, LookUp1, LookUp2, LookDown1,
           LookDown2, SquintFront, SquintLeft, SquintRight, Blink, HappyEyesClosed, Stare, Surprise,
           SurpriseHurt, Suspicious, LaughEyesClosed, Sleepy, VerySleepy, Wink, Dizzy, Spare1, Spare2, Spare3,
           Hearts, Dead, Spare4, Spare5)

enum class MouthState {
  Normal,
  OpenNeutral1,
  OpenNeutral2,
  OpenNeutral3,
  WideSmile,
  Sad2,
  Sad1,
  Disgust1,
  Disgust2,
  TiltedSad1,
  TiltedSad2,
  Pursed,
  OpenWide1,
  OpenWide2,
  SmallSad
};
ENUM_NAMES(MouthState, Normal, OpenNeutral1, OpenNeutral2, OpenNeutral3, WideSmile, Sad2, Sad1, Disgust1,
           Disgust2, TiltedSad1, TiltedSad2, Pursed, OpenWide1, OpenWide2, SmallSad)

enum class BrowState {
  Normal,
  Concern1,
  Furrowed,
  Angry,
  GentleSad,
  Neutral1,
  Straight,
  FurrowedRaised,
  Neutral2,
  OneRaised
};
ENUM_NAMES(BrowState, Normal, Concern1, Furrowed, Angry, GentleSad, Neutral1, Straight, FurrowedRaised,
           Neutral2, OneRaised)

}  // namespace Vantorel::Museum
