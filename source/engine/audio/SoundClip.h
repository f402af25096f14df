#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/Json.h"

namespace Engine {

// A sound effect or a piece of music. It is read and decoded while it plays, so long ones take no memory.
struct SoundClip {
  std::string name;
  std::filesystem::path file;
  double length = 0;  // seconds
};

using SoundRef = std::shared_ptr<const SoundClip>;

// "sounds/click" finds "sounds/click.ogg" or ".wav" in the content. A missing one is reported once, and
// silent.
SoundRef LoadSound(const std::string& name);
// The same for a sound that need not exist: none when it is missing, and no report.
SoundRef FindSound(const std::string& name);

template <>
struct JsonCodec<SoundRef> {
  static void Read(JsonReader&, const Json& json, SoundRef& value) {
    if (!json.is_string()) throw JsonProblem("expected the name of a sound");
    value = LoadSound(json.get<std::string>());
  }
  static Json Write(const SoundRef& value) { return value ? Json(value->name) : Json(nullptr); }
};

}  // namespace Engine
