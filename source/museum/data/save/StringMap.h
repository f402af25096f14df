#pragma once

#include <map>

#include "museum/data/save/FileWithBackup.h"

namespace Vantorel::Museum {

// The texts in "strings.json". The constructor reads the file.
class StringMap {
 public:
  StringMap();

  const std::string* Find(const std::string& key) const;
  void Set(const std::string& key, std::string value);
  // Writes the file if a text has changed. Returns whether the file is up to date.
  bool WriteChangesToFile();

  static void DeleteStringsFromDisk() { StringsFile().Delete(); }

 private:
  static FileWithBackup StringsFile() { return FileWithBackup("strings"); }

  std::map<std::string, std::string> texts_;
  bool changed_ = false;
};

}  // namespace Vantorel::Museum
