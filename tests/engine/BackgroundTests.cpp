/*
 * Runs jobs away from the main thread and checks that their results and failures come back while
 * the world is stepped, and that the end of the world drops the jobs that are left.
 */
#include "engine/routines/Background.h"

#include <thread>

#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct BackgroundTest : testing::Test {
  TestWorld stage;
  Notes notes;
};

}  // namespace

TEST_F(BackgroundTest, ARoutineAwaitsTheResultOfAJobOnAnotherThread) {
  // The notes are a parameter because a coroutine keeps its parameters in its own frame, while
  // captures stay in the lambda object.
  const auto routine = [](Notes& notes) -> Routine {
    const auto main = std::this_thread::get_id();
    const bool isElsewhere = co_await Background::Run([main] { return std::this_thread::get_id() != main; });
    notes.push_back(isElsewhere ? "elsewhere" : "here");
    notes.push_back(std::this_thread::get_id() == main ? "and back" : "lost");
  };
  const RoutineHandle handle = stage.world.routines.Start(routine(notes));
  EXPECT_TRUE(handle.IsRunning());
  EXPECT_TRUE(stage.StepUntil([&] { return !handle.IsRunning(); }));
  EXPECT_THAT(notes, ElementsAre("elsewhere", "and back"));
}

TEST_F(BackgroundTest, AJobThatThrowsIsReportedAndGivesAnEmptyResult) {
  // The return type is spelled out since a body that just throws would be deduced as void.
  const auto result = Background::Run([]() -> std::string { throw std::runtime_error("broken"); });
  EXPECT_TRUE(stage.StepUntil([&] { return !result->Waiting(); }));
  EXPECT_EQ(result->Result(), "");
  EXPECT_THAT(stage.reports, ElementsAre("A job in the background failed: broken"));
}

TEST_F(BackgroundTest, DestroyedObjectsGetNoResult) {
  Node& gone = stage.world.Scene().AddChild("gone");
  const auto result = Background::Run([] { return 7; });
  result->Then(gone, [&](int) { notes.push_back("gone"); });
  result->Then(stage.world.Scene(), [&](int value) { notes.push_back(std::to_string(value)); });
  gone.Destroy();
  EXPECT_TRUE(stage.StepUntil([&] { return !result->Waiting(); }));
  EXPECT_THAT(notes, ElementsAre("7"));
}

TEST(BackgroundEndTest, UnfinishedJobsAreDroppedWhenTheWorldEnds) {
  // The counter is declared outside the world's block, so it outlives the world whose jobs write
  // to it.
  std::atomic<int> done = 0;
  {
    const TestWorld stage;
    for (int i = 0; i < 2000; ++i) {
      Background::Run([&done] {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return ++done;
      });
    }
  }
  const int doneAtTheEnd = done;
  // A job takes about 10 milliseconds, so one that was still running would raise the counter
  // within this wait.
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_EQ(done, doneAtTheEnd);
  EXPECT_LT(done, 2000);
}
