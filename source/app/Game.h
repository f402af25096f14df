#pragma once

#include "app/Settings.h"
#include "engine/application/Application.h"

namespace App {

// The whole game, composed: who is created, in which order.
class Game {
 public:
  explicit Game(const Settings& settings);
  ~Game();

  void Run() { application_.Run(); }
  Engine::Application& GetApplication() { return application_; }

 private:
  void FindFiles(const Settings& settings);
  void RegisterComponents();
  void ConnectSounds();

  Engine::Application application_;
};

}  // namespace App
