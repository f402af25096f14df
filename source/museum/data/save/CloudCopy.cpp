/*
 * Decides at the start whether the game goes on with the local save or the cloud's, and later lets
 * an upload through only if the account has the verdict MayUpload. Choose and Upload both read the
 * cloud and rely on IsAhead to compare. Verdicts live as long as the object, while the owner and
 * the disregarded time are kept in the preferences and also steer the next start.
 */
#include "museum/data/save/CloudCopy.h"

#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/save/Ticks.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kOwnerKey[] = "progress.owner", kDisregardedKey[] = "progress.disregardedUntil.";
constexpr int kSlot = 0;
constexpr int kFirstVersionWithTimestamp = 6;
constexpr double kSecondsToWait = 2, kSecondsBetweenLooks = 1;

std::string UserId() {
  const auto user = PlayerService::LoggedInPlayer();
  return user ? user->id : "";
}

int64_t DisregardedUntil(const std::string& userId) {
  const std::string until = Preferences::GetText(kDisregardedKey + userId);
  return Zelbrook::Utils::Parsing::TryParse<int64_t>(until).value_or(0);
}

}  // namespace

bool IsLocalNewer(const SaveFile& localSave, const SaveFile& remoteSave) {
  // One old save is enough to fall back to the counters: versions 5 and 8 have the minimum 5,
  // which is below 6. Equal values count as newer for the local save.
  if (std::min(localSave.FileVersion, remoteSave.FileVersion) < kFirstVersionWithTimestamp)
    return localSave.Index >= remoteSave.Index;
  return localSave.Timestamp >= remoteSave.Timestamp;
}

CloudCopy::CloudCopy() {
  if (Preferences::Has(kOwnerKey)) owner_ = Preferences::GetText(kOwnerKey);
}

Routine CloudCopy::Choose(std::optional<SaveFile>& save, bool& isRemote) {
  startedFrom_ = save;
  if (!save) owner_ = "";
  const std::string userId = UserId();
  if (userId.empty()) co_return;

  const auto read = PlayerService::LoadSavedGame(kSlot);
  // The answer is looked for only once a second, so one that comes after 0.2 seconds is noticed
  // after about one.
  for (const double end = GameClock().now + kSecondsToWait; read->Waiting() && GameClock().now <= end;)
    co_await Seconds{kSecondsBetweenLooks};

  isRemote = !read->Waiting() && IsAhead(userId, read->Result().value);
  if (isRemote) {
    startedFrom_ = save = read->Result().value;
    Claim(userId);
  } else {
    read->Then(*this, [this, userId](const auto& result) { Weigh(userId, result); });
  }
}

bool CloudCopy::IsAhead(const std::string& userId, const std::optional<SaveFile>& inCloud) const {
  if (!inCloud || inCloud->Timestamp < DisregardedUntil(userId)) return false;
  if (!startedFrom_) return true;
  if (owner_.value_or(userId) == userId) return !IsLocalNewer(*startedFrom_, *inCloud);
  // The owner is known here and is not this account, since an unknown one took the branch above.
  // For a save of nobody, a tie goes to the cloud: 5 completed tasks on both sides let the cloud
  // win, 6 local ones against 5 don't.
  return !owner_->empty() || inCloud->CompletedTasks.size() >= startedFrom_->CompletedTasks.size();
}

void CloudCopy::Weigh(const std::string& userId, const Services::Result<std::optional<SaveFile>>& read) {
  // A failed read leaves no verdict, so the next Upload reads the cloud again. A verdict once
  // given stays for this run.
  if (!read.Succeeded() || userId != UserId() || verdicts_.contains(userId) || isStopped_) return;
  if (!IsAhead(userId, read.value)) return Claim(userId);
  ReportInformation("The cloud holds progress that this game lacks, so nothing is uploaded");
  verdicts_[userId] = Verdict::CloudIsAhead;
  // What is saved from now on is newer than the cloud's, and must not win for that.
  if (owner_.value_or(userId) == userId) owner_ = "";
  NoteOwner();
}

void CloudCopy::Claim(const std::string& userId) {
  owner_ = userId;
  // Lifts later saves above the disregarded time. If that is 500, the next Date gives at least
  // 501, which IsAhead doesn't skip.
  latest_ = std::max(latest_, DisregardedUntil(userId));
  verdicts_[userId] = Verdict::MayUpload;
}

Routine CloudCopy::Upload(SaveFile save) {
  const std::string userId = UserId();
  if (userId.empty()) co_return;
  // If two uploads wait for the cloud at once, the first finds turn 1 but uploads_ 2 and gives way
  // to the newer save.
  const int turn = ++uploads_;
  if (!verdicts_.contains(userId)) Weigh(userId, co_await PlayerService::LoadSavedGame(kSlot));

  const auto verdict = verdicts_.find(userId);
  const bool isAllowed = verdict != verdicts_.end() && verdict->second == Verdict::MayUpload && !isStopped_;
  if (isAllowed && turn == uploads_ && userId == UserId()) co_await PlayerService::UpdateSave(save, kSlot);
}

void CloudCopy::Disregard() const {
  const std::string userId = UserId().empty() ? owner_.value_or("") : UserId();
  // IsAhead skips only timestamps below this value, so it must exceed latest_ even if the clock
  // was set back.
  Preferences::SetText(kDisregardedKey + userId, std::to_string(std::max(Ticks::Of(UtcNow()), latest_ + 1)));
}

void CloudCopy::NoteOwner() const {
  if (owner_) Preferences::SetText(kOwnerKey, *owner_);
}

void CloudCopy::LeaveAccount(const std::string& userId) {
  owner_ = userId;
  NoteOwner();
}

}  // namespace Vantorel::Museum
