#include "hidden-object/core/player/StoredRecord.h"

#include "engine/files/Files.h"

namespace HiddenObject {

using namespace Engine;

namespace {

template <class T>
bool TryRead(const Json& json, T& value) {
  try {
    JsonReader reader("");
    JsonCodec<T>::Read(reader, json, value);
    return true;
  } catch (const JsonProblem&) {
    return false;
  }
}

Json ParseOrNull(std::string_view text) {
  return TryParseJson(text).value_or(nullptr);
}

}  // namespace

StoredRecord::StoredRecord(std::span<const uint8_t> savedData)
    : text_(savedData.begin(), savedData.end()), members_(ParseOrNull(text_)) {
  if (!IsReadable()) return;
  record_.VisitFields([this](const char* name, auto& member) {
    const auto stored = members_.find(name);
    if (stored != members_.end() && !stored->is_null() && !TryRead(*stored, member))
      unreadableMembers_.push_back(name);
  });
}

void StoredRecord::RecoverReadableFields(UserDataVO& playerData) const {
  playerData.VisitFields([this](const char* name, auto& member) {
    const std::string label = fmt::format("\"{}\":", name);
    const size_t labelPosition = text_.find(label), end = text_.find_first_of(",}", labelPosition);
    // If the text ends after this value, the value may be incomplete, so it is ignored.
    if (end == std::string::npos) return;
    TryRead(ParseOrNull(text_.substr(labelPosition + label.size(), end - labelPosition - label.size())),
            member);
  });
}

void StoredRecord::SaveBackupCopyIfDamaged() const {
  const bool isUndamaged = IsReadable() && unreadableMembers_.empty();
  if (IsEmpty() || isUndamaged) return;
  // The name of the copy depends on the damaged parts. Therefore the same damage is copied only once, and not
  // again with each save.
  const size_t damageId = std::hash<std::string>{}(DamagedPartsAsText());
  const auto backup = DataFolder() / fmt::format("userdata-{:x}.damaged", damageId);
  if (!Exists(backup) && WriteFile(backup, text_)) {
    ReportWarning("The player's record is damaged; a copy is kept as {}", backup.string());
  }
}

// Returns the unreadable members in the form of JSON or, if the whole text can't be read, a hash of it.
std::string StoredRecord::DamagedPartsAsText() const {
  if (!IsReadable()) return Json(std::hash<std::string>{}(text_)).dump();
  Json damagedMembers = Json::array();
  for (const std::string& name : unreadableMembers_) damagedMembers.push_back({name, members_[name]});
  return damagedMembers.dump();
}

std::string StoredRecord::TextToSave(const UserDataVO& record) const {
  Json updated = ToJson(record);
  if (IsReadable()) {
    for (const std::string& name : unreadableMembers_) {
      if (updated[name] == ToJson(UserDataVO())[name]) updated[name] = members_[name];
    }
    for (const auto& [name, value] : members_.items()) updated.emplace(name, Json(value));
  }
  return updated.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace HiddenObject
