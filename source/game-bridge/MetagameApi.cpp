/*
 * Passes requests between the hidden-object levels and the museum, mostly by raising events or
 * calling functions that were registered beforehand. It also holds the state both sides share: the
 * active currencies, the latest game data and the characters. Lookups of currencies first let
 * listeners refresh the list, and the routines for starting and returning run strictly in
 * sequence. Calls for screens go to the user interface if an instance exists.
 */
#include "game-bridge/MetagameApi.h"

#include "engine/files/Preferences.h"
#include "engine/scene/Shared.h"
#include "game-bridge/SaveTrouble.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"
#include "utils/Log.h"

namespace Vantorel::RenovationGame {

using namespace Engine;
using namespace Zelbrook::Utils;
using namespace Zelbrook::Vtui;

void MetagameApi::ReturnToMetagame(Callback readyCallback) {
  CoroutineDirector::StartCoroutine(LoadMetagame(std::move(readyCallback)));
}

Routine MetagameApi::LoadMetagame(Callback readyCallback) {
  ReturnToMetagameRequested.Raise();
  // Iterates over a copy, because a routine can run for many frames and the list may change
  // meanwhile. An empty entry just waits one frame.
  for (const RoutineFactory& factory : std::vector(ReturnToMetagameLoadingRoutines)) {
    if (factory) {
      co_await factory();
    } else {
      co_await NextFrame{};
    }
  }
  if (readyCallback) readyCallback();
}

void MetagameApi::SignalGameLoad(bool newGame) {
  if (newGame) Log::Production("[RenovationGameApi] Signalling first run now");
  GameStarting.Raise(newGame);
}

Routine MetagameApi::RunPregameRoutines(bool newGame) {
  // The flag is set before the first routine starts, so a second call is rejected even while the
  // first is still waiting.
  if (std::exchange(pregameRoutinesRan_, true)) {
    ReportWarning("Pregame routines already ran or not initialized.");
    co_return;
  }
  // Moves the routines out of the member, which leaves it empty. Routines that are added during
  // the loop are therefore not run.
  for (const auto& factory : std::exchange(PreGameCoroutines, {})) {
    if (factory) co_await factory(newGame);
  }
}

void MetagameApi::SignalGameLoadedAndIdle() {
  Log::Production("[RenovationGameApi] Signalling loaded/idle now");
  GameLoadedAndIdle.Raise();
}

bool MetagameApi::TrySetPaused(bool pause) {
  if (pauseOrResume_) return pauseOrResume_(pause);
  ReportError("Metagame pause api event is not initialized.");
  return false;
}

Currency* MetagameApi::TryGetCurrency(CurrencyType type) {
  for (const CurrencyRef& currency : GetActiveCurrencies()) {
    if (currency->Type == type) return currency.get();
  }
  return nullptr;
}

Currency* MetagameApi::TryGetCurrency(std::string_view id) {
  for (const CurrencyRef& currency : GetActiveCurrencies()) {
    if (currency->Id() == id) return currency.get();
  }
  return nullptr;
}

const std::vector<CurrencyRef>& MetagameApi::GetActiveCurrencies() {
  // Handlers may change the list here, so the event must come before the list is read. The caller
  // gets a reference to the live list, not a snapshot.
  UpdateActiveCurrencies.Raise();
  return activeCurrencies_;
}

void MetagameApi::SetCurrencyActive(const CurrencyRef& currency) {
  // Compares the pointers, not the ids. Two different objects with the same id can both be in the
  // list, and TryGetCurrency then returns the one added first.
  if (std::ranges::count(activeCurrencies_, currency) == 0) activeCurrencies_.push_back(currency);
}

void MetagameApi::SaveGameData(GameData data) {
  // While the handlers run, CachedGameData() still returns the previous data. The move has to come
  // last, as the event passes `data` by reference.
  RequestDataSave.Raise(data);
  gameData_ = std::move(data);
}

bool MetagameApi::CommitSave() {
  // A registered function replaces the default completely, so its result isn't passed to
  // SaveTrouble here.
  if (commitSave_) return commitSave_();
  const bool isWritten = Preferences::SaveNow();
  Shared<SaveTrouble>().ReportWriteResult(isWritten);
  return isWritten;
}

void MetagameApi::TriggerGameDataLoaded(GameData data) {
  // Stored before the event, so that handlers can already call TryLoadGameData() and get the new
  // data.
  gameData_ = data;
  GameDataLoaded.Raise(data);
}

void MetagameApi::ExposeCharacterInfo(const GameCharacterInfo& infoForLevels) {
  // Replaces an existing entry in place, so a pointer from TryGetCharacterInfo stays valid and
  // shows the new values.
  characters_.insert_or_assign(infoForLevels.CharacterId(), infoForLevels);
  CharacterInfoChanged.Raise(infoForLevels);
}

const GameCharacterInfo* MetagameApi::TryGetCharacterInfo(const std::string& characterId) const {
  const auto found = characters_.find(characterId);
  return found == characters_.end() ? nullptr : &found->second;
}

GameCharacterInfo MetagameApi::GetPlayerInfo() const {
  const GameCharacterInfo* player = TryGetCharacterInfo(GameCharacterInfo::kPlayerId);
  // Until information about the player has been exposed, callers get this default and need no null
  // check.
  return player ? *player : GameCharacterInfo(GameCharacterInfo::kPlayerId, "Player", "It's you!");
}

void MetagameApi::OpenUiElement(std::string_view screenName, std::string_view screenArguments) {
  if (auto* ui = VtUserInterface::Instance()) ui->TriggerOpen(screenName, screenArguments);
}

void MetagameApi::OpenUiElement(std::string_view screenName, UiIntentRef screenArguments) {
  if (auto* ui = VtUserInterface::Instance()) ui->TriggerOpen(screenName, std::move(screenArguments));
}

UiElementInstance* MetagameApi::OpenUiElement(const UiElementRef& screen, std::string_view screenArguments) {
  auto* ui = VtUserInterface::Instance();
  return ui ? ui->Open(screen, UiIntentFactory::Create(screenArguments, screen)) : nullptr;
}

void MetagameApi::OpenUiElement(const UiElementRef& screen, UiIntentRef screenArguments) {
  if (auto* ui = VtUserInterface::Instance()) ui->Open(screen, std::move(screenArguments));
}

void MetagameApi::CloseUiElement(std::string_view screenName) {
  if (auto* ui = VtUserInterface::Instance()) ui->Close(screenName);
}

void MetagameApi::CloseUiElement(const UiElementRef& screen) {
  if (auto* ui = VtUserInterface::Instance()) ui->Close(screen);
}

}  // namespace Vantorel::RenovationGame
