#pragma once

#include "museum/world/streaming/SpritesheetUiImage.h"

namespace Vantorel::Museum {

// How somebody in a portrait holds herself. Forwards is where she looks; lengths are shares of the picture's
// height.
struct Posture {
  float lean = 0;  // of her shoulders, forwards
  float rise = 0;  // by which she is taller than drawn
  float tilt = 0;  // of her head, in degrees, backwards
  float bow = 0;   // of her head, which sinks and shortens
  float turn = 0;  // of her face, forwards

  friend Posture operator+(const Posture& a, const Posture& b) {
    return {a.lean + b.lean, a.rise + b.rise, a.tilt + b.tilt, a.bow + b.bow, a.turn + b.turn};
  }
  friend Posture operator-(const Posture& a, const Posture& b) { return a + b * -1; }
  friend Posture operator*(const Posture& a, float by) {
    return {a.lean * by, a.rise * by, a.tilt * by, a.bow * by, a.turn * by};
  }
};

// Bends a portrait, so that head and shoulders move by themselves and the lower edge stays where it is. One
// on a child of its node is a part of the same face and bends with it.
class PortraitPicture : public SpritesheetUiImage {
 public:
  void Hold(const Posture& posture);

 private:
  void BuildQuads(Engine::QuadList& quads) override;
  Engine::Vec2 Bend(Engine::Vec2 place, float height) const;

  Posture posture_;
};

}  // namespace Vantorel::Museum
