/*
 * Keeps texts by key in memory and stores them as one JSON file with a checksum. The constructor
 * fills the map from the file or its backup. Find and Set touch only memory, so a change reaches
 * the disk only through WriteChangesToFile.
 */
#include "museum/data/save/StringMap.h"

#include "engine/base/Json.h"
#include "museum/data/save/Checksum.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

struct Entry {
  std::string Key, Value;
  FIELDS(Key, Value)
};

struct StringMapFile {
  std::optional<std::vector<Entry>> Data;
  FIELDS(Data)
};

const char* LoadTextsAndFindDamage(const std::string& fileContent,
                                   std::map<std::string, std::string>& texts) {
  StringMapFile file;
  if (!FromJsonText(fileContent, file, "strings.json") || !file.Data) return "it contains no list of texts";
  // If a key occurs twice, the last entry wins.
  for (const Entry& entry : *file.Data) texts[entry.Key] = entry.Value;
  return HasWrongChecksum(fileContent) ? "its checksum is wrong" : FileWithBackup::kNoDamage;
}

}  // namespace

StringMap::StringMap() {
  StringsFile().LoadFileOrBackupIfDamaged(
      [this](const std::string& fileContent) { return LoadTextsAndFindDamage(fileContent, texts_); });
}

const std::string* StringMap::Find(const std::string& key) const {
  const auto found = texts_.find(key);
  return found == texts_.end() ? nullptr : &found->second;
}

void StringMap::Set(const std::string& key, std::string value) {
  texts_[key] = std::move(value);
  changed_ = true;
}

bool StringMap::WriteChangesToFile() {
  if (!changed_) return true;
  StringMapFile file{std::vector<Entry>()};
  for (const auto& [key, value] : texts_) file.Data->push_back({key, value});
  // Invalid UTF-8 in a text is replaced here, where the default handler would throw.
  const std::string text = ToJson(file).dump(-1, ' ', false, Json::error_handler_t::replace);
  // After a failed write, changed_ stays true, so the next call tries again.
  changed_ = !StringsFile().Write(AddChecksum(text));
  return !changed_;
}

}  // namespace Vantorel::Museum
