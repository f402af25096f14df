/*
 * Plays through the start of the game and photographs each kind of screen once. The player's
 * callback takes the pictures, and the set of saved names also records which screens have
 * appeared, which decides whether a level still has to be played. The museum is photographed last,
 * after the attempt at a task.
 */
#include "app/Demo.h"

#include <set>

#include "app/Game.h"
#include "app/SimulatedPlayer.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/launch/MetagameCore.h"

namespace App {

namespace {

// Plays levels until the player can pay for a task, and then plays the task.
void EarnStarsAndDoTask(SimulatedPlayer& player) {
  constexpr int kMostLevelsForATask = 3;
  for (int levels = 0; levels < kMostLevelsForATask; ++levels) {
    if (Vantorel::Museum::TaskManager::GetAvailableTaskCount() == 0 || player.DoNextTask()) break;
    player.PlayNextLevel();
  }
}

void SavePicture(SimulatedPlayer& player, int pictureNumber, const std::string& visibleScreen) {
  // The result screen gets 4 seconds before its picture, and other screens get 0.8.
  const double secondsUntilScreenIsComplete = visibleScreen == "result" ? 4 : 0.8;
  player.Wait(secondsUntilScreenIsComplete);
  const std::string pictureName = fmt::format("{:02}-{}", pictureNumber, visibleScreen);
  fmt::print("{}\n", player.TakePicture(pictureName).string());
}

}  // namespace

void PlayDemoAndSavePictures(Game& game, const std::filesystem::path& pictureFolder) {
  SimulatedPlayer player(game.GetApplication(), pictureFolder);
  std::set<std::string> savedScreens;
  const auto savePictureOnce = [&](const std::string& visibleScreen) {
    const bool isNew = savedScreens.insert(visibleScreen).second;
    // The size already includes the new name, so numbers start at 1: if "level" is the third
    // screen, its picture is "03-level".
    if (isNew) SavePicture(player, static_cast<int>(savedScreens.size()), visibleScreen);
  };
  // Set before the first reaction, so that a screen is photographed before the player's answer
  // changes it. It refers to local variables and must not be called after this function returns.
  player.callbackBeforeReaction = savePictureOnce;

  player.ReactToScreensUntilIdle();
  const bool hasStoryStartedLevel = savedScreens.contains("level");
  if (!hasStoryStartedLevel) player.PlayNextLevel();
  const bool hasMuseum = Vantorel::Museum::MetagameCore::Current() != nullptr;
  if (!hasMuseum) return;
  EarnStarsAndDoTask(player);
  savePictureOnce("museum");
}

}  // namespace App
