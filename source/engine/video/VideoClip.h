#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/Json.h"

namespace Engine {

// A film without sound, encoded with Theora in an Ogg file. Its frames are decoded during playback.
struct VideoClip {
  std::string name;
  std::filesystem::path file;
  int width = 0, height = 0;
  double framesPerSecond = 0;
  double length = 0;  // seconds; 0 if the film can't be played
};

using VideoRef = std::shared_ptr<const VideoClip>;

// Loads a film from the content. The name "films/intro" stands for "films/intro.ogv". If the file is missing
// or damaged, an error is reported, and the film's length is 0.
VideoRef LoadVideo(const std::string& name);
// Like LoadVideo, but if the file is missing, returns null and reports nothing.
VideoRef FindVideo(const std::string& name);

template <>
struct JsonCodec<VideoRef> {
  static void Read(JsonReader&, const Json& json, VideoRef& value) {
    if (!json.is_string()) throw JsonProblem("expected the name of a film");
    value = LoadVideo(json.get<std::string>());
  }
};

}  // namespace Engine
