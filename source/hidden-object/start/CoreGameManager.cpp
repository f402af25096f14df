/*
 * Connects the museum game with the hidden-object levels. OnCreate subscribes to the museum's
 * requests and events, and Load then goes through remote configuration, configuration and
 * finishLoading, with Progress and Failed showing the result. When a quest or challenge is
 * requested, its handler marks it in the player's record and asks the gameplay API for the current
 * level. LoadCoreGame answers a level request by loading the game scene. The last functions change
 * the player's level, energy and saved preferences directly.
 */
#include "hidden-object/start/CoreGameManager.h"

#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "game-bridge/CoreGame.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/helpers/Alerts.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "hidden-object/core/state/Consts.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/rewards/StoryRewardOverlays.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"
#include "hidden-object/start/LoginReward.h"
#include "hidden-object/start/Timeline.h"
#include "services/reports/CrashReports.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;
using metagame::Api;

namespace {

// Creates GameAnalytics early, because the museum reports events to it from the first frame.
void CreateAnalytics() {
  GameAnalytics::Instance();
}

void SendAdEventsToAnalytics() {
  const auto valuesOf = [](const std::string& adType) { return EventValues{{"af_adrev_ad_type", adType}}; };
  // The callbacks are kept after this function returns, so they capture valuesOf by copy.
  RenovationGameApi::Services().SetOnShowingCallback([=](auto&, const std::string& adType, auto&) {
    GameAnalytics::AF_AD_WATCH(valuesOf(adType));
    // An interstitial is reported twice, once as an ad of any type and once under its own event.
    if (adType == "interstitial") GameAnalytics::AF_INTERSTITIAL_ADD_WATCH(valuesOf(adType));
  });
  RenovationGameApi::Services().SetOnClickedCallback(
      [=](auto&, const std::string& adType, auto&) { GameAnalytics::AF_ADD_CLICK(valuesOf(adType)); });
}

void onError(const std::string& message) {
  ReportError("onError: {}", message);
  Shared<Alerts>().ShowAlert(Localisation::translate("Error"), message);
}

void initGameSO() {
  auto& game = Shared<GameSO>();
  game.ForfeitPoints();
}

void initialiseTimeChallenges() {
  // This function is called both when the museum game starts and when it has loaded. A call that
  // comes before the player's record is loaded does nothing.
  if (!PlayerRecord::Instance().IsLoaded()) return;
  ReportInformation("CoreGameManager | initialiseTimeChallenges called");
  // The old quest or challenge is cleared before the two managers are set up, so neither begins
  // with a mode left over from earlier play.
  PlayerRecord::Instance().ClearActiveQuestOrChallenge();
  QuestManager::Instance().onUserDataLoaded();
  TimeChallengeManager::Instance().initialise();
}

void RequestLevel() {
  // Quests and challenges also use the player's current level number. What tells them apart is the
  // flag set in the player's record beforehand.
  RenovationGameApi::Gameplay().RequestGameplayLevel(Api::GetLevel());
}

}  // namespace

// The subscriptions must exist before the function Load of this class is called. Load can be called in the
// frame in which this object is created, so OnStart might be too late.
void CoreGameManager::OnCreate() {
  CreateAnalytics();
  SubscribeToLevelRequests();
  SubscribeToMuseumEvents();
  Shared<GameSO>().standaloneMode = false;
  Shared<GameSO>().HUDVisible = true;
  Shared<GameSO>().quickSolveOn = false;
}

void CoreGameManager::SubscribeToLevelRequests() {
  auto& gameplay = RenovationGameApi::Gameplay();
  gameplay.GameplayLevelRequested.Subscribe(*this, &CoreGameManager::LoadCoreGame);
  gameplay.ChallengeLevelRequested.Subscribe(*this, &CoreGameManager::LoadChallengeGame);
  gameplay.QuestLevelRequested.Subscribe(*this, &CoreGameManager::LoadQuestGame);
  gameplay.RoomQuestLevelRequested.Subscribe(*this, &CoreGameManager::LoadRoomQuestGame);
}

void CoreGameManager::SubscribeToMuseumEvents() {
  auto& museum = RenovationGameApi::Metagame();
  museum.PreGameCoroutines.push_back(
      [self = Ref(*this)](bool /*newGame*/) { return self->OnMetagameLoaded(); });
  // This subscription is kept in a member because OnMetagameGameStarting ends it at the first
  // event.
  gameStarting_ = museum.GameStarting.Subscribe([this](bool newGame) { OnMetagameGameStarting(newGame); });
  museum.RoomFinished.Subscribe(*this, MuseumScreens::OpenRoomFinishedPanel);
  museum.RoomQuestChosen.Subscribe(*this, MuseumScreens::PlayRoomQuest);
  museum.IngameDayEnded.Subscribe(*this, ShowEndOfDayReward);
  SendDonationBoxEventsToAnalytics();
}

void CoreGameManager::SendDonationBoxEventsToAnalytics() {
  auto& museum = RenovationGameApi::Metagame();
  museum.DonationBoxOpened.Subscribe(*this, [](const auto& box) {
    GameAnalytics::DonationBoxOpened(box.amount, box.capacity, box.perHour, box.perBackgroundHour);
  });
  museum.DonationBoxClaimed.Subscribe(*this, [](const auto& box) {
    GameAnalytics::DonationBoxClaimed(box.amount, box.capacity, box.perHour, box.perBackgroundHour);
  });
}

void CoreGameManager::OnStart() {
  ReportInformation("Game Folder {}", DataFolder().string());
  SendAdEventsToAnalytics();
}

void CoreGameManager::Load() {
  ReportInformation("Coregame Manager | loadingStep1");
  SetLoadingStarted();
  Progress = 0;
  AssetsManager::Instance();  // creates the object, which then receives loaded saves
  AudioManager::Instance()->LoadAudioSourcesClips();
  // Loading goes on at once if no A/B test needs the remote configuration or if it has already
  // arrived. Otherwise Progress stays at 0 until the event comes.
  if (!CoreGame::UseRemoteConfigForABTesting || GameAnalytics::Instance().remoteConfigLoaded)
    return LoadConfiguration();
  branchLoaded_ = GameAnalytics::Instance().onRemoteConfigLoaded.Subscribe([this] { LoadConfiguration(); });
}

void CoreGameManager::LoadConfiguration() {
  // Ending the subscription keeps a later remote configuration from starting the loading again. If
  // Load came here directly, there is no subscription to wait for.
  branchLoaded_.End();
  Progress = 0.6f;
  // On failure, onError reports the message and shows it to the player, but it does not mark the
  // loading as completed.
  ConfApi::Instance().load(
      Guarded(*this, [this](bool isUpgradeRequired) { finishLoading(isUpgradeRequired); }), onError);
}

void CoreGameManager::finishLoading(bool) {
  ReportInformation("Coregame Manager | loadingStep3");
  initTimeline();
  AssetsManager::Instance().init();
  Localisation::init();
  MuseumScreens::RearrangeMetagameButtons();
  initGameSO();
  SetLoadingCompleted();
  // Loading counts as failed if there is no level at all after the asset manager's init. A single
  // level is enough to pass.
  Failed = AssetsManager::Instance().levels.empty();
}

void CoreGameManager::OnMetagameGameStarting(bool isNewPlayerInMuseum) {
  ReportInformation("ONMetagemGameStarted");
  // The setup below must happen once, so later events of this kind are ignored.
  gameStarting_.End();
  AssetsManager::Instance().initialise(isNewPlayerInMuseum);
  // The asset manager is initialised first, because it is told there whether the player is new,
  // and firstRun is read from it here. On a first run the energy is not initialised at this point.
  if (!AssetsManager::Instance().firstRun) EnergyManager::Instance().initialiseEnergy();
  initialiseTimeChallenges();
}

Routine CoreGameManager::OnMetagameLoaded() {
  ReportInformation("ONMetagemLoaded");
  initialiseTimeChallenges();
  // The two offers run one after the other. The wheel waits until the login reward has finished,
  // so they do not compete for the screen.
  co_await GrantLoginReward();
  co_await DailyWheel::OfferDailyPrizeWheel();
  auto& crashes = Shared<Services::CrashReports>();
  if (crashes.IsCollectionEnabled()) crashes.SetCustomKey("CONF", ConfApi::Instance().selectedBranchID);
  // This becomes true only after both offers are over, not as soon as the museum has loaded.
  OnMetagameLoadedAndIdleCalled = true;
}

void CoreGameManager::LoadCoreGame(int) {
  // The HUD is hidden before the scene changes. OnCreate shows it again when this component is
  // next created.
  Shared<GameSO>().HUDVisible = false;
  World::Current().LoadScene(Consts::HOG_GAME_SCENE);
}

// The mode is passed as a pointer to a member of UserDataVO, for example &UserDataVO::q_IsOn. The
// record is returned so that callers can log its details.
const UserDataVO& CoreGameManager::SetActiveQuestOrChallenge(PlayerRecord::QuestOrChallengeFlag flagToSet) {
  PlayerRecord::Instance().SetActiveQuestOrChallenge(flagToSet);
  return PlayerRecord::Instance().Get();
}

void CoreGameManager::LoadQuestGame() {
  // The flag must be set before RequestLevel, so that code handling the request already finds the
  // right mode in the record.
  const UserDataVO& record = SetActiveQuestOrChallenge(&UserDataVO::q_IsOn);
  ReportInformation("CoreGameManager | Selected quest idx {}", record.q_Idx);
  ReportInformation("CoreGameManager | Selected quest num levels {}", record.q_numQuests);
  ReportInformation("numQuestLevel: {}", QuestManager::Instance().GetNumScenes());
  RequestLevel();
  // False stands for an ordinary quest. LoadRoomQuestGame passes true to the same event.
  GameAnalytics::Q_TaskSelected(false);
}

void CoreGameManager::LoadRoomQuestGame() {
  const UserDataVO& record = SetActiveQuestOrChallenge(&UserDataVO::rq_IsOn);
  ReportInformation("CoreGameManager | Selected room quest id {}", record.rq_id);
  ReportInformation("CoreGameManager | Selected room quest idx {}", record.rq_Idx);
  ReportInformation("CoreGameManager | Selected room quest num levels {}", record.rq_numQuests);
  // Of the three modes started here, only a room quest moves on to the next level music.
  MusicPlayer::Instance()->increaseLevelMusicIDX();
  RequestLevel();
  GameAnalytics::Q_TaskSelected(true);
}

void CoreGameManager::LoadChallengeGame() {
  SetActiveQuestOrChallenge(&UserDataVO::ch_IsOn);
  RequestLevel();
  GameAnalytics::Ch_TaskSelected();
}

void CoreGameManager::SetRoomAsFinished(RoomID roomID) {
  // This only raises a request. Whoever listens to the event does the marking.
  RenovationGameApi::Metagame().MarkRoomFinishedRequested.Raise(roomID);
}

void CoreGameManager::SetCurrentLevel(int currLevel) {
  Api::SetLevel(currLevel);
}

void CoreGameManager::setEnergyTo8() {
  Api::SetEnergy(8);
  // Forgetting that the energy tutorial was seen allows it to appear again with the new amount.
  EnergyManager::Instance().ClearEnergyTutorialSeen();
}

void CoreGameManager::setUnlimitedEnergyTo1Minute() {
  // If the museum has no such currency, no time is given, but the tutorial flag below is still
  // cleared.
  if (Currency* energy = RenovationGameApi::Metagame().TryGetCurrency(CurrencyType::LivesOrEnergy)) {
    energy->GiveUnlimitedTime(60);
  }
  EnergyManager::Instance().ClearEnergyTutorialSeen();
}

void CoreGameManager::ResetShowChallengesAvailablePreference() {
  Preferences::Delete("ChallengesAvailableShown");
}

}  // namespace HiddenObject
