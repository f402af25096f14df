#include "scenes/ThingPainter.h"

#include "scenes/Hanger.h"

namespace ContentBuilder {

namespace {

constexpr int margin = shadowMargin;
constexpr uint8_t faintestAlpha = 8;
constexpr vec3 shadowColour(0.05f, 0.03f, 0.03f);

// Returns the fraction of a light beam that a surface receives. Surfaces that face slightly away from the
// light get some of it, too, which makes the thing look soft.
float WrappedLight(vec3 normal, vec3 towards) {
  return std::max(0.f, glm::dot(normal, towards) * 0.72f + 0.28f);
}

void Mix(Picture& picture, int x, int y, vec3 colour, float fraction) {
  if (x < 0 || y < 0 || x >= levelPictureSize.width || y >= levelPictureSize.height) return;
  picture.At(x, y) = ToPixel(glm::mix(ColourOf(picture.At(x, y)), colour, std::clamp(fraction, 0.f, 1.f)));
}

// Returns the layer without its transparent margins, which would take as much time to draw as visible pixels.
Layer Trimmed(const Layer& layer) {
  const auto [width, height] = layer.picture.GetSize();
  glm::ivec2 low(width, height), high(0);
  for (int i = 0; i < width * height; ++i) {
    const glm::ivec2 pixel(i % width, i / width);
    if (layer.picture.At(pixel.x, pixel.y).alpha > faintestAlpha)
      low = glm::min(low, pixel), high = glm::max(high, pixel + 1);
  }
  const glm::ivec2 size = high - low;
  Picture picture({size.x, size.y});
  for (int i = 0; i < size.x * size.y; ++i) {
    picture.At(i % size.x, i / size.x) = layer.picture.At(low.x + i % size.x, low.y + i / size.x);
  }
  return {layer.name,
          {layer.at.x + low.x, layer.at.y + low.y},
          std::move(picture),
          layer.findable,
          layer.posedThing};
}

// In each row, lets the values fall but not rise again from the middle outwards. So a shadow ends at the
// first gap.
void EndAtFirstGap(Grid<float>& values) {
  const int middle = values.Width() / 2;
  for (int y = 0; y < values.Height(); ++y) {
    for (int x = middle + 1; x < values.Width(); ++x)
      values.At(x, y) = std::min(values.At(x, y), values.At(x - 1, y));
    for (int x = middle - 1; x >= 0; --x) values.At(x, y) = std::min(values.At(x, y), values.At(x + 1, y));
  }
}

}  // namespace

ThingPainter::ThingPainter(const HidingPlaces& hidingPlaces, const PlacedThing& placed, float concealment)
    : painting_(hidingPlaces.GetPainting()),
      posedThing_(placed.posedThing),
      concealment_(concealment),
      surroundings_(glm::pow(hidingPlaces.SurroundingsAt(placed.spot.Middle()).colour + 0.05f, vec3(2))),
      spot_(placed.spot),
      origin_{spot_.at.x - margin, spot_.at.y - margin},
      thingPicture_(placed.posedThing.Draw(spot_.size, margin)) {
  Grid<float> shape(thingPicture_.GetSize());
  shape.ForEach([&](int x, int y, float& value) { value = thingPicture_.At(x, y).a; });
  narrowBlur_ = shape.Blurred(1);
  mediumBlur_ = shape.Blurred(2);
  wideBlur_ = shape.Blurred(7);
  MeasureLight();
  MeasureSunshine();
  MeasureShadowReceivers();
}

void ThingPainter::MeasureLight() {
  const Room& room = painting_.GetRoom();
  const Exposure exposure = MeasureExposure();
  scattered_ = room.ambient * exposure.ambient + exposure.bounced + 0.02f;
  meanSunshine_ = exposure.sun;
  beams_.push_back({room.toSun, room.sun * exposure.sun});
  for (const Lamp& lamp : room.lamps) {
    beams_.push_back(BeamOf(lamp, spot_.centre));
    beams_.back().colour *= exposure.lamps;
  }

  const vec3 right = room.camera.Right(), back = -room.camera.forward;
  vec3 mainDirection(0, 0.05f, 0);
  for (Beam& beam : beams_) {
    beam.towards = {glm::dot(beam.towards, right), beam.towards.y, glm::dot(beam.towards, back)};
    mainDirection += beam.towards * Luminance(beam.colour);
  }
  shadowOffset_ = {-4 * glm::normalize(mainDirection).x, 3.5f};
  AdjustBrightness();
}

// Returns the mean light on the thing, and also measures the brightness of its four quarters.
Exposure ThingPainter::MeasureExposure() {
  constexpr int pointCount = 32;
  const Room& room = painting_.GetRoom();
  const vec3 right = room.camera.Right(), back = -room.camera.forward;
  const vec3 normal = glm::normalize(back + vec3(0, 0.5f, 0));
  const LightMeter meter(room, painting_.GetTracer());
  Exposure exposure;
  const vec2 metres = spot_.Extent() / room.camera.PixelsPerMetre(spot_.depth);
  Grid<float> sums({2, 2}), weights({2, 2}, 1e-3f);
  for (int i = 0; i < pointCount; ++i) {
    const vec2 random = glm::fract(vec2(0.7549f, 0.5698f) * (i + 1.f));
    const vec2 offset = (random - 0.5f) * 0.8f * metres;
    const vec3 point = spot_.centre + right * offset.x + vec3(0, offset.y, 0);
    const Exposure here = meter.Measure(point, normal, random);
    exposure.Add(here, 1.f / pointCount);
    const bool isRight = random.x > 0.5f, isLower = random.y < 0.5f;
    sums.At(isRight, isLower) += Luminance(room.ambient * here.ambient + here.bounced) + 0.4f * here.lamps;
    ++weights.At(isRight, isLower);
  }
  float mean = 0;
  quarterBrightness_ = sums;
  quarterBrightness_.ForEach([&](int x, int y, float& value) {
    value /= weights.At(x, y);
    mean += value / 4;
  });
  quarterBrightness_.ForEach(
      [&](int, int, float& value) { value = std::clamp(value / (mean + 0.01f), 0.55f, 1.35f); });
  return exposure;
}

// Changes the measured light, so that the thing is neither too dark nor too bright, and keeps some of its own
// colour in coloured light.
void ThingPainter::AdjustBrightness() {
  constexpr vec3 towardsViewer(0, 0, 1);
  vec3 front = scattered_;
  for (const Beam& beam : beams_) front += beam.colour * WrappedLight(towardsViewer, beam.towards);
  const float brightness = Luminance(front);
  const float wanted = std::clamp(0.92f * std::pow(brightness, 0.6f), 0.42f - 0.06f * concealment_, 1.15f);
  const vec3 correction = glm::pow(front / brightness, vec3(-0.3f)) * wanted / brightness;
  scattered_ *= correction;
  for (Beam& beam : beams_) beam.colour *= correction;
}

// Measures which parts of the thing are in the sun, so that the shadows of leaves and window bars also fall
// on the thing.
void ThingPainter::MeasureSunshine() {
  const Room& room = painting_.GetRoom();
  Grid<float> sunshine(thingPicture_.GetSize());
  if (meanSunshine_ > 0) {
    sunshine.ForEach([&](int x, int y, float& lit) {
      const vec3 step = room.camera.RayThrough(vec2(origin_.x + x, origin_.y + y));
      const float depth = spot_.depth - 0.04f * wideBlur_.At(x, y);
      lit = !painting_.GetTracer().IsLightBlocked(room.camera.eye + step * depth, room.toSun, 100);
    });
  }
  sunshine_ = sunshine.Blurred(2);
}

// The picture of the thing is flat. For the light, the whole thing and each of its parts are treated as if
// they were rounded.
vec3 ThingPainter::NormalAt(int x, int y) const {
  const auto height = [&](int dx, int dy) {
    return wideBlur_.Nearest(x + dx, y + dy) * 13 + mediumBlur_.Nearest(x + dx, y + dy) * 2.5f;
  };
  const vec2 fraction = (vec2(x, y) + 0.5f - float{margin}) / spot_.Extent();
  const vec2 side = (fraction - 0.5f) * vec2(1.3f, -0.9f);
  return glm::normalize(
      vec3(height(-1, 0) - height(1, 0) + side.x, height(0, 1) - height(0, -1) + side.y, 1.1f));
}

vec3 ThingPainter::LightAt(int x, int y) const {
  const vec3 normal = NormalAt(x, y);
  const vec2 fraction = (vec2(x, y) + 0.5f - float{margin}) / spot_.Extent();
  vec3 light =
      scattered_ * (0.7f + 0.3f * normal.z + 0.45f * normal.y) * quarterBrightness_.Sample(fraction * 2.f);
  // Light that the ground reflects reaches the surfaces that face down.
  light +=
      surroundings_ * (0.5f * Luminance(scattered_) / Luminance(surroundings_) * std::max(0.f, -normal.y));
  for (const Beam& beam : beams_) {
    const bool isSun = &beam == &beams_.front();
    const float strength = isSun ? sunshine_.At(x, y) / std::max(meanSunshine_, 0.4f) : 1;
    light += beam.colour * strength * WrappedLight(normal, beam.towards);
  }
  const float darkeningAtFoot = posedThing_.IsOnWall() || posedThing_.GetPose() == Pose::Lies ? 0.25f : 0.45f;
  return light * (1.1f - darkeningAtFoot * fraction.y * fraction.y);
}

// Makes dark colours darker, and mixes bright colours with the colour of the surroundings, so that the thing
// matches the painted room.
vec3 ThingPainter::SurfaceColourAt(int x, int y) const {
  vec3 colour = vec3(thingPicture_.At(x, y)) / std::max(thingPicture_.At(x, y).a, 1e-3f);
  colour = glm::pow(colour, vec3(1.4f)) * 1.28f;
  const vec3 hue = glm::mix(vec3(1), surroundings_ / Luminance(surroundings_), 0.55f);
  colour = glm::mix(colour, hue * Luminance(colour), 0.1f + 0.08f * concealment_) * vec3(1, 0.96f, 0.88f);
  colour /= 1 + (0.1f + 0.3f * concealment_) * Luminance(colour);
  const vec2 pixel(origin_.x + x, origin_.y + y);
  colour *= 0.8f + 0.3f * FractalNoise(pixel / 16.f) + 0.1f * Noise(pixel / 1.7f);
  const float outline = glm::mix(0.45f, 1.f, glm::smoothstep(0.42f, 0.72f, narrowBlur_.At(x, y)));
  return colour * outline;
}

vec3 ThingPainter::ColourAt(int x, int y) const {
  return painting_.ToPictureColour(SurfaceColourAt(x, y) * LightAt(x, y), origin_.x + x, origin_.y + y,
                                   spot_.depth);
}

// Finds out where the surroundings can receive the thing's shadow. The result is blurred, because leaves or
// chair legs behind the thing would break the shadow into small pieces.
void ThingPainter::MeasureShadowReceivers() {
  Grid<float> near(thingPicture_.GetSize());
  near.ForEach([&](int x, int y, float& value) {
    const float gap = painting_.DepthAt(origin_.x + x, origin_.y + y) - spot_.depth;
    value = (1 - glm::smoothstep(0.25f, 0.9f, gap)) * glm::smoothstep(-0.3f, -0.1f, gap);
  });
  shadowReceivers_ = near.Blurred(4);
  shadowReceivers_.ForEach([](int, int, float& value) { value = glm::smoothstep(0.45f, 0.95f, value); });
  EndAtFirstGap(shadowReceivers_);
  Grid<float> behind(thingPicture_.GetSize());
  behind.ForEach([&](int x, int y, float& value) { value = CanReceiveShadow(x, y); });
  behind = behind.Blurred(1);
  shadowReceivers_.ForEach(
      [&](int x, int y, float& value) { value *= glm::smoothstep(0.4f, 1.f, behind.At(x, y)); });
}

bool ThingPainter::IsHidden(int x, int y) const {
  return painting_.DepthAt(origin_.x + x, origin_.y + y) < spot_.depth;
}

// Returns whether the surface at a pixel can receive the thing's shadow. Surfaces in front of the thing
// can't, except the ground at its foot.
bool ThingPainter::CanReceiveShadow(int x, int y) const {
  if (!IsHidden(x, y)) return true;
  const Camera& camera = painting_.GetRoom().camera;
  const vec2 pixel(origin_.x + x + 0.5f, origin_.y + y + 0.5f);
  const float height = camera.eye.y + camera.RayThrough(pixel).y * painting_.DepthAt(pixel.x, pixel.y);
  const float foot = spot_.centre.y - spot_.size.height / 2.f / camera.PixelsPerMetre(spot_.depth);
  return !posedThing_.IsOnWall() && height < foot + 0.01f;
}

// Returns how dark the shadow of an upright thing is at a pixel. The thing is treated as flat, like a sheet
// of paper.
float ThingPainter::CastShadowAt(int x, int y) const {
  const Camera& camera = painting_.GetRoom().camera;
  const vec2 pixel(origin_.x + x + 0.5f, origin_.y + y + 0.5f);
  const float depth = painting_.DepthAt(pixel.x, pixel.y), own = spot_.depth + 0.04f;
  const vec3 point = camera.eye + camera.RayThrough(pixel) * depth;
  float shadow = 0, light = Luminance(scattered_);
  for (const Beam& beam : beams_) light += Luminance(beam.colour);
  for (const Beam& beam : beams_) {
    const float way = (depth - own) / beam.towards.z;  // distance to the thing along the beam
    if (way <= 0 || way > 0.5f) continue;
    const vec3 towards =
        camera.Right() * beam.towards.x + vec3(0, beam.towards.y, 0) - camera.forward * beam.towards.z;
    const vec2 at = camera.PixelOf(point + towards * way) - vec2(origin_.x, origin_.y);
    const float body = glm::mix(mediumBlur_.Sample(at), wideBlur_.Sample(at), std::min(1.f, way / 0.3f));
    shadow += body * Luminance(beam.colour) / light * (1 - way / 0.5f);
  }
  return std::max(shadow, ContactShadowAt(x, y, std::abs(depth - own)));
}

// Returns how dark the shadow is along the lower edge of the thing, where it touches the ground. `distance`
// is the distance in metres between the thing and the surface that is visible at the pixel.
float ThingPainter::ContactShadowAt(int x, int y, float distance) const {
  const Camera& camera = painting_.GetRoom().camera;
  const float ground = camera.PixelOf(spot_.centre).y + spot_.size.height / 2.f - origin_.y;
  const float reach = 6 + 0.35f * spot_.size.width;
  const float nearGround = 1 - glm::smoothstep(0.3f, 1.f, (ground - static_cast<float>(y)) / reach);
  const float darkness = 0.6f * mediumBlur_.Sample(vec2(x, y - 3)) + 0.75f * wideBlur_.Sample(vec2(x, y - 7));
  const float nearSurface = 1 - glm::smoothstep(0.1f, 0.3f, distance);
  return std::min(0.85f, darkness) * nearGround * nearSurface;
}

float ThingPainter::ShadowAt(int x, int y) const {
  const bool isUpright = !posedThing_.IsOnWall() && posedThing_.GetPose() != Pose::Lies;
  const float shadow = isUpright
                           ? CastShadowAt(x, y)
                           : std::max(0.72f * mediumBlur_.Sample(vec2(x, y) + 0.5f - shadowOffset_),
                                      0.55f * wideBlur_.Sample(vec2(x, y) + 0.5f - shadowOffset_ * 1.6f));
  const int toEdge = std::min({x, y, thingPicture_.Width() - 1 - x, thingPicture_.Height() - 1 - y});
  return shadow * std::min(1.f, toEdge / 6.f) * shadowReceivers_.At(x, y);
}

Layer ThingPainter::PaintThingLayer() const {
  Picture picture(thingPicture_.GetSize());
  thingPicture_.ForEach([&](int x, int y, vec4 body) {
    const float alpha = body.a + ShadowAt(x, y) * (1 - body.a);
    const vec3 colour = body.a > 0 ? glm::mix(shadowColour, ColourAt(x, y), body.a / alpha) : shadowColour;
    picture.At(x, y) = ToPixel(colour, alpha);
  });
  return Trimmed({posedThing_.GetThing().name, origin_, std::move(picture), true, posedThing_});
}

std::optional<Layer> ThingPainter::PaintCoverLayer(const Picture& background) const {
  Grid<float> hidden(thingPicture_.GetSize());
  hidden.ForEach([&](int x, int y, float& value) { value = narrowBlur_.At(x, y) > 0.01f && IsHidden(x, y); });
  float covered = 0;
  Picture picture(thingPicture_.GetSize());
  thingPicture_.ForEach([&](int x, int y, vec4 body) {
    const float alpha = (hidden.Sample(vec2(x, y)) + hidden.Sample(vec2(x + 1, y + 1)) + hidden.At(x, y)) / 3;
    if (alpha > 0) picture.At(x, y) = ToPixel(ColourOf(background.At(origin_.x + x, origin_.y + y)), alpha);
    covered += alpha * body.a;
  });
  if (covered < 12) return {};
  picture.SpreadColoursToTransparentPixels();
  return Trimmed({"before " + posedThing_.GetThing().name, origin_, std::move(picture)});
}

void ThingPainter::PaintTraces(Picture& background) const {
  if (posedThing_.GetPose() == Pose::Hangs) PaintHanger(background);
  if (posedThing_.IsOnWall()) return;
  const vec2 foot = spot_.PixelOf({0.5f, 0.97f}) + vec2(shadowOffset_.x * 2, 0);
  const vec2 radii(spot_.size.width * 0.8f, 10 + spot_.size.width * 0.12f);
  for (int y = foot.y - radii.y; y < foot.y + radii.y; ++y) {
    for (int x = foot.x - radii.x; x < foot.x + radii.x; ++x) {
      const float near = 1 - glm::smoothstep(0.3f, 0.6f, std::abs(painting_.DepthAt(x, y) - spot_.depth));
      const float inside = 1 - glm::smoothstep(0.1f, 1.f, glm::length((vec2(x, y) - foot) / radii));
      if (CanReceiveShadow(x - origin_.x, y - origin_.y))
        Mix(background, x, y, shadowColour, 0.32f * inside * near);
    }
  }
}

void ThingPainter::PaintHanger(Picture& background) const {
  const auto topAt = [&](int x) {
    int y = 0;
    while (y < thingPicture_.Height() / 2 && thingPicture_.At(x, y).a < 0.9f) ++y;
    return y;
  };
  // The cord is tied to the highest point near the middle of the thing.
  const int reach = spot_.size.width / 6;
  int middle = thingPicture_.Width() / 2, top = thingPicture_.Height();
  for (int i = 0; i <= 2 * reach; ++i) {
    const int offset = i % 2 == 0 ? i / 2 : -(i + 1) / 2;  // 0, -1, 1, -2, 2, ...
    const int x = thingPicture_.Width() / 2 + offset, y = topAt(x);
    if (y < top - 2) middle = x, top = y;
  }
  if (top >= thingPicture_.Height() / 2) return;  // no part near the middle is high enough for a cord
  const glm::ivec2 origin(origin_.x, origin_.y);
  Hanger hanger{origin + glm::ivec2(middle, top - pixelsUpToNail),
                {},
                spot_.depth,
                std::sqrt(Luminance(surroundings_))};
  for (const int side : {-1, 1}) {
    const int x = middle + side * std::clamp(spot_.size.width / 7, 4, 16), y = topAt(x);
    hanger.cordEnds[side > 0] =
        origin + (y < top + pixelsUpToNail ? glm::ivec2(x, y + 2) : glm::ivec2(middle, top + 2));
  }
  DrawHanger(background, painting_, hanger);
}

}  // namespace ContentBuilder
