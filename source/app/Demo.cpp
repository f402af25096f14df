#include "app/Demo.h"

#include <set>

#include "app/Game.h"
#include "app/SimulatedPlayer.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/launch/MetagameCore.h"

namespace App {

void PlayDemo(Game& game, const std::filesystem::path& pictureFolder) {
  SimulatedPlayer player(game.GetApplication(), pictureFolder);
  std::set<std::string> savedScreens;
  const auto savePictureOnce = [&](const std::string& screen) {
    const bool isNew = savedScreens.insert(screen).second;
    if (!isNew) return;
    const double secondsUntilComplete = screen == "result" ? 4 : 0.8;
    player.Wait(secondsUntilComplete);
    const std::string pictureName = fmt::format("{:02}-{}", savedScreens.size(), screen);
    fmt::print("{}\n", player.TakePicture(pictureName).string());
  };
  player.beforeReaction = savePictureOnce;

  // With a new save, the story itself starts a level. Otherwise start one here.
  player.WaitUntilIdle();
  if (!savedScreens.contains("level")) player.PlayNextLevel();
  const bool hasMuseum = Vantorel::Museum::MetagameCore::Current() != nullptr;
  if (!hasMuseum) return;

  constexpr int kMostLevelsForATask = 3;
  for (int levels = 0; levels < kMostLevelsForATask; ++levels) {
    if (Vantorel::Museum::TaskManager::GetAvailableTaskCount() == 0 || player.DoNextTask()) break;
    player.PlayNextLevel();
  }
  savePictureOnce("museum");
}

}  // namespace App
