#pragma once

#include <gtest/gtest.h>

#include "engine/audio/SoundClip.h"
#include "engine/files/Files.h"

// Creates a sound file of this length and loads it.
inline Engine::SoundRef MakeSound(double seconds, uint32_t rate = 44100) {
  const auto bytes = static_cast<uint32_t>(seconds * rate) * 2;
  std::string file;
  const auto add = [&](auto... values) {
    (file.append(reinterpret_cast<const char*>(&values), sizeof values), ...);
  };
  file += "RIFF";
  add(bytes + 36);
  file += "WAVEfmt ";
  add(uint32_t{16}, uint16_t{1}, uint16_t{1}, rate, rate * 2, uint16_t{2}, uint16_t{16});
  file += "data";
  add(bytes);
  file.append(bytes, 1);
  const auto path = Engine::DataFolder() / fmt::format("{}-{}.wav", seconds, rate);
  EXPECT_TRUE(Engine::WriteFile(path, file));
  return Engine::LoadSound(path);
}
