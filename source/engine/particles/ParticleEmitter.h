#pragma once

#include "engine/particles/ParticleSimulation.h"
#include "engine/scene/World.h"

namespace Engine {

// Makes a component of a particle simulation. `Base` is the kind of component that shows it.
template <class Base>
class ParticleEmitter : public Base, public ParticleSimulation {
 public:
  bool autoPlay = true;  // plays whenever it is shown
  // Raised when the last particle has gone, here and in all emitters below.
  Event<> onFinished;
  FIELDS_OF(Base, sprite, size, lifetime, speed, rotation, spin, colors, sizeOverLife, colorOverLife, gravity,
            sidewaysForce, drag, tumble, rate, bursts, duration, loop, maxCount, additive, prewarm, autoPlay,
            onFinished)

  // These steer all emitters at and below this node.
  void Play() { ForAll(Base::Self(), &ParticleSimulation::PlayAlone); }
  void Pause() { ForAll(Base::Self(), &ParticleSimulation::PauseAlone); }
  void Stop() { ForAll(Base::Self(), &ParticleSimulation::StopAlone); }
  void Clear() { ForAll(Base::Self(), &ParticleSimulation::ClearAlone); }
  METHODS(Play, Pause, Stop, Clear)

  // Whether it still emits or has living particles, here or below.
  bool IsRunning() const { return AnyRuns(Base::Self()); }

 private:
  void OnEnable() override {
    Base::OnEnable();
    if (autoPlay) PlayAlone();
  }

  void OnDisable() override {
    Base::OnDisable();
    StopAlone();
    ClearAlone();
    awaitsEnd_ = false;
  }

  // Late, when everything has moved that the emitter may hang on.
  void OnLateFrame() override {
    if (paused_) return;
    Advance(static_cast<float>(GameClock().delta));
    if (!awaitsEnd_ || IsRunning()) return;
    awaitsEnd_ = false;
    onFinished.Raise();
  }

  static void ForAll(const Node& node, void (ParticleSimulation::*action)()) {
    if (auto* emitter = node.Get<ParticleEmitter>()) (emitter->*action)();
    for (const Node* child : node.Children()) ForAll(*child, action);
  }

  static bool AnyRuns(const Node& node) {
    const auto* emitter = node.IsActive() ? node.Get<ParticleEmitter>() : nullptr;
    if (emitter && emitter->IsRunningAlone()) return true;
    return std::ranges::any_of(node.Children(), [](const Node* child) { return AnyRuns(*child); });
  }
};

}  // namespace Engine
