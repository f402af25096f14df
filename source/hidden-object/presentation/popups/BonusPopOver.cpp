#include "hidden-object/presentation/popups/BonusPopOver.h"

#include "engine/base/Random.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

using enum SoundCatalogue::VORU;

// The host's lines of praise: three for each AchievementLevel.
constexpr SoundCatalogue::VORU kAudioClues[][3] = {{NICE, VERY_GOOD, NICE2},
                                                   {WHOA, VERY_NICE, KEEP_IT_UP},
                                                   {YOURE_ON_FIRE, YOURE_CRASHIN_IT, YOURE_ON_FIRE},
                                                   {WHOA2, YOURE_LEGEND, YOURE_STAR}};

std::optional<BonusPopOver::AchievementLevel> LevelOf(int x) {
  using enum BonusPopOver::AchievementLevel;
  switch (x) {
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

void BonusPopOver::Show(int x) {
  std::string words = Localisation::translate("BONUS {0}X!");
  if (const size_t place = words.find("{0}"); place != std::string::npos)
    words.replace(place, 3, std::to_string(x));
  Flash(words);

  auto* am = AudioManager::Instance();
  if (!am) return;
  am->playReward(AudioManager::REWARD::BONUS_UP, std::max(0.f, am->sfxVolume - 0.4f));
  if (const auto clue = PickClue(x)) am->VoruSays(*clue);
}

std::optional<SoundCatalogue::VORU> BonusPopOver::PickClue(int x) {
  Random& random = Shared<Random>();
  const auto level = LevelOf(x);
  if (!level || (level >= AchievementLevel::KeyL && random.Below(3) == 0)) return std::nullopt;
  const auto clue = random.Pick(kAudioClues[static_cast<int>(*level)]);
  return alreadyPlayedCues_.insert(clue).second ? std::optional(clue) : std::nullopt;
}

}  // namespace HiddenObject
