/*
 * Stores a text in the data folder and keeps the text before it as a backup. Loading offers the
 * main file and then the backup to the loader, until it accepts one. Writing moves the main file
 * to the backup's name just before the new text is committed.
 */
#include "museum/data/save/GuardedFile.h"

#include "engine/base/Report.h"
#include "engine/files/Files.h"

namespace Vantorel::Museum {

using namespace Engine;
namespace fs = std::filesystem;

// The loader also gets a text for an unreadable file, so that it knows that there was a save.
constexpr char kTextOfUnreadableFile[] = "";

fs::path GuardedFile::File() const {
  return DataFolder() / (name_ + ".json");
}

fs::path GuardedFile::BackupFile() const {
  return DataFolder() / (name_ + ".previous.json");
}

void GuardedFile::LoadFileOrBackup(const Loader& loadTextAndFindDamage) const {
  for (const fs::path& file : {File(), BackupFile()}) {
    if (!Exists(file)) continue;
    const std::optional<std::string> text = ReadText(file);
    const std::string damage = loadTextAndFindDamage(text.value_or(kTextOfUnreadableFile));
    const bool isValid = damage.empty();
    if (isValid) return;
    if (!text) {
      RenameDamagedFile(file, "it can't be read");
      // Without a text there is nothing to copy, so the file itself was renamed. The loop goes on
      // to the backup.
      continue;
    }
    ReportError("{} is damaged, and a copy with the ending \".damaged\" is kept: {}", file.string(), damage);
    WriteCopy(file, *text, "damaged");
  }
}

void GuardedFile::WriteCopy(fs::path file, const std::string& text, const std::string& ending) {
  // The operator += appends without a separator: "name.json" becomes "name.json.damaged". A failed
  // copy is ignored, so loading continues.
  std::ignore = WriteFile(file += "." + ending, text);
}

bool GuardedFile::Write(const std::string& text) const {
  FileWriter writer(File());
  if (writer.Write(AsBytes(text))) {
    std::error_code ignored;  // at the first write there is no file to rename
    // Happens only after the new text was written, so a failed write doesn't replace the backup.
    // If Commit fails, the previous text can still be loaded under the backup's name.
    fs::rename(File(), BackupFile(), ignored);
    if (writer.Commit()) return true;
  }
  ReportError("{} can't be saved: {}", File().string(), writer.Problem());
  return false;
}

void GuardedFile::Delete() const {
  // The backup goes first. In the other order, a kill between the two steps would leave an
  // outdated text that the next start would load.
  Engine::Delete(BackupFile());
  Engine::Delete(File());
}

}  // namespace Vantorel::Museum
