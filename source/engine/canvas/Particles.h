#pragma once

#include <vector>

#include "engine/canvas/Graphic.h"
#include "engine/render/Sprite.h"

namespace Engine {

// Many small moving pictures, drawn together at this node's place among its siblings. Lengths are in units of
// the canvas, angles in degrees from the right by way of the top.
class Particles : public Graphic {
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
  enum class Shape { Point, Circle, Ring, Box, Line };
  enum class Space {
    Emitter,  // particles go along when the node moves
    Screen,   // they stay where they were left, as a trail
  };

  Particles() { tapTarget = false; }

  // How a particle is born.
  SpriteRef sprite;
  Range size{20, 20};  // of its longer side
  Range lifetime{1, 1};
  Range speed{100, 100};
  Range direction{0, 360};    // on a circle or ring 0 is outwards
  Range rotation, spin;       // degrees, and degrees a second
  std::vector<Color> colors;  // each takes one of them

  // How it lives: values from its birth to its end, evenly spaced, and what moves it.
  std::vector<float> sizeOverLife;
  std::vector<Color> colorOverLife;
  float gravity = 0;    // units a second, every second
  Range sidewaysForce;  // the same to the right
  float drag = 0;       // the share of its speed that it loses in a second, roughly
  Range tumble;         // degrees a second by which it turns over, like a falling leaf

  // Where particles come from, and how many.
  Shape shape = Shape::Point;
  float radius = 50, arc = 360;
  Vec2 boxSize{100, 100};  // a line has only the width
  Vec2 shapePosition{0, 0};
  float shapeRotation = 0;
  float rate = 10;  // a second
  std::vector<Burst> bursts;
  float duration = 1;  // for which it emits; endless in a loop
  bool loop = true;
  int maxCount = 500;

  Space space = Space::Emitter;
  bool additive = false;  // adds light to what is behind
  bool prewarm = false;   // looks from the start as if it had been going on for long
  bool autoPlay = true;   // plays whenever it is shown

  // Raised when the last particle has gone, here and in all emitters below.
  Event<> onFinished;

  FIELDS_OF(Graphic, sprite, size, lifetime, speed, direction, rotation, spin, colors, sizeOverLife,
            colorOverLife, gravity, sidewaysForce, drag, tumble, shape, radius, arc, boxSize, shapePosition,
            shapeRotation, rate, bursts, duration, loop, maxCount, space, additive, prewarm, autoPlay,
            onFinished)

  // These steer all emitters at and below this node, or this one alone. Playing goes on after a pause, and
  // else begins anew; stopping lets the living particles go their way, clearing does not.
  void Play() { ForAll(&Particles::PlayAlone); }
  void Pause() { ForAll(&Particles::PauseAlone); }
  void Stop() { ForAll(&Particles::StopAlone); }
  void Clear() { ForAll(&Particles::ClearAlone); }
  METHODS(Play, Pause, Stop, Clear)
  void PlayAlone();
  void PauseAlone() { paused_ = true; }
  void StopAlone() { emitting_ = false; }
  void ClearAlone();

  // So many more at once, whether it plays or not.
  void Emit(int count);

  int Count() const { return static_cast<int>(particles_.size()); }
  // Whether it still emits or has living particles, here or below.
  bool IsRunning() const;

 private:
  struct Particle {
    Vec2 position, velocity;
    float sidewaysForce, size;
    float age, lifetime;
    float rotation, spin, turnover, tumble;
    Color color;
  };

  void OnEnable() override;
  void OnDisable() override;
  void OnLateFrame() override;
  void BuildQuads(QuadList& quads) override;
  const Texture* GetTexture() const override;

  void ForAll(void (Particles::*action)());
  void Prepare();
  void Start();
  void Step(float seconds);
  void Move(Particle& particle, float seconds) const;
  void EmitFor(float seconds);
  void EmitOne(float secondsAgo, float frameSeconds);
  Vec2 PlaceInShape(float& heading) const;

  std::vector<Particle> particles_;
  Affine place_, lastPlace_;  // from this rectangle to where the particles live, now and a frame ago
  float scale_ = 1;
  float time_ = 0, due_ = 0;
  bool emitting_ = false, paused_ = false, starts_ = false, awaitsEnd_ = false;
};
ENUM_NAMES(Particles::Shape, Point, Circle, Ring, Box, Line)
ENUM_NAMES(Particles::Space, Emitter, Screen)

template <>
struct JsonCodec<Particles::Range> {
  static void Read(JsonReader& reader, const Json& json, Particles::Range& value);
  static Json Write(const Particles::Range& value);
};

}  // namespace Engine
