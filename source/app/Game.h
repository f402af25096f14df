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
  void OpenGallery(const std::string& page);
  void OpenGame(const Settings& settings);

  Engine::Application application_;
};

}  // namespace App
