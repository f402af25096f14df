/*
 * Decides when progress is loaded, saved and uploaded. Requests set isDirty_ and start a single
 * DeferredSave, which waits for a quiet moment and then writes in the background, while CommitSave
 * writes at once. The phase guards this: Load goes from Loading to Playing, and CommitSave writes
 * in no phase but Playing. Both ways of writing end in OnSaveWriteFinished, which asks for another
 * save if something is still unwritten. While a purchase is unfinished, CreateSave leaves it out.
 */
#include "museum/data/save/SaveKeeper.h"

#include "engine/base/MustHold.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/SaveTrouble.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/save/Collecting.h"
#include "museum/data/save/LocalSave.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/Restoring.h"
#include "museum/data/tasks/Storyteller.h"
#include "museum/data/text/Localization.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"
#include "utils/Log.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace Zelbrook::Utils;

namespace {

constexpr double kSecondsUntilDeferredSave = 5, kSecondsBetweenIdleChecks = 0.2;

// Waits until the player has closed the message, because the new game would cover it.
Routine ShowLostSaveMessage() {
  constexpr char kScreen[] = "MessageBox";
  RenovationGameApi::Metagame().OpenUiElement(
      kScreen,
      Localized(
          "Your saved game couldn't be loaded, so a new game has started. The damaged file has been kept."));
  co_await Until([=] {
    const auto* ui = Zelbrook::Vtui::VtUserInterface::Instance();
    // Without a user interface there is no message to wait for, so this counts as closed.
    return !ui || !ui->IsVisible(kScreen);
  });
}

void ReportLoadedSaveToAnalytics(const SaveFile& save, bool isFromCloud) {
  PlayerService::LogEvent("load", {.f2 = {"tasks_completed", save.CompletedTasks.size()},
                                   .f3 = {"save_file_version", save.FileVersion},
                                   .s1 = {"load_source", isFromCloud ? "remote" : "local"}});
}

void ReportCreatedSaveToAnalytics(const SaveFile& save, size_t textLength) {
  PlayerService::LogEvent("save", {.f1 = {"data_length", textLength},
                                   .f2 = {"tasks_completed", save.CompletedTasks.size()},
                                   .f3 = {"save_file_version", save.FileVersion}});
}

}  // namespace

SaveKeeper::SaveKeeper() {
  SubscribeToSaveRequests();
  World::Current().Leaving.Subscribe(*this, [this] {
    // isDirty_ is already false while a background write is still running, so FinishWritingSave
    // must be called in either case.
    if (isDirty_) CommitSave();
    LocalSave::FinishWritingSave();
  });
}

void SaveKeeper::SubscribeToSaveRequests() {
  const auto saveSoon = [this](const auto&...) { SetDirty(); };
  MetagameApi& metagame = RenovationGameApi::Metagame();
  // This function isn't tied to a subscription like the events below, so it checks its reference
  // to the keeper before each call.
  metagame.SetFunctionToCommitSave([self = Ref(*this)] { return self && self->CommitSave(); });
  metagame.RequestDataSave.Subscribe(*this, saveSoon);
  metagame.RequestRemoteSave.Subscribe(*this, [this] { MetagameOnRequestRemoteSave(); });
  auto& audioSettings = metagame.AudioSettings;
  for (auto* setting : {&audioSettings.MusicEnabled, &audioSettings.SoundEffectsEnabled})
    setting->Changed.Subscribe(*this, saveSoon);
}

void SaveKeeper::MetagameOnRequestRemoteSave() {
  saveRemoteDeferred_ = true;
  LOG(Message, "remote deferred save enabled");
  // Request a save even if CommitSave has already written all progress, because only a new save is uploaded.
  SetDirty();
}

Routine SaveKeeper::Load(std::shared_ptr<Boxed<bool>> hasFoundSave) {
  if (IsSavingBlocked()) co_return;
  Log::Production("[Progression] Loading Now");
  phase_ = Phase::Loading;
  co_await ChooseAndRestoreSave(std::move(hasFoundSave));  // an exception in this routine doesn't end Load
  // StopSaving may have been called while the save was loading, and its phase must not be
  // overwritten.
  if (phase_ == Phase::Loading) phase_ = Phase::Playing;
  // A CommitSave during loading returned false and left this request. It is made up for here, once
  // the phase allows it.
  if (std::exchange(mustCommitAfterLoading_, false)) CommitSave();
}

Routine SaveKeeper::ChooseAndRestoreSave(std::shared_ptr<Boxed<bool>> hasFoundSave) {
  const ParsedSave localSave = LocalSave::ReadNewestSave();
  const bool isLocalSaveDamaged = !localSave.damage.empty();
  // A damaged local save is held back at first, so that a cloud save can take its place. Its
  // readable part is used below if the cloud provides nothing.
  std::optional<SaveFile> save = isLocalSaveDamaged ? std::nullopt : localSave.save;
  bool isCloudSaveUsed = false;
  co_await cloud_.ReplaceByBetterCloudSave(save, isCloudSaveUsed);
  const bool hasUndamagedSave = save.has_value();
  const std::optional<SaveFile>& readablePartOfDamagedSave = localSave.save;
  if (isLocalSaveDamaged && !hasUndamagedSave) save = readablePartOfDamagedSave;

  // Set before the save is restored, because restoring may have to wait for downloads.
  hasFoundSave->SetValue(save.has_value());
  if (!save) {
    if (isLocalSaveDamaged) co_await ShowLostSaveMessage();
    co_return Log::Production("Starting new game - no save file found");
  }
  cloud_.SetTimestamp(*save);
  co_await RestoreSave(*save);
  ReportLoadedSaveToAnalytics(*save, isCloudSaveUsed);
}

void SaveKeeper::StartWithoutLoadingSave() {
  // A game that starts without Load must reach Playing too, or CommitSave would keep refusing.
  // Calls during loading or after StopSaving change nothing.
  if (phase_ == Phase::Unread) phase_ = Phase::Playing;
}

void SaveKeeper::StopSaving() {
  phase_ = Phase::SavingStopped;
  cloud_.StopUploading();
}

void SaveKeeper::SetInGame(bool isPlayerInGame) {
  inGame_ = isPlayerInGame;
  if (isPlayerInGame) StartWithoutLoadingSave();
}

void SaveKeeper::SetDirty() {
  if (IsSavingBlocked()) return;
  isDirty_ = true;
  // The exchange returns the old value, so further requests don't start a second coroutine while
  // one is scheduled.
  if (!std::exchange(isSaveScheduled_, true)) CoroutineDirector::StartCoroutine(DeferredSave());
}

Routine SaveKeeper::DeferredSave() {
  do {
    co_await Seconds{kSecondsUntilDeferredSave};
    while (!Story().Idle() || !purchase_.expired()) co_await Seconds{kSecondsBetweenIdleChecks};
    // CommitSave has often saved all changes in the meantime.
    if (!isDirty_ && !saveRemoteDeferred_) continue;
    if (Save(std::exchange(saveRemoteDeferred_, false), false, WriteMode::Background))
      LOG(Message, "Doing remote save");
  } while (isDirty_ && inGame_ && !IsSavingBlocked());  // repeat if there are unsaved changes again
  // From here on, SetDirty starts a new routine. Until now it has only set isDirty_, which the
  // loop condition checks; no wait may be added between that check and this line, or a request
  // could be missed.
  isSaveScheduled_ = false;
}

// Unlike Save, this regards neither inGame_ nor combineDepth_, so it writes even in the middle of
// SaveOnceAfter. The result is true only if the text has been written.
bool SaveKeeper::CommitSave() {
  if (phase_ == Phase::Loading) mustCommitAfterLoading_ = true;
  if (phase_ != Phase::Playing) return false;
  std::string saveData;
  CreateSave(saveData);
  return Write(saveData);
}

// Returns the upload if one was started. An empty result doesn't mean that nothing was saved: it
// also stands for a save without upload. `force` overrides inGame_, but not blocked saving.
std::optional<CoroutinePlus> SaveKeeper::Save(bool saveRemote, bool force, WriteMode mode) {
  const bool canSave = !IsSavingBlocked() && (inGame_ || force);
  if (!canSave) return std::nullopt;
  const bool areMoreChangesComing = combineDepth_ > 0;
  if (areMoreChangesComing) {
    PostponeSaveUntilAllChangesAreMade(saveRemote);
    return std::nullopt;
  }
  SaveFile save = CreateAndWriteSave(mode);
  if (!saveRemote) return std::nullopt;
  CoroutinePlus runningUpload = CoroutineDirector::StartCoroutine(cloud_.Upload(std::move(save)));
  return runningUpload;
}

// Tells SaveOnceAfter, which is running now, to save the game at its end.
void SaveKeeper::PostponeSaveUntilAllChangesAreMade(bool saveRemote) {
  // Empty means that no save was requested, false a save without upload, true one with upload.
  // Requests with false, true and false again end as true, so an upload isn't forgotten.
  const bool mustAlreadyUpload = uploadCombinedSave_.value_or(false);
  uploadCombinedSave_ = mustAlreadyUpload || saveRemote;
}

SaveFile SaveKeeper::CreateAndWriteSave(WriteMode mode) {
  std::string saveData;
  SaveFile save = CreateSave(saveData);
  if (mode == WriteMode::Immediate) {
    Write(saveData);
  } else {
    WriteInBackground(saveData);
  }
  return save;
}

void SaveKeeper::SaveOnceAfter(const std::function<void()>& changes) {
  ++combineDepth_;
  try {
    changes();
  } catch (...) {
    ReportCaughtException("A change of the progress failed");
  }
  // With nested calls, just the outermost one brings the depth back to 0 and saves. Exceptions are
  // caught above, so the depth is lowered even if a change fails. The request is cleared before
  // Save runs, so it isn't carried out again later.
  if (--combineDepth_ == 0 && uploadCombinedSave_)
    Progression::Save(*std::exchange(uploadCombinedSave_, std::nullopt), true);
}

SaveFile SaveKeeper::CreateSave(std::string& textOfCreatedSave) {
  Log::Production("[Progression] Saving now");
  SaveFile save = CreateSaveOfCurrentProgress();
  save.Index = ++lastIndex_;
  cloud_.SetTimestamp(save);
  // Must come before ToText, so that neither the written text nor the returned save, which may be
  // uploaded, contains the unfinished purchase.
  if (const auto unfinishedPurchase = purchase_.lock()) unfinishedPurchase->RemovePurchaseFrom(save);
  textOfCreatedSave = save.ToText();
  ReportCreatedSaveToAnalytics(save, textOfCreatedSave.size());
  return save;
}

bool SaveKeeper::Write(const std::string& saveData) {
  if (!MustHold(!IsSavingBlocked())) return false;
  cloud_.WriteSaveOwnerToPreferences();
  // Must be cleared before OnSaveWriteFinished, which may set it again after a failure.
  isDirty_ = false;
  const bool isWritten = LocalSave::Write(saveData);
  OnSaveWriteFinished(isWritten);
  return isWritten;
}

void SaveKeeper::WriteInBackground(const std::string& saveData) {
  cloud_.WriteSaveOwnerToPreferences();
  // Cleared when the write starts, not when it ends, so a change made meanwhile marks the progress
  // as unsaved again.
  isDirty_ = false;
  LocalSave::WriteInBackground(saveData)->Then(*this,
                                               [this](bool isWritten) { OnSaveWriteFinished(isWritten); });
}

void SaveKeeper::OnSaveWriteFinished(bool isWritten) {
  // The strings come first, because && would skip them after a failed write of the save. With a
  // purchase still running, the written save lacks it, so another save has to follow even if this
  // one succeeded.
  const bool isAllWritten = strings_.WriteChangesToFile() && isWritten && purchase_.expired();
  if (!isAllWritten) SetDirty();
  Shared<RenovationGame::SaveTrouble>().ReportWriteResult(isWritten);
}

PurchaseRef SaveKeeper::BeginUnsavedPurchase() {
  auto purchase = purchase_.lock();
  // Overlapping purchases share one object and the state before the first of them, so they stay
  // out of saves until the last PurchaseRef is gone. The keeper itself holds just a weak pointer
  // and doesn't prolong this.
  if (!purchase) purchase_ = purchase = std::make_shared<PurchaseInProgress>(CreateSaveOfCurrentProgress());
  return purchase;
}

bool SaveKeeper::TrySpend(Currency& currency, int amount) {
  const auto purchase = purchase_.lock();
  // During a purchase, the payment is also noted, so that saves can give it back. Otherwise it is
  // simply deducted.
  return purchase ? purchase->TrySpend(currency, amount) : currency.TryDeduct(amount);
}

// Writes the text to its file at once instead of together with the next save. Otherwise, the game could
// forget which model a piece of furniture shows, because some model ids are stored only in these texts. Only
// a few scripts store texts, so this is rare.
void SaveKeeper::PersistString(const std::string& key, std::string data) {
  strings_.Set(key, std::move(data));
  // If the write fails, the requested save tries again, because OnSaveWriteFinished writes the
  // strings too.
  if (!IsSavingBlocked() && !strings_.WriteChangesToFile()) SetDirty();
}

}  // namespace Vantorel::Museum
