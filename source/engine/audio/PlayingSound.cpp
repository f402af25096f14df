/*
 * Plays one clip through an OpenAL source, in one of two ways. A short clip is attached as a
 * single shared buffer, which OpenAL repeats by itself. A longer one is streamed: RefillBuffers
 * takes back played buffers, fills them from the decoder and queues them again. The position is
 * framesPlayed_, which counts the frames of buffers already taken back, plus the offset of the
 * source. This sum lets a sound continue after DisconnectFromDevice and ConnectToDevice.
 */
#include "engine/audio/PlayingSound.h"

#include <AL/al.h>
#include <AL/alext.h>

#include <numbers>

namespace Engine {
namespace {

constexpr size_t kFramesPerBuffer = 11025;  // a quarter of a second at 44100 Hz
// Two channels with 2 bytes per sample.
constexpr int kBytesPerFrame = 4;
// Sounds up to this length, such as the footsteps of a crowd, are decoded as a whole and cached.
constexpr double kMaxCachedSeconds = 2;
// Smaller changes of volume or pan are ignored, because each change wakes up the sound device. Otherwise,
// sounds that follow a character would do that in every frame.
constexpr float kMinAudibleChange = 0.01f;

int GetSourceValue(unsigned source, ALenum property) {
  int value = 0;
  alGetSourcei(source, property, &value);
  return value;
}

}  // namespace

struct PlayingSound::CachedSamples {
  explicit CachedSamples(const std::filesystem::path& file) {
    SoundDecoder decoder(file);
    sampleRate = decoder.SampleRate();
    // A frame has two samples, so half a second at 44100 Hz needs 22050 frames and 44100 samples.
    // Rounding keeps the last frame if the product lies slightly below a whole number.
    std::vector<int16_t> samples(2 * static_cast<size_t>(std::llround(decoder.Length() * sampleRate)));
    const size_t bytes = decoder.Read(samples, /*loop=*/false) * sizeof(int16_t);
    alGenBuffers(1, &buffer);
    alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), static_cast<int>(bytes), sampleRate);
  }
  ~CachedSamples() { alDeleteBuffers(1, &buffer); }
  CachedSamples(const CachedSamples&) = delete;
  CachedSamples& operator=(const CachedSamples&) = delete;

  // Returns the samples of a file, which all playing sounds of this file share. Only RefillBuffers may call
  // this, because `playing` has no lock.
  static std::shared_ptr<const CachedSamples> Of(const std::filesystem::path& file) {
    // Weak pointers let the buffer be deleted with the last sound that uses it. A later request
    // then decodes the file again.
    static std::map<std::filesystem::path, std::weak_ptr<const CachedSamples>> playing;
    auto samples = playing[file].lock();
    if (!samples) {
      samples = std::make_shared<const CachedSamples>(file);
      playing[file] = samples;
    }
    return samples;
  }

  unsigned buffer = 0;
  int sampleRate = 0;
};

PlayingSound::PlayingSound(SoundRef clip, SoundGroup group) : clip_(std::move(clip)), group_(group) {
  ConnectToDevice();
}

PlayingSound::~PlayingSound() {
  DisconnectFromDevice();
}

void PlayingSound::ConnectToDevice() {
  const std::lock_guard lock(mutex_);
  if (HasEnded()) return;
  alGenSources(1, &source_);
  const bool areTooManyPlaying = source_ == 0;
  if (areTooManyPlaying) {
    state_ = State::Ended;
    return;
  }
  alGenBuffers(kBufferCount, buffers_.data());
  // All buffers start out free, so the first refill can fill the whole queue.
  freeBuffers_.assign(buffers_.begin(), buffers_.end());
  ApplySettings();
}

void PlayingSound::DisconnectFromDevice() {
  const std::lock_guard lock(mutex_);
  if (!source_) return;
  // This must be read before the source is deleted. With 22050 frames taken back and an offset of
  // 5000, the sound continues at frame 27050.
  framesPlayed_ += GetSourceValue(source_, AL_SAMPLE_OFFSET);
  alDeleteSources(1, &source_);
  alDeleteBuffers(kBufferCount, buffers_.data());
  source_ = 0;
  // Released after the source, because OpenAL doesn't delete a buffer that is attached to one.
  cachedSamples_.reset();
  if (HasEnded()) decoder_.reset();
  // The decoder has read ahead of what was heard, so it goes back to the heard position.
  if (decoder_) decoder_->Seek(framesPlayed_);
}

void PlayingSound::SetVolume(float volume) {
  const std::lock_guard lock(mutex_);
  // The limit is relative to the new volume: from 0.5, a change to 0.504 is ignored, but 0.51 is
  // applied. At 0 the limit is 0, so silence is never skipped. Small steps add up, because volume_
  // keeps the last applied value.
  if (std::abs(volume - volume_) <= kMinAudibleChange * volume) return;
  volume_ = volume;
  ApplySettings();
}

void PlayingSound::ApplyGroupVolume(float groupVolume) {
  const std::lock_guard lock(mutex_);
  if (std::exchange(groupVolume_, groupVolume) != groupVolume) ApplySettings();
}

void PlayingSound::SetPitch(float pitch) {
  const std::lock_guard lock(mutex_);
  if (std::exchange(pitch_, pitch) != pitch) ApplySettings();
}

void PlayingSound::SetPan(float pan) {
  const std::lock_guard lock(mutex_);
  if (std::abs(pan - pan_) <= kMinAudibleChange) return;
  pan_ = pan;
  ApplySettings();
}

// The left and right channels are heard from 30 degrees to the left and right. Panning to the right moves the
// left channel towards the right one, and panning to the left does the opposite.
void PlayingSound::ApplySettings() {
  // The caller must hold mutex_. Without a source the values are only stored, and ConnectToDevice
  // applies them later.
  if (!source_) return;
  constexpr float k30Degrees = std::numbers::pi_v<float> / 6;
  // Positive angles are to the left. A pan of 0.5 puts the left channel at 0 degrees and leaves
  // the right one at -30; a pan of 1 puts both at -30.
  const float leftAngle = k30Degrees * (1 - 2 * std::max(pan_, 0.f));
  const float rightAngle = -k30Degrees * (1 + 2 * std::min(pan_, 0.f));
  const std::array<float, 2> angles{leftAngle, rightAngle};
  alSourcef(source_, AL_GAIN, volume_ * groupVolume_);
  alSourcef(source_, AL_PITCH, pitch_);
  alSourcefv(source_, AL_STEREO_ANGLES, angles.data());
}

void PlayingSound::Pause() {
  const std::lock_guard lock(mutex_);
  if (state_ != State::Playing) return;
  state_ = State::Paused;
  alSourcePause(source_);
}

void PlayingSound::Resume() {
  const std::lock_guard lock(mutex_);
  if (state_ == State::Paused)
    state_ = State::Playing;  // the next call of RefillBuffers continues the playback
}

void PlayingSound::Stop() {
  const std::lock_guard lock(mutex_);
  // No method leaves this state, so a stopped sound can't be resumed.
  state_ = State::Ended;
  if (source_) alSourceStop(source_);
}

double PlayingSound::Time() const {
  const std::lock_guard lock(mutex_);
  if (!sampleRate_ || HasEnded()) return 0;
  const auto frames = static_cast<double>(framesPlayed_ + GetSourceValue(source_, AL_SAMPLE_OFFSET));
  // framesPlayed_ keeps growing in a loop: after 25 seconds of a 10-second clip, the result is 5.
  return std::fmod(frames / sampleRate_, clip_->length);
}

void PlayingSound::RefillBuffers() {
  if (clip_->length <= kMaxCachedSeconds) return PlayCachedSamples();
  if (!decoder_) OpenDecoder();
  ReclaimPlayedBuffers();
  // A buffer leaves the free list only once it is queued. Starting within the loop makes the sound
  // audible before the remaining buffers are decoded.
  while (!freeBuffers_.empty() && FillAndQueue(freeBuffers_.back())) {
    freeBuffers_.pop_back();
    StartOrResumeSource();
  }
  StartOrResumeSource();
  // If all buffers are free, everything queued has been played and the decoder had nothing more.
  if (freeBuffers_.size() == kBufferCount) state_ = State::Ended;
}

void PlayingSound::AttachCachedSamples() {
  // Decoding happens before locking, so that the main thread doesn't wait for it.
  auto samples = CachedSamples::Of(clip_->file);
  const std::lock_guard lock(mutex_);
  cachedSamples_ = std::move(samples);
  sampleRate_ = cachedSamples_->sampleRate;
  alSourcei(source_, AL_BUFFER, static_cast<int>(cachedSamples_->buffer));
  // The position moves into the source's offset. If framesPlayed_ kept it, Time would count it
  // twice.
  alSourcei(source_, AL_SAMPLE_OFFSET, static_cast<int>(std::exchange(framesPlayed_, 0)));
}

void PlayingSound::PlayCachedSamples() {
  if (!cachedSamples_) AttachCachedSamples();
  // Set on each call, because loop_ can change during playback.
  alSourcei(source_, AL_LOOPING, loop_);
  StartOrResumeSource();
  if (GetSourceValue(source_, AL_SOURCE_STATE) == AL_STOPPED) state_ = State::Ended;
}

void PlayingSound::OpenDecoder() {
  SoundDecoder decoder(clip_->file);
  const std::lock_guard lock(mutex_);
  decoder_ = std::move(decoder);
  sampleRate_ = decoder_->SampleRate();
}

void PlayingSound::ReclaimPlayedBuffers() {
  const std::lock_guard lock(mutex_);
  for (int count = GetSourceValue(source_, AL_BUFFERS_PROCESSED); count > 0; --count) {
    unsigned buffer = 0;
    int bytes = 0;
    alSourceUnqueueBuffers(source_, 1, &buffer);
    alGetBufferi(buffer, AL_SIZE, &bytes);
    // Taking back a buffer lowers the source's offset by its length, so the same number of frames
    // is added here. The lock keeps Time from seeing only one of the two changes.
    framesPlayed_ += bytes / kBytesPerFrame;
    freeBuffers_.push_back(buffer);
  }
  const bool sourceTreatsNewBuffersAsPlayed = GetSourceValue(source_, AL_SOURCE_STATE) == AL_STOPPED;
  if (sourceTreatsNewBuffersAsPlayed) alSourceRewind(source_);
}

bool PlayingSound::FillAndQueue(unsigned buffer) {
  std::vector<int16_t> samples(kFramesPerBuffer * 2);
  const size_t count = decoder_->Read(samples, loop_);
  if (count == 0) return false;
  const auto bytes = static_cast<int>(count * sizeof(int16_t));
  alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), bytes, decoder_->SampleRate());
  alSourceQueueBuffers(source_, 1, &buffer);
  return true;
}

void PlayingSound::StartOrResumeSource() {
  const std::lock_guard lock(mutex_);
  const int state = GetSourceValue(source_, AL_SOURCE_STATE);
  const bool canStart = state == AL_INITIAL || state == AL_PAUSED;
  // Playing a source that already plays would restart it. The lock prevents a Pause between the
  // check and the start from being undone.
  if (IsPlaying() && canStart && GetSourceValue(source_, AL_BUFFERS_QUEUED) > 0) alSourcePlay(source_);
}

}  // namespace Engine
