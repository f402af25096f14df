#pragma once

#include "engine/base/Event.h"
#include "museum/data/save/CloudCopy.h"
#include "museum/data/save/Deal.h"
#include "museum/data/save/StringMap.h"
#include "utils/Boxed.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// Decides when the save is read and written; Progression.h says what each operation promises. From the moment
// it is made it answers the bridge's Commit.
class SaveKeeper : public Engine::Object {
 public:
  SaveKeeper();

  Engine::Routine Load(std::shared_ptr<Zelbrook::Utils::Boxed<bool>> loaded);
  void SkipLoad();
  void Wipe();

  bool InGame() const { return inGame_; }
  void SetInGame(bool inGame);

  void SetDirty();
  bool Commit();
  // Without haste the disk gets it in the background. Gives the upload, if one was started.
  enum class Haste { Now, None };
  std::optional<Zelbrook::Utils::CoroutinePlus> Save(bool saveRemote, bool force, Haste haste = Haste::Now);
  void AsOneSave(const std::function<void()>& changes);
  SaveFile Generate(std::string& saveData);

  DealRef OpenDeal();
  bool TrySpend(RenovationGame::Currency& currency, int amount);

  const std::string* FindString(const std::string& key) { return strings_.Find(key); }
  void PersistString(const std::string& key, std::string data);

  CloudCopy& Cloud() { return cloud_; }

 private:
  enum class Phase {
    Unread,  // the disk knows more than we do
    Loading,
    Playing,
    Wiped,  // until the game ends
  };

  void MetagameOnRequestRemoteSave();
  Engine::Routine ChooseAndRestore(std::shared_ptr<Zelbrook::Utils::Boxed<bool>> loaded);
  Engine::Routine DeferredSave();
  bool IsBlocked() const { return phase_ == Phase::Loading || phase_ == Phase::Wiped; }
  bool Write(const std::string& saveData);
  void WriteSoon(const std::string& saveData);
  void NoteWrite(bool isWritten);

  Phase phase_ = Phase::Unread;
  bool inGame_ = false;
  bool isDirty_ = false, isDeferring_ = false, saveRemoteDeferred_ = false;
  bool isCommitOwed_ = false;  // one was asked for during the load
  int lastIndex_ = 0;
  int gatherings_ = 0;                // calls of AsOneSave under way
  std::optional<bool> gatheredSave_;  // whether it goes to the cloud
  std::weak_ptr<Deal> deal_;
  StringMap strings_;
  CloudCopy cloud_;
};

}  // namespace Vantorel::Museum
