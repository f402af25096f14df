#include "engine/canvas/Particles.h"

#include <numbers>
#include <random>

#include "engine/render/Material.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr float kPrewarmStep = 0.05f;

// From 0 up to, but not including, 1.
float Random() {
  static std::minstd_rand generator;
  return static_cast<float>(generator() >> 7) / (1 << 24);  // as many bits as a float has
}

float Between(const Particles::Range& range) {
  return Mix(range.low, range.high, Random());
}

Vec2 Towards(float degrees) {
  const float angle = glm::radians(degrees);
  return {std::cos(angle), std::sin(angle)};
}

// The value at a share of the way along evenly spaced stops.
template <class T>
T Along(const std::vector<T>& stops, float share, const T& without) {
  if (stops.empty()) return without;
  const float place = share * static_cast<float>(stops.size() - 1);
  const auto before = std::min(static_cast<size_t>(place), stops.size() - 1);
  const auto after = std::min(before + 1, stops.size() - 1);
  return Mix(stops[before], stops[after], place - static_cast<float>(before));
}

const std::shared_ptr<Material>& AdditiveMaterial() {
  static const auto material = std::make_shared<Material>(Material{"additive"});
  return material;
}

}  // namespace

void Particles::OnEnable() {
  if (autoPlay) PlayAlone();
}

void Particles::OnDisable() {
  ClearAlone();
  emitting_ = awaitsEnd_ = false;
}

void Particles::ForAll(void (Particles::*action)()) {
  const auto visit = [action](const auto& self, const Node& node) -> void {
    if (Particles* particles = node.Get<Particles>()) (particles->*action)();
    for (const Node* child : node.Children()) self(self, *child);
  };
  visit(visit, Self());
}

bool Particles::IsRunning() const {
  const auto runs = [](const auto& self, const Node& node) -> bool {
    const Particles* particles = node.IsActive() ? node.Get<Particles>() : nullptr;
    if (particles && (particles->emitting_ || !particles->particles_.empty())) return true;
    return std::ranges::any_of(node.Children(), [&](const Node* child) { return self(self, *child); });
  };
  return runs(runs, Self());
}

void Particles::PlayAlone() {
  if (std::exchange(paused_, false) && emitting_) return;
  emitting_ = awaitsEnd_ = starts_ = true;
  time_ = 0;
  due_ = 0.999f;  // the first one comes at once
}

void Particles::ClearAlone() {
  particles_.clear();
  MarkChanged();
}

void Particles::Emit(int count) {
  Prepare();
  awaitsEnd_ = true;
  for (int i = 0; i < count; ++i) EmitOne(0, 1);
}

// Late, when everything has moved that the emitter may hang on.
void Particles::OnLateFrame() {
  if (paused_) return;
  const auto seconds = static_cast<float>(Self().GetWorld().clock.delta);
  if (emitting_ || !particles_.empty()) {
    Prepare();
    if (std::exchange(starts_, false)) Start();
    Step(seconds);
    MarkChanged();
  }
  if (awaitsEnd_ && !IsRunning()) {
    awaitsEnd_ = false;
    onFinished.Raise();
  }
}

void Particles::Prepare() {
  lastPlace_ = place_;
  place_ = space == Space::Screen ? Self().ToScreen() : Affine();
  scale_ = glm::length(place_.yAxis);
  if (additive && !GetMaterial()) SetMaterial(AdditiveMaterial());
}

void Particles::Start() {
  lastPlace_ = place_;
  if (!prewarm || !loop) return;
  for (float left = lifetime.high; left > 0; left -= kPrewarmStep) Step(kPrewarmStep);
}

void Particles::Step(float seconds) {
  for (Particle& particle : particles_) Move(particle, seconds);
  std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
  if (emitting_) EmitFor(seconds);
}

void Particles::Move(Particle& particle, float seconds) const {
  particle.age += seconds;
  particle.velocity += Vec2(particle.sidewaysForce, -gravity * scale_) * seconds;
  particle.velocity /= 1 + drag * seconds;
  particle.position += particle.velocity * seconds;
  particle.rotation += particle.spin * seconds;
  particle.turnover += particle.tumble * seconds;
}

void Particles::EmitFor(float seconds) {
  const float whole = std::max(duration, 0.01f);
  for (float left = seconds; left > 0 && emitting_;) {
    const float part = std::min(left, whole - time_);
    for (const Burst& burst : bursts) {
      if (burst.time < time_ || burst.time >= time_ + part) continue;
      for (int i = RoundToInt(Between(burst.count)); i > 0; --i)
        EmitOne(left - (burst.time - time_), seconds);
    }
    time_ += part;
    left -= part;
    for (due_ += rate * part; due_ >= 1; --due_) EmitOne(left + (due_ - 1) / rate, seconds);
    if (time_ < whole) continue;
    time_ = 0;
    emitting_ = loop;
  }
}

// One that was due some time ago in a frame of that length has since moved on, and so has the emitter.
void Particles::EmitOne(float secondsAgo, float frameSeconds) {
  if (Count() >= maxCount) return;
  const float share = 1 - std::min(secondsAgo / frameSeconds, 1.f);
  const auto toSpace = [&](Vec2 point) { return Mix(lastPlace_.Apply(point), place_.Apply(point), share); };
  float heading = Between(direction) + shapeRotation;
  const Vec2 start = shapePosition + PlaceInShape(heading);

  Particle particle{};
  particle.position = toSpace(start);
  particle.velocity = toSpace(start + Towards(heading) * Between(speed)) - particle.position;
  particle.sidewaysForce = Between(sidewaysForce) * std::copysign(scale_, place_.xAxis.x);
  particle.size = Between(size) * scale_;
  particle.lifetime = std::max(Between(lifetime), 0.001f);
  particle.rotation = Between(rotation) + glm::degrees(std::atan2(place_.xAxis.y, place_.xAxis.x));
  particle.spin = Between(spin);
  particle.tumble = Between(tumble);
  if (!colors.empty())
    particle.color = colors[static_cast<size_t>(Random() * static_cast<float>(colors.size()))];
  Move(particle, secondsAgo);
  particles_.push_back(particle);
}

// A place about the middle of the shape; a round one also turns the heading outwards.
Vec2 Particles::PlaceInShape(float& heading) const {
  if (shape == Shape::Point) return {0, 0};
  if (shape == Shape::Circle || shape == Shape::Ring) {
    const float angle = Random() * arc;
    heading += angle;
    return Towards(angle + shapeRotation) * radius * (shape == Shape::Ring ? 1 : std::sqrt(Random()));
  }
  const float across = (Random() - 0.5f) * boxSize.x;
  const float up = shape == Shape::Box ? (Random() - 0.5f) * boxSize.y : 0;
  const Vec2 axis = Towards(shapeRotation);
  return axis * across + Vec2(-axis.y, axis.x) * up;
}

void Particles::BuildQuads(QuadList& quads) {
  const Vec2 pictureSize = sprite ? sprite->Size() : Vec2(1), pivot = sprite ? sprite->pivot : Vec2(0.5f);
  const Vec2 shapeOfOne = pictureSize / std::max(pictureSize.x, pictureSize.y);
  const Rect uv = sprite ? sprite->Uv() : Rect{0.5f, 0.5f, 0, 0};
  const Affine toLocal = space == Space::Screen ? Self().ToScreen().Inverse() : Affine();
  for (const Particle& particle : particles_) {
    const float share = std::min(particle.age / particle.lifetime, 1.f);
    const Vec2 extent = shapeOfOne * (particle.size * Along(sizeOverLife, share, 1.f));
    const float narrowing = particle.tumble == 0 ? 1 : std::cos(glm::radians(particle.turnover));
    const Vec2 axis = particle.rotation == 0 ? Vec2(1, 0) : Towards(particle.rotation);
    const Affine place = toLocal.Then({axis * narrowing, {-axis.y, axis.x}, particle.position});
    const Color shade = color * particle.color * Along(colorOverLife, share, Color());
    Quad quad = Quad::Of({-pivot.x * extent.x, -pivot.y * extent.y, extent.x, extent.y}, uv, shade);
    for (Vertex& corner : quad.corners) corner.position = place.Apply(corner.position);
    quads.push_back(quad);
  }
}

const Texture* Particles::GetTexture() const {
  return sprite ? sprite->texture.get() : Graphic::GetTexture();
}

void JsonCodec<Particles::Range>::Read(JsonReader&, const Json& json, Particles::Range& value) {
  if (json.is_number()) {
    value.low = value.high = json.get<float>();
  } else if (json.is_array() && json.size() == 2 && json[0].is_number() && json[1].is_number()) {
    value = {json[0].get<float>(), json[1].get<float>()};
  } else {
    throw JsonProblem("expected a number or two, like [2, 8]");
  }
}

Json JsonCodec<Particles::Range>::Write(const Particles::Range& value) {
  return value.low == value.high ? ToJson(value.low) : Json{ToJson(value.low), ToJson(value.high)};
}

}  // namespace Engine
