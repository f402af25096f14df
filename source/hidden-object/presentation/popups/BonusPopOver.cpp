/*
 * Puts the multiplier into a translated text, shows it and plays a reward sound, sometimes with a
 * spoken line from a table. Lines that were picked are kept in a set, so none is repeated until
 * resetAudioCues empties it.
 */
#include "hidden-object/presentation/popups/BonusPopOver.h"

#include "engine/base/Random.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

using enum SoundCatalogue::VORU;

struct Praise {
  int bonusMultiplier;
  BonusPopOver::AchievementLevel level;
  SoundCatalogue::HostVoiceLine voiceLines[3];
};

// The praise that the host character can speak when the player has reached one of these multipliers.
constexpr Praise kPraises[] = {
    {3, BonusPopOver::AchievementLevel::KeyS, {NICE, VERY_GOOD, NICE2}},
    {5, BonusPopOver::AchievementLevel::KeyM, {WHOA, VERY_NICE, KEEP_IT_UP}},
    {8, BonusPopOver::AchievementLevel::KeyL, {YOURE_ON_FIRE, YOURE_CRASHIN_IT, YOURE_ON_FIRE}},
    {10, BonusPopOver::AchievementLevel::KeyXL, {WHOA2, YOURE_LEGEND, YOURE_STAR}}};

}  // namespace

void BonusPopOver::Show(int scoreMultiplier) {
  std::string text = Localisation::translate("BONUS {0}X!");
  // A translation without the placeholder is shown unchanged.
  if (const size_t position = text.find("{0}"); position != std::string::npos)
    text.replace(position, 3, std::to_string(scoreMultiplier));
  ShowText(text);

  auto* audio = AudioManager::Instance();
  if (!audio) return;
  // Quieter than other effects by 0.4, but not below zero: a volume of 0.3 gives 0.
  audio->playReward(AudioManager::REWARD::BONUS_UP, std::max(0.f, audio->sfxVolume - 0.4f));
  if (const auto voiceLine = PickVoiceLine(scoreMultiplier)) audio->VoruSays(*voiceLine);
}

std::optional<SoundCatalogue::HostVoiceLine> BonusPopOver::PickVoiceLine(int scoreMultiplier) {
  Random& random = Shared<Random>();
  // Only an exact multiplier matches: 5 finds the second entry, while 4 finds none and gets no
  // speech.
  const auto* praise = std::ranges::find(kPraises, scoreMultiplier, &Praise::bonusMultiplier);
  if (praise == std::end(kPraises)) return std::nullopt;
  // The comparison relies on the order of the enumerators, so this applies to the multipliers 8
  // and 10.
  const bool staysSilent = praise->level >= AchievementLevel::KeyL && random.Below(3) == 0;
  if (staysSilent) return std::nullopt;
  const auto voiceLine = random.Pick(praise->voiceLines);
  // A line that is already in the set leads to silence, not to another pick.
  const bool isNew = playedVoiceLines_.insert(voiceLine).second;
  return isNew ? std::optional(voiceLine) : std::nullopt;
}

}  // namespace HiddenObject
