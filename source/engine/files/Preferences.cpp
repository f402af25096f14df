#include "engine/files/Preferences.h"

#include <SDL_stdinc.h>

#include "engine/base/MainThread.h"
#include "engine/base/MustHold.h"
#include "engine/files/Records.h"
#include "engine/routines/Background.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

// Seconds between a change and the save. Often several values change shortly after each other.
constexpr double kSecondsBeforeSave = 0.5;
// Seconds until a failed save is repeated. A full disk won't have space again immediately.
constexpr double kSecondsBeforeRetry = 5;

using Values = std::map<std::string, Json>;

// The key of the checksum, which is stored beside the values. It detects damage that leaves the JSON
// readable, such as a changed letter.
constexpr char kChecksum[] = "#checksum";

uint32_t ChecksumOf(const Values& values) {
  const std::string text = ToJson(values).dump(-1, ' ', false, Json::error_handler_t::replace);
  return SDL_crc32(0, text.data(), text.size());
}

Values WithChecksum(Values values) {
  const uint32_t checksum = ChecksumOf(values);
  values[kChecksum] = checksum;
  return values;
}

struct LoadedFile {
  enum class Condition { Unreadable, WrongChecksum, Intact } condition = Condition::Unreadable;
  Values values;

  explicit LoadedFile(const std::filesystem::path& file) {
    if (!LoadRecord(file, values)) return;
    const auto checksum = values.extract(kChecksum);
    const bool isIntact = checksum && checksum.mapped() == ChecksumOf(values);
    condition = isIntact ? Condition::Intact : Condition::WrongChecksum;
  }
};

}  // namespace

Preferences& Preferences::Current() {
  MustHold(MainThread::IsCurrent());
  Preferences& self = World::Current().Get<Preferences>();
  if (!self.file_) self.Load();
  return self;
}

void Preferences::Load() {
  file_ = std::make_shared<File>(DataFolder() / "preferences.json");
  backup_ = std::make_shared<File>(DataFolder() / "preferences.spare.json");
  const LoadedFile main(file_->path);
  values_ = main.values;
  if (main.condition == LoadedFile::Condition::Intact) return;
  const LoadedFile backup(backup_->path);
  const bool isBackupBetter = backup.condition > main.condition;
  if (!isBackupBetter) return;
  if (main.condition == LoadedFile::Condition::WrongChecksum)
    RenameDamagedFile(file_->path, "its checksum is wrong");
  values_ = backup.values;
  ReportWarning("The preferences were restored from the backup {}", backup_->path.string());
  MarkChanged();
}

template <class T>
T Preferences::Get(const std::string& key, T fallback) {
  const auto& values = Current().values_;
  const auto found = values.find(key);
  if (found == values.end()) return fallback;
  try {
    JsonReader reader(key);
    T value = fallback;
    JsonCodec<T>::Read(reader, found->second, value);
    return value;
  } catch (const JsonProblem&) {
    return fallback;  // the value has another type
  }
}

int Preferences::GetInt(const std::string& key, int fallback) {
  return Get(key, fallback);
}
float Preferences::GetFloat(const std::string& key, float fallback) {
  return Get(key, fallback);
}
std::string Preferences::GetText(const std::string& key, const std::string& fallback) {
  return Get(key, fallback);
}

void Preferences::SetInt(const std::string& key, int value) {
  Set(key, value);
}
void Preferences::SetFloat(const std::string& key, float value) {
  Set(key, ToJson(value));
}
void Preferences::SetText(const std::string& key, const std::string& value) {
  Set(key, value);
}

void Preferences::Set(const std::string& key, Json value) {
  Json& current = Current().values_[key];
  if (current == value) return;
  current = std::move(value);
  Current().MarkChanged();
}

bool Preferences::Has(const std::string& key) {
  return Current().values_.contains(key);
}

void Preferences::Delete(const std::string& key) {
  if (Current().values_.erase(key)) Current().MarkChanged();
}

void Preferences::DeleteAll() {
  Current().values_.clear();
  Current().MarkChanged();
}

void Preferences::MarkChanged() {
  if (!std::exchange(hasChanges_, true)) saveTime_ = World::Current().clock.realNow + kSecondsBeforeSave;
}

// Returns a job that writes the present values to the files.
std::function<bool()> Preferences::MakeWriteJob(std::vector<FileRef> files) {
  return [saveNumber = ++saveCount_, files = std::move(files), values = values_] {
    const Values valuesWithChecksum = WithChecksum(values);
    return std::ranges::all_of(files, [&](const FileRef& file) {
      const std::lock_guard lock(file->mutex);
      const bool hasNewerSave = saveNumber < file->latestSave;
      if (hasNewerSave) return true;
      if (!SaveRecord(file->path, valuesWithChecksum)) return false;
      file->latestSave = saveNumber;
      return true;
    });
  };
}

// The job writes only the main file, so that the caller doesn't have to wait for the backup. The preferences
// are also marked as changed, so that both files are written soon afterwards in the background. That also
// saves the values if this job has failed.
std::function<bool()> Preferences::MakeSaveJob() {
  Preferences& self = Current();
  self.MarkChanged();
  return self.MakeWriteJob({self.file_});
}

void Preferences::SaveInBackgroundWhenDue() {
  const double realNow = GameClock().realNow;
  if (backgroundSave_) {
    if (backgroundSave_->Waiting()) return;
    const bool hasFailed = !backgroundSave_->Result();
    const bool willSaveNewerChangesAnyway = hasChanges_;
    if (hasFailed && !willSaveNewerChangesAnyway) {
      hasChanges_ = true;
      saveTime_ = realNow + kSecondsBeforeRetry;
    }
    backgroundSave_.reset();
  }
  if (!hasChanges_ || realNow < saveTime_) return;
  hasChanges_ = false;
  backgroundSave_ = Background::Run(MakeWriteJob({file_, backup_}));
}

// Saves once more if there are unsaved changes, or if the last background save has failed or was dropped.
Preferences::~Preferences() {
  const bool hasSucceeded = !backgroundSave_ || (!backgroundSave_->Waiting() && backgroundSave_->Result());
  if (hasChanges_ || !hasSucceeded) MakeWriteJob({file_, backup_})();
}

}  // namespace Engine
