#pragma once

#include "app/Settings.h"
#include "engine/application/Application.h"
#include "engine/base/Report.h"
#include "engine/files/Files.h"

namespace App {

// The whole game, composed: who is created, in which order.
class Game {
 public:
  explicit Game(const Settings& settings);
  ~Game();

  void Run() { application_.Run(); }
  Engine::Application& GetApplication() { return application_; }

 private:
  // Where content and progress lie: settled before the window opens, and kept until all is saved.
  struct Files {
    explicit Files(const Settings& settings);
    Engine::FolderLock claim;
  };

  // Hands errors to the crash reports as well.
  struct ErrorLog {
    ErrorLog();
    ~ErrorLog() { Engine::SetReportSink(sink); }
    Engine::ReportSink sink;
  };

  void RegisterComponents();
  void OpenGallery(const std::string& page);
  void OpenGame(const Settings& settings);
  void OpenMuseum(const Settings& settings);
  void OpenStandalone(const Settings& settings);

  Files files_;
  Engine::Application application_;
  ErrorLog errorLog_;
};

}  // namespace App
