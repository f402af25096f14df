/*
 * Chooses the level to play, loads its files and records the progress after a win. The player's
 * data are read when the metagame reports a loaded save, or in the constructor if a save is
 * already there. loadLevel then prefers an active quest or challenge to the main track, and passes
 * the chosen configuration to the package store, which calls back with the scene. increaseLevel
 * follows the same preference when it moves the player on. The steps share currentLevel and
 * currentLevelConfigVo, so a level must be chosen before these are used.
 */
#include "hidden-object/core/levels/AssetsManager.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"
#include "game-bridge/CoreGame.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/levels/LevelList.h"
#include "hidden-object/core/levels/ScenePackageStore.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/core/player/FirstRun.h"
#include "hidden-object/core/player/RewardHooks.h"
#include "hidden-object/core/player/StoredRecord.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/Music.h"
#include "hidden-object/core/state/PlayerBranch.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;
using metagame::Api;

namespace {

StoredRecord CurrentStoredRecord() {
  return StoredRecord(RenovationGameApi::Metagame().CachedGameData());
}

bool IsPlayingQuest(const UserDataVO& player) {
  return player.q_IsOn || player.rq_IsOn;
}

// If several modes are on, q_IsOn comes first, then rq_IsOn, then the challenge.
// AdvanceToNextQuestLevel must keep this order, or it would advance a different quest from the one
// being played.
int LevelInQuestOrChallenge(const UserDataVO& player) {
  if (player.q_IsOn) return player.q_Level;
  return player.rq_IsOn ? player.rq_Level : player.ch_Level;
}

}  // namespace

AssetsManager::AssetsManager() {
  GameplayApi& gameplay = RenovationGameApi::Gameplay();
  gameplay.SetRewardIconProvider(RewardHooks::GetRewardIcon);
  gameplay.AddReward.Subscribe(*this, RewardHooks::GameplayOnAddReward);
  RenovationGameApi::Metagame().GameDataLoaded.Subscribe(*this,
                                                         [this](const GameData&) { initialise(false); });
  // If a save was loaded before this object was created, read the player's data from it now. Otherwise, empty
  // data would overwrite them.
  if (!CurrentStoredRecord().IsEmpty()) LoadPlayerData();
}

void AssetsManager::init() {
  // loadLevel calls this each time, but the work is done only once.
  if (std::exchange(alreadyInitialised_, true)) return;
  firstRun = FirstRun::IsFirstRunOnDevice() && !userDataLoaded();
  if (firstRun) FirstRun::ResetLevelAndTutorialState();
  // The list must be filled before ChooseNormalLevel picks from it.
  ReOrderLevelsForTimeline();
  ChooseNormalLevel();
}

void AssetsManager::ReOrderLevelsForTimeline() {
  const LevelList list = LevelList::Read();
  levels = list.levelsInDefaultOrder;
  if (CoreGame::UseRemoteConfigForABTesting)
    levels = list.LevelsSortedForAbTestBranch(forceDevTrack ? "DEV" : Shared<PlayerBranch>().name);
  if (isXmas) levels = list.WithChristmasLevels(levels);
}

void AssetsManager::DEBUG_ForceDevTrack() {
  forceDevTrack = true;
  // The current level is a copy and stays as it is until the next level is chosen from the new
  // list.
  ReOrderLevelsForTimeline();
}

// The player is new if the save contains no data of the hidden-object levels. `isNewPlayerInMuseum` can't
// tell this, because it stays true until the player has completed a task in the museum part of the game. A
// flag on the device can't tell it either, because the flag is lost when the game is reinstalled.
void AssetsManager::initialise(bool isNewPlayerInMuseum) {
  firstRun = CurrentStoredRecord().IsEmpty();
  ReportInformation(
      "Asset Manager | initialiseForTheFirstRun | firstRun: {} firstRunReportedViaFromMetagame: {}", firstRun,
      isNewPlayerInMuseum);
  if (!firstRun) return LoadPlayerData();
  if (Api::inMetagame()) RenovationGameApi::Services().NotificationsEnabled.SetValue(true);
  // The values of a new player come from conf_, so nothing is created without it, and firstRun
  // stays true.
  if (!conf_.branchLoaded) return ReportError("Assets Manager | Config branch not loaded");
  CreateDataOfNewPlayer();
  EnergyManager::Instance().initialiseEnergy();
}

void AssetsManager::LoadPlayerData() {
  const StoredRecord playerDataInSave = CurrentStoredRecord();
  // Comes first, so that the damaged data are copied before a repaired record can replace them in
  // a later save.
  playerDataInSave.SaveBackupCopyIfDamaged();
  std::optional<UserDataVO> playerData = Api::LoadUserData();
  const bool isSaveUnreadable = !playerData;
  if (isSaveUnreadable) {
    ReportError("UserData is null");
    // Begins with the values of a new player, so that fields which can't be recovered still have a
    // usable value.
    playerData = FirstRun::CreateNewPlayerRecord(conf_);
    playerDataInSave.RecoverReadableFields(*playerData);
  }
  const bool hasCompletedFirstQuest = playerData->q_Idx > 0;
  if (hasCompletedFirstQuest) playerData->DonationBoxUnlocked = true;
  player_.Initialise(*playerData);
}

void AssetsManager::CreateDataOfNewPlayer() {
  FirstRun::GiveInitialCoinsAndEnergy(conf_);
  player_.Initialise(FirstRun::CreateNewPlayerRecord(conf_));
  firstRun = false;
  // Saves only now, so that the coins, the energy and the new record are stored together.
  Api::CommitSave();
}

void AssetsManager::loadLevel(LevelLoaded onLevelLoaded) {
  init();
  ChooseLevelToPlay();
  Shared<GameSO>().SetTreasureHuntCoinOpacity(currentLevelConfigVo.huntAlpha);
  // Must be asked before the files are loaded, because loading can bring the level onto the device
  // and change the answer.
  const bool isSameLevelAsLastTime = ScenePackageStore::IsLevelOnDevice(currentLevelConfigVo);
  if (!isSameLevelAsLastTime) ResetStarProgressAndMusic();
  LoadFilesOfCurrentLevel(std::move(onLevelLoaded));
}

void AssetsManager::ResetStarProgressAndMusic() {
  Shared<GameSO>().SetStarProgress(0);
  Shared<Music>().gameTrackLoaded = false;
}

void AssetsManager::LoadFilesOfCurrentLevel(LevelLoaded onLevelLoaded) {
  // Stays false until the scene has arrived, so that nobody takes the previous scene for that of
  // the new level.
  currentLevelLoaded = false;
  if (!packageStore_) packageStore_ = std::make_shared<ScenePackageStore>(Shared<Cdn>(), Shared<Alerts>());
  packageStore_->Load(currentLevelConfigVo, [this, onLevelLoaded](std::shared_ptr<const LoadedScene> loaded) {
    // The scene and the flag are set before the callback runs, so the callback can already use
    // them.
    scene = std::move(loaded);
    currentLevelLoaded = true;
    if (onLevelLoaded) onLevelLoaded(currentLevelConfigVo);
  });
}

// If the owner is destroyed in the meantime, only the callback is dropped; the scene is still
// loaded and kept. Unlike in the other overload, the callback must not be empty.
void AssetsManager::loadLevel(Object& owner, LevelLoaded onLevelLoaded) {
  loadLevel([owner = Ref(owner), onLevelLoaded](const LevelConfigVO& level) {
    if (owner) onLevelLoaded(level);
  });
}

void AssetsManager::ChooseLevelToPlay() {
  if (TryChooseQuestOrChallengeLevel()) return;
  ChooseNormalLevel();
  ReportInformation("ASM | Load level : {}", currentLevel);
}

void AssetsManager::ChooseNormalLevel() {
  // Keeps the index inside the list: with 20 levels, a saved level of 25 gives 19. An empty list
  // gives 0, and the next line then uses a default configuration.
  currentLevel = std::max(0, std::min(Api::GetLevel(), static_cast<int>(levels.size()) - 1));
  currentLevelConfigVo = levels.empty() ? LevelConfigVO() : levels[currentLevel];
  currentPlayMode = PlayMode::NORMAL;
  assignTutLevel();
}

bool AssetsManager::TryChooseQuestOrChallengeLevel() {
  if (!player_.HasActiveQuestOrChallenge()) return false;
  const bool isQuest = IsPlayingQuest(UserData());
  currentLevel = LevelInQuestOrChallenge(UserData());
  const LevelConfigVO* level = isQuest ? QuestManager::Instance().getCurrentLevelConfig(currentLevel)
                                       : TimeChallengeManager::Instance().getCurrentLevelConfig(currentLevel);
  if (!level) {
    ReportError("The {} has no level {}; playing the main track instead", isQuest ? "quest" : "challenge",
                currentLevel);
    // Otherwise increaseLevel would advance the quest or challenge after a level of the main track
    // was won.
    player_.ClearActiveQuestOrChallenge();
    return false;
  }
  currentLevelConfigVo = *level;
  // A level whose mode isn't playable is played in the normal mode.
  currentPlayMode = IsPlayable(level->playMode) ? level->playMode : PlayMode::NORMAL;
  return true;
}

// Returns true if the completed level was the last one of its quest, challenge or main track.
bool AssetsManager::increaseLevel() {
  if (IsPlayingQuest(UserData())) return AdvanceToNextQuestLevel();
  return UserData().ch_IsOn ? AdvanceToNextChallengeLevel() : AdvanceToNextNormalLevel();
}

bool AssetsManager::AdvanceToNextQuestLevel() {
  QuestManager& quests = QuestManager::Instance();
  bool isLastLevel = false;
  player_.Change([&](UserDataVO& record) {
    isLastLevel = record.q_IsOn ? quests.IncreaseQuestLevel(record) : quests.IncreaseRoomQuestLevel(record);
  });
  SaveUserData();  // before the next call, because the museum then reads the player's data from the save
  RenovationGameApi::Gameplay().RequestQuestLevelCompleted(UserData().q_Level);
  return isLastLevel;
}

bool AssetsManager::AdvanceToNextChallengeLevel() {
  player_.Change([](UserDataVO& record) { ++record.ch_Level; });
  SaveUserData();  // before the next call, because the museum then reads the player's data from the save
  // ch_Level counts from 0 and has already been increased: with five scenes, it is 5 after the
  // last one.
  const bool isLastLevel = UserData().ch_Level >= UserData().ch_NumScenes;
  if (isLastLevel) {
    RenovationGameApi::Gameplay().RequestChallengeLevelCompleted();
  } else {
    RenovationGameApi::Gameplay().RequestChallengeLevelIncrease(UserData().ch_Level);
  }
  return isLastLevel;
}

bool AssetsManager::AdvanceToNextNormalLevel() {
  // At the end of the list the saved level isn't increased, so the last level is chosen again next
  // time.
  if (currentLevel + 1 == static_cast<int>(levels.size())) return true;
  // Compared before the increase, so this refers to the level that was just completed.
  if (Api::GetLevel() == RenovationGameApi::Timeline().showChallengesAfterLevel) {
    ReportInformation("AssetysManager  - Requesting challenge enabled");
    RenovationGameApi::Gameplay().RequestChallengeEnabled();
  }
  Api::IncrementCurrentLevel(1);
  // The loaded scene belongs to the completed level, not to the next one.
  currentLevelLoaded = false;
  assignTutLevel();
  return false;
}

void AssetsManager::assignTutLevel() {
  const TimelineAPI& timeline = RenovationGameApi::Timeline();
  // Until the timeline is initialised, tutLevel keeps its previous value.
  if (timeline.isInitialised) Shared<TutorialSO>().tutLevel = TutorialOfLevel(currentLevel, timeline);
}

std::string AssetsManager::PlayModeDesc() const {
  return IsPlayable(currentPlayMode) ? Localisation::translate(DescriptionOf(currentPlayMode).subtitle) : "";
}

SpriteRef AssetsManager::getPreviewSprite() const {
  // Without a preview picture the background serves instead. The result is null if there is
  // neither, or if no scene has been loaded yet.
  if (!scene || (!scene->previewTex && !scene->BgTex)) return nullptr;
  return SpriteFromTexture(scene->previewTex ? scene->previewTex : scene->BgTex, "levelPreview");
}

bool AssetsManager::onTablet() {
  const Vec2 screen = World::Current().Get<Canvases>().ScreenSize();
  // Compares the shorter side with the longer one, so the orientation doesn't matter. 1920 x 1080
  // has a ratio of about 0.56 and isn't a tablet, while 2048 x 1536 has 0.75 and is one.
  return std::min(screen.x, screen.y) > 0.6f * std::max(screen.x, screen.y);
}

}  // namespace HiddenObject
