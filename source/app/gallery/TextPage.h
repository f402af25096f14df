#pragma once

#include "engine/canvas/Text.h"

namespace App {

// A page of the gallery, which shows developers what the engine can do. This page contains animated texts:
// one that appears letter by letter, one whose letters are random at first, and a number that counts up.
class TextPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> typed, secret, visitors;
  FIELDS(typed, secret, visitors)

  void Play();
  METHODS(Play)

 private:
  void OnStart() override { Play(); }
};

}  // namespace App
