#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/base/Json.h"
#include "engine/routines/Routine.h"
#include "game-bridge/Currency.h"
#include "game-bridge/GameCharacterInfo.h"
#include "game-bridge/Ids.h"
#include "game-bridge/Records.h"
#include "game-bridge/RoomID.h"
#include "ui/UiElement.h"
#include "ui/UiIntent.h"

namespace Engine {
class RectNode;
}
namespace Zelbrook::Vtui {
class UiElementInstance;
}

namespace Vantorel::RenovationGame {

using Callback = std::function<void()>;
using RoutineFactory = std::function<Engine::Routine()>;
// The player's saved progress in the hidden-object levels. The museum stores it as bytes in its own save.
using GameData = std::vector<uint8_t>;

// The functions and events of the museum that the hidden-object levels use. "Metagame" is another name for
// the museum.
class MetagameApi {
 public:
  using NoArgsRequest = Engine::Event<>;
  using CurrencyEvent = Engine::Event<Currency&>;
  using DataEvent = Engine::Event<const GameData&>;
  using VariableChangeEvent = Engine::Event<const std::string&, const std::string&>;
  using CharacterInfoEvent = Engine::Event<const GameCharacterInfo&>;
  using ScheduleNotification =
      std::function<void(const std::string& title, const std::string& text, float delayInHours,
                         const std::string& ico, bool repeat, double repeatIntervalInHours)>;
  using RewardFurnitureUnlock = std::function<bool(Museum::ModelId modelId)>;

  virtual ~MetagameApi() = default;

  // --- The change between the museum and a level ---

  // Raises ReturnToMetagameRequested, runs the loading routines one after the other, and then calls the
  // callback.
  void ReturnToMetagame(Callback readyCallback = nullptr);
  NoArgsRequest ReturnToMetagameRequested;
  std::vector<RoutineFactory> ReturnToMetagameLoadingRoutines;

  // Tells the museum that it can hide now, because the loading screen of a level covers the whole screen.
  void RequestHide() { GameRequestedHide.Raise(); }
  NoArgsRequest GameRequestedHide;

  NoArgsRequest GameLevelPass, GameLevelFail;

  // --- Start and progress of the game ---

  // Informs other code that the player enters the game. `newGame` is true if the player hasn't completed any
  // task in the museum yet. The levels can also run without the museum (option --standalone). In that case,
  // `newGame` is true if there is no save yet.
  void SignalGameLoad(bool newGame);
  Engine::Event<bool> GameStarting;

  // Runs the routines in PreGameCoroutines one after the other. Works only once while the program runs.
  Engine::Routine RunPregameRoutines(bool newGame);
  std::vector<std::function<Engine::Routine(bool newGame)>> PreGameCoroutines;

  void SignalGameLoadedAndIdle();
  void SignalDayEnd() { IngameDayEnded.Raise(); }
  void SignalGameFinished() { GameFinished.Raise(); }
  NoArgsRequest GameLoadedAndIdle, IngameDayEnded, GameFinished;
  // The task during which IngameDayEnded was last raised. It is played again if the game was killed during
  // it.
  Museum::TaskId DayEndTaskId;
  // The museum updates these two values when it shows the task list.
  bool IsEndOfChapter = false;  // true if only one task of CurrentChapter is not completed yet
  ChapterInfo CurrentChapter;   // the chapter of the tasks in the list

  // Asks the player whether to delete all progress, and deletes it if the player agrees. The callback is
  // called when the save and the preferences on this device have been deleted.
  void RequestResetProgress(const Callback& onResetCallback) { ResetProgress.Raise(onResetCallback); }
  Engine::Event<const Callback&> ResetProgress;

  void SetPauseMetagameTask(std::function<bool(bool pause)> tryPauseOrResumeTask) {
    pauseOrResume_ = std::move(tryPauseOrResumeTask);
  }
  // Returns false if no task is running.
  bool PauseCurrentMetagameTask() { return TrySetPaused(true); }
  void ResumeCurrentMetagameTask() { TrySetPaused(false); }

  // --- Balances ---

  // These functions return the first active currency with this type or id, or null.
  Currency* TryGetCurrency(CurrencyType type);
  Currency* TryGetCurrency(std::string_view id);
  const std::vector<CurrencyRef>& GetActiveCurrencies();
  // Raised by the functions above, so that the museum can update the list of active currencies before it is
  // read.
  NoArgsRequest UpdateActiveCurrencies;

  void SetCurrencyActive(const CurrencyRef& currency);
  void ClearActiveCurrencies() { activeCurrencies_.clear(); }

  virtual void TriggerCurrencyChanged(Currency& currency) { CurrencyChanged.Raise(currency); }
  CurrencyEvent CurrencyChanged;

  // --- Saves ---

  void SaveGameData(GameData data);
  void SaveGameData(std::string_view data) { SaveGameData(GameData(data.begin(), data.end())); }
  template <Engine::Record T>
  void SaveGameData(const T& data) {
    SaveGameData(Engine::ToJson(data).dump(-1, ' ', false, Engine::Json::error_handler_t::replace));
  }
  DataEvent RequestDataSave;

  // Writes the player's progress in the levels, the balances and the preferences to the disk immediately, in
  // one step. Returns false if that fails. If the game runs without the museum (--standalone), everything is
  // stored in the preferences.
  bool CommitSave();
  void SetFunctionToCommitSave(std::function<bool()> commitSave) { commitSave_ = std::move(commitSave); }

  // Requests a save that is also uploaded to the cloud.
  void EnableRemoteSavegame() { RequestRemoteSave.Raise(); }
  NoArgsRequest RequestRemoteSave;

  // Tells the code of the hidden-object levels that a save was loaded. `data` is empty if the save contains
  // no progress in the levels.
  void TriggerGameDataLoaded(GameData data);
  DataEvent GameDataLoaded;

  // Returns the data that were saved or loaded last, or nullopt if there are none or they can't be read.
  template <Engine::Record T>
  std::optional<T> TryLoadGameData();
  // The same data as bytes. They are empty only if nothing was saved, so callers can distinguish missing data
  // from unreadable data.
  const GameData& CachedGameData() const { return gameData_; }
  NoArgsRequest CoregameDataRequested;

  // --- Characters of the story ---

  void ExposeCharacterInfo(const GameCharacterInfo& infoForLevels);
  CharacterInfoEvent CharacterInfoChanged;
  const GameCharacterInfo* TryGetCharacterInfo(const std::string& characterId) const;
  GameCharacterInfo GetPlayerInfo() const;

  void RequestNameChange(const std::string& characterId, const std::string& value) {
    NameChangeRequested.Raise(characterId, value);
  }
  VariableChangeEvent NameChangeRequested;

  // --- Rooms and furniture of the museum ---
  //
  // The levels can also run without the museum (option --standalone). In that case, the functions in this
  // section that return a bool return false.

  void UnlockRoom(RoomID roomId) { RoomUnlocked.Raise(roomId); }
  void FinishRoom(RoomID roomId) { RoomFinished.Raise(roomId); }
  Engine::Event<RoomID> RoomUnlocked, RoomFinished;
  // The player has chosen to play the quest of the room that was just finished.
  Engine::Event<RoomID> RoomQuestChosen;

  void SetRoomUnlockedFunc(std::function<bool(RoomID)> isRoomUnlocked) {
    isRoomUnlocked_ = std::move(isRoomUnlocked);
  }
  void SetRoomFinishedFunc(std::function<bool(RoomID)> isRoomFinished) {
    isRoomFinished_ = std::move(isRoomFinished);
  }
  bool IsRoomUnlocked(RoomID roomId) const { return isRoomUnlocked_ && isRoomUnlocked_(roomId); }
  bool IsRoomFinished(RoomID roomId) const { return isRoomFinished_ && isRoomFinished_(roomId); }

  bool SetRewardFurnitureUnlocked(Museum::ModelId modelId) {
    return RewardFurnitureUnlocked && RewardFurnitureUnlocked(modelId);
  }
  bool RequestGotoRewardFurniture(Museum::ModelId modelId) {
    return GotoRewardFurnitureRequested && GotoRewardFurnitureRequested(modelId);
  }
  RewardFurnitureUnlock RewardFurnitureUnlocked, GotoRewardFurnitureRequested;
  // Adds a picture of the furniture model to the frame, as a child node. Returns false if there is no
  // picture.
  std::function<bool(Engine::RectNode& frame, Museum::ModelId modelId)> ShowModelPicture;
  // For developer tools: marks a room as finished without playing its tasks.
  Engine::Event<RoomID> MarkRoomFinishedRequested;

  // --- The donation box, in which visitors leave coins ---

  float DonationBoxFill = 0;  // from 0 (empty) to 1 (full)
  NoArgsRequest DonationBoxChanged;
  Engine::Event<const DonationFigures&> DonationBoxOpened, DonationBoxClaimed;
  Engine::Event<int> SetDonationCoinsRequested;  // for developer tools

  // --- The museum's screens. If the game runs without the museum, these functions do nothing ---

  void OpenUiElement(std::string_view screenName, std::string_view screenArguments);
  void OpenUiElement(std::string_view screenName, Zelbrook::Vtui::UiIntentRef screenArguments);
  Zelbrook::Vtui::UiElementInstance* OpenUiElement(const Zelbrook::Vtui::UiElementRef& screen,
                                                   std::string_view screenArguments);
  void OpenUiElement(const Zelbrook::Vtui::UiElementRef& screen, Zelbrook::Vtui::UiIntentRef screenArguments);
  void CloseUiElement(std::string_view screenName);
  void CloseUiElement(const Zelbrook::Vtui::UiElementRef& screen);

  // Schedules a notification, unless the player has switched notifications off. This function can be null,
  // for example if the game has no permission to send notifications.
  ScheduleNotification RequestScheduleNotification;
  GameAudioSettings AudioSettings;
  // Returns whether the museum's tutorial is running. It includes a level and several tasks.
  static bool TutorialRunning() {
    return Zelbrook::Vtui::PlayerActivityStack::Current().Contains(Zelbrook::Vtui::PlayerActivity::Lesson);
  }

  // Spare: not called by the game, but code outside this repository may use these functions.
  void LevelCompleted() { GameLevelPass.Raise(); }
  void LevelFailed() { GameLevelFail.Raise(); }
  void SetCurrencyInactive(const CurrencyRef& currency) { std::erase(activeCurrencies_, currency); }

 private:
  Engine::Routine LoadMetagame(Callback readyCallback);
  bool TrySetPaused(bool pause);

  std::vector<CurrencyRef> activeCurrencies_;
  GameData gameData_;
  std::map<std::string, GameCharacterInfo> characters_;
  std::function<bool(RoomID)> isRoomUnlocked_, isRoomFinished_;
  std::function<bool(bool)> pauseOrResume_;
  std::function<bool()> commitSave_;
  bool pregameRoutinesRan_ = false;
};

// Implementation

template <Engine::Record T>
std::optional<T> MetagameApi::TryLoadGameData() {
  const auto json = Engine::TryParseJson(std::string(gameData_.begin(), gameData_.end()));
  if (!json || !json->is_object()) return std::nullopt;
  T value{};
  Engine::JsonReader("The saved game data").Read(*json, value);
  CoregameDataRequested.Raise();
  return value;
}

}  // namespace Vantorel::RenovationGame
