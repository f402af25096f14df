/*
 * Writes a WAV file of nearly silent 16-bit mono samples into the data folder and loads it as a
 * sound.
 */
#include "support/Sounds.h"

#include <gtest/gtest.h>

#include "engine/files/Files.h"

Engine::SoundRef MakeInaudibleSound(double seconds, uint32_t samplesPerSecond) {
  constexpr uint16_t kPcm = 1, kChannels = 1, kBytesPerSample = 2, kBitsPerSample = 16;
  constexpr uint32_t kFormatBytes = 16, kHeaderBytes = 36;
  constexpr char kAlmostSilent = 1;
  // Half a second at 44100 gives 22050 samples, or 44100 bytes. The cast drops a partial sample
  // before doubling.
  const auto totalSampleBytes = static_cast<uint32_t>(seconds * samplesPerSecond) * kBytesPerSample;
  std::string file;
  // Writes each value with the size of its type, so the integer types above determine the header's
  // layout.
  const auto append = [&](auto... values) {
    (file.append(reinterpret_cast<const char*>(&values), sizeof values), ...);
  };
  file += "RIFF";
  append(totalSampleBytes + kHeaderBytes);
  file += "WAVEfmt ";
  append(kFormatBytes, kPcm, kChannels, samplesPerSecond, samplesPerSecond * kBytesPerSample, kBytesPerSample,
         kBitsPerSample);
  file += "data";
  append(totalSampleBytes);
  file.append(totalSampleBytes, kAlmostSilent);
  // Length and rate are in the name so that different sounds don't overwrite each other.
  const auto path = Engine::DataFolder() / fmt::format("{}-{}.wav", seconds, samplesPerSecond);
  EXPECT_TRUE(Engine::WriteFile(path, file));
  return Engine::LoadSound(path);
}
