/*
 * Picks the save with which the game starts, and guards uploads with one verdict per account. The
 * choice at the start, a cloud answer that comes later and an Upload without a verdict all use the
 * comparison in IsCloudSavePreferred. Verdicts are kept in memory only, but the owner and the time
 * up to which cloud saves are ignored are stored in the preferences, so they also affect the next
 * start.
 */
#include "museum/data/save/CloudSave.h"

#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/save/Ticks.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kOwnerKey[] = "progress.owner", kIgnoredUntilKey[] = "progress.disregardedUntil.";
constexpr char kNoAccount[] = "";
constexpr int kSlot = 0;
constexpr int kFirstVersionWithTimestamp = 6;
constexpr double kMaxSecondsToWait = 2, kSecondsBetweenChecks = 1;

std::string UserId() {
  const auto user = PlayerService::LoggedInPlayer();
  return user ? user->id : "";
}

// Text that is not a number counts as 0, so it doesn't hide a cloud save with a timestamp of 0 or
// more.
int64_t IgnoredUntil(const std::string& userId) {
  const std::string until = Preferences::GetText(kIgnoredUntilKey + userId);
  return Zelbrook::Utils::Parsing::TryParse<int64_t>(until).value_or(0);
}

}  // namespace

bool IsLocalNewer(const SaveFile& localSave, const SaveFile& remoteSave) {
  if (std::min(localSave.FileVersion, remoteSave.FileVersion) < kFirstVersionWithTimestamp)
    return localSave.Index >= remoteSave.Index;
  return localSave.Timestamp >= remoteSave.Timestamp;
}

CloudSave::CloudSave() {
  // Without a stored entry the owner stays nullopt, which the comparisons treat as the account
  // that is signed in. A stored empty text means something else: the save has no owner.
  if (Preferences::Has(kOwnerKey)) ownerOfLocalSave_ = Preferences::GetText(kOwnerKey);
}

Routine CloudSave::ReplaceByBetterCloudSave(std::optional<SaveFile>& save, bool& isCloudSaveUsed) {
  loadedSave_ = save;
  // Progress made from here on belongs to nobody until an account is made its owner, so an owner
  // left in the preferences must not apply to it.
  if (!save) ownerOfLocalSave_ = kNoAccount;
  const std::string userId = UserId();
  const bool isSignedIn = !userId.empty();
  if (!isSignedIn) co_return;

  const auto cloudRequest = PlayerService::LoadSavedGame(kSlot);
  const double deadline = GameClock().now + kMaxSecondsToWait;
  while (cloudRequest->Waiting() && GameClock().now <= deadline) co_await Seconds{kSecondsBetweenChecks};

  const bool hasCloudAnswered = !cloudRequest->Waiting();
  isCloudSaveUsed = hasCloudAnswered && IsCloudSavePreferred(userId, cloudRequest->Result().value);
  if (isCloudSaveUsed) {
    loadedSave_ = save = cloudRequest->Result().value;
    SetOwnerAndUnblockUploads(userId);
    co_return;
  }
  // Until the cloud has answered, nothing is uploaded: the save in the cloud may have more progress.
  cloudRequest->Then(*this, [this, userId](const auto& cloudAnswer) {
    UnblockUploadsUnlessCloudIsAhead(userId, cloudAnswer);
  });
}

bool CloudSave::IsCloudSavePreferred(const std::string& userId,
                                     const std::optional<SaveFile>& cloudSave) const {
  // A save from before the reset is skipped even if its deletion failed. With an ignored time of
  // 500, a timestamp of 499 is skipped and 500 is not.
  if (!cloudSave || cloudSave->Timestamp < IgnoredUntil(userId)) return false;
  if (!loadedSave_) return true;
  const bool isOwnAccount = ownerOfLocalSave_.value_or(userId) == userId;
  if (isOwnAccount) return !IsLocalNewer(*loadedSave_, *cloudSave);
  // The dereference needs an owner, and there is one: nullopt would have made isOwnAccount true.
  const bool belongsToOtherAccount = !ownerOfLocalSave_->empty();
  // With no owner, equal progress favours the cloud: 7 completed tasks on both sides select the
  // cloud save, while 8 local ones against 7 keep the local save.
  return belongsToOtherAccount || cloudSave->CompletedTasks.size() >= loadedSave_->CompletedTasks.size();
}

void CloudSave::UnblockUploadsUnlessCloudIsAhead(const std::string& userId,
                                                 const Services::Result<std::optional<SaveFile>>& result) {
  // The player may have changed accounts while the answer was on its way, so it must still fit the
  // current one. A failed read sets no verdict, which blocks uploads for now but lets the next
  // Upload try again.
  if (!result.Succeeded() || userId != UserId() || uploadVerdicts_.contains(userId) || isStopped_) return;
  if (!IsCloudSavePreferred(userId, result.value)) return SetOwnerAndUnblockUploads(userId);
  ReportInformation("The save in the cloud has progress that the local save lacks, so nothing is uploaded");
  uploadVerdicts_[userId] = Verdict::CloudIsAhead;
  // From now on, local saves have higher timestamps than the save in the cloud, although they lack its
  // progress. The next start would therefore prefer the local save if it belonged to this account. So remove
  // its owner.
  if (ownerOfLocalSave_.value_or(userId) == userId) ownerOfLocalSave_ = kNoAccount;
  WriteSaveOwnerToPreferences();
}

void CloudSave::SetOwnerAndUnblockUploads(const std::string& userId) {
  ownerOfLocalSave_ = userId;
  // SetTimestamp builds on this value. Without it, a device clock that was set back could give new
  // saves a timestamp below the ignored time, and the next start would skip them in the cloud.
  latestTimestamp_ = std::max(latestTimestamp_, IgnoredUntil(userId));
  uploadVerdicts_[userId] = Verdict::MayUpload;
}

Routine CloudSave::Upload(SaveFile save) {
  const std::string userId = UserId();
  if (userId.empty()) co_return;
  // Numbers the uploads, so that after the wait below an older one can tell that a newer save has
  // been handed in. Of uploads 3 and 4 waiting together, only 4 goes on.
  const int thisUpload = ++lastUpload_;
  if (!uploadVerdicts_.contains(userId))
    UnblockUploadsUnlessCloudIsAhead(userId, co_await PlayerService::LoadSavedGame(kSlot));

  const bool isLatestUpload = thisUpload == lastUpload_, isStillSignedIn = userId == UserId();
  if (MayUploadTo(userId) && isLatestUpload && isStillSignedIn)
    co_await PlayerService::UpdateSave(save, kSlot);
}

bool CloudSave::MayUploadTo(const std::string& userId) const {
  const auto verdict = uploadVerdicts_.find(userId);
  // An account without a verdict is blocked too, not just one whose cloud save is ahead.
  return verdict != uploadVerdicts_.end() && verdict->second == Verdict::MayUpload && !isStopped_;
}

void CloudSave::IgnoreExistingSaveInCloud() const {
  // After signing out, the id comes from the local save's owner, so that the entry still applies
  // to the account whose save is being reset.
  const std::string userId = UserId().empty() ? ownerOfLocalSave_.value_or("") : UserId();
  // The limit is above the timestamp of the newest local save, so an uploaded copy of that save is
  // ignored as well.
  Preferences::SetText(kIgnoredUntilKey + userId,
                       std::to_string(std::max(TicksFromTime(UtcNow()), latestTimestamp_ + 1)));
}

void CloudSave::WriteSaveOwnerToPreferences() const {
  if (ownerOfLocalSave_) Preferences::SetText(kOwnerKey, *ownerOfLocalSave_);
}

void CloudSave::PrepareSwitchFromAccount(const std::string& oldAccountId) {
  // If another account is signed in at the next start, this owner differs from it, and
  // IsCloudSavePreferred then takes that account's cloud save without comparing progress.
  ownerOfLocalSave_ = oldAccountId;
  WriteSaveOwnerToPreferences();
}

}  // namespace Vantorel::Museum
