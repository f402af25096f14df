#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>

namespace Vantorel::Museum {

// A file in the data folder with a backup of its previous version: "name.json" and "name.previous.json".
class FileWithBackup {
 public:
  // Loads the file's text. Returns what is wrong with it, or kNoDamage if the text is valid.
  using Loader = std::function<std::string(const std::string& text)>;

  static constexpr char kNoDamage[] = "";

  explicit FileWithBackup(std::string name) : name_(std::move(name)) {}

  // Calls `parseTextAndReturnDamage` with the text of the file. If the file is missing or damaged, calls the
  // function with the text of the backup. A damaged file is reported, and copied to a file with the
  // additional extension ".damaged". A file that can't be read also counts as damaged: the function gets an
  // empty text, and the file is renamed instead of copied.
  void LoadFileOrBackupIfDamaged(const Loader& parseTextAndReturnDamage) const;
  // Writes the text to a copy with an additional extension. For example, WriteCopy(text, "damaged") writes
  // the file "progress.json.damaged" if the name of this file is "progress".
  void WriteCopy(const std::string& text, const std::string& additionalFileExtension) const;

  [[nodiscard]] bool Write(const std::string& text) const;
  void Delete() const;

 private:
  // Returns whether the file was loaded without damage.
  static bool TryLoadFile(const std::filesystem::path& file, const Loader& parseTextAndReturnDamage);
  // Copies the damaged file, or renames it if it can't be read. `text` is nullopt then.
  static void KeepDamagedFile(const std::filesystem::path& file, const std::optional<std::string>& text,
                              const std::string& damage);
  static void WriteCopy(std::filesystem::path file, const std::string& text,
                        const std::string& additionalFileExtension);
  std::filesystem::path File() const;
  std::filesystem::path BackupFile() const;

  std::string name_;
};

}  // namespace Vantorel::Museum
