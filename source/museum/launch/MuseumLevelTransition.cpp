#include "museum/launch/MuseumLevelTransition.h"

#include "engine/base/Memory.h"
#include "engine/scene/World.h"
#include "game-bridge/MuseumZoneSprites.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/launch/RootScreens.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/world/sound/MetagameMusicManager.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kMusicFadeInSeconds = 0.5f;
// The museum's music fades out slowly, until the level plays its own.
constexpr float kMusicFadeOutSeconds = 4;

}  // namespace

void MuseumLevelTransition::HideMuseumDuringLevels(const MuseumSystems& systems) {
  systems_ = systems;
  HideMuseumWhenLevelBegins();
  ShowMuseumWhenLevelEnds();
}

void MuseumLevelTransition::HideMuseumWhenLevelBegins() {
  RenovationGameApi::Gameplay().GameplayLevelRequested.Subscribe(
      *this, &MuseumLevelTransition::HandleGameplayRequested);
  const bool doLevelsDecideWhenToHideMuseum =
      MetagameSettings::Current().MetagameHandoff == MetagameHandoffMode::AwaitCallback;
  if (doLevelsDecideWhenToHideMuseum)
    RenovationGameApi::Metagame().GameRequestedHide.Subscribe(*this, &MuseumLevelTransition::HideMetagame);
}

void MuseumLevelTransition::ShowMuseumWhenLevelEnds() {
  MetagameApi& museumApi = RenovationGameApi::Metagame();
  museumApi.GameLevelPass.Subscribe(*this, &MuseumLevelTransition::HandleApiGameLevelPassed);
  museumApi.ReturnToMetagameRequested.Subscribe(*this, &MuseumLevelTransition::HandleApiReturnToMetagame);
  museumApi.ReturnToMetagameLoadingRoutines.push_back([this] { return LoadMuseumBehindLoadingScreen(); });
}

void MuseumLevelTransition::HandleGameplayRequested(int) {
  // This comes first: from now on, scripts can't show the museum's buttons again or change the game's speed.
  MetagameState::Current().SetMuseumShown(false);
  isReturning_ = false;
  World::Current().clock.scale = 1;
  Zelbrook::Vtui::VtUserInterface::Instance()->CloseAll();
  MetagameMusicManager::PauseMetagameMusic(kMusicFadeOutSeconds);
  HideMuseumAfterConfiguredDelay();
}

void MuseumLevelTransition::HideMuseumAfterConfiguredDelay() {
  const HandoffSettings& settings = MetagameSettings::Current();
  if (settings.MetagameHandoff == MetagameHandoffMode::AutomaticInstant) HideMetagame();
  if (settings.MetagameHandoff == MetagameHandoffMode::TimeDelay)
    hiding_ = After(settings.HandoffDelay, [this] { HideMetagame(); });
}

void MuseumLevelTransition::HideMetagame() {
  if (MetagameSettings::Current().UnloadHighResTexturesInHOG) Shared<MuseumZoneSprites>().UnloadAllZones();
  Self().SetActive(false);
  systems_.MainMetagameContainer->SetActive(false);
  systems_.ChatterManager->EndAllChatters();
  ReturnFreedMemoryToSystem();  // takes a moment, but the loading screen hides this
}

void MuseumLevelTransition::HandleApiReturnToMetagame() {
  const std::string& scene = MetagameSettings::Current().MetagameScene;
  if (World::Current().SceneName() != scene) World::Current().LoadScene(scene);
  isReturning_ = true;
  hiding_.Kill();  // the player may have left the level before the museum was hidden
  systems_.MainMetagameContainer->SetActive(true);
  Self().SetActive(true);
  MetagameMusicManager::ResumeMetagameMusic(kMusicFadeInSeconds);
  if (!finishing_.Running())
    finishing_ = CoroutineDirector::StartCoroutine(CompleteReturnToMuseumWhenStoryIsIdle());
}

// Loads the museum's pictures behind the loading screen. The museum's user interface is opened only after
// that, because most of it is drawn in front of the loading screen.
Routine MuseumLevelTransition::LoadMuseumBehindLoadingScreen() {
  if (MetagameSettings::Current().UnloadHighResTexturesInHOG)
    co_await Shared<MuseumZoneSprites>().LoadAllZones();
  ReturnFreedMemoryToSystem();
  if (!isReturning_) co_return;
  MetagameState::Current().SetMuseumShown(true);
  SetupUi(false);
}

// Waits until no script is playing, then announces that the return from the level is complete. A script that
// has started the level continues first, and may start another level.
Routine MuseumLevelTransition::CompleteReturnToMuseumWhenStoryIsIdle() {
  const Ref<ChatterChecker> chatter = systems_.ChatterManager;
  co_await Until(
      [&] { return MetagameState::Current().IsMuseumShown() && chatter->SequenceExecutor->Idle(); });
  chatter->ResumeChatters();
  MetagameState::Current().MetagameTransitionFinished.Raise();
}

void MuseumLevelTransition::HandleApiGameLevelPassed() {
  Currency* level = BalanceManager::TryGetCurrency(MetagameSettings::Current().CurrentLevelCurrency);
  if (level) level->SetCurrentBalance(level->CurrentBalance() + 1);
}

}  // namespace Vantorel::Museum
