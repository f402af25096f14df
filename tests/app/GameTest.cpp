/*
 * Sets up and tears down a complete game for each test. The constructor only prepares settings and
 * collects reports; the game exists from Start until Quit, and the simulated player is created
 * anew with it. Progress lives in the data folder, so it outlasts a restart within a test but not
 * the test itself.
 */
#include "app/GameTest.h"

#include <unistd.h>

#include "app/ImpatientSimulatedPlayer.h"
#include "engine/canvas/Text.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"

using namespace Engine;

// Lets Ctrl+C and the command `timeout` end a test. By default, SDL turns their signals into a request to
// quit the game, and the test would continue.
static void DisableSdlSignalHandlers() {
  // SDL reads this when it is initialized, so it has to be set before a game is created.
  setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);
}

GameTest::GameTest()
    : folder(std::filesystem::temp_directory_path() / fmt::format("quorvane-game-{}", getpid())),
      settings{.offscreen = true, .data = folder / "data", .seed = 1} {
  constexpr bool kShow3DMuseumBetweenLevels = false;
  settings.museum = kShow3DMuseumBetweenLevels;
  DisableSdlSignalHandlers();
  if (const char* screenSize = std::getenv("QUORVANE_SIZE"))
    std::sscanf(screenSize, "%dx%d", &settings.width, &settings.height);
  if (const char* language = std::getenv("QUORVANE_LANGUAGE")) settings.language = language;
  previousSink_ = SetReportSink([this](Severity severity, const std::string& line) {
    if (severity != Severity::Information) reports.push_back(line);
  });
}

GameTest::~GameTest() {
  // Quits first, so that warnings during shutdown are also checked. The sink refers to this object
  // and must be replaced before it is gone.
  Quit();
  EXPECT_THAT(reports, testing::IsEmpty());
  SetReportSink(previousSink_);
  if (HasFailure() && playerAddsRandomTaps)
    fmt::print("To play alike: --gtest_random_seed={}\n", RandomSeedOfTestRun());
  std::filesystem::remove_all(settings.data);
  // Failed() covers all tests run so far, so after one failure the pictures are kept.
  if (!testing::UnitTest::GetInstance()->Failed()) std::filesystem::remove_all(folder);
}

void GameTest::Start() {
  // The old game must be gone before a new one opens the same data folder.
  Quit();
  game = std::make_unique<App::Game>(settings);
  if (!offersWheel) HiddenObject::DailyWheel::SkipPrizeWheelToday();
  CreateSimulatedPlayer();
}

void GameTest::CreateSimulatedPlayer() {
  const char* folderForKeptPictures = std::getenv("QUORVANE_PICTURES");
  const std::filesystem::path pictureFolder =
      folderForKeptPictures ? folderForKeptPictures : folder / "pictures";
  if (playerAddsRandomTaps) {
    player = std::make_unique<ImpatientSimulatedPlayer>(game->GetApplication(), pictureFolder,
                                                        settings.seed.value_or(1));
  } else {
    player = std::make_unique<App::SimulatedPlayer>(game->GetApplication(), pictureFolder);
  }
}

uint32_t GameTest::RandomSeedOfTestRun() {
  // With shuffling, GoogleTest may pick a seed itself, which only random_seed() reveals. Otherwise
  // the flag counts, which is 0 by default.
  return GTEST_FLAG_GET(shuffle) ? testing::UnitTest::GetInstance()->random_seed()
                                 : GTEST_FLAG_GET(random_seed);
}

void GameTest::Quit() {
  // The player goes first because it was built on the game's application.
  player.reset();
  game.reset();
}

std::string GameTest::TextOf(const std::string& nodeName) {
  return player->WaitFor(nodeName).Get<Text>()->text;
}

size_t GameTest::RemoveWarningsContaining(std::string_view text) {
  return std::erase_if(reports, [&](const std::string& line) { return line.find(text) != line.npos; });
}

void GameTest::PressAll(std::initializer_list<const char*> buttons) {
  for (const char* button : buttons) player->Press(button);
}

void GameTest::SaveScreenshot(const std::string& name) {
  if (!std::getenv("QUORVANE_PICTURES")) return;
  player->Wait(1.5);
  // The width in the name keeps pictures of different screen sizes apart, as in
  // "career-host-2400".
  player->TakePicture(fmt::format("{}-{}", name, settings.width));
}
