#pragma once

#include "engine/particles/ParticleSimulation.h"
#include "engine/scene/World.h"

namespace Engine {

// Turns a particle simulation into a component. `Base` is the class of components that draws it, on a canvas
// or in 3D space.
template <class Base>
class ParticleEmitter : public Base, public ParticleSimulation {
 public:
  bool autoPlay = true;  // starts whenever the component becomes active
  // Raised when the last particle of this emitter and of all emitters below it has disappeared.
  Event<> onFinished;
  FIELDS_OF(Base, sprite, size, lifetime, speed, rotation, spin, colors, sizeOverLife, colorOverLife, gravity,
            sidewaysForce, drag, tumble, rate, bursts, duration, loop, maxCount, additive, prewarm, autoPlay,
            onFinished)

  // These functions control all emitters on this node and below it.
  void Play() { ForAll(Base::Self(), &ParticleSimulation::PlayAlone); }
  void Pause() { ForAll(Base::Self(), &ParticleSimulation::PauseAlone); }
  void Stop() { ForAll(Base::Self(), &ParticleSimulation::StopAlone); }
  void Clear() { ForAll(Base::Self(), &ParticleSimulation::ClearAlone); }
  METHODS(Play, Pause, Stop, Clear)

  // Returns whether any emitter on this node or below it still emits or has visible particles.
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

  // Uses OnLateFrame, because by then the objects that carry the emitter have moved.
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
