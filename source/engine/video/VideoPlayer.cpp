#include "engine/video/VideoPlayer.h"

#include "engine/canvas/KeepAspect.h"
#include "engine/routines/Background.h"
#include "engine/video/FilmDecoder.h"

namespace Engine {
namespace {

// Seconds by which film and sound may differ before the film is corrected. The position of a sound is only
// known in coarse steps.
constexpr double kMostSecondsOutOfStep = 0.08;

}  // namespace

void VideoPlayer::OnStart() {
  if (playOnStart && state_ == State::Stopped) Play();
}

void VideoPlayer::Play() {
  Stop();
  state_ = State::Preparing;
  texture_.reset();
  if (Length() > 0) Request(0, nullptr);
}

void VideoPlayer::Play(VideoRef newClip) {
  clip = std::move(newClip);
  Play();
}

void VideoPlayer::Stop() {
  if (std::exchange(soundStarted_, false) && sound) sound->Stop();
  state_ = State::Stopped;
  time_ = 0;
  next_.reset();
}

void VideoPlayer::OnFrame() {
  if (state_ == State::Preparing) {
    Begin();
  } else if (state_ == State::Playing) {
    Advance();
  }
}

void VideoPlayer::Begin() {
  if (next_ && next_->Waiting()) return;
  if (!next_ || !ShowNextFrame()) return End();
  if (auto* shape = screen ? screen->Self().Get<KeepAspect>() : nullptr)
    shape->SetAspect(static_cast<float>(clip->width) / static_cast<float>(clip->height));
  state_ = State::Playing;
  KeepInStepWithSound();
  Started.Raise();
}

void VideoPlayer::Advance() {
  time_ += GameClock().realDelta;
  KeepInStepWithSound();
  if (time_ >= Length()) {
    time_ = Length();
    return End();
  }
  const bool isDue = next_ && !next_->Waiting() && next_->Result().index <= FrameDue();
  if (isDue && !ShowNextFrame()) End();
}

void VideoPlayer::KeepInStepWithSound() {
  if (!sound || time_ < soundDelay) return;
  if (!std::exchange(soundStarted_, true)) return sound->Play();
  const double heard = sound->Time();
  if (heard > 0 && std::abs(soundDelay + heard - time_) > kMostSecondsOutOfStep) time_ = soundDelay + heard;
}

int64_t VideoPlayer::FrameDue() const {
  return static_cast<int64_t>(time_ * clip->framesPerSecond);
}

// Decodes a frame in the background. The job returns the decoder together with the frame, so that two jobs
// can't use it at the same time.
void VideoPlayer::Request(int64_t index, std::shared_ptr<FilmDecoder> decoder) {
  next_ = Background::Run([index, decoder, file = clip->file] {
    Frame frame{index, decoder ? decoder : std::make_shared<FilmDecoder>(file)};
    Picture picture = frame.decoder->ReadFrame(index);
    if (picture.IsEmpty()) {
      ReportError("{}: the film breaks off at frame {}", file.string(), index);
    } else {
      frame.picture = std::make_shared<Picture>(std::move(picture));
    }
    return frame;
  });
}

bool VideoPlayer::ShowNextFrame() {
  const Frame frame = std::exchange(next_, nullptr)->Result();
  if (!frame.picture) return false;
  if (texture_) {
    texture_->Update(0, 0, std::move(*frame.picture));
  } else {
    texture_ = std::make_shared<Texture>(std::move(*frame.picture));
  }
  if (screen) screen->SetTexture(texture_);

  const int64_t following = std::max(frame.index, FrameDue()) + 1;
  if (following < std::llround(clip->length * clip->framesPerSecond)) Request(following, frame.decoder);
  return true;
}

void VideoPlayer::End() {
  state_ = State::Ended;
  next_.reset();
  Ended.Raise();
}

}  // namespace Engine
