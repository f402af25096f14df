#pragma once

#include "museum/world/characters/look/Moods.h"
#include "museum/world/streaming/SpritesheetUiImage.h"

namespace Vantorel::Museum {

inline Posture operator*(const Posture& a, float by) {
  return {a.lean * by, a.rise * by, a.tilt * by, a.bow * by, a.turn * by};
}
inline Posture operator+(const Posture& a, const Posture& b) {
  return {a.lean + b.lean, a.rise + b.rise, a.tilt + b.tilt, a.bow + b.bow, a.turn + b.turn};
}
inline Posture operator-(const Posture& a, const Posture& b) {
  return a + b * -1;
}

// A portrait that can be bent: head and shoulders move, and the lower edge stays in place. A PortraitPicture
// on a child node is a part of the same face, such as the mouth, and is bent with it.
class PortraitPicture : public SpritesheetUiImage {
 public:
  void SetPosture(const Posture& posture);

 private:
  static constexpr int kMaxColumns = 12;
  struct PositionInPortrait;

  void BuildQuads(Engine::QuadList& quads) override;
  void AddGridOfBentPicture(const Engine::Quad& flatPicture, int columns, int rows,
                            Engine::QuadList& quads) const;
  PositionInPortrait FindPositionInWholePortrait() const;
  Engine::Vec2 ApplyPosture(Engine::Vec2 pointInPortrait, float portraitHeight) const;

  Posture posture_;
};

}  // namespace Vantorel::Museum
