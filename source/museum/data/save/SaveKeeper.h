#pragma once

#include "engine/base/Event.h"
#include "museum/data/save/CloudSave.h"
#include "museum/data/save/PurchaseInProgress.h"
#include "museum/data/save/StringMap.h"
#include "utils/Boxed.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// Loads the save and decides when it is written. Most code uses it through Progression, where the functions
// are described. The constructor registers CommitSave with the MetagameApi, so that the hidden-object game
// can call it.
class SaveKeeper : public Engine::Object {
 public:
  SaveKeeper();

  Engine::Routine Load(std::shared_ptr<Zelbrook::Utils::Boxed<bool>> hasFoundSave);
  void StartWithoutLoadingSave();
  void StopSaving();

  bool InGame() const { return inGame_; }
  void SetInGame(bool isPlayerInGame);

  void SetDirty();
  bool CommitSave();
  enum class WriteMode { Immediate, Background };
  // Saves the game. With WriteMode::Background, the file is written in a background thread. Returns the
  // running upload, or nullopt if none was started.
  std::optional<Zelbrook::Utils::CoroutinePlus> Save(bool saveRemote, bool force,
                                                     WriteMode mode = WriteMode::Immediate);
  void SaveOnceAfter(const std::function<void()>& changes);
  SaveFile CreateSave(std::string& textOfCreatedSave);

  PurchaseRef BeginUnsavedPurchase();
  bool TrySpend(RenovationGame::Currency& currency, int amount);

  const std::string* FindString(const std::string& key) { return strings_.Find(key); }
  void PersistString(const std::string& key, std::string data);

  CloudSave& Cloud() { return cloud_; }

 private:
  enum class Phase {
    Unread,  // no save was loaded yet
    Loading,
    Playing,
    SavingStopped,  // after a reset; stays so until the game ends
  };

  void MetagameOnRequestRemoteSave();
  void SubscribeToSaveRequests();
  Engine::Routine ChooseAndRestoreSave(std::shared_ptr<Zelbrook::Utils::Boxed<bool>> hasFoundSave);
  Engine::Routine DeferredSave();
  bool IsSavingBlocked() const { return phase_ == Phase::Loading || phase_ == Phase::SavingStopped; }
  void PostponeSaveUntilAllChangesAreMade(bool saveRemote);
  SaveFile CreateAndWriteSave(WriteMode mode);
  bool Write(const std::string& saveData);
  void WriteInBackground(const std::string& saveData);
  void OnSaveWriteFinished(bool isWritten);

  Phase phase_ = Phase::Unread;
  bool inGame_ = false;
  bool isDirty_ = false, isSaveScheduled_ = false, saveRemoteDeferred_ = false;
  bool mustCommitAfterLoading_ = false;  // CommitSave was called during loading
  int lastIndex_ = 0;
  int combineDepth_ = 0;                    // nested calls of SaveOnceAfter
  std::optional<bool> uploadCombinedSave_;  // set if a save was requested; true if it must be uploaded
  std::weak_ptr<PurchaseInProgress> purchase_;
  StringMap strings_;
  CloudSave cloud_;
};

}  // namespace Vantorel::Museum
