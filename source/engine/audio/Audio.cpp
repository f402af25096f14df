#define AL_ALEXT_PROTOTYPES

#include "engine/audio/Audio.h"

#include <AL/alext.h>
#include <AL/efx.h>

#include "engine/audio/PlayingSound.h"
#include "engine/base/Report.h"
#include "engine/routines/Background.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr int kSilentSampleRate = 44100;
constexpr int kMaxSilentFrames = kSilentSampleRate / 10;  // maximum number to render at a time
constexpr std::chrono::milliseconds kRefillInterval(30);
// Seconds between two searches for a new device after the last one was disconnected.
constexpr double kSecondsBetweenSearches = 5;

// Makes this game as loud as others. If several sounds are too loud together, the device's limiter (see
// below) avoids distortion.
constexpr float kLoudness = 2.4f;
// Settings for a device: with the limiter, but without effects such as echoes, for which memory would be
// reserved for each of 256 sounds.
constexpr std::array<ALCint, 5> kDeviceSettings{ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, ALC_MAX_AUXILIARY_SENDS, 0,
                                                0};

}  // namespace

Audio::Audio() = default;

Audio::~Audio() {
  StopBufferRefillThread();
  playingSounds_.clear();
  soundsToRefill_.clear();
  CloseDevice();
}

Audio::Device Audio::FindDevice() {
  return {alcOpenDevice(nullptr), alcCloseDevice};
}

void Audio::OpenDevice() {
  SwitchTo(FindDevice());
  if (!HasSoundDevice()) ReportInformation("There is no sound device, so the game is silent");
}

void Audio::SwitchTo(Device device) {
  StopBufferRefillThread();
  for (const auto& sound : playingSounds_) sound->DisconnectFromDevice();
  CloseDevice();
  if (device) Open(std::move(device), kDeviceSettings.data());
  const bool isAudible = context_ != nullptr;
  if (!isAudible) OpenSilentDevice();
  for (const auto& sound : playingSounds_) sound->ConnectToDevice();
  if (!isAudible) return;
  nextDeviceSearchTime_ = kNoDeviceSearch;
  if (paused_) alcDevicePauseSOFT(device_.get());
  StartBufferRefillThread();
}

void Audio::OpenSilentDevice() {
  // pairs of names and values
  // clang-format off
  const std::array<ALCint, 7> format{ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
                                     ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT,
                                     ALC_FREQUENCY, kSilentSampleRate, 0};
  // clang-format on
  Open({alcLoopbackOpenDeviceSOFT(nullptr), alcCloseDevice}, format.data());
}

void Audio::Open(Device device, const int* deviceAttributes) {
  device_ = std::move(device);
  context_ = alcCreateContext(device_.get(), deviceAttributes);
  alcMakeContextCurrent(context_);
  alListenerf(AL_GAIN, kLoudness);
}

void Audio::CloseDevice() {
  alcMakeContextCurrent(nullptr);
  if (context_) alcDestroyContext(std::exchange(context_, nullptr));
  device_.reset();
}

bool Audio::IsDeviceDisconnected() const {
  int isConnected = 1;
  alcGetIntegerv(device_.get(), ALC_CONNECTED, 1, &isConnected);
  return !isConnected;
}

// Searches for a device on a background thread, because opening it can take longer than a frame.
void Audio::SearchForDevice() {
  const double now = GameClock().realNow;
  if (nextDeviceSearchTime_ == kNoDeviceSearch || now < nextDeviceSearchTime_) return;
  nextDeviceSearchTime_ = now + kSecondsBetweenSearches;
  Background::Run(&Audio::FindDevice)->Then([this](const Device& found) {
    if (found && !HasSoundDevice()) SwitchTo(found);
  });
}

void Audio::SetPaused(bool paused) {
  if (paused_ == paused) return;
  paused_ = paused;
  if (!HasSoundDevice()) return;
  if (paused) {
    alcDevicePauseSOFT(device_.get());
  } else {
    alcDeviceResumeSOFT(device_.get());
  }
}

void Audio::SetVolume(SoundGroup group, float volume) {
  Audio& self = World::Current().Get<Audio>();
  self.volumes_[static_cast<size_t>(group)] = std::clamp(volume, 0.f, 1.f);
  const std::lock_guard lock(self.mutex_);
  for (const auto& sound : self.playingSounds_) sound->ApplyGroupVolume(self.GroupVolume(sound->Group()));
}

float Audio::GetVolume(SoundGroup group) {
  return World::Current().Get<Audio>().volumes_[static_cast<size_t>(group)];
}

float Audio::GroupVolume(SoundGroup group) const {
  const float all = volumes_[0];
  return group == SoundGroup::All ? all : all * volumes_[static_cast<size_t>(group)];
}

std::shared_ptr<PlayingSound> Audio::Play(SoundRef clip, SoundGroup group, float volume) {
  Audio& self = World::Current().Get<Audio>();
  if (!self.device_) self.OpenSilentDevice();
  const auto sound = std::make_shared<PlayingSound>(std::move(clip), group);
  sound->SetVolume(volume);
  sound->ApplyGroupVolume(self.GroupVolume(group));
  const std::lock_guard lock(self.mutex_);
  self.playingSounds_.push_back(sound);
  self.wakeRefillThread_.notify_one();
  return sound;
}

void Audio::BeforeComponentUpdates() {
  if (HasSoundDevice() && IsDeviceDisconnected()) {
    SwitchTo(nullptr);
    nextDeviceSearchTime_ = 0;
  }
  SearchForDevice();
  if (!paused_ && !HasSoundDevice()) AdvanceSoundsSilently();
}

// If there is no sound device, renders the samples and discards them, so that sounds end after their usual
// time.
void Audio::AdvanceSoundsSilently() {
  if (!RefillBuffersIfAnySoundPlays()) return;
  static std::array<int16_t, kMaxSilentFrames * 2> silence;
  framesToRender_ += GameClock().realDelta * kSilentSampleRate;
  while (framesToRender_ >= 1) {
    const int frames = std::min(static_cast<int>(framesToRender_), kMaxSilentFrames);
    alcRenderSamplesSOFT(device_.get(), silence.data(), frames);
    framesToRender_ -= frames;
    RefillBuffersIfAnySoundPlays();
  }
}

// Provides samples until StopBufferRefillThread is called or the device is disconnected. A disconnected
// device would treat all new samples as already played.
void Audio::RunBufferRefillThread() {
  while (!IsDeviceDisconnected()) {
    const bool isAnyPlaying = RefillBuffersIfAnySoundPlays();
    std::unique_lock lock(mutex_);
    if (!isAnyPlaying)
      wakeRefillThread_.wait(lock, [this] { return !shouldRefill_ || !playingSounds_.empty(); });
    if (isAnyPlaying) wakeRefillThread_.wait_for(lock, kRefillInterval);
    if (!shouldRefill_) return;
  }
}

void Audio::StartBufferRefillThread() {
  shouldRefill_ = true;
  refillThread_ = std::thread([this] { RunBufferRefillThread(); });
}

void Audio::StopBufferRefillThread() {
  {
    const std::lock_guard lock(mutex_);
    shouldRefill_ = false;
  }
  wakeRefillThread_.notify_one();
  if (refillThread_.joinable()) refillThread_.join();
}

void Audio::RemoveEndedSounds() {
  std::erase_if(playingSounds_, [](const auto& sound) {
    // Read only once, because the main thread can stop the sound at any time.
    const bool hasEnded = sound->HasEnded();
    if (hasEnded) sound->DisconnectFromDevice();
    return hasEnded;
  });
}

// Works on a copy of the list, so that the mutex isn't locked while sounds are decoded.
bool Audio::RefillBuffersIfAnySoundPlays() {
  {
    const std::lock_guard lock(mutex_);
    RemoveEndedSounds();
    soundsToRefill_ = playingSounds_;
  }
  for (const auto& sound : soundsToRefill_) sound->RefillBuffers();
  return !soundsToRefill_.empty();
}

}  // namespace Engine
