#define AL_ALEXT_PROTOTYPES

#include "engine/audio/Audio.h"

#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/audio/Voice.h"
#include "engine/base/Report.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr int kSilentRate = 44100;
constexpr int kSilentFrames = kSilentRate / 10;  // between two feedings
constexpr std::chrono::milliseconds kFeedingPause(30);

}  // namespace

Audio::Audio() = default;

Audio::~Audio() {
  {
    const std::lock_guard lock(mutex_);
    ended_ = true;
  }
  changed_.notify_one();
  if (feeder_.joinable()) feeder_.join();
  voices_.clear();
  feeding_.clear();
  Close();
}

void Audio::OpenDevice() {
  Open(alcOpenDevice(nullptr), nullptr);
  if (context_) {
    feeder_ = std::thread([this] { KeepFeeding(); });
  } else {
    Close();
    ReportInformation("There is no sound device, so the game is silent");
  }
}

void Audio::OpenSilence() {
  // pairs of names and values
  // clang-format off
  const std::array<ALCint, 7> format{ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
                                     ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT,
                                     ALC_FREQUENCY, kSilentRate, 0};
  // clang-format on
  Open(alcLoopbackOpenDeviceSOFT(nullptr), format.data());
}

void Audio::Open(ALCdevice* device, const int* format) {
  device_ = device;
  context_ = alcCreateContext(device, format);
  alcMakeContextCurrent(context_);
}

void Audio::Close() {
  alcMakeContextCurrent(nullptr);
  if (context_) alcDestroyContext(std::exchange(context_, nullptr));
  if (device_) alcCloseDevice(std::exchange(device_, nullptr));
}

void Audio::SetPaused(bool paused) {
  if (paused_ == paused) return;
  paused_ = paused;
  if (feeder_.joinable()) paused ? alcDevicePauseSOFT(device_) : alcDeviceResumeSOFT(device_);
}

void Audio::SetVolume(SoundGroup group, float volume) {
  Audio& self = World::Current().Get<Audio>();
  self.volumes_[static_cast<size_t>(group)] = std::clamp(volume, 0.f, 1.f);
  const std::lock_guard lock(self.mutex_);
  for (const auto& voice : self.voices_) voice->SetGroupVolume(self.GainOf(voice->Group()));
}

float Audio::GetVolume(SoundGroup group) {
  return World::Current().Get<Audio>().volumes_[static_cast<size_t>(group)];
}

float Audio::GainOf(SoundGroup group) const {
  const float all = volumes_[0];
  return group == SoundGroup::All ? all : all * volumes_[static_cast<size_t>(group)];
}

std::shared_ptr<Voice> Audio::Play(SoundRef clip, SoundGroup group) {
  Audio& self = World::Current().Get<Audio>();
  if (!self.device_) self.OpenSilence();
  const auto voice = std::make_shared<Voice>(std::move(clip), group);
  voice->SetGroupVolume(self.GainOf(group));
  const std::lock_guard lock(self.mutex_);
  self.voices_.push_back(voice);
  self.changed_.notify_one();
  return voice;
}

void Audio::BeforeComponents() {
  if (paused_ || feeder_.joinable() || !FeedVoices()) return;
  static std::array<int16_t, kSilentFrames * 2> unheard;
  framesOwed_ += GameClock().realDelta * kSilentRate;
  while (framesOwed_ >= 1) {
    const int frames = std::min(static_cast<int>(framesOwed_), kSilentFrames);
    alcRenderSamplesSOFT(device_, unheard.data(), frames);
    framesOwed_ -= frames;
    FeedVoices();
  }
}

void Audio::KeepFeeding() {
  while (true) {
    const bool anyPlays = FeedVoices();
    std::unique_lock lock(mutex_);
    if (!anyPlays) changed_.wait(lock, [this] { return ended_ || !voices_.empty(); });
    if (anyPlays) changed_.wait_for(lock, kFeedingPause);
    if (ended_) return;
  }
}

// Decoding takes its time, so the list is not locked meanwhile.
bool Audio::FeedVoices() {
  {
    const std::lock_guard lock(mutex_);
    std::erase_if(voices_, [](const auto& voice) { return voice->HasEnded(); });
    feeding_ = voices_;
  }
  for (const auto& voice : feeding_) voice->Feed();
  return !feeding_.empty();
}

}  // namespace Engine
