#pragma once

#include "engine/base/Object.h"
#include "museum/data/save/SaveFile.h"
#include "services/Answer.h"

namespace Vantorel::Museum {

// Returns whether the local save is at least as new as the remote one. This compares the saves' timestamps.
// If one of the saves is older than version 6, it has none, and the counters in SaveFile::Index are compared
// instead.
bool IsLocalNewer(const SaveFile& localSave, const SaveFile& remoteSave);

// Loads and uploads the save in the cloud. Nothing is uploaded until the local save has been compared with
// the one in the cloud. Uploads stay blocked if the save in the cloud has progress that the local save lacks,
// but wasn't loaded: an upload would overwrite this progress.
//
// A local save can have an owner: the account to which it belongs. When the game starts, the owner decides
// whether the local save or the one in the cloud is used:
//
// - The player is signed in to the owner's account: the newer of the two saves is used.
// - The player is signed in to another account: the save in the cloud is used.
// - The local save has no owner, for example because the player wasn't signed in before: it is used only if
//   it has more completed tasks than the one in the cloud.
//
// After the two saves have been compared, the signed-in account usually becomes the owner. But if uploads
// stay blocked, this account must not be the owner. Otherwise, the next start would use the local save, which
// is newer by then but lacks progress.
class CloudSave : public Engine::Object {
 public:
  CloudSave();

  // Waits up to about two seconds for the save in the cloud, and sets `save` to the save with which the game
  // continues. A cloud save that arrives later isn't used in this run of the game. If it has progress that
  // the local save lacks, it isn't overwritten either.
  Engine::Routine ReplaceByBetterCloudSave(std::optional<SaveFile>& save, bool& isCloudSaveUsed);

  // Sets the timestamp of the save. It is always higher than that of the previous save, even if the device's
  // clock was set back. Call it for the loaded save and then for each new one.
  void SetTimestamp(SaveFile& save) {
    save.Timestamp = latestTimestamp_ = std::max(save.Timestamp, latestTimestamp_ + 1);
  }

  // Uploads the save if the player is signed in and the save in the cloud has no progress that the local save
  // lacks. Before the first upload to an account, the save in the cloud is read to check this, unless
  // ReplaceByBetterCloudSave has already checked it.
  Engine::Routine Upload(SaveFile save);
  void StopUploading() { isStopped_ = true; }
  // Ignores the account's present save in the cloud from now on. This is called during a reset, because the
  // deletion in the cloud may fail.
  void IgnoreExistingSaveInCloud() const;

  // Puts the id of the local save's owner into the preferences. Call this before each write of the local
  // save, because that write also saves the preferences to the disk.
  void WriteSaveOwnerToPreferences() const;
  // Call this before the player moves to another account. The old account becomes the owner of the local
  // save.
  void PrepareSwitchFromAccount(const std::string& oldAccountId);

 private:
  enum class Verdict { MayUpload, CloudIsAhead };

  bool IsCloudSavePreferred(const std::string& userId, const std::optional<SaveFile>& cloudSave) const;
  // Allows uploads to the account, unless its save in the cloud has progress that the local save lacks.
  void UnblockUploadsUnlessCloudIsAhead(const std::string& userId,
                                        const Services::Result<std::optional<SaveFile>>& result);
  bool MayUploadTo(const std::string& userId) const;
  // Makes the account the owner of the local save, and allows uploads to this account.
  void SetOwnerAndUnblockUploads(const std::string& userId);

  std::optional<SaveFile> loadedSave_;
  int64_t latestTimestamp_ = 0;  // in ticks
  // Empty if the local save has no owner; nullopt if the save was made before owners were stored.
  std::optional<std::string> ownerOfLocalSave_;
  std::map<std::string, Verdict> uploadVerdicts_;  // by account id
  int lastUpload_ = 0;
  bool isStopped_ = false;
};

}  // namespace Vantorel::Museum
