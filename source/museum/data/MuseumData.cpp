/*
 * Wires the museum's data services together at startup. InitializeMuseumData first passes settings
 * on and registers the currencies, then subscribes handlers to the balances, to the API of the
 * hidden-object game and to the cloud services. After that, control arrives through these events:
 * a changed balance marks the progress as dirty, a request from the game is answered, and a login
 * reaches the crash reports.
 */
#include "museum/data/MuseumData.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/AssetSettings.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/account/ProgressReset.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/SaveKeeper.h"
#include "services/reports/CrashReports.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;

namespace {

void HandleApiRequestActiveCurrencies() {
  MetagameApi& museumApi = RenovationGameApi::Metagame();
  // The list is rebuilt from nothing, so that a currency that has been disabled since the last
  // request drops out.
  museumApi.ClearActiveCurrencies();
  for (const CurrencyRef& currency : BalanceManager::Currencies()) {
    if (currency->Enabled) museumApi.SetCurrencyActive(currency);
  }
}

void ResetProgressHandler(const Callback& onResetCallback) {
  // ResetProgress is a routine, so it is handed to the director and can go on after this handler
  // has returned.
  Zelbrook::Utils::CoroutineDirector::StartCoroutine(ResetProgress(onResetCallback));
}

void SetUserIdOfCrashReports(const PlayerServiceLoginState& login) {
  Shared<Services::CrashReports>().SetUserId(login.PlayerId);
}

void LogAssetEvent(const std::string& name, const AnalyticsParameters& parameters) {
  AnalyticsEventSlots slots;
  // The position of a parameter is its slot number, so the order in which the caller lists the
  // parameters matters.
  for (size_t i = 0; i < parameters.size(); ++i) slots.Number(i) = parameters[i];
  PlayerService::LogEvent(name, slots);
}

void SaveChangesOfBalances(Object& subscriber) {
  BalanceManager::Changed().Subscribe(subscriber, Progression::SetDirty);
  BalanceManager::CharacterRenamed().Subscribe(subscriber, Progression::SetCharacterNameOverride);
}

void AnswerHiddenObjectGame(Object& subscriber) {
  MetagameApi& museumApi = RenovationGameApi::Metagame();
  museumApi.UpdateActiveCurrencies.Subscribe(subscriber, HandleApiRequestActiveCurrencies);
  // This member is assigned a function, while the events around it are subscribed to. It therefore
  // takes no subscriber.
  museumApi.RewardFurnitureUnlocked = Progression::SetRewardPlacementModelUnlocked;
  museumApi.ResetProgress.Subscribe(subscriber, ResetProgressHandler);
}

void FollowCloudLogin(Object& subscriber) {
  RenovationGameApi::Services().CloudBackendStarted.Subscribe(subscriber, PlayerService::Init);
  RenovationGameApi::Services().PlayerLoginStateChanged.Subscribe(subscriber, SetUserIdOfCrashReports);
}

void FillAssetSettings(const MetagameSettings& settings) {
  AssetSettings& assets = AssetSettings::Current();
  assets.AllowIndividualRemoteAssetLoading = settings.AllowIndividualRemoteAssetLoading;
  assets.DeveloperMode = settings.DeveloperMode;
  assets.AssetBundlesGroups = settings.AssetBundlesGroups;
  assets.ImageCdnAddress = settings.ImageCdnAddress;
  assets.LogEvent = LogAssetEvent;
}

}  // namespace

void InitializeMuseumData() {
  const MetagameSettings& settings = MetagameSettings::Current();
  // Set before FollowCloudLogin connects PlayerService::Init to the start of the cloud backend.
  PlayerService::Disabled() = settings.WebToolingMode;
  FillAssetSettings(settings);
  // The handler for active currencies goes through the registered ones, so they are registered
  // before it is subscribed.
  BalanceManager::RegisterCurrencies(BalanceManager::ReadCurrencies(settings.CurrenciesFile));

  // The handlers are functions without an object of their own, so the shared SaveKeeper serves as
  // their subscriber.
  SaveKeeper& saveKeeper = Shared<SaveKeeper>();
  SaveChangesOfBalances(saveKeeper);
  AnswerHiddenObjectGame(saveKeeper);
  FollowCloudLogin(saveKeeper);
}

}  // namespace Vantorel::Museum
