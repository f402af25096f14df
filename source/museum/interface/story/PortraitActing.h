#pragma once

#include "museum/interface/story/PortraitPicture.h"

namespace Vantorel::Museum {

// Moves somebody in a portrait: she begins a line with all of her, nods to her own words, answers to those of
// others, and is never quite still.
class PortraitActing {
 public:
  // A line begins that she says or hears in this mood.
  void Begin(std::string_view mood, bool talks);
  // How she holds herself by now.
  Posture Step(double now, float seconds, bool speaks);

 private:
  Posture Wanted(double now);

  const PortraitMove* move_ = nullptr;
  float size_ = 1;
  double begun_ = 0, nextStir_ = 0, nextBeat_ = 0;
  size_t stir_ = 0;
  Posture held_, speed_;
};

}  // namespace Vantorel::Museum
