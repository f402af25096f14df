/*
 * Moves particles and creates new ones, frame by frame. PlayWithoutChildren only sets the state;
 * the next Advance reads the emitter's transformation, prewarms a loop if requested, and then lets
 * Step age, move and remove the existing particles before it emits others. Each new particle is
 * placed as if it had appeared at its exact due time within the frame, so that particles from one
 * long frame don't start in a clump.
 */
#include "engine/particles/ParticleSimulation.h"

#include <random>

namespace Engine {
namespace {

constexpr float kPrewarmStep = 0.05f;

// Interpolates between evenly spaced values. `fraction` is the position in the list, from 0 to 1.
template <class T>
T Interpolate(const std::vector<T>& values, float fraction, const T& fallback) {
  if (values.empty()) return fallback;
  // With three values and a fraction of 0.75, the position is 1.5, halfway between the second and
  // the third value. At a fraction of 1, both indices are limited to the last value.
  const float position = fraction * static_cast<float>(values.size() - 1);
  const auto before = std::min(static_cast<size_t>(position), values.size() - 1);
  const auto after = std::min(before + 1, values.size() - 1);
  return Mix(values[before], values[after], position - static_cast<float>(before));
}

}  // namespace

float ParticleSimulation::RandomFraction() {
  // All simulations share this generator. It has the default seed, so its sequence is the same in
  // every run of the program.
  static std::minstd_rand generator;
  return static_cast<float>(generator() >> 7) / (1 << 24);  // 24 random bits, the precision of a float
}

Vec2 ParticleSimulation::DirectionAt(float degrees) {
  const float angle = glm::radians(degrees);
  return {std::cos(angle), std::sin(angle)};
}

void ParticleSimulation::PlayWithoutChildren() {
  // The pause ends in any case. Only an emitter that was paused while emitting continues; one that
  // is already playing starts its cycle again.
  if (std::exchange(paused_, false) && emitting_) return;
  emitting_ = isFinishPending_ = isStarting_ = true;
  secondsInCycle_ = 0;
  particlesDue_ = 0.999f;  // the first particle appears almost immediately
}

void ParticleSimulation::RemoveParticlesIgnoringChildren() {
  particles_.clear();
  OnParticlesChanged();
}

void ParticleSimulation::Emit(int count) {
  for (int i = 0; i < count; ++i) EmitNow(NextSpawn());
}

void ParticleSimulation::EmitNow(const Spawn& spawn) {
  UpdateEmitterTransform();
  isFinishPending_ = true;
  // With an age of 0, the particle starts at the emitter's current place. The frame duration then
  // has no influence, but must not be 0, because AddParticle divides by it.
  constexpr float kSecondsAgo = 0, kAnyFrameSeconds = 1;
  AddParticle(spawn, kSecondsAgo, kAnyFrameSeconds);
  OnParticlesChanged();
}

void ParticleSimulation::Advance(float seconds) {
  if (!IsRunningIgnoringChildren()) return;
  UpdateEmitterTransform();
  if (std::exchange(isStarting_, false)) Start();
  Step(seconds);
  OnParticlesChanged();
}

void ParticleSimulation::UpdateEmitterTransform() {
  lastEmitterTransform_ = std::exchange(emitterTransform_, EmitterTransform());
  // The length of the transformed y axis serves as the scale for sizes, gravity and the sideways
  // force, even if the other axes are scaled differently.
  scale_ = glm::length(emitterTransform_[1]);
}

void ParticleSimulation::Start() {
  // The transformation isn't updated while nothing runs. Without this line, the first particles
  // would be spread between the emitter's old place and its present one.
  lastEmitterTransform_ = emitterTransform_;
  if (!prewarm || !loop) return;
  // A lifetime of up to 1 second takes about 20 steps. Simulating more time would be useless,
  // because the particles from before would have disappeared again.
  for (float left = lifetime.high; left > 0; left -= kPrewarmStep) Step(kPrewarmStep);
}

void ParticleSimulation::Step(float seconds) {
  for (Particle& particle : particles_) Move(particle, seconds);
  std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });
  // Comes last, because AddParticle already moves new particles by their own age. Otherwise they
  // would move twice in this frame.
  if (emitting_) EmitDuring(seconds);
}

void ParticleSimulation::Move(Particle& particle, float seconds) const {
  particle.age += seconds;
  particle.velocity += Vec3(particle.xAcceleration, -gravity * scale_, 0) * seconds;
  // The division can't reverse the velocity, however long the step is. With a drag of 30 and 0.1
  // seconds it leaves a quarter, whereas a factor of 1 - 3 would turn the particle around.
  particle.velocity /= 1 + drag * seconds;
  particle.position += particle.velocity * seconds;
  particle.rotation += particle.rotationSpeed * seconds;
  particle.yAxisRotation += particle.yAxisRotationSpeed * seconds;
}

void ParticleSimulation::EmitDuring(float frameSeconds) {
  // With a duration of 0, a loop would never use up the frame's time, and the code below would not
  // end.
  const float cycleSeconds = std::max(duration, 0.01f);
  float secondsLeftInFrame = frameSeconds;
  while (secondsLeftInFrame > 0 && emitting_) {
    const float secondsLeftInCycle = cycleSeconds - secondsInCycle_;
    // If 0.9 of 1 second have passed in the cycle, a frame of 0.25 seconds is split into 0.1
    // seconds of this cycle and 0.15 of the next.
    const float partSeconds = std::min(secondsLeftInFrame, secondsLeftInCycle);
    const TimeSlice part{.seconds = partSeconds,
                         .secondsLeftAtStart = secondsLeftInFrame,
                         .secondsLeftAtEnd = secondsLeftInFrame - partSeconds,
                         .frameSeconds = frameSeconds};
    EmitBursts(part);
    EmitAtConstantRate(part);
    secondsInCycle_ += part.seconds;
    secondsLeftInFrame = part.secondsLeftAtEnd;
    const bool hasCycleEnded = secondsInCycle_ >= cycleSeconds;
    if (hasCycleEnded) {
      secondsInCycle_ = 0;
      emitting_ = loop;
    }
  }
}

void ParticleSimulation::EmitAtConstantRate(const TimeSlice& partOfFrame) {
  particlesDue_ += rate * partOfFrame.seconds;
  // At a rate of 10, with 0.5 particles due before a part of 0.25 seconds, 3 are due. They
  // appeared 0.2, 0.1 and 0 seconds before the end of the part. A rate of 0 never gets here, so it
  // causes no division by zero.
  for (; particlesDue_ >= 1; --particlesDue_) {
    const float secondsFromDueTimeToPartEnd = (particlesDue_ - 1) / rate;
    const float ageAtFrameEnd = secondsFromDueTimeToPartEnd + partOfFrame.secondsLeftAtEnd;
    AddParticle(NextSpawn(), ageAtFrameEnd, partOfFrame.frameSeconds);
  }
}

// Emits the bursts that are due in this part of the frame, which begins at `secondsInCycle_`.
void ParticleSimulation::EmitBursts(const TimeSlice& partOfFrame) {
  for (const Burst& burst : bursts) {
    // The end of the part is excluded, so a burst on the border between two parts is emitted once.
    // A burst at or after the end of the cycle is never due.
    const bool isDue = burst.time >= secondsInCycle_ && burst.time < secondsInCycle_ + partOfFrame.seconds;
    const int count = isDue ? RoundToInt(RandomIn(burst.count)) : 0;
    const float ageAtFrameEnd = partOfFrame.secondsLeftAtStart - (burst.time - secondsInCycle_);
    for (int i = 0; i < count; ++i) AddParticle(NextSpawn(), ageAtFrameEnd, partOfFrame.frameSeconds);
  }
}

// Adds a particle that was due `secondsAgo`, within a frame of `frameSeconds`. It starts where the emitter
// was at that time, and has moved since then.
void ParticleSimulation::AddParticle(const Spawn& spawn, float secondsAgo, float frameSeconds) {
  // Surplus particles are dropped and not made up for later, since the callers count them as
  // emitted.
  if (Count() >= maxCount) return;
  // 0 stands for the emitter's place in the last frame and 1 for the present one. A particle that
  // was due 0.2 seconds ago in a frame of 0.25 seconds gets 0.2.
  const float frameFraction = 1 - std::min(secondsAgo / frameSeconds, 1.f);
  const Mat4 emitterAtSpawnTime = Mix(lastEmitterTransform_, emitterTransform_, frameFraction);
  Particle particle{};
  particle.position = TransformPoint(emitterAtSpawnTime, spawn.position);
  particle.velocity = TransformVector(emitterAtSpawnTime, spawn.heading * RandomIn(speed));
  const float sidewaysAcceleration = RandomIn(sidewaysForce) * scale_;
  particle.xAcceleration = spawn.isEmitterFacingLeft ? -sidewaysAcceleration : sidewaysAcceleration;
  particle.size = RandomIn(size) * scale_;
  // AppearanceOf divides by the lifetime, so it must not be 0.
  particle.lifetime = std::max(RandomIn(lifetime), 0.001f);
  particle.rotation = RandomIn(rotation) + spawn.emitterRotation;
  particle.rotationSpeed = RandomIn(spin);
  particle.yAxisRotationSpeed = RandomIn(tumble);
  if (!colors.empty())
    particle.color = colors[static_cast<size_t>(RandomFraction() * static_cast<float>(colors.size()))];
  Move(particle, secondsAgo);
  particles_.push_back(particle);
}

ParticleSimulation::Appearance ParticleSimulation::AppearanceOf(const Particle& particle) const {
  const Vec2 spriteSize = sprite ? sprite->Size() : Vec2(1), pivot = sprite ? sprite->pivot : Vec2(0.5f);
  // A particle that was added late in its life can be older than its lifetime until the next Step
  // removes it.
  const float lifeFraction = std::min(particle.age / particle.lifetime, 1.f);
  const float longerSide = particle.size * Interpolate(sizeOverLife, lifeFraction, 1.f);
  // Keeps the proportions of the sprite: at a size of 20, a sprite of 64 x 32 becomes 20 x 10.
  const Vec2 scaledSize = spriteSize * (longerSide / std::max(spriteSize.x, spriteSize.y));
  // Turning over narrows the picture: at 90 degrees it has no width, and at 180 degrees it is
  // mirrored.
  const float widthFactor =
      particle.yAxisRotationSpeed == 0 ? 1 : std::cos(glm::radians(particle.yAxisRotation));
  const Vec2 right = particle.rotation == 0 ? Vec2(1, 0) : DirectionAt(particle.rotation);
  const Vec2 xAxis = right * (widthFactor * scaledSize.x), yAxis = Vec2(-right.y, right.x) * scaledSize.y;
  // The offset puts the pivot at the particle's position, so the picture rotates around it.
  return {{xAxis, yAxis, -xAxis * pivot.x - yAxis * pivot.y},
          particle.color * Interpolate(colorOverLife, lifeFraction, Color())};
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
  // A range with equal ends becomes a single number, which Read turns back into two equal ends.
  return value.low == value.high ? ToJson(value.low) : Json{ToJson(value.low), ToJson(value.high)};
}

}  // namespace Engine
