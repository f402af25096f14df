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

}  // namespace

void PlayDemoAndSavePictures(Game& game, const std::filesystem::path& pictureFolder) {
  SimulatedPlayer player(game.GetApplication(), pictureFolder);
  std::set<std::string> savedScreens;
  const auto savePictureOnce = [&](const std::string& visibleScreen) {
    const bool isNew = savedScreens.insert(visibleScreen).second;
    if (!isNew) return;
    const double secondsUntilComplete = visibleScreen == "result" ? 4 : 0.8;
    player.Wait(secondsUntilComplete);
    const std::string pictureName = fmt::format("{:02}-{}", savedScreens.size(), visibleScreen);
    fmt::print("{}\n", player.TakePicture(pictureName).string());
  };
  player.beforeReaction = savePictureOnce;

  // With a new save, the story itself starts a level. Otherwise start one here.
  player.WaitUntilIdle();
  if (!savedScreens.contains("level")) player.PlayNextLevel();
  const bool hasMuseum = Vantorel::Museum::MetagameCore::Current() != nullptr;
  if (!hasMuseum) return;
  EarnStarsAndDoTask(player);
  savePictureOnce("museum");
}

}  // namespace App
