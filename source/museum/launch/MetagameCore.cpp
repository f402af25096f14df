#include "museum/launch/MetagameCore.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameState.h"
#include "museum/data/MuseumData.h"
#include "museum/data/account/FacebookManager.h"
#include "museum/launch/GameLaunchProcess.h"
#include "museum/launch/RootScreens.h"
#include "museum/scripting/SequenceExecutor.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using Zelbrook::Utils::CoroutineDirector;
using Zelbrook::Vtui::VtUserInterface;

namespace {

Routine OpenEmptyTaskList() {
  using namespace Zelbrook::Vtui;
  ScopedActivity news;
  co_await news.BeginWhenAllowed(PlayerActivity::News);
  VtUserInterface::Instance()->TriggerOpen("iPad");
}

}  // namespace

void MetagameCore::OnCreate() {
  const MetagameSettings& settings = MetagameSettings::Current();
  InitializeMuseumData();
  Zelbrook::Utils::Log::MinLevel = settings.DebugOutputMinimumSeverity;
  if (settings.WebToolingMode) return;
  std::ranges::for_each(settings.ExtraFacebookPermissions, FacebookManager::RequestLoginPermission);
  Self().Add<FacebookManager>();
}

void MetagameCore::OnStart() {
  MetagameSettings& settings = MetagameSettings::Current();
  if (!settings.UsedAdService.empty()) RenovationGameApi::Services().SetAdServices(settings.UsedAdService);
  const bool mayDeveloperSkipSteps = settings.FastDevLaunch;
  if (!mayDeveloperSkipSteps) {
    settings.SkipUpdateCheck = settings.SkipAssetPreload = settings.AutoClickPlayButton = settings.AutoStart =
        false;
  }
  RenovationGameApi::Metagame().GameFinished.Subscribe(*this, &MetagameCore::HandleGameFinished);
  // The CoroutineDirector runs the launch, because routines of this component end when its node is
  // deactivated. That happens when the story starts a level.
  CoroutineDirector::StartCoroutine(PerformInitialLoading());
}

Routine MetagameCore::PerformInitialLoading() {
  EarlyHogFinished = Preferences::Has(EarlyHogKey);
  ShowEarlyHOG = !EarlyHogFinished;
  // CreateSharedObject keeps the GameLaunchProcess alive after this routine has ended. This is necessary
  // because a launch step that took too long may still be running.
  co_await CreateSharedObject<GameLaunchProcess>(Self(), static_cast<MuseumSystems&>(*this), PingAddress)
      .PerformPreGameLoading();
  VtUserInterface& ui = *VtUserInterface::Instance();
  ui.OnUnhandledBackButton.Subscribe(*this, &MetagameCore::HandleUnhandledBackButton);
  SetLoadingCompleted();
}

void MetagameCore::HandleUnhandledBackButton() {
  if (!quitPrompt_.Running()) quitPrompt_ = CoroutineDirector::StartCoroutine(PromptQuit());
}

void MetagameCore::HandleGameFinished() {
  CoroutineDirector::StartCoroutine(OpenEmptyTaskList());
}

}  // namespace Vantorel::Museum
