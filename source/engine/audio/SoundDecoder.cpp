/*
 * Decodes a file with libsndfile into 16-bit stereo samples. Read closes the file when it runs out
 * of samples, while path_ and frames_ remain, so that Seek can reopen it.
 */
#include "engine/audio/SoundDecoder.h"

#include <sndfile.h>

namespace Engine {

SoundDecoder::SoundDecoder(std::filesystem::path file) : path_(std::move(file)) {
  Open();
}

void SoundDecoder::Open() {
  SF_INFO info{};
  SNDFILE* opened = sf_open(path_.c_str(), SFM_READ, &info);
  // frames_ stays 0, so Length is 0 and Read returns nothing.
  if (!opened) return;
  file_.reset(opened, sf_close);
  sampleRate_ = info.samplerate;
  channels_ = info.channels;
  frames_ = info.frames;
}

size_t SoundDecoder::Read(std::span<int16_t> samples, bool loop) {
  size_t count = ReadWithoutLooping(samples);
  // A clip shorter than the request is repeated several times.
  while (loop && frames_ > 0 && count < samples.size()) {
    Seek(0);
    const size_t countAfterRestart = ReadWithoutLooping(samples.subspan(count));
    if (countAfterRestart == 0) break;
    count += countAfterRestart;
  }
  // Close the file at its end, because an open file takes memory. Seek opens it again.
  const bool hasReachedEnd = count < samples.size();
  if (hasReachedEnd) file_.reset();
  return count;
}

void SoundDecoder::Seek(int64_t frame) {
  if (!file_) Open();
  // With 100 frames, frame 250 becomes 50.
  if (frames_ > 0) sf_seek(file_.get(), frame % frames_, SEEK_SET);
}

size_t SoundDecoder::ReadWithoutLooping(std::span<int16_t> samples) {
  if (!file_) return 0;
  std::vector<int16_t> read(samples.size() / 2 * channels_);
  const auto frames = sf_readf_short(file_.get(), read.data(), static_cast<sf_count_t>(samples.size() / 2));
  for (size_t i = 0; i < static_cast<size_t>(frames); ++i) {
    const int16_t* frame = &read[i * channels_];
    samples[i * 2] = frame[0];
    // Mono is copied to both sides; channels after the second are dropped.
    samples[i * 2 + 1] = frame[channels_ > 1 ? 1 : 0];
  }
  return static_cast<size_t>(frames) * 2;
}

}  // namespace Engine
