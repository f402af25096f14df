/*
 * Queues one Ogg file to build for each JSON score in a folder. AddSounds only reads the JSON and
 * fixes file names and fingerprints; the `make` function of each queued file later parses the
 * score, plays all parts into one Recording, finishes it and encodes it.
 */
#include "sounds/Sounds.h"

#include <fmt/format.h>

#include <map>
#include <stdexcept>

#include "BuildQueue.h"
#include "Json.h"
#include "sounds/Instrument.h"
#include "sounds/Ogg.h"
#include "sounds/Recording.h"
#include "sounds/Score.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

using Instruments = std::map<std::string, Instrument>;

const Instrument& Find(const std::string& name, const Instruments& instruments) {
  const auto found = instruments.find(name);
  if (found == instruments.end())
    throw std::runtime_error(fmt::format("there is no instrument \"{}\"", name));
  return found->second;
}

// Scaling comes before limiting, because LimitLoudness can only make the sound softer. The other
// way round, the scaling could lift it above the limit again.
void AdjustLoudness(const Score& score, Recording& recording) {
  const double averageDecibelsBelowFullScale = score.mastered;
  if (averageDecibelsBelowFullScale > 0) {
    recording.ApplyMastering(averageDecibelsBelowFullScale);
  } else {
    recording.ScaleToPeakVolume(static_cast<float>(score.volume));
    recording.LimitLoudness(score.loudness);
  }
}

std::string MakeSound(const Score& score, const Instruments& instruments) {
  const double loopLengthInBeats = score.loop;
  // For example, 16 beats at tempo 120 last 16 * 60 / 120 = 8 seconds.
  const double loopSeconds = loopLengthInBeats * 60 / score.tempo;
  const bool isLoop = loopLengthInBeats > 0;
  Recording recording = isLoop ? Recording::CreateSilentLoop(loopSeconds) : Recording();
  for (const Part& part : score.parts)
    Play(Find(part.instrument, instruments), ReadNotes(part, score), recording);
  // The echoes come first, so that trimming and the loudness settings take them into account.
  recording.AddEcho(static_cast<float>(score.echo));
  recording.TrimEnd();
  AdjustLoudness(score, recording);
  return ToOgg(recording.Samples());
}

// The score is parsed only when the sound is made. So an error in a score stops only this sound and not the
// others.
OutputFile SoundFileFor(const Json& score, const std::string& defaultName, const Json& instruments) {
  auto fileNames = score.value("as", std::vector{defaultName});
  for (std::string& name : fileNames) name += ".ogg";
  // All instruments are part of the fingerprint, so a change to one of them affects every sound.
  // `make` holds copies of both JSON values because it runs after this function has returned.
  return {.file = fileNames.at(0),
          .sourcesFingerprint = Fingerprint().Add(score.dump()).Add(instruments.dump()),
          .make = [=] { return MakeSound(FromJson<Score>(score), FromJson<Instruments>(instruments)); },
          .hardLinkPaths = {fileNames.begin() + 1, fileNames.end()}};
}

}  // namespace

void AddSounds(const fs::path& sounds, BuildQueue& filesToBuild) {
  const fs::path instrumentsFile = sounds / "instruments.json";
  const Json instruments = ReadJson(instrumentsFile);
  for (const auto& entry : fs::recursive_directory_iterator(sounds)) {
    const fs::path& file = entry.path();
    if (file.extension() != ".json" || file == instrumentsFile) continue;
    // For example, "ui/click.json" gets the name "sounds/ui/click". Names given in "as" are used
    // without this prefix.
    const std::string defaultName =
        "sounds/" + file.lexically_relative(sounds).replace_extension().generic_string();
    const Json oneOrSeveralScores = ReadJson(file);
    const Json scores =
        oneOrSeveralScores.is_array() ? oneOrSeveralScores : Json::array({oneOrSeveralScores});
    for (const Json& score : scores) filesToBuild.Add(SoundFileFor(score, defaultName, instruments));
  }
}

}  // namespace ContentBuilder
