/*
 * Maps the sound enums to the paths of their audio clips. Each enum has a constant table, and the
 * enum value is the index into it, so the order of the entries matters and the compiler doesn't
 * check it. The SoundPathOf and FileOf overloads choose the table by the enum's type and read it
 * through Find, which answers an unknown value with empty texts. AllPaths gathers the sounds that
 * are loaded in advance.
 */
#include "hidden-object/presentation/sound/SoundCatalogue.h"

#include <span>

namespace HiddenObject {
namespace {

// `member` repeats the name of the enum value as text, and `clip` is a path or, for voice lines, a
// file name. Both default to empty text rather than null, because the functions below build a
// std::string from them, which is undefined for a null pointer.
struct Entry {
  const char* member = "";
  const char* clip = "";
};

// Each table has the same order as its enum. Misspelled paths are correct, because the files have these
// names.
constexpr Entry kClicks[] = {
    {"FLASH_LIGHT_ON", "audio/sfx/flashlight/switchOn"},
    {"FLASH_LIGHT_OFF", "audio/sfx/flashlight/switchOff"},
    {"CLICK", "audio/sfx/click"},
    {"ITEM_PICKUP", "audio/sfx/itemPickup"},
    {"SCANNER_START", "audio/sfx/scanner/magicspells"},
    {"FLASH_TINKLE", "audio/sfx/flashTinkle"},
    {"COIN_TINKLE", "audio/sfx/twinkle3"},
    {"CLAIM_REWARD", "audio/sfx/claimPrize/nicePrize"},
    {"ACHIEVEMENT", "audio/sfx/claimPrize/Achievement"},
};

// A value of 1 selects the second entry, "audio/sfx/popin_7". An entry inserted in the middle
// shifts those after it, so the enum must change at the same place.
constexpr Entry kSfx[] = {
    {"ITEM_SWOOSH", "audio/sfx/clickItemSwoosh"},
    {"POP", "audio/sfx/popin_7"},
    {"WELL_DONE", "audio/sfx/wellDone"},
    {"WRONG", "audio/sfx/errors/error2"},
    {"BELL_DING", "audio/sfx/coin4"},
    {"FLASH", "audio/sfx/MagicGameFlashSpell2"},
    {"POSITIVE_REVEAL", "audio/sfx/wheel/positiveReveal"},
    {"WHEEL_APPEAR", "audio/sfx/wheel/wheelAppear"},
};

// WHEEL also exists in kReward with another clip. The type of the enum, not the name, decides
// which one is played.
constexpr Entry kSfx2[] = {
    {"AVATAR_SWOOSH", "audio/sfx/swooshAvatar"},
    {"CLOCK_TICK", "audio/sfx/clockTick"},
    {"GREAT_JOB", "audio/sfx/greatJob"},
    {"MAX_BONUS_SCORE", "audio/sfx/scoreflyup/scoreFlyUpMaxBonus"},
    {"WHEEL", "audio/sfx/wheel/wheel-rotate"},
};

// The order runs along the rows, not down the columns: index 1 is SCANNER_DETECT and index 2 is
// TIME. FLASHLIGHT has no clip, so its path is empty and AllPaths leaves it out.
constexpr Entry kPowerUpSounds[] = {
    {"HINT", "audio/sfx/hintStart"},   {"SCANNER_DETECT", "audio/sfx/scanner/twinkle-shimmer"},
    {"TIME", "audio/sfx/timePowerUp"}, {"PINBALL", "audio/sfx/pinballEfx"},
    {"XRAY", "audio/sfx/xRay/xRay"},   {"FLASHLIGHT", ""},
};

constexpr Entry kReward[] = {
    {"COIN", "audio/sfx/coinReward"},
    {"TIME", "audio/sfx/timePenaltyCing2"},
    {"BONUS_UP", "audio/sfx/bonus2x/BonusUp"},
    {"MAX_BONUS_ON", "audio/sfx/bonus2x/maxBonusOn"},
    {"WATCH_AD_ON", "audio/sfx/bonus2x/watchAdOn"},
    {"TUTORIAL_END", "audio/sfx/tutorialEnd/tutorialEnd"},
    {"WHEEL", "audio/sfx/wheel/wheel-award"},
    {"UNLOCK_FEATURE", "audio/sfx/gameWin3"},
};

constexpr Entry kRewardLoops[] = {
    {"APPLAUSE", "audio/sfx/applauseLoop"},
};

constexpr Entry kPanels[] = {
    {"LEVEL_COMPLETE_INTRO", "audio/sfx/levelComplete/gameReward"},
    {"LEVEL_COMPLETE_END", "audio/sfx/sparklingWoosh"},
    {"TIME_OUT_START", "audio/sfx/panels/GameOverSound4"},
    {"TIME_OUT_END", "audio/sfx/panels/timeOutEnd"},
    {"NO_MORE", "audio/sfx/panels/question2"},
    {"POPUP_APPEAR", "audio/sfx/panels/popUpAppear1"},
    {"POPUP_DISAPEAR", "audio/sfx/panels/popUpDisapear1"},
    {"GAME_OVER", "audio/sfx/gameover/XyloGameOver"},
    {"GAME_OVER_2", "audio/sfx/gameover/HarpGameOver01"},
    {"ALERT", "audio/sfx/alert"},
};

// These clips share one source in AudioManager, so starting one of them replaces another that is
// still running.
constexpr Entry kSfxLoops[] = {
    {"FLASH_LIGHT_LOOP", "audio/sfx/flashlight/night_loop_short"},
    {"POWER_UP_SCANNER_LOOP", "audio/sfx/scanner/scanner-drone_looped3"},
    {"ELECTRIC_SPARKLES_LOOP", "audio/sfx/electric_sparkles"},
    {"WHEEL_MUSIC_LOOP", "audio/sfx/wheel/wheelMusicLoop"},
};

// The second text is a bare file name here. SoundPathOf puts kVoiceFolder in front of it, and
// NameOf returns the first text, which AudioManager writes to the log.
constexpr Entry kHostVoiceLines[] = {
    {"AMAZING", "amazing"},
    {"BETTER_HURRY", "betterHurry"},
    {"BETTER_LUCK_NEXT_TIME", "betterLuckNextTime"},
    {"BRILLIANT", "brilliant"},
    {"CONGRATULATIONS", "congratulations"},
    {"DONT_GIVE_UP_NOW", "dontGiveUpNow"},
    {"EXCELLENT", "excellent"},
    {"GREAT_WORK", "greatWork"},
    {"KEEP_IT_UP", "keepItUp"},
    {"NICE", "nice"},
    {"NICE2", "nice2"},
    {"PERFECT", "perfect"},
    {"THAT_WAS_PERFECT", "thatWasPerfect"},
    {"THAT_WAS_AMAZING", "thatWasAmazing"},
    {"VERY_GOOD", "veryGood"},
    {"VERY_NICE", "veryNice"},
    {"WELL_DONE", "wellDone"},
    {"WHOA", "whoa"},
    {"WHOA2", "whoa2"},
    {"YOU_COMPLETED_ALL_CHALLENGES", "youCompletedAllChallenges"},
    {"YOU_COMPLETED_ALL_QUESTS", "youCompletedAllQuests"},
    {"YOU_COMPLETED_THE_CHALLENGE", "youCompletedTheChallenege"},
    {"YOU_COMPLETED_THE_QUEST", "youCompletedTheQuest"},
    {"YOU_FINISHED_ALL_CHALLENGES", "youFinishedAllChallenges"},
    {"YOU_FINISHED_ALL_QUESTS", "youFinishedAllQuests"},
    {"YOU_FINISHED_THE_CHALLENGE", "youFinishedTheChallenege"},
    {"YOU_FINISH_THE_QUEST", "youFinishTheQuest"},
    {"YOURE_ALMOST_THERE", "youreAlmostThere"},
    {"YOURE_CRASHIN_IT", "youreCrashinIt"},
    {"YOURE_LEGEND", "youreLegend"},
    {"YOURE_ON_FIRE", "youreOnFire"},
    {"YOURE_OUT_OF_TIME", "youreOutOfTime"},
    {"YOURE_RUNNING_OUT_OF_TIME", "youreRunningOutOfTime"},
    {"YOURE_STAR", "youreStar"},
    {"YOU_WON", "youWon"},
    {"COMPLETED_CHAPTER_MAIN_LOBBY", "Completed_Chapter_Main_Loby"},
    {"COMPLETED_CHAPTER_FRONT_GARDEN", "Completed_Chapter_Front_Garden"},
    {"COMPLETED_CHAPTER_JURASSIC_EXHIBIT_AND_WATERFALL", "Completed_Chapter_Jurassic_Exhibit_and_Waterfall"},
    {"COMPLETED_CHAPTER_ANCIENT_EGYPT", "Completed_Chapter_Ancient_Egypt"},
    {"COMPLETED_CHAPTER_ANCIENT_ROME", "Completed_Chapter_Ancient_Rome"},
    {"COMPLETED_CHAPTER_TERRACE_CAFE", "Completed_Chapter_Terrace_Cafe"},
    {"COMPLETED_CHAPTER_SQUARE_GARDEN", "Completed_Chapter_Square_Garden"},
    {"COMPLETED_CHAPTER_GEOLOGY", "Completed_Chapter_Geology"},
    {"COMPLETED_CHAPTER_ZEN_GARDEN", "Completed_Chapter_Zen_Garden"},
    {"COMPLETED_CHAPTER_RENAISSANCE_EXHIBIT", "Completed_Chapter_Renaissance_Exhibit"},
    {"COMPLETED_CHAPTER_INDOOR_CAFE", "Completed_Chapter_Indoor_Cafe"},
    {"COMPLETED_CHAPTER_OCEAN_EXHIBIT", "Completed_Chapter_Ocean_Exhibit"},
    {"COMPLETED_CHAPTER_HISTORY_OF_CINEMA", "Completed_Chapter_History_of_Cinema"},
    {"COMPLETED_CHAPTER_ICE_AGE_EXHIBIT", "Completed_Chapter_Ice_Age_Exhibit"},
    {"COMPLETED_CHAPTER_ANCIENT_AMERICAS", "Completed_Chapter_Ancient_Americas"},
};

// This table and the next are missing from AllPaths, so their clips are looked up when they are
// played. FileOf returns the bare file name, and AudioManager adds the folder.
constexpr Entry kVoruWonFeedback[] = {
    {"COINS", "YouWonCoins"},
    {"ENERGY", "YouWonEnergy"},
    {"FLASHLIGHT", "YouWonFlashlight"},
    {"HINTS", "YouWonHints"},
    {"UNLIMITED_ENERGY", "YouWonUnlimitedEnergy"},
};

// Has its own enum, so its order is independent of the table above, even though the prizes are
// similar.
constexpr Entry kVoruEndOfDay[] = {
    {"COINS", "EODReward_Coins"},
    {"ENERGY", "EODReward_Energy"},
    {"FLASHLIGHT", "EODReward_Flashlight"},
    {"HINT", "EODReward_Hint"},
    {"UNLIMITED_ENERGY", "EODReward_UnlimitedEnergy"},
};

// All tables above except those with the voice lines of Voru, the character who explains the game.
constexpr std::span<const Entry> kSoundEffectTables[] = {kClicks, kSfx,         kSfx2,   kPowerUpSounds,
                                                         kReward, kRewardLoops, kPanels, kSfxLoops};

// Works for each of the enums, because they are converted to a plain index. A negative value
// becomes a huge index, so the one comparison catches values on both sides of the table. For those
// it returns an empty Entry. Copying an Entry is cheap: it is two pointers to literals that exist
// as long as the program runs.
template <class Member>
Entry Find(std::span<const Entry> table, Member member) {
  const auto index = static_cast<size_t>(member);
  return index < table.size() ? table[index] : Entry();
}

}  // namespace

// Like the overloads below, returns empty text for a value outside the table, not an error. The
// caller has to expect that.
std::string SoundCatalogue::SoundPathOf(CLICKS sound) {
  return Find(kClicks, sound).clip;
}
std::string SoundCatalogue::SoundPathOf(SFX soundEffect) {
  return Find(kSfx, soundEffect).clip;
}
std::string SoundCatalogue::SoundPathOf(SFX2 soundEffect) {
  return Find(kSfx2, soundEffect).clip;
}
std::string SoundCatalogue::SoundPathOf(PowerUpSound sound) {
  return Find(kPowerUpSounds, sound).clip;
}
std::string SoundCatalogue::SoundPathOf(REWARD rewardSound) {
  return Find(kReward, rewardSound).clip;
}
std::string SoundCatalogue::SoundPathOf(REWARD_LOOPS repeatedRewardSound) {
  return Find(kRewardLoops, repeatedRewardSound).clip;
}
std::string SoundCatalogue::SoundPathOf(PANELS panelSound) {
  return Find(kPanels, panelSound).clip;
}
std::string SoundCatalogue::SoundPathOf(SFX_LOOPS sound) {
  return Find(kSfxLoops, sound).clip;
}

std::string SoundCatalogue::SoundPathOf(HostVoiceLine line) {
  const std::string file = Find(kHostVoiceLines, line).clip;
  // Without this check, an unknown line would give the path of the folder alone, and a caller
  // could no longer recognise it by an empty result.
  return file.empty() ? file : kVoiceFolder + file;
}

// Returns the name without kVoiceFolder, unlike SoundPathOf for the other voice lines. Passing it
// directly to FindSound would therefore miss the folder.
std::string SoundCatalogue::FileOf(HostVoiceLineForPrize line) {
  return Find(kVoruWonFeedback, line).clip;
}
std::string SoundCatalogue::FileOf(HostVoiceLineForEndOfDay line) {
  return Find(kVoruEndOfDay, line).clip;
}

std::string SoundCatalogue::NameOf(HostVoiceLine line) {
  return Find(kHostVoiceLines, line).member;
}

// Collects the single loops and the fireworks first, then the effect tables and at last the
// general voice lines. AudioManager looks up each of these paths when it loads its sources.
std::vector<std::string> SoundCatalogue::AllPaths() {
  std::vector<std::string> paths{kHintLoop, kScoreLoop};
  paths.insert(paths.end(), std::begin(kFireworks), std::end(kFireworks));
  // A new table of effects must be added to kSoundEffectTables, or its clips will not be loaded in
  // advance.
  for (const auto table : kSoundEffectTables) {
    for (const Entry& sound : table) paths.push_back(sound.clip);
  }
  // The file names need the folder here as well, so that the paths equal those that SoundPathOf
  // returns for the same lines.
  for (const Entry& line : kHostVoiceLines) paths.push_back(std::string(kVoiceFolder) + line.clip);
  // Removes entries without a clip, such as FLASHLIGHT among the power-up sounds, so that no empty
  // path is looked up. A voice line without a clip would not be caught, because its path would
  // already contain the folder.
  std::erase(paths, "");
  return paths;
}

}  // namespace HiddenObject
