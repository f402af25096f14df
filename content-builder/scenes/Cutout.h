#pragma once

#include "scenes/Arrangement.h"
#include "scenes/Scene.h"

namespace ContentBuilder {

// Paints a thing into the light of its place.
class Cutout {
 public:
  // The more cunning, from 0 to 1, the more it takes on the shade and the hue of its ground.
  Cutout(const Terrain& terrain, const Placed& placed, float cunning);

  // The whole thing with its shadow, which leaves the scene with it.
  Layer ThingLayer() const;
  // Those parts of the background that are in front of the thing, if any.
  std::optional<Layer> CoverLayer(const Picture& background) const;
  // What stays when the thing is gone: what it hung from, and a hint of shade.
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
  vec3 ground_;  // the mean light around it
  Spot spot_;
  Point origin_;
  Paint body_;
  Grid<float> outline_, soft_, swell_;  // the body's shape, more and more blurred
  Grid<float> catches_;                 // where there is something near enough to take its shadow
  vec3 scattered_{};
  Grid<float> shade_;        // how it gets darker towards corners and shelves, over the whole thing
  std::vector<Beam> beams_;  // the first is the sun
  Grid<float> sunshine_;
  float meanSunshine_ = 0;
  vec2 shadowOffset_{};
};

}  // namespace ContentBuilder
