#define AL_ALEXT_PROTOTYPES

#include "engine/audio/Audio.h"

#include <AL/alext.h>
#include <AL/efx.h>

#include "engine/audio/Voice.h"
#include "engine/base/Report.h"
#include "engine/routines/Background.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr int kSilentRate = 44100;
constexpr int kSilentFrames = kSilentRate / 10;  // maximum number to render at a time
constexpr std::chrono::milliseconds kFeedingPause(30);
constexpr double kSecondsBetweenLooks = 5;  // while there is no device, after the last one was disconnected
// Makes this game as loud as others. If several sounds are too loud together, the device's limiter (see
// below) avoids distortion.
constexpr float kLoudness = 2.4f;
// Settings for a device: with the limiter, but without effects such as echoes, for which memory would be
// reserved for each of 256 sounds.
constexpr std::array<ALCint, 5> kLimitedWithoutEffects{ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE,
                                                       ALC_MAX_AUXILIARY_SENDS, 0, 0};

}  // namespace

Audio::Audio() = default;

Audio::~Audio() {
  StopFeeding();
  voices_.clear();
  feeding_.clear();
  Close();
}

Audio::Device Audio::FindDevice() {
  return {alcOpenDevice(nullptr), alcCloseDevice};
}

void Audio::OpenDevice() {
  Use(FindDevice());
  if (!feeder_.joinable()) ReportInformation("There is no sound device, so the game is silent");
}

void Audio::Use(Device device) {
  StopFeeding();
  for (const auto& voice : voices_) voice->Disconnect();
  Close();
  if (device) Open(std::move(device), kLimitedWithoutEffects.data());
  const bool isHeard = context_ != nullptr;
  if (!isHeard) OpenSilence();
  for (const auto& voice : voices_) voice->Connect();
  if (!isHeard) return;
  lookAt_ = -1;
  if (paused_) alcDevicePauseSOFT(device_.get());
  isFeeding_ = true;
  feeder_ = std::thread([this] { KeepFeeding(); });
}

void Audio::OpenSilence() {
  // pairs of names and values
  // clang-format off
  const std::array<ALCint, 7> format{ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
                                     ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT,
                                     ALC_FREQUENCY, kSilentRate, 0};
  // clang-format on
  Open({alcLoopbackOpenDeviceSOFT(nullptr), alcCloseDevice}, format.data());
}

void Audio::Open(Device device, const int* format) {
  device_ = std::move(device);
  context_ = alcCreateContext(device_.get(), format);
  alcMakeContextCurrent(context_);
  alListenerf(AL_GAIN, kLoudness);
}

void Audio::Close() {
  alcMakeContextCurrent(nullptr);
  if (context_) alcDestroyContext(std::exchange(context_, nullptr));
  device_.reset();
}

bool Audio::IsDeviceGone() const {
  int isConnected = 1;
  alcGetIntegerv(device_.get(), ALC_CONNECTED, 1, &isConnected);
  return !isConnected;
}

// Searches for a device on a background thread, because opening it can take longer than a frame.
void Audio::LookForDevice() {
  const double now = GameClock().realNow;
  if (lookAt_ < 0 || now < lookAt_) return;
  lookAt_ = now + kSecondsBetweenLooks;
  Background::Run(&Audio::FindDevice)->Then([this](const Device& found) {
    if (found && !feeder_.joinable()) Use(found);
  });
}

void Audio::SetPaused(bool paused) {
  if (paused_ == paused) return;
  paused_ = paused;
  if (feeder_.joinable()) paused ? alcDevicePauseSOFT(device_.get()) : alcDeviceResumeSOFT(device_.get());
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

std::shared_ptr<Voice> Audio::Play(SoundRef clip, SoundGroup group, float volume) {
  Audio& self = World::Current().Get<Audio>();
  if (!self.device_) self.OpenSilence();
  const auto voice = std::make_shared<Voice>(std::move(clip), group);
  voice->SetVolume(volume);
  voice->SetGroupVolume(self.GainOf(group));
  const std::lock_guard lock(self.mutex_);
  self.voices_.push_back(voice);
  self.changed_.notify_one();
  return voice;
}

void Audio::BeforeComponents() {
  if (feeder_.joinable() && IsDeviceGone()) {
    Use(nullptr);
    lookAt_ = 0;
  }
  LookForDevice();
  if (paused_ || feeder_.joinable() || !FeedVoices()) return;
  static std::array<int16_t, kSilentFrames * 2> unheard;
  framesOwed_ += GameClock().realDelta * kSilentRate;
  while (framesOwed_ >= 1) {
    const int frames = std::min(static_cast<int>(framesOwed_), kSilentFrames);
    alcRenderSamplesSOFT(device_.get(), unheard.data(), frames);
    framesOwed_ -= frames;
    FeedVoices();
  }
}

// Provides samples until StopFeeding is called or the device is disconnected. A disconnected device would
// treat all new samples as already played.
void Audio::KeepFeeding() {
  while (!IsDeviceGone()) {
    const bool anyPlays = FeedVoices();
    std::unique_lock lock(mutex_);
    if (!anyPlays) changed_.wait(lock, [this] { return !isFeeding_ || !voices_.empty(); });
    if (anyPlays) changed_.wait_for(lock, kFeedingPause);
    if (!isFeeding_) return;
  }
}

void Audio::StopFeeding() {
  {
    const std::lock_guard lock(mutex_);
    isFeeding_ = false;
  }
  changed_.notify_one();
  if (feeder_.joinable()) feeder_.join();
}

// Works on a copy of the list, so that the mutex isn't locked while sounds are decoded.
bool Audio::FeedVoices() {
  {
    const std::lock_guard lock(mutex_);
    std::erase_if(voices_, [](const auto& voice) {
      // Read only once, because the main thread can stop the sound at any time.
      const bool hasEnded = voice->HasEnded();
      if (hasEnded) voice->Disconnect();
      return hasEnded;
    });
    feeding_ = voices_;
  }
  for (const auto& voice : feeding_) voice->Feed();
  return !feeding_.empty();
}

}  // namespace Engine
