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

  // Loads the file, or its backup if the file is missing or damaged. `parseTextAndDescribeDamage` is called
  // with the text of the file, and then with the text of the backup if that is needed. If a file can't be
  // read, `parseTextAndDescribeDamage` gets an empty text, and the file counts as damaged. Damaged files are
  // reported and kept with the additional extension ".damaged".
  void LoadFileOrBackupIfDamaged(const Loader& parseTextAndDescribeDamage) const;
  // Writes the text to a separate file next to the main file, with an additional extension. For example,
  // FileWithBackup("progress").WriteCopy(text, "damaged") writes the file "progress.json.damaged".
  void WriteCopy(const std::string& text, const std::string& additionalFileExtension) const;

  [[nodiscard]] bool Write(const std::string& text) const;
  void Delete() const;

 private:
  // Returns whether the file was loaded without damage.
  static bool TryLoadFile(const std::filesystem::path& file, const Loader& parseTextAndDescribeDamage);
  // Copies the damaged file to a file with the additional extension ".damaged". If the damaged file can't be
  // read, `text` is nullopt, and the file is renamed instead of copied.
  static void KeepDamagedFile(const std::filesystem::path& file, const std::optional<std::string>& text,
                              const std::string& damage);
  static void WriteCopy(std::filesystem::path file, const std::string& text,
                        const std::string& additionalFileExtension);
  std::filesystem::path File() const;
  std::filesystem::path BackupFile() const;

  std::string name_;
};

}  // namespace Vantorel::Museum
