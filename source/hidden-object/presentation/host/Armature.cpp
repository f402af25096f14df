#include "hidden-object/presentation/host/Armature.h"

namespace HiddenObject {

using namespace Engine;

void Armature::OnCreate() {
  constexpr float kReach = 1000;
  SubscribeToLayout();
  figure->SetClipping(Vec4(-kReach, 0, -kReach, -kReach));
  player->onEnd.Subscribe(*this, [this](const std::string&) { CallIfSet(std::exchange(then_, {})); });
}

void Armature::Play(const std::string& animation, float timeScale, Action then) {
  const float fade = playing_.empty() ? 0 : player->fade;
  playing_ = animation;
  then_ = std::move(then);
  player->Start(folder + "/" + animation, {.fade = fade, .speed = timeScale});
}

void Armature::Stop() {
  playing_.clear();
  then_ = {};
  player->Stop();
}

}  // namespace HiddenObject
