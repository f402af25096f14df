#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/Json.h"

namespace Engine {

// A film without sound: Theora in an Ogg file. It is read and decoded while it plays.
struct VideoClip {
  std::string name;
  std::filesystem::path file;
  int width = 0, height = 0;
  double framesPerSecond = 0;
  double length = 0;  // seconds; 0 for one that can't be played
};

using VideoRef = std::shared_ptr<const VideoClip>;

// "films/intro" finds "films/intro.ogv" in the content. One that is missing or broken is reported, and has no
// length.
VideoRef LoadVideo(const std::string& name);
// The same for a film that need not exist: none when it is missing, and no report.
VideoRef FindVideo(const std::string& name);

template <>
struct JsonCodec<VideoRef> {
  static void Read(JsonReader&, const Json& json, VideoRef& value) {
    if (!json.is_string()) throw JsonProblem("expected the name of a film");
    value = LoadVideo(json.get<std::string>());
  }
};

}  // namespace Engine
