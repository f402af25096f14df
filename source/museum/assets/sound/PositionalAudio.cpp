#include "museum/assets/sound/PositionalAudio.h"

#include "engine/space/Camera.h"
#include "game-bridge/RenovationGameApi.h"

namespace Vantorel::Museum {

using namespace Engine;
using RenovationGame::RenovationGameApi;

namespace {

// Radius around the centre of the screen without loss of volume; the screen's edges are at -1 and 1.
constexpr float kFullVolumeRadius = 1.2f;
constexpr double kFadeInSeconds = 0.5;

auto& SoundEffectsSetting() {
  return RenovationGameApi::Metagame().AudioSettings.SoundEffectsEnabled;
}

}  // namespace

void PositionalAudio::SetSource(AudioSource& source) {
  if (IsEnabled()) ResetVolumeAndPan();
  Source = source;
  UpdateVolumeAndPan();
}

void PositionalAudio::OnStart() {
  SoundEffectsSetting().Changed.Subscribe(*this, [this](auto&, bool) { StartOrStopSource(); });
  if (waitForTheGameToStart) StaySilentUntilGameStarts();
  if (InitialDelay > 0) FadeInAfterDelay();
}

void PositionalAudio::StaySilentUntilGameStarts() {
  isWaitingForGame_ = true;
  gameStart_ = RenovationGameApi::Metagame().GameLoadedAndIdle.Subscribe([this] {
    gameStart_.End();
    isWaitingForGame_ = false;
    StartOrStopSource();
  });
}

void PositionalAudio::FadeInAfterDelay() {
  Animate(*this, 0.f, 1.f, kFadeInSeconds, [this](float boost) { delayVolumeBoost_ = boost; })
      .Delay(InitialDelay)
      .Eased(Ease::QuadEaseInOut);
}

// An AudioSource stops when its node is deactivated, so it is started again after the node has been
// activated.
void PositionalAudio::OnFrame() {
  UpdateVolumeAndPan();
  const bool isAudible = IsAudible();
  if (std::exchange(wasAudible_, isAudible) != isAudible) sourceNeedsUpdate_ = true;
  if (std::exchange(sourceNeedsUpdate_, false)) StartOrStopSource();
}

void PositionalAudio::StartOrStopSource() {
  if (!Source) return;
  if (!SoundEffectsSetting().Value() || isWaitingForGame_ || !IsAudible()) return Source->Stop();
  if (!Source->IsPlaying()) Source->Play();
}

// Returns false for a looping sound with volume 0. It is stopped, because decoding dozens of inaudible
// sounds would take time.
bool PositionalAudio::IsAudible() const {
  return !Source || !Source->loop || Source->volume > 0;
}

void PositionalAudio::UpdateVolumeAndPan() {
  const Camera* camera = Camera::Main();
  const auto* place = dynamic_cast<const SpaceNode*>(&Self());
  if (!camera || !place || !Source) return;
  const Vec2 offset = (Vec2(camera->WorldToViewport(place->WorldPosition())) - 0.5f) * 2.f;
  const float distance = std::max(0.f, glm::length(offset) - kFullVolumeRadius);
  const float level = 1 - DistanceMultiplier * (distance + camera->size * ZoomMultiplier);
  Source->SetPan(offset.x * PanMultiplier);
  Source->SetVolume(delayVolumeBoost_ * std::clamp(level, 0.f, 1.f) * VolumeBoost);
}

void PositionalAudio::ResetVolumeAndPan() {
  if (!Source) return;
  Source->SetVolume(1);
  Source->SetPan(0);
}

void TimedPositionalAudio::Restart(float duration) {
  SetEnabled(true);
  endtime_ = GameClock().now + duration;
}

void TimedPositionalAudio::OnFrame() {
  if (GameClock().now > endtime_) return SetEnabled(false);
  PositionalAudio::OnFrame();
}

}  // namespace Vantorel::Museum
