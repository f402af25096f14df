#pragma once

#include "engine/canvas/Particles.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"

namespace App {

// Shows the particle effects in content/templates/particles, one at a time. Small effects are played at the
// position of the finger.
class ParticleStage : public Engine::Widget, public Engine::PressListener, public Engine::DragListener {
 public:
  Engine::Ref<Engine::RectNode> list;  // the list with a button for each effect
  std::shared_ptr<const Engine::Template> design;
  std::string first;
  FIELDS(list, design, first)

 private:
  void OnCreate() override;
  void OnPress(const Engine::Pointer& pointer) override;
  void OnDrag(const Engine::Pointer& pointer) override;

  void Show(const std::string& presetName);
  void DestroyWhenFinished(Engine::Particles& particles);
  bool DoParticlesFollowFinger() const;

  Engine::Ref<Engine::Particles> shown_;
};

}  // namespace App
