#include "museum/data/save/FileWithBackup.h"

#include "engine/base/Report.h"
#include "engine/files/Files.h"

namespace Vantorel::Museum {

using namespace Engine;
namespace fs = std::filesystem;

fs::path FileWithBackup::File() const {
  return DataFolder() / (name_ + ".json");
}

fs::path FileWithBackup::BackupFile() const {
  return DataFolder() / (name_ + ".previous.json");
}

void FileWithBackup::LoadFileOrBackupIfDamaged(const Loader& parseTextAndDescribeDamage) const {
  for (const fs::path& file : {File(), BackupFile()}) {
    const bool isLoaded = Exists(file) && TryLoadFile(file, parseTextAndDescribeDamage);
    if (isLoaded) return;
  }
}

// If the file can't be read, calls the loader with an empty text, which the loader treats as damage. Without
// this call, an unreadable save would look like a missing one, and the player would not be told that it is
// lost.
bool FileWithBackup::TryLoadFile(const fs::path& file, const Loader& parseTextAndDescribeDamage) {
  const std::optional<std::string> text = ReadText(file);
  const std::string damage = parseTextAndDescribeDamage(text.value_or(""));
  const bool isLoaded = text && damage == kNoDamage;
  if (!isLoaded) KeepDamagedFile(file, text, damage);
  return isLoaded;
}

void FileWithBackup::KeepDamagedFile(const fs::path& file, const std::optional<std::string>& text,
                                     const std::string& damage) {
  if (!text) return RenameDamagedFile(file, "it can't be read");
  ReportError("{} is damaged, and a copy with the ending \".damaged\" is kept: {}", file.string(), damage);
  WriteCopy(file, *text, "damaged");
}

void FileWithBackup::WriteCopy(const std::string& text, const std::string& additionalFileExtension) const {
  WriteCopy(File(), text, additionalFileExtension);
}

void FileWithBackup::WriteCopy(fs::path file, const std::string& text,
                               const std::string& additionalFileExtension) {
  std::ignore = WriteFile(file += "." + additionalFileExtension, text);
}

bool FileWithBackup::Write(const std::string& text) const {
  FileWriter writer(File());
  if (writer.Write(AsBytes(text))) {
    std::error_code ignored;  // at the first write there is no file to rename
    fs::rename(File(), BackupFile(), ignored);
    if (writer.Commit()) return true;
  }
  ReportError("{} can't be saved: {}", File().string(), writer.Problem());
  return false;
}

void FileWithBackup::Delete() const {
  Engine::Delete(BackupFile());
  Engine::Delete(File());
}

}  // namespace Vantorel::Museum
