#pragma once

#include <filesystem>
#include <memory>

#include "engine/render/Picture.h"

namespace Engine {

// Reads the pictures of a film from first to last, on one thread at a time.
class FilmDecoder {
 public:
  // Throws std::runtime_error that says what is wrong with the file.
  explicit FilmDecoder(const std::filesystem::path& file);
  ~FilmDecoder();

  int Width() const;
  int Height() const;
  double FramesPerSecond() const;
  // Throws when there are none.
  int64_t CountFrames() const;

  // Goes on to that frame, counted from 0. Empty when the film ends or is damaged before it.
  Picture ReadFrame(int64_t index);

 private:
  class Stream;

  std::filesystem::path file_;
  std::unique_ptr<Stream> stream_;
  int64_t framesRead_ = 0;
};

}  // namespace Engine
