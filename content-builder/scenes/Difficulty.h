#pragma once

#include <array>

namespace ContentBuilder {

// How hard one of the layouts of a place is made.
struct Difficulty {
  int view = 0, again = 0, late = 0;  // which painting of the room it uses
  int crowd = 0;                      // how many things it shows at most
  float length = 0;                   // of a usual thing, in pixels
  float cunning = 0;  // from 0, upright and in the open, to 1, turned, covered and blending in
  float tucked = 0;   // the share of things that lie a little behind something at least
};

// By scene index. The main track shows a layout of every place before it goes on to the next.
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
