#pragma once

#include <functional>

// What the panels tell the level.
namespace HiddenObject {

enum class StartAction { HOME, PLAY };

struct StartPanelCalls {
  std::function<void(StartAction)> onClose;
  std::function<void()> onIntroAnimFinished;  // the panel stands: time to open the curtain
  std::function<void()> onOutAnimStart;       // it begins to leave for home
};

namespace TimeOutAction {
inline constexpr char RESUME[] = "resume";
inline constexpr char LEAVE[] = "leave";
}  // namespace TimeOutAction

namespace LevelCompleteAction {
inline constexpr char HOME_IN_PROGRESS[] = "home_in_progress";
inline constexpr char HOME_COMPLETE[] = "home_complete";
inline constexpr char PLAY_COMPLETE[] = "play_complete";
inline constexpr char PLAY_IN_PROGRESS[] = "play_in_progress";
}  // namespace LevelCompleteAction

}  // namespace HiddenObject
