#pragma once

#include "engine/canvas/Text.h"

namespace App {

// Lets texts appear letter by letter, out of a jumble of letters, and as a number that counts up.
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
