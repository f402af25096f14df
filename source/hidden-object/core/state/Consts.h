#pragma once

// Text constants, such as keys of preferences and names of engine scenes.
namespace HiddenObject::Consts {

// Preferences that replace the museum's save when the game runs without the museum.
inline constexpr char ENERGY[] = "energy";
inline constexpr char LEVEL[] = "currentLevel";
inline constexpr char COINS[] = "gameCoins";
inline constexpr char STARS[] = "gameStars";
inline constexpr char MUSIC_ON[] = "musicOn";
inline constexpr char SFX_ON[] = "sfxOn";

inline constexpr char GAME_SCORE[] = "gameScore";
inline constexpr char MAX_BONUS[] = "maxBonus";
// The complete key ends with "_" and the name of the level.
inline constexpr char NUM_OF_PLAYS_4_THIS_LEVEL[] = "numOfPlaysForLevel";

inline constexpr char BACKGROUND_TYPE[] = "background";
inline constexpr char CONFIG_FILE_NAME[] = "config.json";

// Names of engine scenes. Their templates are in content/templates/scenes.
inline constexpr char META_GAME_SCENE[] = "metagame";
inline constexpr char HOG_GAME_SCENE[] = "level";

}  // namespace HiddenObject::Consts
