#pragma once

#include "engine/canvas/Widget.h"
#include "engine/video/VideoPlayer.h"

namespace App {

// A page of the gallery, which shows developers what the engine can do. This page plays a film.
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
