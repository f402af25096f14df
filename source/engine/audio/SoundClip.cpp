#include "engine/audio/SoundClip.h"

#include "engine/audio/SoundDecoder.h"
#include "engine/base/Assets.h"
#include "engine/base/Report.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

std::optional<std::filesystem::path> FindSoundFile(const std::string& name) {
  for (const char* ending : {".ogg", ".wav", ""}) {
    if (auto file = FindContent(name + ending)) return file;
  }
  return std::nullopt;
}

SoundRef OpenSound(const std::string& name) {
  if (const auto file = FindSoundFile(name)) {
    const double length = SoundDecoder(*file).Length();
    if (length <= 0) ReportError("{} can't be played", file->string());
    return std::make_shared<SoundClip>(SoundClip{name, *file, length});
  }
  ReportError("{}: the sound is missing", name);
  return std::make_shared<SoundClip>(SoundClip{name});
}

}  // namespace

SoundRef LoadSound(const std::string& name) {
  // An absolute path leads to a file outside the game's content, such as downloaded music. This file can be
  // replaced while the game runs, so the sound is not cached.
  if (std::filesystem::path(name).is_absolute()) return OpenSound(name);
  return Assets::Load<const SoundClip>(name, Assets::Keep::UntilReleased, [&] { return OpenSound(name); });
}

SoundRef FindSound(const std::string& name) {
  return FindSoundFile(name) ? LoadSound(name) : nullptr;
}

}  // namespace Engine
