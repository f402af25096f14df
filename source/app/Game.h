#pragma once

#include "app/Settings.h"
#include "engine/application/Application.h"
#include "engine/base/Report.h"
#include "engine/files/Files.h"

namespace App {

// Creates all parts of the game in the right order.
class Game {
 public:
  explicit Game(const Settings& settings);
  ~Game();

  void Run() { application_.Run(); }
  Engine::Application& GetApplication() { return application_; }

 private:
  void RegisterComponents();
  void OpenWidgetGallery(const std::string& page);
  void OpenGame(const Settings& settings);
  void OpenGameWithMuseum(const Settings& settings);
  void OpenGameWithoutMuseum(const Settings& settings);

  // Chooses the content folders and the folder with the player's data. This happens before the window opens.
  // The data folder stays locked for other copies of the game until everything has been saved.
  struct Files {
    explicit Files(const Settings& settings);
    Engine::FolderLock folderLock;
  };

  // Adds each logged error to the crash reports. The error is still written to the normal log, too.
  struct ErrorLog {
    ErrorLog();
    ~ErrorLog() { Engine::SetReportSink(sink); }
    Engine::ReportSink sink;
  };

  Files files_;
  Engine::Application application_;
  ErrorLog errorLog_;
};

}  // namespace App
