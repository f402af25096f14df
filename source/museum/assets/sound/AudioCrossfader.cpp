/*
 * Plays music on two channels: the active one has the current piece, and the passive one carries
 * the previous piece while it fades out. Play, PlayInstant, Pause and Resume go through Fade,
 * which replaces a running fade, moves both volumes together and stops the passive channel at the
 * end. Play recognizes an unfinished crossfade by a passive channel that is still playing.
 */
#include "museum/assets/sound/AudioCrossfader.h"

#include "museum/assets/sound/AudioHelpers.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kMinFadeSeconds = 0.001f;
constexpr double kMinSecondsToResume = 0.1;

}  // namespace

void AudioCrossfader::Setup() {
  for (auto* channel : {&activeChannel_, &passiveChannel_}) {
    *channel = AudioHelpers::CreateOptimizedAudioSource(Self());
    (*channel)->group = SoundGroup::Music;
  }
  passiveChannel_->SetVolume(0);
}

void AudioCrossfader::OnFrame() {
  const double now = GameClock().now;
  // With the default of 2, the event comes 2 seconds before the end and is then blocked for 4, so
  // it isn't raised in each frame up to the end.
  if (now - lastTrackEndTrigger_ < 2 * triggerTrackNearEndEvent) return;
  if (TimeUntilEndOfCurrentTrack() > triggerTrackNearEndEvent) return;
  lastTrackEndTrigger_ = now;
  TrackApproachingEnd.Raise();
}

void AudioCrossfader::Play(SoundRef clip, float crossfadeSeconds) {
  if (crossfadeSeconds <= kMinFadeSeconds || !activeChannel_->IsPlaying())
    return PlayInstant(std::move(clip));
  // During a crossfade, the channels aren't swapped: the new piece replaces the one that was fading in.
  if (!passiveChannel_->IsPlaying()) std::swap(activeChannel_, passiveChannel_);
  Fade(0, MaxVolume, crossfadeSeconds);
  activeChannel_->Play(std::move(clip));
}

void AudioCrossfader::PlayInstant(SoundRef clip) {
  Fade(MaxVolume, MaxVolume, 0);
  activeChannel_->Play(std::move(clip));
}

void AudioCrossfader::Pause(float fadeOutSeconds) {
  Fade(activeChannel_->volume, 0, fadeOutSeconds, /*pauseAtEnd=*/true);
}

void AudioCrossfader::Resume(float fadeInSeconds) {
  Fade(0, MaxVolume, fadeInSeconds);
  // A piece still fading out for a pause needs no restart; the new fade has already cancelled the
  // pause.
  if (activeChannel_->IsPlaying()) return;
  activeChannel_->Time() < kMinSecondsToResume ? activeChannel_->Play() : activeChannel_->Resume();
}

void AudioCrossfader::UnloadClips() {
  for (const auto& channel : {activeChannel_, passiveChannel_}) {
    // Stop comes first, because TimeUntilEndOfCurrentTrack reads the length of the clip while the
    // active channel plays.
    channel->Stop();
    channel->clip.reset();
  }
}

bool AudioCrossfader::CanResume() const {
  if (activeChannel_->IsPlaying()) return pausing_;
  return activeChannel_->Time() > kMinSecondsToResume;
}

float AudioCrossfader::TimeUntilEndOfCurrentTrack() const {
  if (!activeChannel_->IsPlaying()) return std::numeric_limits<float>::infinity();
  return static_cast<float>(activeChannel_->clip->length - activeChannel_->Time());
}

void AudioCrossfader::Fade(float startVolume, float endVolume, float seconds, bool pauseAtEnd) {
  constexpr float kSilent = 0;
  // The old fade must end here, or it would go on setting volumes and could pause the channel
  // later.
  fade_.Kill();
  pausing_ = pauseAtEnd;
  const auto setVolumes = [this](Vec2 volumes) {
    const float activeVolume = volumes.x, passiveVolume = volumes.y;
    activeChannel_->SetVolume(activeVolume);
    passiveChannel_->SetVolume(passiveVolume);
  };
  const Vec2 startVolumes(startVolume, passiveChannel_->volume), endVolumes(endVolume, kSilent);
  // Captures copies, because it may run long after Fade has returned.
  const auto finish = [=, this] {
    setVolumes(endVolumes);
    passiveChannel_->Stop();
    if (pauseAtEnd) activeChannel_->Pause();
  };
  if (seconds < kMinFadeSeconds) return finish();
  fade_ =
      Animate(*this, startVolumes, endVolumes, seconds, setVolumes).Eased(Ease::QuadEaseInOut).OnEnd(finish);
}

}  // namespace Vantorel::Museum
