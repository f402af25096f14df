#include "engine/motion/ClipPlayer.h"

#include "engine/scene/World.h"

namespace Engine {

void ClipPlayer::OnCreate() {
  mixer_.onClipEndOrRepetition = [this] { OnCycleEnd(); };
}

void ClipPlayer::OnEnable() {
  if (!autoPlay.empty()) Play(autoPlay);
}

void ClipPlayer::Start(const std::string& clip, const ClipMixer::Options& options) {
  queue_.clear();
  current_ = clip;
  mixer_.resetsUnanimatedProperties = returnsToRest;
  mixer_.Play(Clip::Load(clip), options);
}

void ClipPlayer::Queue(const std::string& clip) {
  if (IsPlaying()) {
    queue_.push_back(clip);
  } else {
    Play(clip);
  }
}

void ClipPlayer::Stop() {
  queue_.clear();
  mixer_.Stop();
}

void ClipPlayer::OnAnimate() {
  mixer_.speed = speed;
  mixer_.Step(Self().GetWorld().clock.delta);
}

// If a clip is queued, it starts at the end of the current clip or, for a loop, of the current repetition.
void ClipPlayer::OnCycleEnd() {
  if (IsPlaying() && queue_.empty()) return;
  const std::string ended = current_;
  if (!queue_.empty()) {
    current_ = queue_.front();
    queue_.pop_front();
    mixer_.Play(Clip::Load(current_), {.fade = fade});
  }
  onEnd.Raise(ended);
}

}  // namespace Engine
