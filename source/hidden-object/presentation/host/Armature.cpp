/*
 * Plays named clips on a figure and keeps at most one end callback, which belongs to the latest
 * call of Play.
 */
#include "hidden-object/presentation/host/Armature.h"

namespace HiddenObject {

using namespace Engine;

void Armature::OnCreate() {
  constexpr float kUnclipped = 1000;
  SubscribeToLayoutChanges();
  figure->SetClipping(Vec4(-kUnclipped, 0, -kUnclipped, -kUnclipped));
  // The field is emptied before the call, so a callback may call Play and store its own successor
  // there.
  player->onEnd.Subscribe(*this, [this](const std::string&) { CallIfSet(std::exchange(onEnd_, {})); });
}

void Armature::Play(const std::string& animation, float timeScale, Action onEnd) {
  const float fadeSeconds = playingAnimation_.empty() ? 0 : player->fade;
  playingAnimation_ = animation;
  onEnd_ = std::move(onEnd);
  player->Start(folder + "/" + animation, {.fade = fadeSeconds, .speed = timeScale});
}

void Armature::Stop() {
  playingAnimation_.clear();
  onEnd_ = {};
  player->Stop();
}

}  // namespace HiddenObject
