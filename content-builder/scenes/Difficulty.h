#pragma once

#include <array>

namespace ContentBuilder {

// How hard one of the layouts of a place is made.
struct Difficulty {
  int view = 0;       // which painting of the room it uses
  int crowd = 0;      // how many things it shows at most
  float length = 0;   // of a usual thing, in pixels
  float cunning = 0;  // from 0, upright and in the open, to 1, turned, covered and blending in
  float tucked = 0;   // the share of things that lie a little behind something at least
};

constexpr int viewsPerRoom = 9;

// By scene index. The main track shows a layout of every place before it goes on to the next.
constexpr std::array<Difficulty, 10> difficulties{{{0, 50, 116, 0.25f, 0.6f},
                                                   {0, 58, 100, 0.45f, 0.6f},
                                                   {1, 60, 90, 0.55f},
                                                   {2, 62, 84, 0.75f},
                                                   {3, 64, 81, 0.8f},
                                                   {4, 65, 79, 0.85f},
                                                   {5, 66, 77, 0.9f},
                                                   {6, 67, 75, 0.95f},
                                                   {7, 68, 74, 1},
                                                   {8, 68, 73, 1}}};

}  // namespace ContentBuilder
