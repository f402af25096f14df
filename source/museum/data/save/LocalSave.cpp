#include "museum/data/save/LocalSave.h"

#include "engine/files/Preferences.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/GuardedFile.h"

namespace Vantorel::Museum::LocalSave {

using Engine::Preferences;

namespace {

constexpr char kUnfiledKey[] = "progress.unfiled";

GuardedFile File() {
  return GuardedFile("progress");
}

bool IsTask(int id) {
  return RenoDatabase::TaskDefinition(id) != nullptr;
}

bool IsObject(int id) {
  return RenoDatabase::ObjectDefinition(id) != nullptr;
}

// Content changes, so single ids may well be gone. Without any of its tasks the story would begin anew.
ReadSave Examine(const std::string& text) {
  ReadSave read = ReadSave::FromText(text, "progress.json");
  if (!read.damage.empty()) return read;
  const std::vector<int>& tasks = read.save->CompletedTasks;
  if (!tasks.empty() && std::ranges::none_of(tasks, IsTask)) {
    read.damage = "the content has none of its tasks";
  } else if (!std::ranges::all_of(tasks, IsTask) ||
             !std::ranges::all_of(read.save->ObjectActivePlacementsKeys, IsObject)) {
    Engine::ReportWarning("The save names things that the content lacks; a copy is kept aside");
    File().KeepAside(text);
  }
  return read;
}

}  // namespace

ReadSave Read() {
  ReadSave best;
  const auto judge = [&](const std::string& text) {
    const ReadSave read = Examine(text);
    if (read.damage.empty() || !best.save) best = read;
    return read.damage;
  };
  const bool isUnfiled = Preferences::Has(kUnfiledKey) && judge(Preferences::GetText(kUnfiledKey)).empty();
  if (!isUnfiled) File().Read(judge);
  return best;
}

bool Write(const std::string& text) {
  Preferences::SetText(kUnfiledKey, text);
  if (!Preferences::SaveNow() || !File().Write(text)) return false;
  Preferences::Delete(kUnfiledKey);
  return true;
}

void Delete() {
  Preferences::Delete(kUnfiledKey);
  Preferences::SaveNow();
  File().Delete();
}

}  // namespace Vantorel::Museum::LocalSave
