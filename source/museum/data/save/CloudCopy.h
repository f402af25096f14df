#pragma once

#include "engine/base/Object.h"
#include "museum/data/save/SaveFile.h"
#include "services/Answer.h"

namespace Vantorel::Museum {

// By the time of saving; before version 6, by the count of saves.
bool IsLocalNewer(const SaveFile& localSave, const SaveFile& remoteSave);

// Sees to it that the save in the cloud is only ever replaced by one that has been weighed against it.
//
// Beside the local save lies the id of the account that it belongs to. With that account the newer copy wins;
// another account's own save wins always. A save that belongs to nobody yet, because the cloud was silent
// when it began or had moved on, wins only if it has come further in the story.
class CloudCopy : public Engine::Object {
 public:
  CloudCopy();

  // Waits a little for the cloud, and leaves in `save` the copy to go on with. What the cloud says later only
  // decides whether this run may upload.
  Engine::Routine Choose(std::optional<SaveFile>& save, bool& isRemote);

  // Whatever the clock says, no save may look older than the one that it grew out of. Call it for the save
  // that the game goes on with, and then for each that it makes.
  void Date(SaveFile& save) { save.Timestamp = latest_ = std::max(save.Timestamp, latest_ + 1); }

  // Reads the cloud first, unless that has been done for this account.
  Engine::Routine Upload(SaveFile save);
  void StopUploading() { isStopped_ = true; }
  // What the cloud holds of this account by now counts as removed, even if the removal never gets there.
  void Disregard() const;

  // Call it before each write of the local save, so that both reach the disk together.
  void NoteOwner() const;
  // The player is about to move to another account.
  void LeaveAccount(const std::string& userId);

 private:
  enum class Verdict { MayUpload, CloudIsAhead };

  bool IsAhead(const std::string& userId, const std::optional<SaveFile>& inCloud) const;
  void Weigh(const std::string& userId, const Services::Result<std::optional<SaveFile>>& read);
  void Claim(const std::string& userId);

  std::optional<SaveFile> startedFrom_;
  int64_t latest_ = 0;                       // when the newest save was made, in ticks
  std::optional<std::string> owner_;         // empty for nobody; none for a save from before owners were kept
  std::map<std::string, Verdict> verdicts_;  // by account
  int uploads_ = 0;
  bool isStopped_ = false;
};

}  // namespace Vantorel::Museum
