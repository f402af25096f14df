#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "engine/render/Sprite.h"

namespace Engine {

// Each particle gets a random value from this range. In templates, a range is one number or two, such as 5
// or [2, 8].
struct ParticleRange {
  float low = 0, high = 0;
};

struct ParticleBurst {
  float time = 0;  // seconds after the emission starts or, if it is a loop, after each repetition starts
  ParticleRange count{10, 10};
  FIELDS(time, count)
};

// The place and direction in which a new particle starts. Position and heading are relative to the emitter.
struct ParticleSpawn {
  Vec3 position, heading;
  float emitterRotation = 0;         // in degrees; added to the particle's own rotation
  bool isEmitterFacingLeft = false;  // if true, the sideways force is reversed
};

struct SimulatedParticle {
  Vec3 position, velocity;
  float xAcceleration, size;
  float age, lifetime;
  float rotation, rotationSpeed;  // in degrees, and in degrees per second
  // The rotation around the picture's vertical axis in degrees, and its speed in degrees per second. This
  // rotation makes the particle turn over like a falling leaf.
  float yAxisRotation, yAxisRotationSpeed;
  Color color;
};

struct ParticleAppearance {
  // Transforms the unit square to the place of the picture, relative to the particle's position.
  Affine unitSquareToPicture;
  Color color;
};

// Simulates particles, which are small pictures that appear, move and fade. Subclasses for canvases and for
// 3D space determine where particles start, and draw them.
class ParticleSimulation {
 public:
  using Range = ParticleRange;
  using Burst = ParticleBurst;

  // The properties of a new particle.
  SpriteRef sprite;
  Range size{20, 20};  // length of the longer side
  Range lifetime{1, 1};
  Range speed{100, 100};
  Range rotation, spin;       // in degrees, and in degrees per second
  std::vector<Color> colors;  // each particle gets a random one

  // The changes of a particle during its life. Each list contains evenly spaced values from the particle's
  // beginning to its end.
  std::vector<float> sizeOverLife;
  std::vector<Color> colorOverLife;
  float gravity = 0;    // downward acceleration in units per second squared
  Range sidewaysForce;  // acceleration along the x axis
  // Slows particles down. At 1, a particle loses about 60 % of its speed per second, and at 3 about 95 %.
  float drag = 0;
  Range tumble;  // how fast a particle turns over, like a falling leaf, in degrees per second

  // The next fields determine how many particles there are.
  float rate = 10;  // particles per second
  std::vector<Burst> bursts;
  float duration = 1;  // seconds of emission, or of one repetition of a loop
  bool loop = true;
  int maxCount = 500;

  bool additive = false;  // particles brighten what is behind them
  bool prewarm = false;   // a loop starts with as many particles as if it had been playing for a while

  // These functions don't affect the emitters on child nodes. PlayWithoutChildren continues after a pause,
  // and otherwise starts from the beginning. StopWithoutChildren emits no more particles but keeps the
  // existing ones, and RemoveParticlesIgnoringChildren removes them.
  void PlayWithoutChildren();
  void PauseWithoutChildren() { paused_ = true; }
  void StopWithoutChildren() { emitting_ = false; }
  void RemoveParticlesIgnoringChildren();

  // Emits some particles immediately, even if the emitter isn't playing.
  void Emit(int count);

  int Count() const { return static_cast<int>(particles_.size()); }
  bool IsRunningIgnoringChildren() const { return emitting_ || !particles_.empty(); }

 protected:
  using Spawn = ParticleSpawn;
  using Particle = SimulatedParticle;
  using Appearance = ParticleAppearance;

  ~ParticleSimulation() = default;

  virtual Spawn NextSpawn() const = 0;
  // Returns the transformation from the emitter to the space in which the particles move.
  virtual Mat4 EmitterTransform() const = 0;
  virtual void OnParticlesChanged() {}

  void Advance(float seconds);
  void EmitNow(const Spawn& spawn);
  const std::vector<Particle>& LiveParticles() const { return particles_; }
  Appearance AppearanceOf(const Particle& particle) const;

  // Returns a random number from 0 up to, but not including, 1.
  static float RandomFraction();
  static float RandomIn(const Range& range) { return Mix(range.low, range.high, RandomFraction()); }
  // Returns the direction at an angle, which is counted counterclockwise from the right.
  static Vec2 DirectionAt(float degrees);

  bool paused_ = false, isFinishPending_ = false;

 private:
  void UpdateEmitterTransform();
  void Start();
  void Step(float seconds);
  void Move(Particle& particle, float seconds) const;
  void EmitDuring(float frameSeconds);
  struct TimeSlice;
  void EmitAtConstantRate(const TimeSlice& partOfFrame);
  void EmitBursts(const TimeSlice& partOfFrame);
  void AddParticle(const Spawn& spawn, float secondsAgo, float frameSeconds);

  // If a cycle of the emission ends within a frame, the frame is processed in two or more parts.
  struct TimeSlice {
    float seconds;
    float secondsLeftAtStart, secondsLeftAtEnd;  // until the end of the frame
    float frameSeconds;                          // the duration of the whole frame
  };

  std::vector<Particle> particles_;
  Mat4 emitterTransform_{1}, lastEmitterTransform_{1};  // of the emitter, in this frame and in the last one
  float scale_ = 1;
  float secondsInCycle_ = 0, particlesDue_ = 0;
  bool emitting_ = false, isStarting_ = false;
};

template <>
struct JsonCodec<ParticleSimulation::Range> {
  static void Read(JsonReader& reader, const Json& json, ParticleSimulation::Range& value);
  static Json Write(const ParticleSimulation::Range& value);
};

}  // namespace Engine
