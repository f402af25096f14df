#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <vector>

struct sf_private_tag;

namespace Engine {

// Reads a sound file and converts its samples to stereo. If the file can't be read, there are no samples.
class SoundDecoder {
 public:
  explicit SoundDecoder(std::filesystem::path file);

  int SampleRate() const { return sampleRate_; }
  double Length() const { return static_cast<double>(frames_) / sampleRate_; }

  // Fills `samples` with the next samples of the file, alternately for the left and the right channel.
  // Returns how many were read. At the end of the file, these are fewer than requested, unless `loop` is
  // true: then reading continues at the start.
  size_t Read(std::span<int16_t> samples, bool loop);
  // Continues reading at this frame, which is a pair of samples. If the frame is beyond the end of the file,
  // the position wraps around, as in a loop.
  void Seek(int64_t frame);

 private:
  void Open();
  size_t ReadWithoutLooping(std::span<int16_t> stereoSamples);

  std::filesystem::path path_;
  std::shared_ptr<sf_private_tag> file_;
  int sampleRate_ = 44100, channels_ = 2;
  int64_t frames_ = 0;
};

}  // namespace Engine
