#include "engine/audio/SoundClip.h"

#include "engine/audio/Decoder.h"
#include "engine/base/Report.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

SoundRef FindSound(const std::string& name) {
  for (const char* ending : {".ogg", ".wav", ""}) {
    const auto file = FindContent(name + ending);
    if (!file) continue;
    const double length = Decoder(*file).Length();
    if (length <= 0) ReportError("{} can't be played", file->string());
    return std::make_shared<SoundClip>(SoundClip{name, *file, length});
  }
  ReportError("{}: the sound is missing", name);
  return std::make_shared<SoundClip>(SoundClip{name});
}

}  // namespace

SoundRef LoadSound(const std::string& name) {
  if (std::filesystem::path(name).is_absolute()) return FindSound(name);  // the player's files change
  static std::unordered_map<std::string, SoundRef> known;
  SoundRef& sound = known[name];
  if (!sound) sound = FindSound(name);
  return sound;
}

}  // namespace Engine
