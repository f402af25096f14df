#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace HiddenObject {

// The names of all sounds, such as AudioManager::SFX::POP, and the paths of their audio clips.
struct SoundCatalogue {
  enum class CLICKS {
    FLASH_LIGHT_ON,
    FLASH_LIGHT_OFF,
    CLICK,
    ITEM_PICKUP,
    SCANNER_START,
    FLASH_TINKLE,
    COIN_TINKLE,
    CLAIM_REWARD,
    ACHIEVEMENT
  };
  enum class SFX { ITEM_SWOOSH, POP, WELL_DONE, WRONG, BELL_DING, FLASH, POSITIVE_REVEAL, WHEEL_APPEAR };
  enum class SFX2 { AVATAR_SWOOSH, CLOCK_TICK, GREAT_JOB, MAX_BONUS_SCORE, WHEEL };
  enum class PW_SFX { HINT, SCANNER_DETECT, TIME, PINBALL, XRAY, FLASHLIGHT };
  enum class REWARD { COIN, TIME, BONUS_UP, MAX_BONUS_ON, WATCH_AD_ON, TUTORIAL_END, WHEEL, UNLOCK_FEATURE };
  enum class REWARD_LOOPS { APPLAUSE };
  enum class PANELS {
    LEVEL_COMPLETE_INTRO,
    LEVEL_COMPLETE_END,
    TIME_OUT_START,
    TIME_OUT_END,
    NO_MORE,
    POPUP_APPEAR,
    POPUP_DISAPEAR,
    GAME_OVER,
    GAME_OVER_2,
    ALERT
  };
  enum class SFX_LOOPS { FLASH_LIGHT_LOOP, POWER_UP_SCANNER_LOOP, ELECTRIC_SPARKLES_LOOP, WHEEL_MUSIC_LOOP };
  enum class VORU {
    AMAZING,
    BETTER_HURRY,
    BETTER_LUCK_NEXT_TIME,
    BRILLIANT,
    CONGRATULATIONS,
    DONT_GIVE_UP_NOW,
    EXCELLENT,
    GREAT_WORK,
    KEEP_IT_UP,
    NICE,
    NICE2,
    PERFECT,
    THAT_WAS_PERFECT,
    THAT_WAS_AMAZING,
    VERY_GOOD,
    VERY_NICE,
    WELL_DONE,
    WHOA,
    WHOA2,
    YOU_COMPLETED_ALL_CHALLENGES,
    YOU_COMPLETED_ALL_QUESTS,
    YOU_COMPLETED_THE_CHALLENGE,
    YOU_COMPLETED_THE_QUEST,
    YOU_FINISHED_ALL_CHALLENGES,
    YOU_FINISHED_ALL_QUESTS,
    YOU_FINISHED_THE_CHALLENGE,
    YOU_FINISH_THE_QUEST,
    YOURE_ALMOST_THERE,
    YOURE_CRASHIN_IT,
    YOURE_LEGEND,
    YOURE_ON_FIRE,
    YOURE_OUT_OF_TIME,
    YOURE_RUNNING_OUT_OF_TIME,
    YOURE_STAR,
    YOU_WON,
    COMPLETED_CHAPTER_MAIN_LOBBY,
    COMPLETED_CHAPTER_FRONT_GARDEN,
    COMPLETED_CHAPTER_JURASSIC_EXHIBIT_AND_WATERFALL,
    COMPLETED_CHAPTER_ANCIENT_EGYPT,
    COMPLETED_CHAPTER_ANCIENT_ROME,
    COMPLETED_CHAPTER_TERRACE_CAFE,
    COMPLETED_CHAPTER_SQUARE_GARDEN,
    COMPLETED_CHAPTER_GEOLOGY,
    COMPLETED_CHAPTER_ZEN_GARDEN,
    COMPLETED_CHAPTER_RENAISSANCE_EXHIBIT,
    COMPLETED_CHAPTER_INDOOR_CAFE,
    COMPLETED_CHAPTER_OCEAN_EXHIBIT,
    COMPLETED_CHAPTER_HISTORY_OF_CINEMA,
    COMPLETED_CHAPTER_ICE_AGE_EXHIBIT,
    COMPLETED_CHAPTER_ANCIENT_AMERICAS
  };
  enum class VORU_WON_FEEDBACK { COINS, ENERGY, FLASHLIGHT, HINTS, UNLIMITED_ENERGY };
  enum class VORU_END_OF_DAY { COINS, ENERGY, FLASHLIGHT, HINT, UNLIMITED_ENERGY };

  // Voru is the host, the character who explains the game.
  using HostVoiceLine = VORU;
  using HostVoiceLineForPrize = VORU_WON_FEEDBACK;
  using HostVoiceLineForEndOfDay = VORU_END_OF_DAY;
  using PowerUpSound = PW_SFX;

  static constexpr const char* kHintLoop = "audio/sfx/hintLoop";
  static constexpr const char* kScoreLoop = "audio/sfx/scoreCountSFX";
  static constexpr const char* kFireworks[] = {
      "audio/sfx/fireworks/fireworks", "audio/sfx/fireworks/fireworks2", "audio/sfx/fireworks/fireworks3"};
  static constexpr const char* kVoiceFolder = "audio/voru_responses/";

  // Returns the path of the audio clip. It is empty if the sound has no clip or the value is not in the enum.
  static std::string SoundPathOf(CLICKS sound);
  static std::string SoundPathOf(SFX soundEffect);
  static std::string SoundPathOf(SFX2 soundEffect);
  static std::string SoundPathOf(PowerUpSound sound);
  static std::string SoundPathOf(REWARD rewardSound);
  static std::string SoundPathOf(REWARD_LOOPS repeatedRewardSound);
  static std::string SoundPathOf(PANELS panelSound);
  static std::string SoundPathOf(SFX_LOOPS sound);
  static std::string SoundPathOf(HostVoiceLine line);

  // Return the file names of spoken lines in kVoiceFolder. These lines are loaded only when they are played.
  static std::string FileOf(HostVoiceLineForPrize line);
  static std::string FileOf(HostVoiceLineForEndOfDay line);

  // Returns the name for the log, for example "WELL_DONE".
  static std::string NameOf(HostVoiceLine line);

  // Returns the paths of all clips that are loaded in advance.
  static std::vector<std::string> AllPaths();
};

ENUM_NAMES(SoundCatalogue::PANELS, LEVEL_COMPLETE_INTRO, LEVEL_COMPLETE_END, TIME_OUT_START, TIME_OUT_END,
           NO_MORE, POPUP_APPEAR, POPUP_DISAPEAR, GAME_OVER, GAME_OVER_2, ALERT)

}  // namespace HiddenObject
