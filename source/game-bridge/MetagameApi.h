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
// The hidden-object half's record, as the museum keeps it in its save.
using GameData = std::vector<uint8_t>;

// How the hidden-object half reaches the museum, and how the museum announces its milestones.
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

  // Going back and forth

  // Raises the event, awaits each of the loading routines and then calls back.
  void ReturnToMetagame(Callback readyCallback = nullptr);
  NoArgsRequest ReturnToMetagameRequested;
  std::vector<RoutineFactory> ReturnToMetagameLoadingRoutines;

  // A level has covered the screen.
  void RequestHide() { GameRequestedHide.Raise(); }
  NoArgsRequest GameRequestedHide;

  NoArgsRequest GameLevelPass, GameLevelFail;

  // The course of the game

  // The player enters the game; it is new as long as no task of the museum is done.
  void SignalGameLoad(bool newGame);
  Engine::Event<bool> GameStarting;

  // Awaits each of the routines, once in the life of the game.
  Engine::Routine RunPregameRoutines(bool newGame);
  std::vector<std::function<Engine::Routine(bool newGame)>> PreGameCoroutines;

  void SignalGameLoadedAndIdle();
  void SignalDayEnd() { IngameDayEnded.Raise(); }
  void SignalGameFinished() { GameFinished.Raise(); }
  NoArgsRequest GameLoadedAndIdle, IngameDayEnded, GameFinished;
  Museum::TaskId DayEndTaskId;  // of the task that ends the day, which is played again after a kill
  bool IsEndOfChapter = false;  // the day that ended last was the last of its chapter
  ChapterInfo CurrentChapter;   // that this day belonged to

  // The museum asks the player first, and calls back only when all is wiped.
  void RequestResetProgress(const Callback& onResetCallback) { ResetProgress.Raise(onResetCallback); }
  Engine::Event<const Callback&> ResetProgress;

  void SetPauseMetagameTask(std::function<bool(bool pause)> func) { pause_ = std::move(func); }
  // False when there is no task to pause.
  bool PauseCurrentMetagameTask() { return SetPaused(true); }
  void ResumeCurrentMetagameTask() { SetPaused(false); }

  // Currencies

  // The first of that type or id, or none. Before every look-up the museum is asked to bring the list up to
  // date.
  Currency* TryGetCurrency(CurrencyType type);
  Currency* TryGetCurrency(std::string_view id);
  const std::vector<CurrencyRef>& GetActiveCurrencies();
  NoArgsRequest UpdateActiveCurrencies;

  void SetCurrencyActive(const CurrencyRef& currency);
  void ClearActiveCurrencies() { activeCurrencies_.clear(); }

  virtual void TriggerCurrencyChanged(Currency& currency) { CurrencyChanged.Raise(currency); }
  CurrencyEvent CurrencyChanged;

  // The hidden-object half's record

  void SaveGameData(GameData data);
  void SaveGameData(std::string_view data) { SaveGameData(GameData(data.begin(), data.end())); }
  template <Engine::Record T>
  void SaveGameData(const T& data) {
    SaveGameData(Engine::ToJson(data).dump(-1, ' ', false, Engine::Json::error_handler_t::replace));
  }
  DataEvent RequestDataSave;

  // Puts the record, the balances and the preferences on the disk, at once and as one step; false when that
  // could not be done. Without a museum all of them are preferences.
  bool Commit();
  void SetCommitFunc(std::function<bool()> func) { commit_ = std::move(func); }

  // The museum's next save should go to the cloud as well.
  void EnableRemoteSavegame() { RequestRemoteSave.Raise(); }
  NoArgsRequest RequestRemoteSave;

  // A save has been loaded; the data is empty when it held none.
  void TriggerGameDataLoaded(GameData data);
  DataEvent GameDataLoaded;

  // What was last saved or loaded; none when that is nothing or no record.
  template <Engine::Record T>
  std::optional<T> TryLoadGameData();
  // Tells an unreadable record from a missing one.
  const GameData& CachedGameData() const { return gameData_; }
  NoArgsRequest CoregameDataRequested;

  // Characters

  void ExposeCharacterInfo(const GameCharacterInfo& info);
  CharacterInfoEvent CharacterInfoChanged;
  const GameCharacterInfo* TryGetCharacterInfo(const std::string& engineId) const;
  GameCharacterInfo GetPlayerInfo() const;

  void RequestNameChange(const std::string& characterId, const std::string& value) {
    NameChangeRequested.Raise(characterId, value);
  }
  VariableChangeEvent NameChangeRequested;

  // Rooms and furniture. Without a museum every answer is no.

  void UnlockRoom(RoomID roomId) { RoomUnlocked.Raise(roomId); }
  void FinishRoom(RoomID roomId) { RoomFinished.Raise(roomId); }
  Engine::Event<RoomID> RoomUnlocked, RoomFinished;
  Engine::Event<RoomID> RoomQuestChosen;  // the player wants to play the quest of the room just finished

  void SetRoomUnlockedFunc(std::function<bool(RoomID)> func) { isRoomUnlocked_ = std::move(func); }
  void SetRoomFinishedFunc(std::function<bool(RoomID)> func) { isRoomFinished_ = std::move(func); }
  bool IsRoomUnlocked(RoomID roomId) const { return isRoomUnlocked_ && isRoomUnlocked_(roomId); }
  bool IsRoomFinished(RoomID roomId) const { return isRoomFinished_ && isRoomFinished_(roomId); }

  bool SetRewardFurnitureUnlocked(Museum::ModelId modelId) {
    return RewardFurnitureUnlocked && RewardFurnitureUnlocked(modelId);
  }
  bool RequestGotoRewardFurniture(Museum::ModelId modelId) {
    return GotoRewardFurnitureRequested && GotoRewardFurnitureRequested(modelId);
  }
  RewardFurnitureUnlock RewardFurnitureUnlocked, GotoRewardFurnitureRequested;
  // Puts the picture of a model into the frame, as its child; false when there is none.
  std::function<bool(Engine::RectNode& frame, Museum::ModelId modelId)> ShowModelPicture;
  // For developers: finishes a room without its tasks.
  Engine::Event<RoomID> MarkRoomFinishedRequested;

  // The donation box

  float DonationBoxFill = 0;  // 1 when it is full
  NoArgsRequest DonationBoxChanged;
  Engine::Event<const DonationFigures&> DonationBoxOpened, DonationBoxClaimed;
  Engine::Event<int> SetDonationCoinsRequested;  // for developers

  // The museum's screens. Without a museum nothing happens.

  void OpenUiElement(std::string_view address, std::string_view intent);
  void OpenUiElement(std::string_view address, Zelbrook::Vtui::UiIntentRef intent);
  Zelbrook::Vtui::UiElementInstance* OpenUiElement(const Zelbrook::Vtui::UiElementRef& element,
                                                   std::string_view intent);
  void OpenUiElement(const Zelbrook::Vtui::UiElementRef& element, Zelbrook::Vtui::UiIntentRef intent);
  void CloseUiElement(std::string_view address);
  void CloseUiElement(const Zelbrook::Vtui::UiElementRef& element);

  // Empty while the player gets no notifications.
  ScheduleNotification RequestScheduleNotification;
  GameAudioSettings AudioSettings;
  // The museum's own lesson, from its beginning to its end, with the level and the tasks in between.
  static bool TutorialRunning() {
    return Zelbrook::Vtui::Turns::Current().Has(Zelbrook::Vtui::Asker::Lesson);
  }

  // Spare: nothing calls these at present.
  void LevelCompleted() { GameLevelPass.Raise(); }
  void LevelFailed() { GameLevelFail.Raise(); }
  void SetCurrencyInactive(const CurrencyRef& currency) { std::erase(activeCurrencies_, currency); }

 private:
  Engine::Routine Return(Callback readyCallback);
  bool SetPaused(bool pause);

  std::vector<CurrencyRef> activeCurrencies_;
  GameData gameData_;
  std::map<std::string, GameCharacterInfo> characters_;
  std::function<bool(RoomID)> isRoomUnlocked_, isRoomFinished_;
  std::function<bool(bool)> pause_;
  std::function<bool()> commit_;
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
