#pragma once

#include <functional>

#include "engine/render/Sprite.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/LevelConfigVO.h"
#include "hidden-object/core/levels/LoadedScene.h"
#include "hidden-object/core/player/Api.h"

namespace HiddenObject {

// Who plays which level: it loads the player's record, and has the list of levels, and the level and scene
// being played.
//
// A start goes: ConfApi::load, the timeline, init(), initialise(), EnergyManager::initialiseEnergy().
class AssetsManager : public Engine::Object {
 public:
  using LevelLoaded = std::function<void(const LevelConfigVO&)>;

  static AssetsManager& Instance() { return Engine::Shared<AssetsManager>(); }
  // From now on it answers the museum: loaded saves, rewards and their icons.
  AssetsManager();

  // Reads the list of levels and puts it in the order of the player's branch. Later calls do nothing.
  void init();
  // Loads the player's record. Only when none is stored is one made, and a new player given the first
  // balances.
  void initialise(bool firstRunReportedViaFromMetagame);

  // Chooses the level of the main track, the quest or the challenge, and gets its scene ready. When that
  // fails the player is asked to retry or quit. Never calls back at once; a later call takes the place of
  // this one.
  void loadLevel(LevelLoaded onLevelLoaded);
  // The same, but calls back only if the owner still lives.
  void loadLevel(Engine::Object& owner, LevelLoaded onLevelLoaded);
  // After a level was won. True when that ended the quest, the challenge or the main track.
  bool increaseLevel();
  void assignTutLevel();

  void ReOrderLevelsForTimeline();
  void DEBUG_ForceDevTrack();

  // Translated.
  std::string PlayModeDesc() const;
  // The preview, else the background; none while no scene is loaded.
  Engine::SpriteRef getPreviewSprite() const;

  // Fronts of PlayerRecord.
  const UserDataVO& UserData() const { return record_.Get(); }
  bool userDataLoaded() const { return record_.IsLoaded(); }
  void SaveUserData() { record_.Save(UserData()); }
  bool firstRun = false;

  std::vector<LevelConfigVO> levels;
  int currentLevel = 0;  // within the main track, the quest or the challenge
  LevelConfigVO currentLevelConfigVo;
  PlayMode currentPlayMode = PlayMode::NORMAL;
  PlayMode forcedPlayMode = PlayMode::UNSET;  // for the next level, which resets it
  bool currentLevelLoaded = false;
  // Replaced whole by each load; keep the pointer for as long as its layers are in use.
  std::shared_ptr<const LoadedScene> scene;

  // Switches, to be set before init().
  bool isXmas = true;  // the Christmas scenes, if there are any, come first
  bool onPC = false;   // a developer's desk: advertisements, boosters and energy are free
  bool debugVersion = false;
  bool forceDevTrack = false;

  // Spare: nothing calls these at present.
  static bool onTablet();

 private:
  void ChooseMainLevel();
  bool ChooseSideLevel();
  bool AdvanceMainTrack();
  bool AdvanceQuest();
  bool AdvanceChallenge();
  void LoadStoredRecord();
  void CreateRecord();

  PlayerRecord& record_ = PlayerRecord::Instance();
  const ConfApi& conf_ = ConfApi::Instance();
  std::shared_ptr<class ScenePackageStore> packages_;
  bool alreadyInitialised_ = false;
};

}  // namespace HiddenObject
