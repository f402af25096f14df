#include "app/Demo.h"

#include <set>

#include "app/Game.h"
#include "app/Player.h"
#include "museum/launch/MetagameCore.h"

namespace App {

void PlayDemo(Game& game, const std::filesystem::path& pictures) {
  Player player(game.GetApplication(), pictures);
  std::set<std::string> seen;
  player.beforeAnswering = [&](const std::string& screen) {
    if (!seen.insert(screen).second) return;
    player.Wait(screen == "result" ? 4 : 0.8);
    fmt::print("{}\n", player.TakePicture(fmt::format("{:02}-{}", seen.size(), screen)).string());
  };

  // A new player is led through the first level and the first task.
  player.AwaitRest();
  if (!seen.contains("level")) player.PlayNextLevel();
  if (!Vantorel::Museum::MetagameCore::Current()) return;

  constexpr int kMostLevelsForATask = 3;
  for (int levels = 0; !player.DoTask() && levels < kMostLevelsForATask; ++levels) player.PlayNextLevel();
  player.beforeAnswering("museum");
}

}  // namespace App
