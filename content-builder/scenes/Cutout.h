#pragma once

#include "scenes/Arrangement.h"
#include "scenes/Scene.h"

namespace ContentBuilder {

// Paints a hidden thing in the light of its place in the room.
class Cutout {
 public:
  // `cunning` is the difficulty from 0 to 1. The higher it is, the more the thing takes on the brightness and
  // the colour of its surroundings.
  Cutout(const Terrain& terrain, const Placed& placed, float cunning);

  // Returns the layer with the thing and its shadow. Both disappear from the picture when the player finds
  // the thing.
  Layer ThingLayer() const;
  // Returns a layer with the parts of the background that are in front of the thing. Returns nullopt if they
  // cover nothing worth mentioning.
  std::optional<Layer> CoverLayer(const Picture& background) const;
  // Paints what stays in the background after the thing has been found: a faint shadow, or the nail and the
  // cord on which it hung.
  void MarkBackground(Picture& background) const;

 private:
  void MeasureLight();
  void MeasureSunshine();
  vec3 ColourAt(int x, int y) const;
  float ShadowAt(int x, int y) const;
  float CastShadowAt(int x, int y) const;
  void MeasureGround();
  bool IsHidden(int x, int y) const;
  bool TakesShadow(int x, int y) const;
  void HangUp(Picture& background) const;

  const Painting& painting_;
  Figure figure_;
  float cunning_;
  vec3 ground_;  // the mean colour of the surroundings, in linear light
  Spot spot_;
  Point origin_;
  Paint body_;
  Grid<float> outline_, soft_, swell_;  // the alpha of the thing, blurred more and more
  Grid<float> catches_;  // how well the surface behind the thing can receive its shadow, from 0 to 1
  vec3 scattered_{};
  // Relative brightness of the scattered light in the four quarters of the thing. It is lower near corners
  // and shelves.
  Grid<float> shade_;
  std::vector<Beam> beams_;  // light from the sun, followed by that of each lamp
  Grid<float> sunshine_;
  float meanSunshine_ = 0;
  vec2 shadowOffset_{};
};

}  // namespace ContentBuilder
