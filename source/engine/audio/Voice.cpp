#include "engine/audio/Voice.h"

#include <AL/al.h>
#include <AL/alext.h>

#include <numbers>

namespace Engine {
namespace {

constexpr size_t kFramesPerBuffer = 11025;  // a quarter of a second at 44100 Hz
constexpr int kBytesPerFrame = 4;
// Sounds of up to so many seconds, such as the footsteps of a crowd, are decoded as a whole and shared.
constexpr double kLongestWhole = 2;
// Smaller changes of volume or pan are ignored, because each change wakes up the sound device. Otherwise,
// sounds that follow a character would do that in every frame.
constexpr float kLeastHeard = 0.01f;

int Get(unsigned source, ALenum what) {
  int value = 0;
  alGetSourcei(source, what, &value);
  return value;
}

}  // namespace

struct Voice::Whole {
  explicit Whole(const std::filesystem::path& file) {
    Decoder decoder(file);
    rate = decoder.Rate();
    std::vector<int16_t> samples(2 * static_cast<size_t>(std::llround(decoder.Length() * rate)));
    const size_t bytes = decoder.Read(samples, /*loop=*/false) * sizeof(int16_t);
    alGenBuffers(1, &buffer);
    alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), static_cast<int>(bytes), rate);
  }
  ~Whole() { alDeleteBuffers(1, &buffer); }
  Whole(const Whole&) = delete;
  Whole& operator=(const Whole&) = delete;

  // Returns the samples of a file, which all its voices share. Only Feed may call this, because `playing` has
  // no lock.
  static std::shared_ptr<const Whole> Of(const std::filesystem::path& file) {
    static std::map<std::filesystem::path, std::weak_ptr<const Whole>> playing;
    auto& known = playing[file];
    auto whole = known.lock();
    if (!whole) known = whole = std::make_shared<const Whole>(file);
    return whole;
  }

  unsigned buffer = 0;
  int rate = 0;
};

Voice::Voice(SoundRef clip, SoundGroup group) : clip_(std::move(clip)), group_(group) {
  Connect();
}

Voice::~Voice() {
  Disconnect();
}

void Voice::Connect() {
  const std::lock_guard lock(mutex_);
  if (HasEnded()) return;
  alGenSources(1, &source_);
  if (!source_) {
    state_ = State::Ended;  // too many sounds are already playing
    return;
  }
  alGenBuffers(kBuffers, buffers_.data());
  free_.assign(buffers_.begin(), buffers_.end());
  ApplySettings();
}

void Voice::Disconnect() {
  const std::lock_guard lock(mutex_);
  if (!source_) return;
  framesPlayed_ += Get(source_, AL_SAMPLE_OFFSET);
  alDeleteSources(1, &source_);
  alDeleteBuffers(kBuffers, buffers_.data());
  source_ = 0;
  whole_.reset();
  if (HasEnded()) decoder_.reset();
  if (decoder_) decoder_->Seek(framesPlayed_);
}

void Voice::SetVolume(float volume) {
  const std::lock_guard lock(mutex_);
  if (std::abs(volume - volume_) <= kLeastHeard * volume) return;
  volume_ = volume;
  ApplySettings();
}

void Voice::SetGroupVolume(float volume) {
  const std::lock_guard lock(mutex_);
  if (std::exchange(groupVolume_, volume) != volume) ApplySettings();
}

void Voice::SetPitch(float pitch) {
  const std::lock_guard lock(mutex_);
  if (std::exchange(pitch_, pitch) != pitch) ApplySettings();
}

void Voice::SetPan(float pan) {
  const std::lock_guard lock(mutex_);
  if (std::abs(pan - pan_) <= kLeastHeard) return;
  pan_ = pan;
  ApplySettings();
}

// The left and right channels are heard from 30 degrees to the left and right. Panning to one side moves the
// channel of the other side there.
void Voice::ApplySettings() {
  if (!source_) return;
  constexpr float side = std::numbers::pi_v<float> / 6;
  const std::array<float, 2> angles{side * (1 - 2 * std::max(pan_, 0.f)),
                                    -side * (1 + 2 * std::min(pan_, 0.f))};
  alSourcef(source_, AL_GAIN, volume_ * groupVolume_);
  alSourcef(source_, AL_PITCH, pitch_);
  alSourcefv(source_, AL_STEREO_ANGLES, angles.data());
}

void Voice::Pause() {
  const std::lock_guard lock(mutex_);
  if (state_ != State::Playing) return;
  state_ = State::Paused;
  alSourcePause(source_);
}

void Voice::Resume() {
  const std::lock_guard lock(mutex_);
  if (state_ == State::Paused) state_ = State::Playing;  // the next call of Feed continues the playback
}

void Voice::Stop() {
  const std::lock_guard lock(mutex_);
  state_ = State::Ended;
  if (source_) alSourceStop(source_);
}

double Voice::Time() const {
  const std::lock_guard lock(mutex_);
  if (!rate_ || HasEnded()) return 0;
  const auto frames = static_cast<double>(framesPlayed_ + Get(source_, AL_SAMPLE_OFFSET));
  return std::fmod(frames / rate_, clip_->length);
}

void Voice::Feed() {
  if (clip_->length <= kLongestWhole) return FeedWhole();
  if (!decoder_) Open();
  TakeBackPlayed();
  while (!free_.empty() && Fill(free_.back())) {
    free_.pop_back();
    KeepGoing();
  }
  KeepGoing();
  if (free_.size() == kBuffers) state_ = State::Ended;
}

void Voice::FeedWhole() {
  if (!whole_) {
    auto whole = Whole::Of(clip_->file);
    const std::lock_guard lock(mutex_);
    whole_ = std::move(whole);
    rate_ = whole_->rate;
    alSourcei(source_, AL_BUFFER, static_cast<int>(whole_->buffer));
    alSourcei(source_, AL_SAMPLE_OFFSET, static_cast<int>(std::exchange(framesPlayed_, 0)));
  }
  alSourcei(source_, AL_LOOPING, loop_);
  KeepGoing();
  if (Get(source_, AL_SOURCE_STATE) == AL_STOPPED) state_ = State::Ended;
}

void Voice::Open() {
  Decoder decoder(clip_->file);
  const std::lock_guard lock(mutex_);
  decoder_ = std::move(decoder);
  rate_ = decoder_->Rate();
}

void Voice::TakeBackPlayed() {
  const std::lock_guard lock(mutex_);
  for (int count = Get(source_, AL_BUFFERS_PROCESSED); count > 0; --count) {
    unsigned buffer = 0;
    int bytes = 0;
    alSourceUnqueueBuffers(source_, 1, &buffer);
    alGetBufferi(buffer, AL_SIZE, &bytes);
    framesPlayed_ += bytes / kBytesPerFrame;
    free_.push_back(buffer);
  }
  // If the source has played all its samples, it has stopped. Rewind it, because a stopped source would treat
  // new samples as already played.
  if (Get(source_, AL_SOURCE_STATE) == AL_STOPPED) alSourceRewind(source_);
}

bool Voice::Fill(unsigned buffer) {
  std::vector<int16_t> samples(kFramesPerBuffer * 2);
  const size_t count = decoder_->Read(samples, loop_);
  if (count == 0) return false;
  const auto bytes = static_cast<int>(count * sizeof(int16_t));
  alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), bytes, decoder_->Rate());
  alSourceQueueBuffers(source_, 1, &buffer);
  return true;
}

void Voice::KeepGoing() {
  const std::lock_guard lock(mutex_);
  const int state = Get(source_, AL_SOURCE_STATE);
  const bool canGoOn = state == AL_INITIAL || state == AL_PAUSED;
  if (IsPlaying() && canGoOn && Get(source_, AL_BUFFERS_QUEUED) > 0) alSourcePlay(source_);
}

}  // namespace Engine
