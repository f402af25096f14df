/*
 * Finds a film in the content and opens it once to measure it, so that its size and length are
 * known before playback.
 */
#include "engine/video/VideoClip.h"

#include "engine/base/Report.h"
#include "engine/files/Content.h"
#include "engine/video/FilmDecoder.h"

namespace Engine {

VideoRef LoadVideo(const std::string& name) {
  if (const VideoRef clip = FindVideo(name)) return clip;
  ReportError("{}: the film is missing", name);
  return std::make_shared<VideoClip>(VideoClip{name});
}

VideoRef FindVideo(const std::string& name) {
  auto file = FindContent(name + ".ogv");
  if (!file) file = FindContent(name);
  if (!file) return nullptr;
  const auto clip = std::make_shared<VideoClip>(VideoClip{name, *file});
  try {
    const FilmDecoder decoder(*file);
    clip->width = decoder.Width();
    clip->height = decoder.Height();
    clip->framesPerSecond = decoder.FramesPerSecond();
    // Set last, so that the length stays 0 if an earlier step throws. 250 frames at 25 per second
    // give 10 seconds.
    clip->length = static_cast<double>(decoder.CountFrames()) / decoder.FramesPerSecond();
  } catch (const std::runtime_error& problem) {
    ReportError("{} can't be played: {}", file->string(), problem.what());
  }
  return clip;
}

}  // namespace Engine
