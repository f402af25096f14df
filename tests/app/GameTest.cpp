#include "app/GameTest.h"

#include <unistd.h>

#include "app/ImpatientSimulatedPlayer.h"
#include "engine/canvas/Text.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"

using namespace Engine;

GameTest::GameTest()
    : folder(std::filesystem::temp_directory_path() / fmt::format("quorvane-game-{}", getpid())),
      settings{.offscreen = true, .data = folder / "data", .seed = 1} {
  settings.museum = false;  // only the levels, without the museum and its story
  // Without this setting, SDL turns the signal that ends a test after its timeout into a request to quit the
  // game, and the test would continue.
  setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);
  if (const char* size = std::getenv("QUORVANE_SIZE"))
    std::sscanf(size, "%dx%d", &settings.width, &settings.height);
  if (const char* language = std::getenv("QUORVANE_LANGUAGE")) settings.language = language;
  previousSink_ = SetReportSink([this](Severity severity, const std::string& line) {
    if (severity != Severity::Information) reports.push_back(line);
  });
}

GameTest::~GameTest() {
  Quit();
  EXPECT_THAT(reports, testing::IsEmpty());
  SetReportSink(previousSink_);
  if (HasFailure() && isPlayerImpatient) fmt::print("To play alike: --gtest_random_seed={}\n", SeedOfRun());
  std::filesystem::remove_all(settings.data);
  if (!testing::UnitTest::GetInstance()->Failed()) std::filesystem::remove_all(folder);
}

void GameTest::Start() {
  Quit();
  game = std::make_unique<App::Game>(settings);
  if (!offersWheel) HiddenObject::DailyWheel::SkipPrizeWheelToday();
  const char* pictures = std::getenv("QUORVANE_PICTURES");
  const std::filesystem::path album = pictures ? pictures : folder / "pictures";
  if (isPlayerImpatient) {
    driver =
        std::make_unique<ImpatientSimulatedPlayer>(game->GetApplication(), album, settings.seed.value_or(1));
  } else {
    driver = std::make_unique<App::SimulatedPlayer>(game->GetApplication(), album);
  }
}

uint32_t GameTest::SeedOfRun() {
  return GTEST_FLAG_GET(shuffle) ? testing::UnitTest::GetInstance()->random_seed()
                                 : GTEST_FLAG_GET(random_seed);
}

void GameTest::Quit() {
  driver.reset();
  game.reset();
}

std::string GameTest::TextOf(const std::string& nodeName) {
  return driver->WaitFor(nodeName).Get<Text>()->text;
}

size_t GameTest::RemoveWarningsContaining(std::string_view text) {
  return std::erase_if(reports, [&](const std::string& line) { return line.find(text) != line.npos; });
}

void GameTest::PressAll(std::initializer_list<const char*> buttons) {
  for (const char* button : buttons) driver->Press(button);
}

void GameTest::SaveScreenshot(const std::string& name) {
  if (!std::getenv("QUORVANE_PICTURES")) return;
  driver->Wait(1.5);
  driver->TakePicture(fmt::format("{}-{}", name, settings.width));
}
