#include "support/TestWorld.h"

#include <unistd.h>

#include <thread>

#include "engine/Components.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Canvases.h"
#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"

using namespace Engine;

// Lets all tests load files directly from the repository's folder `content`, because the build doesn't
// process some of these files, such as fonts. Content folders that a test adds are searched first.
[[maybe_unused]] static const bool hasAuthoredContent = (AddContentFolder(AUTHORED_CONTENT), true);

TestDataFolder::TestDataFolder() {
  SetDataFolder(std::filesystem::temp_directory_path() / fmt::format("quorvane-test-{}", getpid()));
}

TestDataFolder::~TestDataFolder() {
  Delete(DataFolder());
}

void UseRealGameContent() {
  AddGameContentFoldersToSearchPath();
}

TestWorld::TestWorld() {
  previousSink_ = SetReportSink([this](Severity severity, const std::string& line) {
    if (severity != Severity::Information) reports.push_back(line);
  });
  RegisterEngineComponents();
  Template::ClearTemplateCache();
  world.Get<Canvases>().SetScreenSize({1000, 500});
  canvas_ = &world.Scene().AddChild<RectNode>("Canvas");
  canvas_->Add<Engine::Canvas>();
}

TestWorld::~TestWorld() {
  SetReportSink(previousSink_);
}

void TestWorld::Step(double secondsPerFrame, int frames) {
  for (int i = 0; i < frames; ++i) {
    world.Step(secondsPerFrame);
    world.FinishFrame();
  }
}

// The time limit is long because the machine may be busy. It only matters if something is broken.
bool TestWorld::StepUntil(const std::function<bool()>& condition) {
  using Clock = std::chrono::steady_clock;
  for (const auto end = Clock::now() + std::chrono::minutes(2); !condition();) {
    if (Clock::now() > end) return false;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    Step(0.001);
  }
  return true;
}

Node& TestWorld::Make(const std::string& templateJson) {
  return Template::FromText(templateJson, "test")->Copy(*canvas_);
}

void TestWorld::Tap(Vec2 position) {
  world.Get<Input>().Press(position);
  world.Get<Input>().Release(position);
  Step();
}
