#pragma once

#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace Engine {

// Writes a value or record as JSON. If this fails, returns false and leaves the old file unchanged.
template <class T>
[[nodiscard]] bool SaveRecord(const std::filesystem::path& file, const T& value) {
  return WriteFile(file, ToJson(value).dump(1, ' ', false, Json::error_handler_t::replace));
}

// Reads a file that SaveRecord has written. Members that are missing in the file keep their values. Returns
// false if the file is missing or damaged. A damaged file is renamed by RenameDamagedFile.
template <class T>
bool LoadRecord(const std::filesystem::path& file, T& value) {
  const auto text = ReadText(file);
  if (!text) {
    if (Exists(file)) RenameDamagedFile(file, "it can't be read");
    return false;
  }
  try {
    JsonReader reader(file.filename().string());
    JsonCodec<T>::Read(reader, ParseJson(*text), value);
    return true;
  } catch (const JsonProblem& problem) {
    RenameDamagedFile(file, problem.what());
    return false;
  }
}

}  // namespace Engine
