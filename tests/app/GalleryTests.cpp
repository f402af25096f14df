#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

#include "app/Demo.h"
#include "app/Game.h"
#include "app/gallery/Gallery.h"
#include "engine/canvas/Canvases.h"
#include "engine/render/Renderer.h"
#include "support/LeaksIgnored.h"

using namespace App;
using namespace Engine;
using testing::IsEmpty;

namespace {

thread_local long allocations = 0;

}  // namespace

void* operator new(size_t size, const std::nothrow_t&) noexcept {
  ++allocations;
  return std::malloc(size);
}
void* operator new(size_t size) {
  if (void* memory = operator new(size, std::nothrow)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

// The whole game on the screen of a phone, unseen.
struct GalleryTest : testing::Test {
  GalleryTest() {
    previousSink = SetReportSink([this](Severity severity, const std::string& line) {
      if (severity != Severity::Information) reports.push_back(line);
    });
  }
  ~GalleryTest() override {
    SetReportSink(previousSink);
    std::filesystem::remove_all(folder);
  }

  LeaksIgnored driver;
  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / fmt::format("quorvane-gallery-{}", getpid());
  Settings settings{.width = 1200, .height = 540, .offscreen = true, .data = folder / "data"};
  std::vector<std::string> reports;
  ReportSink previousSink;
};

}  // namespace

TEST_F(GalleryTest, AVisitorCanUseEveryPageWithoutAComplaint) {
  Game game(settings);
  PlayDemo(game, folder);
  EXPECT_THAT(reports, IsEmpty());
  for (const auto& page : game.GetApplication().GetWorld().Scene().GetInChildren<Gallery>()->pages) {
    EXPECT_TRUE(exists(folder / (page.name + ".png"))) << page.name;
  }
}

TEST_F(GalleryTest, APageAtRestIsDrawnInFewCallsAndAllocatesNothing) {
  settings.page = "Widgets";
  Game game(settings);
  Application& application = game.GetApplication();
  const auto frame = [&] {
    application.Frame();
    application.GetRenderer().Draw(application.GetWorld().canvases->GetDrawList(), settings.width, settings.height);
  };
  for (int i = 0; i < 45; ++i) frame();
  EXPECT_LE(application.GetRenderer().CallCount(), 30);
  allocations = 0;
  for (int i = 0; i < 10; ++i) frame();
  EXPECT_EQ(allocations, 0);
}
