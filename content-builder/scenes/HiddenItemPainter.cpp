#include "scenes/HiddenItemPainter.h"

#include "scenes/NailAndCord.h"

namespace ContentBuilder {

namespace {

constexpr int margin = shadowMargin;
constexpr uint8_t faintestAlpha = 8;
constexpr vec3 shadowColour(0.05f, 0.03f, 0.03f);

// Returns the fraction of a light beam that a surface receives. Surfaces that face slightly away from the
// light get some of it, too, which makes the item look soft.
float SoftenedLightFraction(vec3 normal, vec3 towardsLight) {
  return std::max(0.f, glm::dot(normal, towardsLight) * 0.72f + 0.28f);
}

void Mix(Picture& picture, int x, int y, vec3 colour, float fraction) {
  if (x < 0 || y < 0 || x >= levelPictureSize.width || y >= levelPictureSize.height) return;
  picture.At(x, y) = ToPixel(glm::mix(ColourOf(picture.At(x, y)), colour, std::clamp(fraction, 0.f, 1.f)));
}

// Returns the upper left corner of the visible part of a picture, and its size.
std::pair<glm::ivec2, glm::ivec2> FindVisiblePart(const Picture& picture) {
  const auto [width, height] = picture.GetSize();
  glm::ivec2 topLeft(width, height), bottomRight(0);
  for (int i = 0; i < width * height; ++i) {
    const glm::ivec2 pixel(i % width, i / width);
    if (picture.At(pixel.x, pixel.y).alpha > faintestAlpha)
      topLeft = glm::min(topLeft, pixel), bottomRight = glm::max(bottomRight, pixel + 1);
  }
  return {topLeft, bottomRight - topLeft};
}

// Returns the layer without its transparent margins, which would take as much time to draw as visible pixels.
Layer Trimmed(Layer layer) {
  const auto [topLeft, size] = FindVisiblePart(layer.picture);
  Picture visiblePart({size.x, size.y});
  for (int i = 0; i < size.x * size.y; ++i)
    visiblePart.At(i % size.x, i / size.x) = layer.picture.At(topLeft.x + i % size.x, topLeft.y + i / size.x);
  layer.at = {layer.at.x + topLeft.x, layer.at.y + topLeft.y};
  layer.picture = std::move(visiblePart);
  return layer;
}

// In each row, goes from the middle to the left and to the right, and makes each value at most as large as
// the one before it. So a shadow ends at the first gap.
void RemoveShadowBeyondGaps(Mask& shadow) {
  const int middle = shadow.Width() / 2;
  for (int y = 0; y < shadow.Height(); ++y) {
    for (int x = middle + 1; x < shadow.Width(); ++x)
      shadow.At(x, y) = std::min(shadow.At(x, y), shadow.At(x - 1, y));
    for (int x = middle - 1; x >= 0; --x) shadow.At(x, y) = std::min(shadow.At(x, y), shadow.At(x + 1, y));
  }
}

// Estimates how bright an item looks in this light.
float EstimateBrightness(const Room& room, const IncomingLight& incomingLight) {
  constexpr float usualBrightnessOfLamps = 0.4f;
  return Luminance(room.ambient * incomingLight.ambientFraction + incomingLight.bouncedLight) +
         usualBrightnessOfLamps * incomingLight.lampsFraction;
}

IncomingLight MeanOf(const std::vector<LightSample>& samples) {
  IncomingLight mean;
  for (const LightSample& sample : samples) mean.AddWeighted(sample.light, 1.f / samples.size());
  return mean;
}

// Divides an item into four quadrants. Returns the mean brightness of each of them, relative to that of the
// whole item.
Grid<float> RelativeBrightnessOfItemQuadrants(const Room& room,
                                              const std::vector<LightSample>& lightSamplesOnItem) {
  constexpr float avoidsDivisionByZero = 1e-3f;
  Grid<float> brightness({2, 2}), sampleCounts({2, 2}, avoidsDivisionByZero);
  for (const auto& [positionOnItem, light] : lightSamplesOnItem) {
    const bool isInRightHalf = positionOnItem.x > 0.5f, isInLowerHalf = positionOnItem.y < 0.5f;
    brightness.At(isInRightHalf, isInLowerHalf) += EstimateBrightness(room, light);
    ++sampleCounts.At(isInRightHalf, isInLowerHalf);
  }
  float meanBrightness = 0;
  brightness.ForEach([&](int column, int row, float& value) {
    value /= sampleCounts.At(column, row);
    meanBrightness += value / 4;
  });
  brightness.ForEach([&](int, int, float& value) {
    const float relativeBrightness = value / (meanBrightness + 0.01f);
    value = std::clamp(relativeBrightness, 0.55f, 1.35f);
  });
  return brightness;
}

// Returns the light that reaches the item from the sun, followed by that from each lamp.
std::vector<Beam> BeamsFromSunAndLamps(const Room& room, const IncomingLight& meanLight, vec3 centreOfItem) {
  std::vector<Beam> beams{{room.toSun, room.sunColour * meanLight.sunFraction}};
  for (const Lamp& lamp : room.lamps) {
    Beam beam = BeamFromLamp(lamp, centreOfItem);
    beam.colour *= meanLight.lampsFraction;
    beams.push_back(beam);
  }
  return beams;
}

// Returns two numbers from 0 to 1. If they are used as coordinates, the results for the indices 0, 1, 2 and
// so on are points that are evenly distributed over a square.
vec2 TwoEvenlyDistributedNumbers(int index) {
  return glm::fract(vec2(0.7549f, 0.5698f) * (index + 1.f));
}

// Returns the value at a pixel, mixed with those of its neighbours.
float WithSoftEdge(const Mask& values, int x, int y) {
  const vec2 upperLeftCorner(x, y), lowerRightCorner(x + 1, y + 1);
  return (values.Sample(upperLeftCorner) + values.Sample(lowerRightCorner) + values.At(x, y)) / 3;
}

// Returns a mask without the narrow areas of `mask`. Blurring mixes them with their surroundings, so they get
// low values, which are then set to 0.
Mask WithoutNarrowAreas(const Mask& mask) {
  constexpr float narrowAreaAfterBlur = 0.45f, wideAreaAfterBlur = 0.95f;
  Mask wideAreas = mask.Blurred(4);
  wideAreas.ForEach([&](int, int, float& value) {
    value = glm::smoothstep(narrowAreaAfterBlur, wideAreaAfterBlur, value);
  });
  return wideAreas;
}

// Returns a brightness factor that varies from pixel to pixel, as if the colour had been painted with a
// brush.
float UnevennessOfPaint(vec2 pixel) {
  return 0.8f + 0.3f * FractalNoise(pixel / 16.f) + 0.1f * Noise(pixel / 1.7f);
}

// Returns a brightness factor that draws a dark outline around an item. `blurredAlpha` is 1 inside the item,
// and lower near its edge.
float DarkeningAtEdge(float blurredAlpha) {
  return glm::mix(0.45f, 1.f, glm::smoothstep(0.42f, 0.72f, blurredAlpha));
}

// Converts a colour of the picture to linear light. The result is never black, because other code divides by
// its luminance.
vec3 ToLinearLightSafeForDivision(vec3 screenColour) {
  return glm::pow(screenColour + 0.05f, vec3(2));
}

std::string NameOfLayerInFrontOf(const HiddenItem& item) {
  return "before " + item.CatalogueEntry().name;
}

}  // namespace

HiddenItemPainter::HiddenItemPainter(const HidingPlaces& hidingPlaces, const PlacedHiddenItem& placed,
                                     float howWellHidden)
    : roomPicture_(hidingPlaces.GetRoomPicture()),
      hiddenItem_(placed.hiddenItem),
      howWellHidden_(howWellHidden),
      surroundingColour_(
          ToLinearLightSafeForDivision(hidingPlaces.DescribePictureAround(placed.bounds.Middle()).colour)),
      itemBounds_(placed.bounds),
      origin_{itemBounds_.topLeft.x - margin, itemBounds_.topLeft.y - margin},
      itemPixels_(placed.hiddenItem.Paint(itemBounds_.size, margin)) {
  Mask alpha(itemPixels_.GetSize());
  alpha.ForEach([&](int x, int y, float& value) { value = itemPixels_.At(x, y).a; });
  silhouetteBlurredBy1_ = alpha.Blurred(1);
  silhouetteBlurredBy2_ = alpha.Blurred(2);
  silhouetteBlurredBy7_ = alpha.Blurred(7);
  MeasureLightOnItem();
  FindSunlitPixels();
  FindPixelsThatReceiveShadow();
}

void HiddenItemPainter::MeasureLightOnItem() {
  const Room& room = roomPicture_.GetRoom();
  const std::vector<LightSample> samples = MeasureLightAtPointsOfItem();
  brightnessOfItemQuadrants_ = RelativeBrightnessOfItemQuadrants(room, samples);
  const IncomingLight meanLight = MeanOf(samples);
  constexpr float faintLightEverywhere = 0.02f;
  scatteredLight_ = room.ambient * meanLight.ambientFraction + meanLight.bouncedLight + faintLightEverywhere;
  meanSunlight_ = meanLight.sunFraction;
  beams_ = BeamsFromSunAndLamps(room, meanLight, itemBounds_.centreInRoom);
  ConvertLightBeamsToPictureCoordinates();
  shadowOffset_ = ChooseShadowOffset();
  LimitBrightnessOfItem();
}

void HiddenItemPainter::ConvertLightBeamsToPictureCoordinates() {
  const Camera& camera = roomPicture_.GetRoom().camera;
  const vec3 right = camera.Right(), towardsViewer = -camera.forward;
  for (Beam& beam : beams_) {
    const vec3 inRoom = beam.towardsLight;
    beam.towardsLight = {glm::dot(inRoom, right), inRoom.y, glm::dot(inRoom, towardsViewer)};
  }
}

// Returns the offset in pixels from the item to its shadow in the picture. The shadow is shifted down. If
// most light comes from the left, it is also shifted to the right, and vice versa.
vec2 HiddenItemPainter::ChooseShadowOffset() const {
  constexpr float mostPixelsSideways = 4, pixelsDown = 3.5f;
  vec3 towardsMostLight(0, 0.05f, 0);
  for (const Beam& beam : beams_) towardsMostLight += beam.towardsLight * Luminance(beam.colour);
  return {-mostPixelsSideways * glm::normalize(towardsMostLight).x, pixelsDown};
}

std::vector<LightSample> HiddenItemPainter::MeasureLightAtPointsOfItem() const {
  constexpr int pointCount = 32;
  // Width and height of the area in which the light is measured, as a fraction of the item's width and
  // height. The area leaves out the edges of the item.
  constexpr float measuredFractionOfSize = 0.8f;
  const Room& room = roomPicture_.GetRoom();
  const vec3 right = room.camera.Right(), towardsViewer = -room.camera.forward;
  const vec3 normalTiltedUpwards = glm::normalize(towardsViewer + vec3(0, 0.5f, 0));
  const vec2 sizeMetres = itemBounds_.SizeInPixels() / room.camera.PixelsPerMetre(itemBounds_.depth);
  const LightMeter lightMeter(room, roomPicture_.GetRayTracer());
  std::vector<LightSample> samples;
  for (int i = 0; i < pointCount; ++i) {
    const vec2 evenlyDistributedNumbers = TwoEvenlyDistributedNumbers(i);
    const vec2 positionOnItem = evenlyDistributedNumbers;
    const vec2 metresFromCentre =
        (positionOnItem - 0.5f) * measuredFractionOfSize * sizeMetres;  // to the right and up
    const vec3 point = itemBounds_.centreInRoom + right * metresFromCentre.x + vec3(0, metresFromCentre.y, 0);
    const IncomingLight light =
        lightMeter.Measure(point, normalTiltedUpwards, /*randomForRayDirections=*/evenlyDistributedNumbers);
    samples.push_back({positionOnItem, light});
  }
  return samples;
}

// Changes the measured light, so that the item is neither too dark nor too bright, and keeps some of its own
// colour in coloured light.
void HiddenItemPainter::LimitBrightnessOfItem() {
  constexpr vec3 towardsViewer(0, 0, 1);
  vec3 front = scatteredLight_;
  for (const Beam& beam : beams_)
    front += beam.colour * SoftenedLightFraction(towardsViewer, beam.towardsLight);
  const float brightness = Luminance(front);
  const float wanted = std::clamp(0.92f * std::pow(brightness, 0.6f), 0.42f - 0.06f * howWellHidden_, 1.15f);
  const vec3 correction = glm::pow(front / brightness, vec3(-0.3f)) * wanted / brightness;
  scatteredLight_ *= correction;
  for (Beam& beam : beams_) beam.colour *= correction;
}

// Finds the pixels of the item on which the sun shines. Something in the room, such as leaves or window bars,
// can cast a shadow on a part of the item.
void HiddenItemPainter::FindSunlitPixels() {
  const Room& room = roomPicture_.GetRoom();
  Mask isSunlit(itemPixels_.GetSize());
  if (meanSunlight_ > 0) {
    isSunlit.ForEach([&](int x, int y, float& value) {
      const float depth = itemBounds_.depth - EstimatedItemThicknessAt(x, y);
      const vec3 pointOnItem = room.camera.PointAt(vec2(origin_.x + x, origin_.y + y), depth);
      value = !roomPicture_.GetRayTracer().IsLightBlocked(pointOnItem, room.toSun, farthestShadowMetres);
    });
  }
  sunlitPixels_ = isSunlit.Blurred(2);
}

// The picture of the item is flat. This function returns how thick the item is assumed to be at a pixel, in
// metres. The item is thickest in the middle.
float HiddenItemPainter::EstimatedItemThicknessAt(int x, int y) const {
  constexpr float largestThickness = 0.04f;
  return largestThickness * silhouetteBlurredBy7_.At(x, y);
}

// Returns the surface normal with which the light at a pixel is calculated. The picture of the item is flat,
// but the normals make the whole item and each of its parts look rounded.
vec3 HiddenItemPainter::NormalAt(int x, int y) const {
  const auto height = [&](int dx, int dy) {
    return silhouetteBlurredBy7_.AtClamped(x + dx, y + dy) * 13 +
           silhouetteBlurredBy2_.AtClamped(x + dx, y + dy) * 2.5f;
  };
  const vec2 fraction = (vec2(x, y) + 0.5f - float{margin}) / itemBounds_.SizeInPixels();
  const vec2 side = (fraction - 0.5f) * vec2(1.3f, -0.9f);
  return glm::normalize(
      vec3(height(-1, 0) - height(1, 0) + side.x, height(0, 1) - height(0, -1) + side.y, 1.1f));
}

vec3 HiddenItemPainter::LightAt(int x, int y) const {
  const vec3 normal = NormalAt(x, y);
  const vec2 fractionFromTopLeft = (vec2(x, y) + 0.5f - float{margin}) / itemBounds_.SizeInPixels();
  vec3 light = ScatteredLightAt(fractionFromTopLeft, normal);
  light += LightReflectedByGround(normal);
  for (const Beam& beam : beams_)
    light += ColourOfBeamAt(x, y, beam) * SoftenedLightFraction(normal, beam.towardsLight);
  const float fractionBelowTop = fractionFromTopLeft.y;
  return light * BrightnessFactorAtHeight(fractionBelowTop);
}

// Returns a brightness factor that makes the lower part of the item darker, because less light gets there.
float HiddenItemPainter::BrightnessFactorAtHeight(float fractionBelowTop) const {
  const bool isUpright = !hiddenItem_.IsOnWall() && hiddenItem_.GetPose() != Pose::Lies;
  const float darkeningAtFoot = isUpright ? 0.45f : 0.25f;
  return 1.1f - darkeningAtFoot * fractionBelowTop * fractionBelowTop;
}

// The light from the ground reaches only surfaces that face down.
vec3 HiddenItemPainter::LightReflectedByGround(vec3 normal) const {
  const float facingDown = std::max(0.f, -normal.y);
  return surroundingColour_ *
         (0.5f * Luminance(scatteredLight_) / Luminance(surroundingColour_) * facingDown);
}

vec3 HiddenItemPainter::ScatteredLightAt(vec2 fractionFromTopLeft, vec3 normal) const {
  const float scatteredFraction = 0.7f + 0.3f * normal.z + 0.45f * normal.y;
  const float interpolatedBrightness = brightnessOfItemQuadrants_.Sample(fractionFromTopLeft * 2.f);
  return scatteredLight_ * scatteredFraction * interpolatedBrightness;
}

// Returns the colour of a beam from beams_ at a pixel of the item. The light of a lamp has the same colour on
// the whole item. Sunlight is weaker where a shadow falls on the item. For the sun, `lightBeam.colour` is the
// average over the whole item, so this function adjusts it to the pixel.
vec3 HiddenItemPainter::ColourOfBeamAt(int x, int y, const Beam& lightBeam) const {
  const bool isSun = &lightBeam == &beams_.front();
  if (!isSun) return lightBeam.colour;
  const float brightnessComparedToMean = sunlitPixels_.At(x, y) / std::max(meanSunlight_, 0.4f);
  return lightBeam.colour * brightnessComparedToMean;
}

// Makes dark colours darker, and mixes all colours with that of the surroundings, so that the item matches
// the painted room.
vec3 HiddenItemPainter::SurfaceColourAt(int x, int y) const {
  const vec4 premultipliedColour = itemPixels_.At(x, y);
  vec3 colour = vec3(premultipliedColour) / std::max(premultipliedColour.a, 1e-3f);
  constexpr float contrast = 1.4f;
  colour = glm::pow(colour, vec3(contrast)) * 1.28f;
  const vec3 hueOfSurroundings = glm::mix(vec3(1), surroundingColour_ / Luminance(surroundingColour_), 0.55f);
  constexpr vec3 yellowish(1, 0.96f, 0.88f);
  colour = glm::mix(colour, hueOfSurroundings * Luminance(colour), 0.1f + 0.08f * howWellHidden_) * yellowish;
  const float dimmingOfBrightColours = 1 + (0.1f + 0.3f * howWellHidden_) * Luminance(colour);
  colour /= dimmingOfBrightColours;
  const vec2 pixel(origin_.x + x, origin_.y + y);
  const float blurredAlpha = silhouetteBlurredBy1_.At(x, y);
  return colour * UnevennessOfPaint(pixel) * DarkeningAtEdge(blurredAlpha);
}

vec3 HiddenItemPainter::ColourAt(int x, int y) const {
  return roomPicture_.ColourWithFogAndGlow(SurfaceColourAt(x, y) * LightAt(x, y), origin_.x + x,
                                           origin_.y + y, itemBounds_.depth);
}

void HiddenItemPainter::FindPixelsThatReceiveShadow() {
  shadowReceivers_ = FindSurfacesForItemShadow();
  RemoveShadowBeyondGaps(shadowReceivers_);
  RemoveShadowInFrontOfItem();
}

// Returns 1 for each pixel that shows a surface beside the item or a little behind it, and 0 for the others,
// with smooth transitions.
Mask HiddenItemPainter::FindSurfacesForItemShadow() const {
  Mask surfaces(itemPixels_.GetSize());
  surfaces.ForEach([&](int x, int y, float& value) {
    const float metresBehindItem = roomPicture_.DepthAt(origin_.x + x, origin_.y + y) - itemBounds_.depth;
    const float notFarBehind = 1 - glm::smoothstep(0.25f, 0.9f, metresBehindItem);
    const float notInFront = glm::smoothstep(-0.3f, -0.1f, metresBehindItem);
    value = notFarBehind * notInFront;
  });
  // Leaves or chair legs behind the item would break the shadow into small pieces.
  return WithoutNarrowAreas(surfaces);
}

void HiddenItemPainter::RemoveShadowInFrontOfItem() {
  Mask canReceiveShadow(itemPixels_.GetSize());
  canReceiveShadow.ForEach(
      [&](int x, int y, float& value) { value = CanReceiveShadow(origin_.x + x, origin_.y + y); });
  canReceiveShadow = canReceiveShadow.Blurred(1);
  shadowReceivers_.ForEach(
      [&](int x, int y, float& value) { value *= glm::smoothstep(0.4f, 1.f, canReceiveShadow.At(x, y)); });
}

// Returns whether a pixel shows the item or is at most two pixels away from it.
bool HiddenItemPainter::IsOnItemOrItsEdge(int x, int y) const {
  return silhouetteBlurredBy1_.At(x, y) > 0.01f;
}

bool HiddenItemPainter::IsSurfaceInFrontOfItemAt(int x, int y) const {
  return roomPicture_.DepthAt(origin_.x + x, origin_.y + y) < itemBounds_.depth;
}

// Returns whether the surface at a pixel of the background can receive the item's shadow. Surfaces in front
// of the item can't, except the ground at its foot.
bool HiddenItemPainter::CanReceiveShadow(int backgroundX, int backgroundY) const {
  const float surfaceDepth = roomPicture_.DepthAt(backgroundX, backgroundY);
  const bool isInFrontOfItem = surfaceDepth < itemBounds_.depth;
  if (!isInFrontOfItem) return true;
  const Camera& camera = roomPicture_.GetRoom().camera;
  const vec2 pixelCentre(backgroundX + 0.5f, backgroundY + 0.5f);
  const float heightOfSurface = camera.PointAt(pixelCentre, surfaceDepth).y;
  const float heightOfFoot =
      itemBounds_.centreInRoom.y - itemBounds_.size.height / 2.f / camera.PixelsPerMetre(itemBounds_.depth);
  const bool isGroundAtFoot = !hiddenItem_.IsOnWall() && heightOfSurface < heightOfFoot + 0.01f;
  return isGroundAtFoot;
}

// Returns the darkness of an upright item's shadow. The item is treated as flat, like a sheet of paper that
// faces the camera.
float HiddenItemPainter::DarknessOfShadowCastByUprightItem(int x, int y) const {
  const vec2 pixel(origin_.x + x + 0.5f, origin_.y + y + 0.5f);
  const float surfaceDepth = roomPicture_.DepthAt(pixel.x, pixel.y);
  const vec3 surfacePoint = roomPicture_.GetRoom().camera.PointAt(pixel, surfaceDepth);
  const float metresBehindItem = surfaceDepth - itemBounds_.DistanceFromCameraToUprightItem();
  const float totalBrightness = BrightnessOfAllLightOnItem();
  float darkness = 0;
  for (const Beam& beam : beams_)
    darkness += DarknessFromBlockedBeam(beam, totalBrightness, surfacePoint, metresBehindItem);
  return std::max(darkness, ContactShadowDarknessAt(x, y, std::abs(metresBehindItem)));
}

// Returns how much darker a point of the room is because the item blocks a beam of light. `totalBrightness`
// is that of all light on the item. `metresBehindItem` is negative if the point is in front of the item.
float HiddenItemPainter::DarknessFromBlockedBeam(const Beam& beam, float totalBrightness, vec3 surfacePoint,
                                                 float metresBehindItem) const {
  constexpr float longestShadowMetres = 0.5f;
  const float metresTowardsCameraPerMetreOfBeam = beam.towardsLight.z;
  const float metresToItemAlongBeam = metresBehindItem / metresTowardsCameraPerMetreOfBeam;
  const bool canItemBlockBeam = metresToItemAlongBeam > 0 && metresToItemAlongBeam <= longestShadowMetres;
  if (!canItemBlockBeam) return 0;
  const float blockedFraction = FractionOfBeamBlockedByItem(beam, surfacePoint, metresToItemAlongBeam);
  const float fadeWithDistance = 1 - metresToItemAlongBeam / longestShadowMetres;
  return blockedFraction * Luminance(beam.colour) / totalBrightness * fadeWithDistance;
}

float HiddenItemPainter::BrightnessOfAllLightOnItem() const {
  float brightness = Luminance(scatteredLight_);
  for (const Beam& beam : beams_) brightness += Luminance(beam.colour);
  return brightness;
}

// Returns the fraction of a beam that the item blocks on the way to a point behind it. The shadow gets
// softer with the distance from the item.
float HiddenItemPainter::FractionOfBeamBlockedByItem(const Beam& lightBeam, vec3 pointBehindItem,
                                                     float metresToItem) const {
  const Camera& camera = roomPicture_.GetRoom().camera;
  const vec3 towardsLightInRoom = camera.Right() * lightBeam.towardsLight.x +
                                  vec3(0, lightBeam.towardsLight.y, 0) -
                                  camera.forward * lightBeam.towardsLight.z;
  const vec3 crossingPoint = pointBehindItem + towardsLightInRoom * metresToItem;
  const vec2 pixelOfItem = camera.PixelOf(crossingPoint) - vec2(origin_.x, origin_.y);
  return glm::mix(silhouetteBlurredBy2_.Sample(pixelOfItem), silhouetteBlurredBy7_.Sample(pixelOfItem),
                  std::min(1.f, metresToItem / 0.3f));
}

// Returns the darkness of the shadow along the lower edge of the item, where it touches the ground.
// `metresFromItem` is the distance between the item and the surface that is visible at the pixel.
float HiddenItemPainter::ContactShadowDarknessAt(int x, int y, float metresFromItem) const {
  const Camera& camera = roomPicture_.GetRoom().camera;
  const float groundY =
      camera.PixelOf(itemBounds_.centreInRoom).y + itemBounds_.size.height / 2.f - origin_.y;
  const float reachPixels = 6 + 0.35f * itemBounds_.size.width;
  const float nearGround = 1 - glm::smoothstep(0.3f, 1.f, (groundY - static_cast<float>(y)) / reachPixels);
  const float darkness = 0.6f * silhouetteBlurredBy2_.Sample(vec2(x, y - 3)) +
                         0.75f * silhouetteBlurredBy7_.Sample(vec2(x, y - 7));
  const float nearItem = 1 - glm::smoothstep(0.1f, 0.3f, metresFromItem);
  return std::min(0.85f, darkness) * nearGround * nearItem;
}

float HiddenItemPainter::ShadowDarknessAt(int x, int y) const {
  const bool isUpright = !hiddenItem_.IsOnWall() && hiddenItem_.GetPose() != Pose::Lies;
  float darkness = 0;
  if (isUpright) {
    darkness = DarknessOfShadowCastByUprightItem(x, y);
  } else {
    const vec2 pixel = vec2(x, y) + 0.5f;
    const float sharpShadow = 0.72f * silhouetteBlurredBy2_.Sample(pixel - shadowOffset_);
    const float softShadow = 0.55f * silhouetteBlurredBy7_.Sample(pixel - shadowOffset_ * 1.6f);
    darkness = std::max(sharpShadow, softShadow);
  }
  const int pixelsToEdge = std::min({x, y, itemPixels_.Width() - 1 - x, itemPixels_.Height() - 1 - y});
  const float fadeAtEdge = std::min(1.f, pixelsToEdge / 6.f);
  return darkness * fadeAtEdge * shadowReceivers_.At(x, y);
}

Layer HiddenItemPainter::PaintItemLayer() const {
  Picture picture(itemPixels_.GetSize());
  itemPixels_.ForEach([&](int x, int y, vec4 itemPixel) {
    const float itemAlpha = itemPixel.a;
    const float alphaWithShadow = itemAlpha + ShadowDarknessAt(x, y) * (1 - itemAlpha);
    const vec3 colour =
        itemAlpha > 0 ? glm::mix(shadowColour, ColourAt(x, y), itemAlpha / alphaWithShadow) : shadowColour;
    picture.At(x, y) = ToPixel(colour, alphaWithShadow);
  });
  return Trimmed({.name = hiddenItem_.CatalogueEntry().name,
                  .at = origin_,
                  .picture = std::move(picture),
                  .findable = true,
                  .hiddenItem = hiddenItem_});
}

std::optional<Layer> HiddenItemPainter::PaintRoomPartsInFrontOfItem(const Picture& background) const {
  constexpr float fewestCoveredPixels = 12;
  Mask isCovered(itemPixels_.GetSize());
  isCovered.ForEach(
      [&](int x, int y, float& value) { value = IsOnItemOrItsEdge(x, y) && IsSurfaceInFrontOfItemAt(x, y); });
  float coveredPixels = 0;
  Picture picture(itemPixels_.GetSize());
  itemPixels_.ForEach([&](int x, int y, vec4 itemPixel) {
    const float alpha = WithSoftEdge(isCovered, x, y);
    const vec3 backgroundColour = ColourOf(background.At(origin_.x + x, origin_.y + y));
    if (alpha > 0) picture.At(x, y) = ToPixel(backgroundColour, alpha);
    const float itemAlpha = itemPixel.a;
    coveredPixels += alpha * itemAlpha;
  });
  if (coveredPixels < fewestCoveredPixels) return {};
  picture.SpreadColoursToTransparentPixels();
  return Trimmed({.name = NameOfLayerInFrontOf(hiddenItem_), .at = origin_, .picture = std::move(picture)});
}

void HiddenItemPainter::PaintTraceLeftByFoundItem(Picture& background) const {
  if (hiddenItem_.GetPose() == Pose::HangsFromNail) PaintNailAndCordOfHangingItem(background);
  if (!hiddenItem_.IsOnWall()) PaintFaintShadow(background);
}

void HiddenItemPainter::PaintFaintShadow(Picture& background) const {
  constexpr vec2 footOfItem(0.5f, 0.97f);  // as fractions of its width and height
  const vec2 shadowCentre = itemBounds_.PixelOf(footOfItem) + vec2(shadowOffset_.x * 2, 0);
  const vec2 shadowRadii(itemBounds_.size.width * 0.8f, 10 + itemBounds_.size.width * 0.12f);
  for (int y = shadowCentre.y - shadowRadii.y; y < shadowCentre.y + shadowRadii.y; ++y) {
    for (int x = shadowCentre.x - shadowRadii.x; x < shadowCentre.x + shadowRadii.x; ++x) {
      if (!CanReceiveShadow(x, y)) continue;
      const float metresFromItem = std::abs(roomPicture_.DepthAt(x, y) - itemBounds_.depth);
      const float nearItem = 1 - glm::smoothstep(0.3f, 0.6f, metresFromItem);
      const float distanceFromCentre = glm::length((vec2(x, y) - shadowCentre) / shadowRadii);
      const float insideShadow = 1 - glm::smoothstep(0.1f, 1.f, distanceFromCentre);
      Mix(background, x, y, shadowColour, 0.32f * insideShadow * nearItem);
    }
  }
}

// Returns the highest opaque pixel in a column. Searches only the upper half of the picture, and returns half
// of the picture's height if there is none.
int HiddenItemPainter::TopmostRowOfItemInColumn(int x) const {
  int y = 0;
  while (y < itemPixels_.Height() / 2 && itemPixels_.At(x, y).a < 0.9f) ++y;
  return y;
}

// Returns the highest point of the item near its middle. Points nearer to the middle are
// preferred, unless another one is clearly higher.
glm::ivec2 HiddenItemPainter::HighestPixelNearMiddleOfItem() const {
  constexpr int clearlyHigherPixels = 2;
  const int middle = itemPixels_.Width() / 2, searchWidth = itemBounds_.size.width / 6;
  glm::ivec2 highest(middle, itemPixels_.Height());
  for (int i = 0; i <= 2 * searchWidth; ++i) {
    const int fromMiddleOfItem = i % 2 == 0 ? i / 2 : -(i + 1) / 2;  // 0, -1, 1, -2, 2, ...
    const int x = middle + fromMiddleOfItem, y = TopmostRowOfItemInColumn(x);
    if (y < highest.y - clearlyHigherPixels) highest = {x, y};
  }
  return highest;
}

glm::ivec2 HiddenItemPainter::FindPixelWhereCordIsTied(int column, glm::ivec2 topOfItem) const {
  const int topmostRow = TopmostRowOfItemInColumn(column);
  const bool isTooFarBelowTop = topmostRow >= topOfItem.y + pixelsUpToNail;
  const glm::ivec2 edgeOfItem = isTooFarBelowTop ? topOfItem : glm::ivec2(column, topmostRow);
  const glm::ivec2 slightlyBelowEdge(0, 2);
  return edgeOfItem + slightlyBelowEdge;
}

void HiddenItemPainter::PaintNailAndCordOfHangingItem(Picture& background) const {
  const glm::ivec2 topOfItem = HighestPixelNearMiddleOfItem();
  const bool isTooLowForCord = topOfItem.y >= itemPixels_.Height() / 2;
  if (isTooLowForCord) return;
  const glm::ivec2 nailAboveItem = topOfItem - glm::ivec2(0, pixelsUpToNail);
  const int pixelsToEachSide = std::clamp(itemBounds_.size.width / 7, 4, 16);
  const glm::ivec2 leftEndOfCord = FindPixelWhereCordIsTied(topOfItem.x - pixelsToEachSide, topOfItem);
  const glm::ivec2 rightEndOfCord = FindPixelWhereCordIsTied(topOfItem.x + pixelsToEachSide, topOfItem);
  const auto toBackgroundPixel = [this](glm::ivec2 pixelOfItem) {
    return glm::ivec2(origin_.x, origin_.y) + pixelOfItem;
  };
  DrawNailAndCord(background, roomPicture_,
                  {.nail = toBackgroundPixel(nailAboveItem),
                   .cordEnds = {toBackgroundPixel(leftEndOfCord), toBackgroundPixel(rightEndOfCord)},
                   .depth = itemBounds_.depth,
                   .brightnessOfSurroundings = std::sqrt(Luminance(surroundingColour_))});
}

}  // namespace ContentBuilder
