#include "engine/particles/ParticleSimulation.h"

#include <random>

namespace Engine {
namespace {

constexpr float kPrewarmStep = 0.05f;

// Interpolates between evenly spaced values. `share` is the position in the list, from 0 to 1. For an empty
// list, returns `without`.
template <class T>
T Along(const std::vector<T>& stops, float share, const T& without) {
  if (stops.empty()) return without;
  const float place = share * static_cast<float>(stops.size() - 1);
  const auto before = std::min(static_cast<size_t>(place), stops.size() - 1);
  const auto after = std::min(before + 1, stops.size() - 1);
  return Mix(stops[before], stops[after], place - static_cast<float>(before));
}

}  // namespace

float ParticleSimulation::Chance() {
  static std::minstd_rand generator;
  return static_cast<float>(generator() >> 7) / (1 << 24);  // 24 random bits, the precision of a float
}

Vec2 ParticleSimulation::Towards(float degrees) {
  const float angle = glm::radians(degrees);
  return {std::cos(angle), std::sin(angle)};
}

void ParticleSimulation::PlayAlone() {
  if (std::exchange(paused_, false) && emitting_) return;
  emitting_ = awaitsEnd_ = starts_ = true;
  time_ = 0;
  due_ = 0.999f;  // the first particle appears almost immediately
}

void ParticleSimulation::ClearAlone() {
  particles_.clear();
  OnParticlesChanged();
}

void ParticleSimulation::Emit(int count) {
  for (int i = 0; i < count; ++i) EmitOnce(NextBirth());
}

void ParticleSimulation::EmitOnce(const Birth& birth) {
  FollowEmitter();
  awaitsEnd_ = true;
  EmitOne(birth, 0, 1);
  OnParticlesChanged();
}

void ParticleSimulation::Advance(float seconds) {
  if (!IsRunningAlone()) return;
  FollowEmitter();
  if (std::exchange(starts_, false)) Start();
  Step(seconds);
  OnParticlesChanged();
}

void ParticleSimulation::FollowEmitter() {
  lastPlace_ = std::exchange(place_, EmitterPlace());
  scale_ = glm::length(place_[1]);
}

void ParticleSimulation::Start() {
  lastPlace_ = place_;
  if (!prewarm || !loop) return;
  for (float left = lifetime.high; left > 0; left -= kPrewarmStep) Step(kPrewarmStep);
}

void ParticleSimulation::Step(float seconds) {
  for (Particle& particle : particles_) Move(particle, seconds);
  std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
  if (emitting_) EmitFor(seconds);
}

void ParticleSimulation::Move(Particle& particle, float seconds) const {
  particle.age += seconds;
  particle.velocity += Vec3(particle.sidewaysForce, -gravity * scale_, 0) * seconds;
  particle.velocity /= 1 + drag * seconds;
  particle.position += particle.velocity * seconds;
  particle.rotation += particle.spin * seconds;
  particle.turnover += particle.tumble * seconds;
}

void ParticleSimulation::EmitFor(float seconds) {
  const float whole = std::max(duration, 0.01f);
  for (float left = seconds; left > 0 && emitting_;) {
    const float part = std::min(left, whole - time_);
    for (const Burst& burst : bursts) {
      if (burst.time < time_ || burst.time >= time_ + part) continue;
      for (int i = RoundToInt(Between(burst.count)); i > 0; --i)
        EmitOne(NextBirth(), left - (burst.time - time_), seconds);
    }
    time_ += part;
    left -= part;
    for (due_ += rate * part; due_ >= 1; --due_) EmitOne(NextBirth(), left + (due_ - 1) / rate, seconds);
    if (time_ < whole) continue;
    time_ = 0;
    emitting_ = loop;
  }
}

// Adds a particle that was due `secondsAgo`, within a frame of `frameSeconds`. It starts where the emitter
// was at that time, and has moved since then.
void ParticleSimulation::EmitOne(const Birth& birth, float secondsAgo, float frameSeconds) {
  if (Count() >= maxCount) return;
  const Mat4 place = Mix(lastPlace_, place_, 1 - std::min(secondsAgo / frameSeconds, 1.f));
  Particle particle{};
  particle.position = TransformPoint(place, birth.position);
  particle.velocity = TransformVector(place, birth.heading * Between(speed));
  particle.sidewaysForce = Between(sidewaysForce) * scale_ * birth.sideways;
  particle.size = Between(size) * scale_;
  particle.lifetime = std::max(Between(lifetime), 0.001f);
  particle.rotation = Between(rotation) + birth.turn;
  particle.spin = Between(spin);
  particle.tumble = Between(tumble);
  if (!colors.empty())
    particle.color = colors[static_cast<size_t>(Chance() * static_cast<float>(colors.size()))];
  Move(particle, secondsAgo);
  particles_.push_back(particle);
}

ParticleSimulation::Look ParticleSimulation::LookOf(const Particle& particle) const {
  const Vec2 picture = sprite ? sprite->Size() : Vec2(1), pivot = sprite ? sprite->pivot : Vec2(0.5f);
  const float share = std::min(particle.age / particle.lifetime, 1.f);
  const float longerSide = particle.size * Along(sizeOverLife, share, 1.f);
  const Vec2 extent = picture * (longerSide / std::max(picture.x, picture.y));
  const float narrowing = particle.tumble == 0 ? 1 : std::cos(glm::radians(particle.turnover));
  const Vec2 axis = particle.rotation == 0 ? Vec2(1, 0) : Towards(particle.rotation);
  const Vec2 across = axis * (narrowing * extent.x), up = Vec2(-axis.y, axis.x) * extent.y;
  return {{across, up, -across * pivot.x - up * pivot.y},
          particle.color * Along(colorOverLife, share, Color())};
}

void JsonCodec<ParticleSimulation::Range>::Read(JsonReader&, const Json& json,
                                                ParticleSimulation::Range& value) {
  if (json.is_number()) {
    value.low = value.high = json.get<float>();
  } else if (json.is_array() && json.size() == 2 && json[0].is_number() && json[1].is_number()) {
    value = {json[0].get<float>(), json[1].get<float>()};
  } else {
    throw JsonProblem("expected a number or two, like [2, 8]");
  }
}

Json JsonCodec<ParticleSimulation::Range>::Write(const ParticleSimulation::Range& value) {
  return value.low == value.high ? ToJson(value.low) : Json{ToJson(value.low), ToJson(value.high)};
}

}  // namespace Engine
