/*
 * Plays a film by keeping one frame requested ahead of the clock. OnFrame shows that frame when it
 * is due, and ShowNextFrame then requests the following one with the same decoder. Play only
 * prepares: the state becomes Playing in a later OnFrame, once the first frame is decoded.
 */
#include "engine/video/VideoPlayer.h"

#include "engine/canvas/KeepAspect.h"
#include "engine/routines/Background.h"
#include "engine/video/FilmDecoder.h"

namespace Engine {
namespace {

// Seconds by which film and sound may differ before the film is corrected. The position of a sound is only
// known in coarse steps.
constexpr double kMaxSecondsOutOfSync = 0.08;

}  // namespace

void VideoPlayer::OnStart() {
  if (playOnStart && state_ == State::Stopped) Play();
}

void VideoPlayer::Play() {
  Stop();
  state_ = State::Preparing;
  texture_.reset();
  // Without a playable film nothing is requested, and StartWhenReady raises Ended in the next
  // OnFrame.
  if (Length() > 0) RequestFrame(0, nullptr);
}

void VideoPlayer::Play(VideoRef newClip) {
  clip = std::move(newClip);
  Play();
}

void VideoPlayer::Stop() {
  if (std::exchange(soundStarted_, false) && sound) sound->Stop();
  state_ = State::Stopped;
  time_ = 0;
  nextFrame_.reset();
}

void VideoPlayer::OnFrame() {
  if (state_ == State::Preparing) {
    StartWhenReady();
  } else if (state_ == State::Playing) {
    AdvanceByFrameTime();
  }
}

void VideoPlayer::StartWhenReady() {
  if (nextFrame_ && nextFrame_->Waiting()) return;
  if (!nextFrame_ || !ShowNextFrame()) return Finish();
  if (auto* aspect = screen ? screen->Self().Get<KeepAspect>() : nullptr)
    aspect->SetAspect(static_cast<float>(clip->width) / static_cast<float>(clip->height));
  state_ = State::Playing;
  SyncWithSound();
  Started.Raise();
}

void VideoPlayer::AdvanceByFrameTime() {
  time_ += GameClock().realDelta;
  SyncWithSound();
  if (time_ >= Length()) {
    time_ = Length();
    return Finish();
  }
  const bool isDue = nextFrame_ && !nextFrame_->Waiting() && nextFrame_->Result().index <= IndexOfDueFrame();
  if (isDue && !ShowNextFrame()) Finish();
}

void VideoPlayer::SyncWithSound() {
  if (!sound || time_ < soundDelay) return;
  if (!std::exchange(soundStarted_, true)) return sound->Play();
  const double soundTime = sound->Time();
  // The sound leads. With a delay of 1 second, a sound at 2.0 and a film at 3.1, the difference of
  // 0.1 is too large, and the film goes back to 3.0. A sound that still reports 0 is ignored.
  if (soundTime > 0 && std::abs(soundDelay + soundTime - time_) > kMaxSecondsOutOfSync)
    time_ = soundDelay + soundTime;
}

int64_t VideoPlayer::IndexOfDueFrame() const {
  return static_cast<int64_t>(time_ * clip->framesPerSecond);
}

// Decodes a frame in the background. The job returns the decoder together with the frame, so that two jobs
// can't use it at the same time.
void VideoPlayer::RequestFrame(int64_t index, std::shared_ptr<FilmDecoder> decoder) {
  nextFrame_ = Background::Run([index, decoder, file = clip->file] {
    const bool isFirstFrame = decoder == nullptr;
    Frame frame{index, isFirstFrame ? std::make_shared<FilmDecoder>(file) : decoder};
    Picture picture = frame.decoder->ReadFrame(index);
    if (picture.IsEmpty()) {
      ReportError("{}: the film is damaged at frame {}", file.string(), index);
    } else {
      frame.picture = std::make_shared<Picture>(std::move(picture));
    }
    return frame;
  });
}

bool VideoPlayer::ShowNextFrame() {
  // The request is taken out first, because RequestFrame below stores the next one in the same
  // field.
  const Frame frame = std::exchange(nextFrame_, nullptr)->Result();
  if (!frame.picture) return false;
  if (texture_) {
    texture_->Update(0, 0, std::move(*frame.picture));
  } else {
    texture_ = std::make_shared<Texture>(std::move(*frame.picture));
  }
  if (screen) screen->SetTexture(texture_);

  // Frames that are already late are skipped: if frame 10 is shown after 0.5 seconds at 25 per
  // second, frame 12 is due and 13 is requested.
  const int64_t followingFrame = std::max(frame.index, IndexOfDueFrame()) + 1;
  // The length was computed by dividing by the frame rate, so the product is rounded: cutting it
  // off could lose the last frame.
  const int64_t frameCount = std::llround(clip->length * clip->framesPerSecond);
  if (followingFrame < frameCount) RequestFrame(followingFrame, frame.decoder);
  return true;
}

void VideoPlayer::Finish() {
  state_ = State::Ended;
  nextFrame_.reset();
  Ended.Raise();
}

}  // namespace Engine
