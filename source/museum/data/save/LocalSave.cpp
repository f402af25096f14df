#include "museum/data/save/LocalSave.h"

#include <mutex>

#include "engine/files/Preferences.h"
#include "engine/routines/Background.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Checksum.h"
#include "museum/data/save/FileWithBackup.h"

namespace Vantorel::Museum {

using Engine::Background;
using Engine::Preferences;

namespace {

constexpr char kPendingSaveKey[] = "progress.unfiled";

FileWithBackup File() {
  return FileWithBackup("progress");
}

// The state of the jobs that write saves to the file. The jobs are numbered, so that a delayed job can't
// overwrite a newer save.
struct PendingSaves {
  std::mutex mutex;
  int lastWritten = 0;  // number of the last job that has written its save
  int lastCreated = 0;  // number of the last job that was created; used only on the main thread
  // True if the save in the preferences was made since the game was started. A save from an earlier run may
  // be older than the file.
  bool isFromThisRun = false;

  static PendingSaves& Current() { return Engine::Shared<PendingSaves>(); }
};

// Returns a job that writes the latest save from the preferences to the save file.
std::function<bool()> MakeWriteJob() {
  PendingSaves& pending = PendingSaves::Current();
  return [&pending, number = ++pending.lastCreated, text = Preferences::GetText(kPendingSaveKey)] {
    const std::lock_guard lock(pending.mutex);
    if (number < pending.lastWritten) return true;
    if (!File().Write(text)) return false;
    pending.lastWritten = number;
    return true;
  };
}

// The preferences contain a save that still has to be written to the save file. Writes it in the background,
// and then deletes it from the preferences. If writing fails, it stays in the preferences.
void WriteFileInBackground() {
  Background::Run(MakeWriteJob())->Then([text = Preferences::GetText(kPendingSaveKey)](bool isWritten) {
    // The preferences may contain a newer save by now, which must not be deleted.
    if (isWritten && Preferences::GetText(kPendingSaveKey) == text) Preferences::Delete(kPendingSaveKey);
  });
}

bool IsKnownTask(TaskId id) {
  return RenoDatabase::TaskDefinition(id) != nullptr;
}

bool IsKnownObject(ObjectId id) {
  return RenoDatabase::ObjectDefinition(id) != nullptr;
}

// Returns what is wrong with the save, or an empty string. An update of the game can remove tasks, so some of
// the save's completed tasks may be unknown. But if all of them are unknown, the save counts as damaged,
// because the story would start again from the beginning.
std::string FindDamage(const ParsedSave& read) {
  if (!read.damage.empty()) return read.damage;
  if (read.save->FileVersion == SaveFile::kVersion && !read.missingField.empty())
    return fmt::format("it has no {}", read.missingField);
  const std::vector<TaskId>& tasks = read.save->CompletedTasks;
  return tasks.empty() || std::ranges::any_of(tasks, IsKnownTask) ? "" : "the content has none of its tasks";
}

// Keeps a copy of the save if this version of the game or its content doesn't know everything in it. The next
// save will not contain the unknown parts.
void KeepCopyIfContentIsUnknown(const SaveFile& save, const std::string& text) {
  if (save.FileVersion > SaveFile::kVersion) {
    Engine::ReportWarning("The save was made by a newer version of the game; a copy of it is kept");
    File().WriteCopy(text, fmt::format("version{}", save.FileVersion));
  } else if (!std::ranges::all_of(save.CompletedTasks, IsKnownTask) ||
             !std::ranges::all_of(save.ObjectActivePlacementsKeys, IsKnownObject)) {
    Engine::ReportWarning("The save refers to tasks or objects that the content lacks; a copy of it is kept");
    File().WriteCopy(text, "damaged");
  }
}

bool IsBetter(const ParsedSave& read, const ParsedSave& than) {
  if (!than.save) return true;
  if (!read.damage.empty()) return false;
  return !than.damage.empty() || read.save->Timestamp > than.save->Timestamp;
}

// Replaces `bestSave` if the save in the text is better. Returns why the text can't be used, or an empty
// string.
std::string LoadIfBetter(const std::string& text, ParsedSave& bestSave) {
  ParsedSave candidate = ParsedSave::FromText(text, "progress.json");
  candidate.damage = FindDamage(candidate);
  if (candidate.damage.empty()) KeepCopyIfContentIsUnknown(*candidate.save, text);
  if (IsBetter(candidate, bestSave)) bestSave = candidate;
  return candidate.damage;
}

}  // namespace

ParsedSave LocalSave::ReadNewestSave() {
  ParsedSave bestSave;
  const bool hasUnfinishedWrite = Preferences::Has(kPendingSaveKey);
  if (hasUnfinishedWrite) LoadIfBetter(Preferences::GetText(kPendingSaveKey), bestSave);
  const std::lock_guard lock(PendingSaves::Current().mutex);
  File().LoadFileOrBackupIfDamaged([&](const std::string& text) { return LoadIfBetter(text, bestSave); });
  return bestSave;
}

bool LocalSave::Write(const std::string& textOfSave) {
  PendingSaves::Current().isFromThisRun = true;
  Preferences::SetText(kPendingSaveKey, AddChecksum(textOfSave));
  const bool isWritten = Preferences::SaveNow();
  if (isWritten) WriteFileInBackground();
  return isWritten;
}

std::shared_ptr<Engine::Pending<bool>> LocalSave::WriteInBackground(const std::string& textOfSave) {
  PendingSaves::Current().isFromThisRun = true;
  const std::string text = AddChecksum(textOfSave);
  Preferences::SetText(kPendingSaveKey, text);
  const auto writing = Background::Run(Preferences::MakeSaveJob());
  writing->Then([text](bool isWritten) {
    // If there is a newer save by now, the call that stored it in the preferences also writes it to the file.
    if (isWritten && Preferences::GetText(kPendingSaveKey) == text) WriteFileInBackground();
  });
  return writing;
}

void LocalSave::FinishWritingSave() {
  if (!PendingSaves::Current().isFromThisRun || !Preferences::Has(kPendingSaveKey)) return;
  if (Preferences::SaveNow() && MakeWriteJob()()) Preferences::Delete(kPendingSaveKey);
}

void LocalSave::Delete() {
  Preferences::Delete(kPendingSaveKey);
  Preferences::SaveNow();
  PendingSaves& pending = PendingSaves::Current();
  const std::lock_guard lock(pending.mutex);
  pending.lastWritten = ++pending.lastCreated;
  File().Delete();
}

}  // namespace Vantorel::Museum
