#pragma once

// Keys and names that several modules agree on.
namespace HiddenObject::Consts {

// Preferences that stand in for the museum's save while the game runs without it.
inline constexpr char ENERGY[] = "energy";
inline constexpr char LEVEL[] = "currentLevel";
inline constexpr char COINS[] = "gameCoins";
inline constexpr char STARS[] = "gameStars";
inline constexpr char MUSIC_ON[] = "musicOn";
inline constexpr char SFX_ON[] = "sfxOn";

inline constexpr char GAME_SCORE[] = "gameScore";
inline constexpr char MAX_BONUS[] = "maxBonus";
// Followed by "_" and the level.
inline constexpr char NUM_OF_PLAYS_4_THIS_LEVEL[] = "numOfPlaysForLevel";

inline constexpr char BACKGROUND_TYPE[] = "background";
inline constexpr char CONFIG_FILE_NAME[] = "config.json";

// In content/templates/scenes.
inline constexpr char META_GAME_SCENE[] = "metagame";
inline constexpr char HOG_GAME_SCENE[] = "level";

}  // namespace HiddenObject::Consts
