#include <SDL_messagebox.h>

#include "app/Demo.h"
#include "app/Game.h"
#include "app/gallery/Visit.h"
#include "engine/base/Report.h"

namespace {

void ReportOnlyProblems() {
  Engine::SetReportSink([](Engine::Severity severity, const std::string& line) {
    if (severity != Engine::Severity::Information) fmt::print(stderr, "{}\n", line);
  });
}

// Register the real services here, for example CreateSharedObject<Billing, YourBilling>(). A service that is
// not registered uses its local stand-in from services/local.
void ProvideOnlineServices() {}

// Lets a simulated player use the game or the gallery, and saves pictures of what it shows.
void PlayAutomaticallyAndSavePictures(App::Game& game, const App::Settings& settings) {
  const bool showsGallery = !settings.galleryPage.empty();
  if (showsGallery) {
    App::TryAllPagesOfWidgetGallery(game, settings.pictureFolder);
  } else {
    App::PlayDemoAndSavePictures(game, settings.pictureFolder);
  }
}

}  // namespace

int main(int count, char** arguments) {
  auto settings = App::Settings::FromArguments(std::vector<std::string>(arguments + 1, arguments + count));
  if (!settings) return 1;
  if (settings->help) return 0;
  if (!settings->verbose) ReportOnlyProblems();
  settings->provideOnlineServices = ProvideOnlineServices;
  try {
    App::Game game(*settings);
    const bool mustSavePictures = !settings->pictureFolder.empty();
    if (mustSavePictures) {
      PlayAutomaticallyAndSavePictures(game, *settings);
    } else {
      game.Run();
    }
  } catch (const std::exception& problem) {
    Engine::ReportCaughtException("The game ends because of an error");
    // If the game was started from a menu, the player doesn't see the terminal.
    if (!settings->offscreen)
      SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Quorvane", problem.what(), nullptr);
    return 1;
  }
  return 0;
}
