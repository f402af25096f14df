#include "app/Demo.h"

#include "app/Game.h"
#include "app/Player.h"
#include "hidden-object/start/HOGGameWrapper.h"

namespace App {

void PlayDemo(Game& game, const std::filesystem::path& pictures) {
  Player player(game.GetApplication(), pictures);
  const auto shootAfter = [&](double seconds, const std::string& name) {
    player.Wait(seconds);
    fmt::print("{}\n", player.TakePicture(name).string());
  };

  if (!HiddenObject::HOGGameWrapper::Instance()->IsGoingToLevel()) {
    shootAfter(2, "1-start");
    player.Press("Launch");
  }
  player.AwaitPhase(Player::Phase::Loading);
  shootAfter(0.1, "2-curtain");
  player.AwaitStartPanel();
  shootAfter(1, "3-start-panel");
  player.Begin();
  shootAfter(1, "4-level");
  for (int i = 0; i < 3; ++i) player.FindOne();
  shootAfter(0.3, "5-finds");
  player.FindAll();
  player.AwaitPhase(Player::Phase::Ended);
  shootAfter(8, "6-result");
  player.GoHome();
}

}  // namespace App
