#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "engine/render/Sprite.h"

namespace Engine {

// How many small pictures are born, move and fade, on a canvas or in space. A subclass says where they come
// from, and shows them.
class ParticleSimulation {
 public:
  // What each particle draws for itself from between two ends: in templates 5, or [2, 8].
  struct Range {
    float low = 0, high = 0;
  };
  struct Burst {
    float time = 0;  // since the start, or since the last turn of a loop
    Range count{10, 10};
    FIELDS(time, count)
  };

  // How a particle is born.
  SpriteRef sprite;
  Range size{20, 20};  // of its longer side
  Range lifetime{1, 1};
  Range speed{100, 100};
  Range rotation, spin;       // degrees, and degrees a second
  std::vector<Color> colors;  // each takes one of them

  // How it lives: values from its birth to its end, evenly spaced, and what moves it.
  std::vector<float> sizeOverLife;
  std::vector<Color> colorOverLife;
  float gravity = 0;    // units a second, every second
  Range sidewaysForce;  // the same along x
  float drag = 0;       // the share of its speed that it loses in a second, roughly
  Range tumble;         // degrees a second by which it turns over, like a falling leaf

  // How many there are.
  float rate = 10;  // a second
  std::vector<Burst> bursts;
  float duration = 1;  // for which it emits; endless in a loop
  bool loop = true;
  int maxCount = 500;

  bool additive = false;  // adds light to what is behind
  bool prewarm = false;   // looks from the start as if it had been going on for long

  // Playing goes on after a pause, and else begins anew; stopping lets the living particles go their way,
  // clearing does not.
  void PlayAlone();
  void PauseAlone() { paused_ = true; }
  void StopAlone() { emitting_ = false; }
  void ClearAlone();

  // So many more at once, whether it plays or not.
  void Emit(int count);

  int Count() const { return static_cast<int>(particles_.size()); }
  bool IsRunningAlone() const { return emitting_ || !particles_.empty(); }

 protected:
  // Place and heading count in the emitter's own units.
  struct Birth {
    Vec3 position, heading;
    float turn = 0;      // degrees added to its rotation
    float sideways = 1;  // multiplies its sideways force
  };
  struct Particle {
    Vec3 position, velocity;
    float sidewaysForce, size;
    float age, lifetime;
    float rotation, spin, turnover, tumble;
    Color color;
  };
  struct Look {
    Affine shape;  // from its picture, 0..1 both ways, to where that lies about the particle's position
    Color color;
  };

  ~ParticleSimulation() = default;

  virtual Birth NextBirth() const = 0;
  // From the emitter to where the particles live.
  virtual Mat4 EmitterPlace() const = 0;
  virtual void OnParticlesChanged() {}

  void Advance(float seconds);
  void EmitOnce(const Birth& birth);
  const std::vector<Particle>& Living() const { return particles_; }
  Look LookOf(const Particle& particle) const;

  // From 0 up to, but not including, 1.
  static float Chance();
  static float Between(const Range& range) { return Mix(range.low, range.high, Chance()); }
  // From the right by way of the top.
  static Vec2 Towards(float degrees);

  bool paused_ = false, awaitsEnd_ = false;

 private:
  void FollowEmitter();
  void Start();
  void Step(float seconds);
  void Move(Particle& particle, float seconds) const;
  void EmitFor(float seconds);
  void EmitOne(const Birth& birth, float secondsAgo, float frameSeconds);

  std::vector<Particle> particles_;
  Mat4 place_{1}, lastPlace_{1};  // of the emitter, now and a frame ago
  float scale_ = 1;
  float time_ = 0, due_ = 0;
  bool emitting_ = false, starts_ = false;
};

template <>
struct JsonCodec<ParticleSimulation::Range> {
  static void Read(JsonReader& reader, const Json& json, ParticleSimulation::Range& value);
  static Json Write(const ParticleSimulation::Range& value);
};

}  // namespace Engine
