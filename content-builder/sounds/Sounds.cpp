#include "sounds/Sounds.h"

#include <fmt/format.h>

#include <map>
#include <stdexcept>

#include "Json.h"
#include "Workshop.h"
#include "sounds/Instrument.h"
#include "sounds/Ogg.h"
#include "sounds/Recording.h"
#include "sounds/Score.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

struct Part {
  std::string instrument;
  std::string notes;
  double level = 1;
  double pan = 0;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Part, instrument, notes, level, pan)
};

struct Score {
  double tempo = 60;  // beats a minute
  double volume = 0.7;
  double echo = 0;
  double loop = 0;  // beats after which it starts again, or 0 for a sound that ends
  std::vector<Part> parts;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Score, tempo, volume, echo, loop, parts)
};

using Instruments = std::map<std::string, Instrument>;

const Instrument& Find(const std::string& name, const Instruments& instruments) {
  const auto found = instruments.find(name);
  if (found == instruments.end())
    throw std::runtime_error(fmt::format("there is no instrument \"{}\"", name));
  return found->second;
}

std::string Perform(const Score& score, const Instruments& instruments) {
  const Recording silence = score.loop > 0 ? Recording::Loop(score.loop * 60 / score.tempo) : Recording();
  std::vector<Recording> parts(score.parts.size(), silence);
  InParallel(parts.size(), [&](size_t i) {
    const Part& part = score.parts[i];
    const Instrument& instrument = Find(part.instrument, instruments);
    for (const Note& note : ReadNotes(part.notes, score.tempo)) {
      Play(instrument, note, {part.level, part.pan}, parts[i]);
    }
  });

  Recording all = silence;
  for (const Recording& part : parts) all.Add(part);
  all.AddEcho(static_cast<float>(score.echo));
  all.TrimEnd();
  all.SetVolume(static_cast<float>(score.volume));
  return ToOgg(all.Samples());
}

}  // namespace

void AddSounds(const fs::path& sounds, Workshop& workshop) {
  const fs::path instrumentsFile = sounds / "instruments.json";
  const auto instruments = FromJson<Instruments>(ReadJson(instrumentsFile));
  for (const auto& entry : fs::recursive_directory_iterator(sounds)) {
    const fs::path file = entry.path();
    if (file.extension() != ".json" || file == instrumentsFile) continue;
    const fs::path name = file.lexically_relative(sounds).replace_extension(".ogg");
    const Fingerprint ingredients = Fingerprint().AddFile(file).AddFile(instrumentsFile);
    workshop.Add({"sounds/" + name.generic_string(), ingredients,
                  [file, instruments] { return Perform(FromJson<Score>(ReadJson(file)), instruments); }});
  }
}

}  // namespace ContentBuilder
