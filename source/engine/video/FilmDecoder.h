#pragma once

#include <filesystem>
#include <memory>

#include "engine/render/Picture.h"

namespace Engine {

// Decodes the frames of a film in their order. It can be used on any thread, but not on two at the same time.
class FilmDecoder {
 public:
  // Throws a std::runtime_error with a description of the problem if the file can't be played.
  explicit FilmDecoder(const std::filesystem::path& file);
  ~FilmDecoder();

  int Width() const;
  int Height() const;
  double FramesPerSecond() const;
  // Returns the number of frames. Throws a std::runtime_error if there are none.
  int64_t CountFrames() const;

  // Decodes the film up to the frame with this index, which begins at 0, and returns the frame. The picture
  // is empty if the film ends or is damaged before it.
  Picture ReadFrame(int64_t index);

 private:
  class Stream;

  std::filesystem::path file_;
  std::unique_ptr<Stream> stream_;
  int64_t framesRead_ = 0;
};

}  // namespace Engine
