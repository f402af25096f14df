#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/Json.h"

namespace Engine {

// A sound effect or a piece of music. Long files are decoded bit by bit during playback, so they need little
// memory.
struct SoundClip {
  std::string name;
  std::filesystem::path file;
  double length = 0;  // seconds
};

using SoundRef = std::shared_ptr<const SoundClip>;

// Loads a sound from the content. The name "sounds/click" stands for "sounds/click.ogg" or
// "sounds/click.wav". If the file is missing, reports an error and returns a silent clip.
SoundRef LoadSound(const std::string& name);
// Like LoadSound, but if the file is missing, returns null and reports nothing.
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
