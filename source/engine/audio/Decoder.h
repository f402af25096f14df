#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <vector>

struct sf_private_tag;

namespace Engine {

// Reads the samples of a sound file, in stereo whatever the file has. A file that can't be read is empty.
class Decoder {
 public:
  explicit Decoder(std::filesystem::path file);

  int Rate() const { return rate_; }
  double Length() const { return static_cast<double>(frames_) / rate_; }

  // Fills the samples, left and right in turn, and gives how many of them it had. A loop has always more.
  size_t Read(std::span<int16_t> samples, bool loop);
  // Goes on from there. Frames beyond the end are those of a loop.
  void Seek(int64_t frame);

 private:
  void Open();
  size_t ReadToEnd(std::span<int16_t> samples);

  std::filesystem::path path_;
  std::shared_ptr<sf_private_tag> file_;
  int rate_ = 44100, channels_ = 2;
  int64_t frames_ = 0;
};

}  // namespace Engine
