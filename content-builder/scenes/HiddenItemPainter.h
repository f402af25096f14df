#pragma once

#include "scenes/HiddenItemPlacer.h"
#include "scenes/LevelPicture.h"

namespace ContentBuilder {

// The light at one point of an item.
struct LightSample {
  // (0, 0) is the lower left corner of the area in which the light is measured, and (1, 1) the upper right
  // one. This area leaves out the edges of the item.
  vec2 positionOnItem{};
  IncomingLight light;
};

// Paints a hidden item in the light of its place in the room. Unless noted otherwise, x and y are pixels in
// the picture of the item, which has a margin for the shadow.
class HiddenItemPainter {
 public:
  // `howWellHidden` is the difficulty from 0 to 1. The higher it is, the darker the item is painted, and the
  // more it takes on the colour of its surroundings.
  HiddenItemPainter(const HidingPlaces& hidingPlaces, const PlacedHiddenItem& placed, float howWellHidden);

  // Returns the layer with the item and its shadow. Both disappear from the picture when the player finds
  // the item.
  Layer PaintItemLayer() const;
  // Returns a layer with the parts of the background that are in front of the item. Returns nullopt if they
  // cover nothing worth mentioning.
  std::optional<Layer> PaintRoomPartsInFrontOfItem(const Picture& background) const;
  // Paints what stays in the background after the item has been found: a faint shadow, or the nail and the
  // cord on which it hung.
  void PaintTraceLeftByFoundItem(Picture& background) const;

 private:
  void MeasureLightOnItem();
  void ConvertLightBeamsToPictureCoordinates();
  vec2 ChooseShadowOffset() const;
  std::vector<LightSample> MeasureLightAtPointsOfItem() const;
  void LimitBrightnessOfItem();
  void FindSunlitPixels();
  vec3 NormalAt(int x, int y) const;
  float EstimatedItemThicknessAt(int x, int y) const;
  vec3 LightAt(int x, int y) const;
  vec3 LightReflectedByGround(vec3 normal) const;
  vec3 ScatteredLightAt(vec2 fractionFromTopLeft, vec3 normal) const;
  vec3 ColourOfBeamAt(int x, int y, const Beam& lightBeam) const;
  float BrightnessFactorAtHeight(float fractionBelowTop) const;
  vec3 SurfaceColourAt(int x, int y) const;
  vec3 ColourAt(int x, int y) const;

  void FindPixelsThatReceiveShadow();
  Mask FindSurfacesForItemShadow() const;
  void RemoveShadowInFrontOfItem();
  bool CanReceiveShadow(int backgroundX, int backgroundY) const;
  // These functions return how dark a shadow is, or which fraction of the light is blocked, from 0 to 1.
  float ShadowDarknessAt(int x, int y) const;
  float DarknessOfShadowCastByUprightItem(int x, int y) const;
  float DarknessFromBlockedBeam(const Beam& beam, float totalBrightness, vec3 surfacePoint,
                                float metresBehindItem) const;
  float FractionOfBeamBlockedByItem(const Beam& lightBeam, vec3 pointBehindItem, float metresToItem) const;
  float ContactShadowDarknessAt(int x, int y, float metresFromItem) const;

  float BrightnessOfAllLightOnItem() const;
  bool IsOnItemOrItsEdge(int x, int y) const;
  bool IsSurfaceInFrontOfItemAt(int x, int y) const;
  void PaintNailAndCordOfHangingItem(Picture& background) const;
  void PaintFaintShadow(Picture& background) const;
  glm::ivec2 HighestPixelNearMiddleOfItem() const;
  int TopmostRowOfItemInColumn(int x) const;
  // An item on a wall can hang from a nail by a cord, whose two ends are tied to the item. Returns the pixel
  // where one end is tied. Usually, this is at the upper edge of the item in `column`. If this edge is much
  // lower than `topOfItem`, the cord is tied at `topOfItem` instead.
  glm::ivec2 FindPixelWhereCordIsTied(int column, glm::ivec2 topOfItem) const;

  const RoomPicture& roomPicture_;
  HiddenItem hiddenItem_;
  float howWellHidden_;
  vec3 surroundingColour_;  // the mean colour of the surroundings, in linear light
  ItemBounds itemBounds_;
  Point origin_;  // the upper left corner of itemPixels_ in the picture of the room
  LinearColourPicture itemPixels_;
  // The outline of the item (its alpha), blurred more and more.
  Mask silhouetteBlurredBy1_, silhouetteBlurredBy2_, silhouetteBlurredBy7_;
  Mask shadowReceivers_;  // how well the surface behind the item can receive its shadow, from 0 to 1
  vec3 scatteredLight_{};
  // Relative brightness of the scattered light in the four quadrants of the item. It is lower near corners
  // and shelves.
  Grid<float> brightnessOfItemQuadrants_;
  // Light from the sun, followed by that of each lamp. The directions are in the coordinates of the picture:
  // x to the right, y up and z towards the viewer.
  std::vector<Beam> beams_;
  Mask sunlitPixels_;  // 1 if the sun shines on the pixel, and 0 if it is in a shadow
  float meanSunlight_ = 0;
  vec2 shadowOffset_{};
};

}  // namespace ContentBuilder
