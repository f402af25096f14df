/*
 * Lets scripts start music tracks, switch the music pool, pause and resume music, and play sound
 * effects. AudioScope() builds the table that ties each method id and its arguments to a routine,
 * an immediate function or both. The music functions read their arguments from the call and hand
 * them to MetagameMusicManager, so nothing about playback is kept here. Sound effects go another
 * way: the asset comes from RenoDatabase, its clip is loaded, and SoundEffectBank plays it.
 */
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/scripting/scopes/Scopes.h"
#include "museum/world/sound/MetagameMusicManager.h"

namespace Vantorel::Museum {
namespace {

using Engine::Routine;
using Music = MetagameMusicManager;

// The crossfade length is repeated as the text "1.0" in AudioScope(), so the two must be changed
// together.
constexpr float kCrossfadeSeconds = 1, kPauseSeconds = 0.5f;

// The routine only cues the track and ends without waiting for the crossfade. Without a "track_id"
// it does nothing.
Routine PlayMusic(MethodCall call) {
  if (const auto track = call.Find<AssetId>("track_id"))
    Music::PlayMusicTrackByAsset(*track, call.Get("crossfade_time", kCrossfadeSeconds));
  co_return;
}

// Passes a crossfade of 0 and ignores any "crossfade_time" in the call.
void PlayMusicImmediate(const MethodCall& call) {
  if (const auto track = call.Find<AssetId>("track_id")) Music::PlayMusicTrackByAsset(*track, 0);
}

void SetMusicPoolImmediate(const MethodCall& call) {
  const auto id = call.Find<int>("pool_id");
  // The pool is looked up only if the call has an id. A missing id or an unknown pool leaves the
  // current pool as it is.
  if (const auto* pool = id ? RenoDatabase::AssetGroup(*id, "SetMusicPool") : nullptr)
    Music::SetCurrentMusicPool(*pool, call.Get("play_immediate", true),
                               call.Get("crossfade_time", kCrossfadeSeconds));
}

Routine PlaySoundEffect(MethodCall call) {
  const auto id = call.Find<AssetId>("track_id");
  const auto* asset = id ? RenoDatabase::AssetDefinition(*id, "PlaySoundEffect") : nullptr;
  // An asset id can belong to an asset of another kind, so the type is checked before the asset is
  // loaded as audio.
  if (!asset || asset->Type != "Audio") co_return;
  // The volume is copied into the callback, which therefore doesn't depend on the call still
  // existing when the clip arrives. The routine doesn't wait for the clip.
  asset->LoadAudio([volume = call.Get("volume", 1.f)](const Engine::SoundRef& clip) {
    if (auto* bank = SoundEffectBank::Instance(); bank && clip) bank->Play(clip, volume);
  });
}

Routine PauseMusic(MethodCall) {
  co_return Music::PauseMetagameMusic(kPauseSeconds);
}
void PauseMusicImmediate(const MethodCall&) {
  Music::PauseMetagameMusic(0);
}

Routine ResumeMusic(MethodCall) {
  co_return Music::ResumeMetagameMusic(kPauseSeconds);
}
void ResumeMusicImmediate(const MethodCall&) {
  Music::ResumeMetagameMusic(0);
}

}  // namespace

const ScriptableMethodScope& AudioScope() {
  static const auto crossfade = Optional("crossfade_time", "Crossfade Time", "float", "1.0",
                                         "The duration of the audio crossfade in seconds");
  static const ScriptableMethodScope scope{
      "Audio",
      "Allows control of the game audio",
      {{.Name = "Play Music",
        .MethodId = "PlayMusic",
        .Description = "Cue a music track to play",
        .Function = PlayMusic,
        .ImmediateFunction = PlayMusicImmediate,
        .Arguments = {Required("track_id", "Track", "AudioAsset", "The audio track to play"), crossfade}},
       {.Name = "Set Music Pool",
        .MethodId = "SetMusicPool",
        .Description = "Set the current active music pool",
        .ImmediateFunction = SetMusicPoolImmediate,
        .Arguments = {Required("pool_id", "Pool", "AssetGroup", "The audio pool to use"),
                      Required("play_immediate", "Play Immediate", "boolean",
                               "Immediately start playing this music pool")
                          .WithDefault("1"),
                      crossfade}},
       {.Name = "Play Sound Effect",
        .MethodId = "PlaySoundEffect",
        .Description = "Cue a sound effect to play",
        .Function = PlaySoundEffect,
        .Arguments = {Required("track_id", "Track", "AudioAsset", "The sound effect to play"),
                      Optional("volume", "Volume", "float", "1.0", "The volume of the sound effect")}},
       {.Name = "Pause Music",
        .MethodId = "PauseMusic",
        .Description = "Pause the currently playing background music track",
        .Function = PauseMusic,
        .ImmediateFunction = PauseMusicImmediate},
       {.Name = "Resume Music",
        .MethodId = "ResumeMusic",
        .Description = "Resume the currently playing background music track",
        .Function = ResumeMusic,
        .ImmediateFunction = ResumeMusicImmediate}}};
  return scope;
}

}  // namespace Vantorel::Museum
