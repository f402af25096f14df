#pragma once

#include <functional>

#include "engine/render/Sprite.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/LevelConfigVO.h"
#include "hidden-object/core/levels/LoadedScene.h"
#include "hidden-object/core/player/Api.h"

namespace HiddenObject {

// Loads the player's data and the list of levels. Chooses the next level and loads its picture.
//
// When the game starts, these functions have to be called in this order: ConfApi::load, initTimeline, init,
// initialise, EnergyManager::initialiseEnergy.
class AssetsManager : public Engine::Object {
 public:
  using LevelLoaded = std::function<void(const LevelConfigVO&)>;
  // True if the player has completed the last level of the current quest or challenge, or of the main track,
  // the normal sequence of levels.
  using AllLevelsCompletedFlag = bool;

  static AssetsManager& Instance() { return Engine::Shared<AssetsManager>(); }
  // As soon as this object exists, it answers requests of the museum part of the game: it reads the player's
  // data from loaded saves, gives rewards and provides their icons.
  AssetsManager();

  // Reads the list of levels and sorts it for the player's branch of the A/B test. Further calls do nothing.
  void init();
  // Loads the player's data from the save. If the save contains no data of the hidden-object levels, the
  // player is new and gets the initial balances and boosters. `isNewPlayerInMuseum` is only written to the
  // log.
  void initialise(bool isNewPlayerInMuseum);

  // Chooses the next level of the main track, quest or challenge that is being played, and loads its picture.
  // After an error, the player is asked whether to retry or quit. `onLevelLoaded` is called in a later frame.
  // A new call cancels the previous one.
  void loadLevel(LevelLoaded onLevelLoaded);
  // Like the function above, but `onLevelLoaded` is not called if the owner has been destroyed.
  void loadLevel(Engine::Object& owner, LevelLoaded onLevelLoaded);
  // Advances the player to the next level after a victory.
  AllLevelsCompletedFlag increaseLevel();
  void assignTutLevel();

  void ReOrderLevelsForTimeline();
  void DEBUG_ForceDevTrack();

  // Returns the translated description of the current play mode.
  std::string PlayModeDesc() const;
  // Returns the preview picture of the loaded level or, if it has none, its background. Returns null if no
  // level is loaded.
  Engine::SpriteRef getPreviewSprite() const;

  // Access to the PlayerRecord, which contains the player's data.
  const UserDataVO& UserData() const { return player_.Get(); }
  bool userDataLoaded() const { return player_.IsLoaded(); }
  void SaveUserData() { player_.Save(UserData()); }
  bool firstRun = false;

  std::vector<LevelConfigVO> levels;
  int currentLevel = 0;  // the index in the main track, quest or challenge that is being played
  LevelConfigVO currentLevelConfigVo;
  PlayMode currentPlayMode = PlayMode::NORMAL;
  PlayMode forcedPlayMode = PlayMode::UNSET;  // if set, the next level is played in this mode, once
  bool currentLevelLoaded = false;
  // The layers and textures of the loaded level. They are deleted when a level with another picture is
  // loaded. To use them longer, keep a copy of this pointer.
  std::shared_ptr<const LoadedScene> scene;

  // Settings that must be changed before init is called.
  bool isXmas = true;  // the Christmas levels, if there are any, replace the first levels
  bool onPC = false;   // true if a developer has turned on cheats, such as rewards without advertisements
  bool debugVersion = false;
  bool forceDevTrack = false;

  // Spare: nothing calls this function at present.
  static bool onTablet();

 private:
  void ChooseLevelToPlay();
  static void ResetStarProgressAndMusic();
  void LoadFilesOfCurrentLevel(LevelLoaded onLevelLoaded);
  void ChooseNormalLevel();
  bool TryChooseQuestOrChallengeLevel();
  AllLevelsCompletedFlag AdvanceToNextNormalLevel();
  AllLevelsCompletedFlag AdvanceToNextQuestLevel();
  AllLevelsCompletedFlag AdvanceToNextChallengeLevel();
  void LoadPlayerData();
  void CreateDataOfNewPlayer();

  PlayerRecord& player_ = PlayerRecord::Instance();
  const ConfApi& conf_ = ConfApi::Instance();
  std::shared_ptr<class ScenePackageStore> packageStore_;
  bool alreadyInitialised_ = false;
};

}  // namespace HiddenObject
