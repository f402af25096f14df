#include "museum/data/save/LocalSave.h"

#include <mutex>

#include "engine/files/Preferences.h"
#include "engine/routines/Background.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Checksum.h"
#include "museum/data/save/GuardedFile.h"

namespace Vantorel::Museum::LocalSave {

using Engine::Background;
using Engine::Preferences;

namespace {

constexpr char kUnfiledKey[] = "progress.unfiled";

GuardedFile File() {
  return GuardedFile("progress");
}

// Who has the file. A save that was held up must not overwrite a later one.
struct Desk {
  std::mutex mutex;
  int filed = 0;   // the number of the latest
  int latest = 0;  // of those handed in; main thread only
  // Whether what lies in the preferences is of this run. An earlier one's may be older than the file.
  bool isOurs = false;

  static Desk& Current() { return Engine::Shared<Desk>(); }
};

// Numbers the text that lies in the preferences, and gives the job that takes it to its file.
std::function<bool()> JobThatFiles() {
  Desk& desk = Desk::Current();
  return [&desk, number = ++desk.latest, text = Preferences::GetText(kUnfiledKey)] {
    const std::lock_guard lock(desk.mutex);
    if (number < desk.filed) return true;
    if (!File().Write(text)) return false;
    desk.filed = number;
    return true;
  };
}

// What could not be filed goes on counting where it is, until the next save.
void FileSoon() {
  Background::Run(JobThatFiles())->Then([text = Preferences::GetText(kUnfiledKey)](bool isFiled) {
    // A later one may lie there by now.
    if (isFiled && Preferences::GetText(kUnfiledKey) == text) Preferences::Delete(kUnfiledKey);
  });
}

bool IsTask(TaskId id) {
  return RenoDatabase::TaskDefinition(id) != nullptr;
}

bool IsObject(ObjectId id) {
  return RenoDatabase::ObjectDefinition(id) != nullptr;
}

// Content changes, so single ids may well be gone. Without any of its tasks the story would begin anew.
std::string DamageIn(const ReadSave& read) {
  if (!read.damage.empty()) return read.damage;
  if (read.save->FileVersion == SaveFile::kVersion && !read.missing.empty())
    return fmt::format("it has no {}", read.missing);
  const std::vector<TaskId>& tasks = read.save->CompletedTasks;
  return tasks.empty() || std::ranges::any_of(tasks, IsTask) ? "" : "the content has none of its tasks";
}

// The next save will lack what this version or its content doesn't know.
void KeepAsideWhatIsForeign(const SaveFile& save, const std::string& text) {
  if (save.FileVersion > SaveFile::kVersion) {
    Engine::ReportWarning("The save is of a later version; a copy is kept aside");
    File().KeepAside(text, fmt::format("version{}", save.FileVersion));
  } else if (!std::ranges::all_of(save.CompletedTasks, IsTask) ||
             !std::ranges::all_of(save.ObjectActivePlacementsKeys, IsObject)) {
    Engine::ReportWarning("The save names things that the content lacks; a copy is kept aside");
    File().KeepAside(text, "damaged");
  }
}

bool IsBetter(const ReadSave& read, const ReadSave& than) {
  if (!than.save) return true;
  if (!read.damage.empty()) return false;
  return !than.damage.empty() || read.save->Timestamp > than.save->Timestamp;
}

}  // namespace

ReadSave Read() {
  ReadSave best;
  const auto judge = [&](const std::string& text) {
    ReadSave read = ReadSave::FromText(text, "progress.json");
    read.damage = DamageIn(read);
    if (read.damage.empty()) KeepAsideWhatIsForeign(*read.save, text);
    if (IsBetter(read, best)) best = read;
    return read.damage;
  };
  if (Preferences::Has(kUnfiledKey)) judge(Preferences::GetText(kUnfiledKey));
  const std::lock_guard lock(Desk::Current().mutex);
  File().Read(judge);
  return best;
}

bool Write(const std::string& save) {
  Desk::Current().isOurs = true;
  Preferences::SetText(kUnfiledKey, Checksum::AddTo(save));
  const bool isWritten = Preferences::SaveNow();
  if (isWritten) FileSoon();
  return isWritten;
}

std::shared_ptr<Engine::Pending<bool>> WriteSoon(const std::string& save) {
  Desk::Current().isOurs = true;
  const std::string text = Checksum::AddTo(save);
  Preferences::SetText(kUnfiledKey, text);
  const auto writing = Background::Run(Preferences::JobThatSaves());
  writing->Then([text](bool isWritten) {
    // A newer one goes its own way.
    if (isWritten && Preferences::GetText(kUnfiledKey) == text) FileSoon();
  });
  return writing;
}

void Finish() {
  if (!Desk::Current().isOurs || !Preferences::Has(kUnfiledKey)) return;
  if (Preferences::SaveNow() && JobThatFiles()()) Preferences::Delete(kUnfiledKey);
}

void Delete() {
  Preferences::Delete(kUnfiledKey);
  Preferences::SaveNow();
  Desk& desk = Desk::Current();
  const std::lock_guard lock(desk.mutex);
  desk.filed = ++desk.latest;
  File().Delete();
}

}  // namespace Vantorel::Museum::LocalSave
