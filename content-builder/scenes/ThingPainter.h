#pragma once

#include "scenes/Arrangement.h"
#include "scenes/LevelPicture.h"

namespace ContentBuilder {

// Paints a hidden thing in the light of its place in the room.
class ThingPainter {
 public:
  // `concealment` is the difficulty from 0 to 1. The higher it is, the more the thing takes on the brightness
  // and the colour of its surroundings.
  ThingPainter(const HidingPlaces& hidingPlaces, const PlacedThing& placed, float concealment);

  // Returns the layer with the thing and its shadow. Both disappear from the picture when the player finds
  // the thing.
  Layer PaintThingLayer() const;
  // Returns a layer with the parts of the background that are in front of the thing. Returns nullopt if they
  // cover nothing worth mentioning.
  std::optional<Layer> PaintCoverLayer(const Picture& background) const;
  // Paints what stays in the background after the thing has been found: a faint shadow, or the nail and the
  // cord on which it hung.
  void PaintTraces(Picture& background) const;

 private:
  void MeasureLight();
  Exposure MeasureExposure();
  void AdjustBrightness();
  void MeasureSunshine();
  vec3 NormalAt(int x, int y) const;
  vec3 LightAt(int x, int y) const;
  vec3 SurfaceColourAt(int x, int y) const;
  vec3 ColourAt(int x, int y) const;
  float ShadowAt(int x, int y) const;
  float CastShadowAt(int x, int y) const;
  float ContactShadowAt(int x, int y, float distance) const;
  void MeasureShadowReceivers();
  bool IsHidden(int x, int y) const;
  bool CanReceiveShadow(int x, int y) const;
  void PaintHanger(Picture& background) const;

  const Painting& painting_;
  PosedThing posedThing_;
  float concealment_;
  vec3 surroundings_;  // the mean colour of the surroundings, in linear light
  Spot spot_;
  Point origin_;
  LinearPicture thingPicture_;
  Grid<float> narrowBlur_, mediumBlur_, wideBlur_;  // the alpha of the thing, blurred more and more
  Grid<float> shadowReceivers_;  // how well the surface behind the thing can receive its shadow, from 0 to 1
  vec3 scattered_{};
  // Relative brightness of the scattered light in the four quarters of the thing. It is lower near corners
  // and shelves.
  Grid<float> quarterBrightness_;
  std::vector<Beam> beams_;  // light from the sun, followed by that of each lamp
  Grid<float> sunshine_;
  float meanSunshine_ = 0;
  vec2 shadowOffset_{};
};

}  // namespace ContentBuilder
