#include "app/Demo.h"

#include <set>

#include "app/Game.h"
#include "app/SimulatedPlayer.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/launch/MetagameCore.h"

namespace App {

void PlayDemo(Game& game, const std::filesystem::path& pictures) {
  SimulatedPlayer player(game.GetApplication(), pictures);
  std::set<std::string> seen;
  player.beforeReaction = [&](const std::string& screen) {
    if (!seen.insert(screen).second) return;
    player.Wait(screen == "result" ? 4 : 0.8);
    fmt::print("{}\n", player.TakePicture(fmt::format("{:02}-{}", seen.size(), screen)).string());
  };

  // With a new save, the story itself starts a level. Otherwise start one here.
  player.WaitUntilIdle();
  if (!seen.contains("level")) player.PlayNextLevel();
  if (!Vantorel::Museum::MetagameCore::Current()) return;

  constexpr int kMostLevelsForATask = 3;
  for (int levels = 0; levels < kMostLevelsForATask; ++levels) {
    if (Vantorel::Museum::TaskManager::GetAvailableTaskCount() == 0 || player.DoNextTask()) break;
    player.PlayNextLevel();
  }
  player.beforeReaction("museum");
}

}  // namespace App
