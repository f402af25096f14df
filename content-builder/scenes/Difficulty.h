#pragma once

#include <array>

namespace ContentBuilder {

// The difficulty of one of the pictures of a room.
struct Difficulty {
  int view = 0;               // 0 to 2: the position of the camera
  int isMirrored = 0;         // 1 if the room is mirrored, so that a view from an earlier picture looks new
  int isOtherTimeOfDay = 0;   // 1 if the time of day differs from the first picture of this view
  int itemCount = 0;          // at most this number of items is hidden in the picture
  float usualItemLength = 0;  // length in pixels of an item of usual size
  // From 0 to 1: the higher it is, the more the items are turned, covered, and similar to the background.
  float howWellHidden = 0;
  float fractionOfItemsToCover = 0;  // at least this fraction of the items should be partly covered
};

// The difficulties of a room's pictures, by the index of the picture. The levels of the game first show
// picture 0 of each room, then picture 1 of each room, and so on.
constexpr std::array<Difficulty, 10> difficulties{{{0, 0, 0, 50, 116, 0.25f, 0.6f},
                                                   {0, 1, 1, 58, 100, 0.45f, 0.6f},
                                                   {1, 0, 0, 60, 90, 0.55f},
                                                   {2, 0, 0, 62, 84, 0.75f},
                                                   {1, 1, 0, 64, 81, 0.8f},
                                                   {2, 1, 0, 65, 79, 0.85f},
                                                   {1, 0, 1, 66, 77, 0.9f},
                                                   {2, 0, 1, 67, 75, 0.95f},
                                                   {1, 1, 1, 68, 74, 1},
                                                   {2, 1, 1, 68, 73, 1}}};

}  // namespace ContentBuilder
