#include "hidden-object/presentation/popups/BonusPopOver.h"

#include "engine/base/Random.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

using enum SoundCatalogue::VORU;

// The host's lines of praise: three for each AchievementLevel.
constexpr SoundCatalogue::VORU kVoiceLines[][3] = {{NICE, VERY_GOOD, NICE2},
                                                   {WHOA, VERY_NICE, KEEP_IT_UP},
                                                   {YOURE_ON_FIRE, YOURE_CRASHIN_IT, YOURE_ON_FIRE},
                                                   {WHOA2, YOURE_LEGEND, YOURE_STAR}};

std::optional<BonusPopOver::AchievementLevel> AchievementLevelFor(int multiplier) {
  using enum BonusPopOver::AchievementLevel;
  switch (multiplier) {
    case 3:
      return KeyS;
    case 5:
      return KeyM;
    case 8:
      return KeyL;
    case 10:
      return KeyXL;
    default:
      return std::nullopt;
  }
}

}  // namespace

void BonusPopOver::Show(int multiplier) {
  std::string text = Localisation::translate("BONUS {0}X!");
  if (const size_t position = text.find("{0}"); position != std::string::npos)
    text.replace(position, 3, std::to_string(multiplier));
  ShowText(text);

  auto* audio = AudioManager::Instance();
  if (!audio) return;
  audio->playReward(AudioManager::REWARD::BONUS_UP, std::max(0.f, audio->sfxVolume - 0.4f));
  if (const auto voiceLine = PickVoiceLine(multiplier)) audio->VoruSays(*voiceLine);
}

std::optional<SoundCatalogue::VORU> BonusPopOver::PickVoiceLine(int multiplier) {
  Random& random = Shared<Random>();
  const auto level = AchievementLevelFor(multiplier);
  if (!level) return std::nullopt;
  const bool staysSilent = level >= AchievementLevel::KeyL && random.Below(3) == 0;
  if (staysSilent) return std::nullopt;
  const auto voiceLine = random.Pick(kVoiceLines[static_cast<int>(*level)]);
  const bool isNew = playedVoiceLines_.insert(voiceLine).second;
  return isNew ? std::optional(voiceLine) : std::nullopt;
}

}  // namespace HiddenObject
