/*
 * Plays the stages between one museum day and the next: nightfall, the prize, the new morning, and
 * an announcement of night mode. An intent selects the phase, and BeginPhase starts one routine
 * for it. The script that opened the screen is held through dayEndIntent_ and goes on at once in
 * Intro and NightMode, but in Sleep only behind the black cover. Sleep leaves that cover black,
 * and Wake fades it away.
 */
#include "museum/interface/story/UiDayEnd.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/effects/Shine.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/sound/AudioCrossfader.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/data/tasks/TaskRunner.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/sound/MetagameMusicManager.h"

namespace Vantorel::Museum {

using namespace Engine;
using ScriptContext::Executor;
using Zelbrook::Vtui::PlayerActivity;
using Zelbrook::Vtui::ScopedActivity;

namespace {

constexpr float kDuskSeconds = 5, kDawnSeconds = 2, kNightMusicFade = 2, kMusicFade = 1;
constexpr double kCoverSeconds = 1, kEmblemLeavingSeconds = 1;
constexpr float kEmblemLeavingScale = 1.2f;
// Alpha values of the cover, a black image over the whole screen.
constexpr float kTransparent = 0, kBlackScreen = 1;

// The task's id is stored before the signal, so that it is already set when the day's end is
// handled. `prize` lives until this routine ends.
Routine OpenPrizeWhenNothingMoreUrgentIsOpen() {
  ScopedActivity prize;
  co_await prize.BeginWhenAllowed(PlayerActivity::Prize);
  auto& museumApi = RenovationGame::RenovationGameApi::Metagame();
  museumApi.DayEndTaskId = TaskRunner::LastExecutedTask().TaskId;
  museumApi.SignalDayEnd();
}

}  // namespace

// The old intent must be continued before it is overwritten, or its script would never hear from
// this screen. Arguments of another type give a null intent and start Intro.
void UiDayEnd::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  StopRoutines();
  ContinueScriptThatOpenedScreen();
  dayEndIntent_ = std::dynamic_pointer_cast<DayEndIntent>(openingArguments);
  BeginPhase(dayEndIntent_ ? dayEndIntent_->Phase : DayEndIntent::DayEndPhase::Intro);
}

void UiDayEnd::BeginPhase(DayEndIntent::DayEndPhase phase) {
  using enum DayEndIntent::DayEndPhase;
  NewDayText->SetActive(false);
  NightModeStartImage->SetActive(false);
  Vignette->SetEnabled(phase == Intro || phase == Sleep);
  if (phase == NightMode) StartRoutine(AnnounceNightMode());
  if (phase == Intro) StartRoutine(BeginNight());
  if (phase == Sleep) StartRoutine(GivePrizeAndEndDay());
  if (phase == Wake) StartRoutine(BeginNewDay());
}

Routine UiDayEnd::AnnounceNightMode() {
  ContinueScriptThatOpenedScreen();
  co_await FadeCoverTo(kTransparent);
  co_await PlayEmblem(NightModeStartImage, NightModeStartAudio,
                      {.growSeconds = 1, .soundDelay = 0.7, .shineSeconds = 1, .hiddenTint = {0, 0, 0, 0}});
  Close();
}

// Doesn't close the screen, so the vignette stays while the script goes on.
Routine UiDayEnd::BeginNight() {
  ContinueScriptThatOpenedScreen();
  SetNight(true);
  // A fade still running would overwrite the alpha set below.
  coverFade_.Kill();
  FadeCover->SetAlpha(kTransparent);
  if (const auto& music = Executor().MusicFader) music->Play(NightTimeMusic, kNightMusicFade);
  co_return;
}

Routine UiDayEnd::GivePrizeAndEndDay() {
  MetagameMusicManager::PauseMetagameMusic(kMusicFade);
  co_await OpenPrizeWhenNothingMoreUrgentIsOpen();
  // The window with the prize pauses the story while it is open.
  const auto hasStoryResumed = [] { return !Executor().IsExecutionPaused(); };
  co_await Until(hasStoryResumed);
  co_await FadeCoverTo(kBlackScreen);
  // The script resumes one frame after the fade, so what it changes next is hidden by the cover.
  co_await NextFrame{};
  ContinueScriptThatOpenedScreen();
}

Routine UiDayEnd::BeginNewDay() {
  SetNight(false);
  co_await FadeCoverTo(kTransparent);
  co_await PlayEmblem(NewDayText, NewDayAudioClip,
                      {.growSeconds = 2, .soundDelay = 0.4, .shineSeconds = 1.5, .hiddenTint = {1, 1, 1, 0}});
  if (const auto& music = Executor().MusicFader) music->UnloadClips();
  MetagameMusicManager::ResumeMetagameMusic(kMusicFade);
  Close();
}

void UiDayEnd::SetNight(bool night) {
  GlobalVariables::SetVariable("isNightMode", night ? "true" : "false");
  Executor().BuildingManager->SetNightMode(night);
  for (const auto& room : Executor().BuildingManager->AllRooms()) {
    if (std::ranges::find(OutdoorRooms, room->RoomId) == OutdoorRooms.end()) continue;
    // By day, a locked room returns to its own darkness: with DefaultDarkness 0.6 it goes to 1 in
    // 5 seconds at dusk, and back to 0.6 in 2 seconds at dawn.
    const float byDay = room->Unlocked ? 0 : room->DefaultDarkness;
    room->TweenToDarkness(night ? 1 : byDay, night ? kDuskSeconds : kDawnSeconds);
  }
}

Motion UiDayEnd::FadeCoverTo(float alpha) {
  coverFade_.Kill();
  return coverFade_ = AlphaTo(*FadeCover, alpha, kCoverSeconds).Eased(Ease::QuadEaseInOut);
}

// Grows, shines and leaves in turn. For the new day this takes 2 + 1.5 + 1 = 4.5 seconds. The
// emblem's node must have a Shine component.
Routine UiDayEnd::PlayEmblem(Ref<RectNode> emblem, SoundRef sound, EmblemTiming timing) {
  emblem->SetActive(true);
  After(timing.soundDelay, [sound] {
    if (auto* bank = SoundEffectBank::Instance()) bank->Play(sound);
  });
  // Not awaited: it runs alongside the tint below, which takes equally long and is the one waited
  // for.
  ScaleTo(*emblem, 1.f, timing.growSeconds).From(0).Eased(Ease::QuadEaseInOut);
  co_await TintTo(*emblem, Color(), timing.growSeconds).From(timing.hiddenTint).Eased(Ease::QuadEaseInOut);

  Shine& shine = *emblem->Get<Shine>();
  shine.duration = static_cast<float>(timing.shineSeconds);
  shine.Play();
  co_await Seconds{timing.shineSeconds};

  ScaleTo(*emblem, kEmblemLeavingScale, kEmblemLeavingSeconds).Eased(Ease::QuadEaseInOut);
  co_await TintTo(*emblem, timing.hiddenTint, kEmblemLeavingSeconds).Eased(Ease::QuadEaseInOut);
  emblem->SetActive(false);
}

void UiDayEnd::ContinueScriptThatOpenedScreen() {
  // Emptying the field first means that a script is continued only once, and that an intent stored
  // during Continue() isn't lost.
  if (const auto waiting = std::exchange(dayEndIntent_, nullptr)) waiting->Continue();
}

}  // namespace Vantorel::Museum
