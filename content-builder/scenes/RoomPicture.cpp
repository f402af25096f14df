/*
 * Ray traces a room into a painted picture, together with the distance of the surface at each
 * pixel. The constructor does all the work in one pass, and the public methods then read the
 * result. Tracing fills depths_, which the sunbeams, outlines and fog need, and the light it
 * returns feeds the glow. Painting combines all of these, and sharpening comes last, on the
 * finished colours. The loops over rows run in parallel without locks, because each row writes
 * only its own pixels.
 */
#include "scenes/RoomPicture.h"

#include "BuildQueue.h"
#include "scenes/Shading.h"

namespace ContentBuilder {

namespace {

// This factor shrinks the traced light to the grid of glow_, and also turns pixels into cells when
// the glow is looked up. Both must use the same value, or the glow would be displaced.
constexpr int pixelsPerGridCell = 5;

// Returns a brightness factor for the fine roughness of surfaces, which is visible from nearby.
float RoughnessAt(vec2 metres) {
  return 0.9f + 0.11f * Noise(metres * vec2(64, 90)) + 0.09f * Noise(metres * vec2(210, 170));
}

// Converts light of any strength to a displayed brightness from 0 to 1, and back.
vec3 ToDisplayedBrightness(vec3 light) {
  // Light of 1 becomes 0.5 and light of 3 becomes 0.75, so strong light approaches 1 without
  // reaching it.
  return light / (1.f + light);
}
// Expects a brightness below 1, because 1 would divide by zero. 0.75 becomes 3 again.
vec3 FromDisplayedBrightness(vec3 brightness) {
  return brightness / (1.f - brightness);
}

// Returns the value at a pixel, mixed with those of its neighbours.
float SoftenedValue(const Grid<float>& values, int x, int y) {
  const vec2 upperLeftCorner(x, y), lowerRightCorner(x + 1, y + 1);
  return (values.Sample(upperLeftCorner) + values.Sample(lowerRightCorner)) / 2;
}

bool DiffersFromNeighbour(const Grid<vec3>& lightOfPixels, int x, int y, int dx, int dy) {
  const vec3 own = lightOfPixels.At(x, y), neighbour = lightOfPixels.AtClamped(x + dx, y + dy);
  // The limit grows with the light of both pixels, and the constant keeps tiny differences in dark
  // areas from counting. For greys of 1 and 1.6, the difference 0.6 exceeds 0.528, so this is an
  // edge; for 1 and 1.4, 0.4 stays below 0.488. At the border, a pixel is compared with itself and
  // never differs.
  return Luminance(glm::abs(own - neighbour)) > 0.2f * Luminance(own + neighbour) + 0.008f;
}

// Sharpens the picture of the room, so that it is as sharp as the hidden items.
Picture Sharpened(const Picture& soft) {
  constexpr float strength = 0.55f, largestChange = 0.07f;
  // The result is a copy, so that neighbours are read unsharpened while other rows are written.
  // The outermost pixels lack a neighbour and keep their copied colour.
  Picture sharp = soft;
  const auto [width, height] = soft.GetSize();
  const int rowsWithNeighboursOnBothSides = height - 2;
  RunInParallel(rowsWithNeighboursOnBothSides, [&, width = width](int row) {
    for (int x = 1, y = row + 1; x < width - 1; ++x) {
      const vec3 colour = ColourOf(soft.At(x, y));
      const vec3 meanOfNeighbours = (ColourOf(soft.At(x - 1, y)) + ColourOf(soft.At(x + 1, y)) +
                                     ColourOf(soft.At(x, y - 1)) + ColourOf(soft.At(x, y + 1))) /
                                    4.f;
      const vec3 change = (colour - meanOfNeighbours) * strength;
      // The limit prevents bright or dark fringes at strong edges. A channel of 0.6 among
      // neighbours of 0.4 would change by 0.11, but becomes only 0.67.
      sharp.At(x, y) = ToPixel(colour + glm::clamp(change, vec3(-largestChange), vec3(largestChange)));
    }
  });
  return sharp;
}

}  // namespace

// Members are initialised in the order of their declaration, so room_ must stay declared before
// rayTracer_ and lighting_, which are made from it.
RoomPicture::RoomPicture(Room room)
    : room_(std::move(room)),
      rayTracer_(room_),
      lighting_(room_, rayTracer_),
      depths_(levelPictureSize),
      picture_(levelPictureSize) {
  const Grid<vec3> lightOfPixels = TraceAllPixels();
  glow_ = ComputeGlowAndSunbeams(lightOfPixels);
  PaintPicture(AntialiasEdges(lightOfPixels));
  picture_ = Sharpened(picture_);
}

Grid<vec3> RoomPicture::TraceAllPixels() {
  Grid<vec3> lightOfPixels(levelPictureSize);
  RunInParallel(levelPictureSize.height, [&](int y) {
    for (int x = 0; x < levelPictureSize.width; ++x) {
      const TracedPixel pixel = TraceRayThroughPixel(vec2(x, y) + 0.5f);
      lightOfPixels.At(x, y) = pixel.light;
      depths_.At(x, y) = pixel.depth;
    }
  });
  return lightOfPixels;
}

void RoomPicture::PaintPicture(const Grid<vec3>& lightOfPixels) {
  Grid<float> outlines(levelPictureSize);
  // The outlines are computed for the whole picture before painting starts, because SoftenedValue
  // also reads those of neighbouring pixels.
  outlines.ForEach([&](int x, int y, float& value) { value = OutlineStrengthAt(x, y); });
  RunInParallel(levelPictureSize.height, [&](int y) {
    for (int x = 0; x < levelPictureSize.width; ++x) {
      // The strongest outline leaves 30% of the light. It is applied before the fog, so that fog
      // also pales the outlines of distant objects.
      const float brightnessOfOutline = 1 - 0.7f * SoftenedValue(outlines, x, y);
      const vec3 light = lightOfPixels.At(x, y) * brightnessOfOutline;
      picture_.At(x, y) = ToPixel(ColourWithFogAndGlow(light, x, y, depths_.At(x, y)));
    }
  });
}

TracedPixel RoomPicture::TraceRayThroughPixel(vec2 pixel) const {
  const vec3 viewVector = room_.camera.ViewRayThroughPixel(pixel);
  const auto surface = rayTracer_.Trace(room_.camera.eye, viewVector);
  // A ray that hits nothing returns the ambient light and keeps the default depth of 100, so it
  // counts as very far away for fog and outlines.
  if (!surface) return {room_.ambient};
  const vec3 position = room_.camera.eye + viewVector * surface->distance;
  const IncomingLight incomingLight = lighting_.LightAtPixel(pixel, position, surface->Normal(viewVector));
  const vec3 light = Shade(room_, *surface, position, viewVector, incomingLight);
  const bool glows = room_.materials[surface->face->material].glow > 0;
  return {glows ? light : light * RoughnessAt(surface->PointOnSurface().uvInMetres), surface->distance};
}

// Traces two more rays through each pixel that differs from a neighbour.
Grid<vec3> RoomPicture::AntialiasEdges(const Grid<vec3>& lightOfPixels) const {
  // Edges are looked for in the unchanged light, so a pixel that is already smoothed doesn't
  // affect the test of its neighbours. depths_ keeps the distance at the pixel's centre.
  Grid<vec3> antialiased = lightOfPixels;
  RunInParallel(levelPictureSize.height, [&](int y) {
    for (int x = 0; x < levelPictureSize.width; ++x) {
      const bool isOnEdge = DiffersFromNeighbour(lightOfPixels, x, y, 1, 0) ||
                            DiffersFromNeighbour(lightOfPixels, x, y, -1, 0) ||
                            DiffersFromNeighbour(lightOfPixels, x, y, 0, 1) ||
                            DiffersFromNeighbour(lightOfPixels, x, y, 0, -1);
      if (isOnEdge) antialiased.At(x, y) = AntialiasedLight(lightOfPixels.At(x, y), x, y);
    }
  });
  return antialiased;
}

// Averages the displayed brightness and not the light, because a very bright sample would outweigh the
// others.
vec3 RoomPicture::AntialiasedLight(vec3 lightAtPixelCentre, int x, int y) const {
  vec3 meanBrightness{};
  for (const vec3 light : {lightAtPixelCentre, TraceRayThroughPixel(vec2(x + 0.17f, y + 0.83f)).light,
                           TraceRayThroughPixel(vec2(x + 0.83f, y + 0.17f)).light}) {
    // For light of 0, 0 and 99, the mean brightness is 0.33, which is light of about 0.49. The
    // plain mean of the light would be 33, and the edge would still look jagged.
    meanBrightness += ToDisplayedBrightness(light) / 3.f;
  }
  return FromDisplayedBrightness(meanBrightness);
}

Grid<vec3> RoomPicture::ComputeGlowAndSunbeams(const Grid<vec3>& lightOfPixels) const {
  Grid<vec3> brightAreas = lightOfPixels.Shrunk(pixelsPerGridCell);
  // Light with a luminance below 0.5 doesn't glow at all, at 1.25 half of it counts, and from 2 on
  // all of it.
  brightAreas.ForEach([](int, int, vec3& light) { light *= glm::smoothstep(0.5f, 2.f, Luminance(light)); });
  const Grid<vec3> narrowGlow = brightAreas.Blurred(3), wideGlow = brightAreas.Blurred(16);
  // The slight blur evens out the differences that the jitter causes between neighbouring cells.
  Grid<vec3> glowAndSunbeams = ComputeSunbeams(brightAreas.GetSize()).Blurred(1);
  glowAndSunbeams.ForEach(
      [&](int x, int y, vec3& light) { light += narrowGlow.At(x, y) * 0.1f + wideGlow.At(x, y) * 0.14f; });
  return glowAndSunbeams;
}

Grid<vec3> RoomPicture::ComputeSunbeams(Size gridSize) const {
  Grid<vec3> sunbeams(gridSize);
  const bool areSunbeamsVisible = room_.haze > 0;
  if (!areSunbeamsVisible) return sunbeams;
  constexpr float jitterStepPerColumn = 0.7548777f, jitterStepPerRow = 0.5698403f;
  RunInParallel(gridSize.height, [&](int row) {
    for (int column = 0; column < gridSize.width; ++column) {
      const vec2 centreOfCell = (vec2(column, row) + 0.5f) * float{pixelsPerGridCell};
      // Neighbouring cells get very different shifts, for example 0, 0.75 and 0.51 for the first
      // three columns of row 0. With equal shifts, the few samples would show up as bands.
      const float jitter = glm::fract(column * jitterStepPerColumn + row * jitterStepPerRow);
      sunbeams.At(column, row) = SunbeamLightInAir(centreOfCell, jitter);
    }
  });
  return sunbeams;
}

vec3 RoomPicture::SunbeamLightInAir(vec2 pixel, float jitter) const {
  constexpr int sampleCount = 12;
  // Sunbeams start at a distance from the camera. If they were nearer, they would cover the whole picture.
  constexpr float nearestDepth = 3.8f;
  // Only air in front of the surface counts, at most 5 metres of it. A surface at 6.2 metres gives
  // a range of 2.4 and steps of 0.2; one nearer than 3.8 gives a range of 0 and thus no light.
  const float depthRange = std::clamp(DepthAt(pixel.x, pixel.y) - nearestDepth, 0.f, 5.f);
  // Both vectors are perpendicular to the direction of the sun. The noise depends only on them, so
  // it stays constant along a beam and the streaks point towards the sun.
  const vec3 acrossBeam = glm::cross(room_.toSun, vec3(0, 1, 0));
  const vec3 upFromBeam = glm::cross(acrossBeam, room_.toSun);
  float brightness = 0;
  for (int i = 0; i < sampleCount; ++i) {
    const float depth = nearestDepth + depthRange * (i + jitter) / sampleCount;
    const vec3 point = room_.camera.PointAt(pixel, depth);
    const bool isInShadow = rayTracer_.IsLightBlocked(point, room_.toSun, farthestShadowMetres);
    if (isInShadow) continue;
    const float streak = Noise(vec2(glm::dot(point, acrossBeam) * 2, glm::dot(point, upFromBeam) * 8));
    constexpr float brightnessBetweenStreaks = 0.15f;
    brightness += brightnessBetweenStreaks + 2.4f * streak * streak;
  }
  // This is the mean of the samples times the length of the air, so a longer way through the haze
  // looks brighter.
  return room_.sunColour * room_.haze * brightness * depthRange / float{sampleCount};
}

// Returns how strong the dark outline is at a pixel. Objects in front of something else have such an outline.
float RoomPicture::OutlineStrengthAt(int x, int y) const {
  // Across a flat surface, 1 / depth changes almost evenly from pixel to pixel, even if the
  // surface is slanted. Two opposite neighbours then add up to twice the own value, and no outline
  // appears.
  const auto nearness = [&](int dx, int dy) { return 1 / DepthAt(x + dx, y + dy); };
  const float own = nearness(0, 0);
  // Takes the axis with the larger step. At depth 2 with neighbours at 2 and 4, the step is 1 -
  // 0.75 = 0.25, which is half of the own nearness and gives a full outline. The pixel behind the
  // edge gets a negative step, so only the object in front is outlined.
  const float nearnessStep =
      2 * own - std::min(nearness(-1, 0) + nearness(1, 0), nearness(0, -1) + nearness(0, 1));
  return glm::smoothstep(0.002f, 0.012f, nearnessStep / own);
}

vec3 RoomPicture::ColourWithFogAndGlow(vec3 light, int x, int y, float depth) const {
  const vec2 pixel(x, y);
  // Fog starts at 5 metres, stops growing at 17 and hides at most half of the light. With 0.03 per
  // metre, a surface at 15 metres gets 0.3.
  const float fogDensity = std::min(0.5f, room_.fogPerMetre * std::clamp(depth - 5, 0.f, 12.f));
  light = glm::mix(light, room_.fog, fogDensity) + glow_.Sample(pixel / float{pixelsPerGridCell});
  const vec2 fromCentre = pixel / vec2(levelPictureSize.width, levelPictureSize.height) - 0.5f;
  // The factor is 1 in the centre, 0.775 in the middle of each side and 0.55 in the corners.
  const float darkerAtBorder = 1 - 0.9f * glm::dot(fromCentre, fromCentre);
  // The noise is read along slanted axes and changes about four times faster along one of them,
  // which gives long diagonal strokes. It depends only on the pixel, so objects coloured later
  // continue the strokes of the room.
  const float brushStrokes = 0.96f + 0.08f * Noise(vec2(x + y * 0.6f, y - x * 0.6f) * vec2(0.07f, 0.3f));
  light *= darkerAtBorder * brushStrokes;
  // Keep the darkest shadows slightly lighter than black.
  return ToScreenColour(light + vec3(0.003f, 0.002f, 0.004f));
}

}  // namespace ContentBuilder
