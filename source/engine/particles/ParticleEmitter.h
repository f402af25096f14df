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
  void Play() { ForEachEmitter(Base::Self(), &ParticleSimulation::PlayWithoutChildren); }
  void Pause() { ForEachEmitter(Base::Self(), &ParticleSimulation::PauseWithoutChildren); }
  void Stop() { ForEachEmitter(Base::Self(), &ParticleSimulation::StopWithoutChildren); }
  void Clear() { ForEachEmitter(Base::Self(), &ParticleSimulation::RemoveParticlesIgnoringChildren); }
  METHODS(Play, Pause, Stop, Clear)

  // Returns whether any emitter on this node or below it still emits or has visible particles.
  bool IsRunning() const { return IsAnyRunning(Base::Self()); }

 private:
  void OnEnable() override {
    Base::OnEnable();
    if (autoPlay) PlayWithoutChildren();
  }

  void OnDisable() override {
    Base::OnDisable();
    StopWithoutChildren();
    RemoveParticlesIgnoringChildren();
    isFinishPending_ = false;
  }

  // Uses OnLateFrame, because by then the objects that carry the emitter have moved.
  void OnLateFrame() override {
    if (paused_) return;
    Advance(static_cast<float>(GameClock().delta));
    if (!isFinishPending_ || IsRunning()) return;
    isFinishPending_ = false;
    onFinished.Raise();
  }

  static void ForEachEmitter(const Node& node, void (ParticleSimulation::*action)()) {
    if (auto* emitter = node.Get<ParticleEmitter>()) (emitter->*action)();
    for (const Node* child : node.Children()) ForEachEmitter(*child, action);
  }

  static bool IsAnyRunning(const Node& node) {
    const auto* emitter = node.IsActive() ? node.Get<ParticleEmitter>() : nullptr;
    if (emitter && emitter->IsRunningIgnoringChildren()) return true;
    return std::ranges::any_of(node.Children(), [](const Node* child) { return IsAnyRunning(*child); });
  }
};

}  // namespace Engine
