#pragma once

#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace Engine {

// Writes a value or record as JSON. False when it could not be saved; the old file is then as it was.
template <class T>
[[nodiscard]] bool SaveRecord(const std::filesystem::path& file, const T& value) {
  return WriteFile(file, ToJson(value).dump(1, ' ', false, Json::error_handler_t::replace));
}

// Reads it back; members that the file does not have keep what they are. False when there is no such file, or
// a damaged one, which is set aside.
template <class T>
bool LoadRecord(const std::filesystem::path& file, T& value) {
  const auto text = ReadText(file);
  if (!text) {
    if (Exists(file)) SetAside(file, "it can't be read");
    return false;
  }
  try {
    JsonReader reader(file.filename().string());
    JsonCodec<T>::Read(reader, ParseJson(*text), value);
    return true;
  } catch (const JsonProblem& problem) {
    SetAside(file, problem.what());
    return false;
  }
}

}  // namespace Engine
