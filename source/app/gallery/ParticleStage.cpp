#include "app/gallery/ParticleStage.h"

#include "app/gallery/Card.h"
#include "engine/files/Content.h"

namespace App {

using namespace Engine;

void ParticleStage::OnCreate() {
  for (const std::string& file : ListContent("templates/particles")) {
    const std::string preset = "particles/" + std::filesystem::path(file).stem().string(),
                      caption = ReadableNameOf(file);
    Card::Make(*design, *list, caption).button->onClick.Subscribe(*this, [this, preset] { Show(preset); });
    if (caption == first) Show(preset);
  }
}

void ParticleStage::Show(const std::string& presetName) {
  if (shown_) DestroyWhenFinished(*shown_);
  shown_ = Template::Load(presetName)->Copy<Particles>(Self());
}

// Stops the old particle effect, but deletes it only when its last particles are gone.
void ParticleStage::DestroyWhenFinished(Particles& particles) {
  particles.Stop();
  if (!particles.IsRunning()) return particles.Self().Destroy();
  particles.onFinished.Subscribe(particles, [&particles] { particles.Self().Destroy(); });
}

void ParticleStage::OnPress(const Pointer& pointer) {
  if (!DoParticlesFollowFinger()) return;
  OnDrag(pointer);
  shown_->Play();
}

void ParticleStage::OnDrag(const Pointer& pointer) {
  if (DoParticlesFollowFinger()) shown_->Self().SetScreenPosition(pointer.position);
}

// Effects that fill the screen, such as snow, don't follow the finger.
bool ParticleStage::DoParticlesFollowFinger() const {
  return shown_ && shown_->Self().Size().x < Self().Size().x / 2;
}

}  // namespace App
