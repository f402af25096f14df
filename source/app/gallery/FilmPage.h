#pragma once

#include "engine/canvas/Widget.h"
#include "engine/video/VideoPlayer.h"

namespace App {

// The page with the film player.
class FilmPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::VideoPlayer> player;
  FIELDS(player)

  void Play() { player->Play(); }
  void Stop() { player->Stop(); }
  METHODS(Play, Stop)

 private:
  void OnCreate() override;
};

}  // namespace App
