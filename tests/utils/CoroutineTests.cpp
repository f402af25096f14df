/*
 * Checks the coroutine helpers, groups, awaitable results and boxed values against a clock that
 * the tests move by hand. The fixture writes each event with its time into notes, so one
 * comparison proves both the order and the frame of the events. Time stands still between calls of
 * stage.Step, so whatever is noted without a step happened during the call itself.
 */
#include "support/TestWorld.h"
#include "utils/Boxed.h"
#include "utils/CoroutineGroup.h"

using namespace Engine;
using namespace Zelbrook::Utils;
using testing::ElementsAre;

namespace {

struct CoroutineTest : testing::Test {
  TestWorld stage;
  Notes notes;

  // Records an event with the current time.
  void Note(const std::string& what) {
    notes.push_back(fmt::format("{:.1f} {}", stage.world.clock.now, what));
  }
  std::function<void()> RecordWhenCalled(const char* what) {
    return [this, what] { Note(what); };
  }
  // The body runs when the routine is started, not when Work is called: "second" is created at 0.0
  // but noted at 0.2. The name is taken by value because the coroutine needs it after the wait.
  Routine Work(std::string name, double seconds) {
    Note(name);
    co_await Seconds{seconds};
    Note(name + " done");
  }
  // A timeout of 0 sets no limit, so the wait lasts until the coroutine ends or is stopped.
  Routine AwaitIt(CoroutinePlus coroutine, double timeout, std::string name) {
    co_await coroutine.AwaitFinish(timeout);
    Note(name);
  }
};

Routine Fail() {
  co_await NextFrame{};
  throw std::runtime_error("broken");
}

}  // namespace

TEST_F(CoroutineTest, ContinuationsStartInTheFrameInWhichTheFirstCoroutineEnds) {
  const CoroutinePlus first = CoroutineDirector::StartCoroutine(Work("first", 0.2));
  const CoroutinePlus last = first.Then(Work("second", 0.1)).Then(RecordWhenCalled("action"));
  first.Then([this] { return Work("beside", 0); });
  CoroutineDirector::StartCoroutine(AwaitIt(first, 0, "awaited"));
  last.Stop();  // has no effect, because this coroutine hasn't started yet
  stage.Step(0.1, 5);
  // "second" and "beside" both start at 0.2, in the order in which they were added, before the
  // waiting routine goes on. "action" comes one frame after "second done".
  EXPECT_THAT(notes, ElementsAre("0.0 first", "0.2 first done", "0.2 second", "0.2 beside", "0.2 beside done",
                                 "0.2 awaited", "0.3 second done", "0.4 action"));
  EXPECT_NEAR(first.Runtime(), 0.2, 1e-9);

  notes.clear();
  // The first coroutine has already ended, so the continuation and the wait below run during the
  // calls, without a step.
  EXPECT_TRUE(first.Then(Work("late", 1)).Running());
  CoroutineDirector::StartCoroutine(AwaitIt(first, 0, "at once"));
  EXPECT_THAT(notes, ElementsAre("0.5 late", "0.5 at once"));
}

TEST_F(CoroutineTest, AStoppedCoroutineStartsNoContinuation) {
  const CoroutinePlus stopped = CoroutineDirector::StartCoroutine(Work("stopped", 9));
  stopped.Then(RecordWhenCalled("never"));
  CoroutineDirector::StartCoroutine(AwaitIt(stopped, 0, "released"));
  stage.Step(0.1);
  stopped.Stop();
  // The waiting routine is released in the step after Stop, at 0.2, while EndTime keeps the moment
  // of the Stop call, 0.1.
  stage.Step(0.1);
  EXPECT_THAT(notes, ElementsAre("0.0 stopped", "0.2 released"));
  EXPECT_TRUE(stopped.WasStopped());
  EXPECT_NEAR(stopped.EndTime(), 0.1, 1e-9);

  stopped.Then(RecordWhenCalled("never"));
  CoroutineDirector::StartCoroutine(AwaitIt(stopped, 0, "ended long ago"));
  stage.Step(0.1, 3);
  EXPECT_EQ(notes.back(), "0.2 ended long ago");
  EXPECT_EQ(stage.world.routines.Count(), 0u);
}

TEST_F(CoroutineTest, ACoroutineMayStopItselfInItsFirstStep) {
  CoroutinePlus self;
  // The function isn't run before StartCoroutine, so self is already assigned when it is used. The
  // returned routine still runs up to its first wait, but not beyond it.
  self = CoroutineDirector::CreateCoroutine([&] {
    self.Stop();
    return Work("last step", 0.1);
  });
  CoroutineDirector::StartCoroutine(self);
  stage.Step(0.1, 3);
  EXPECT_THAT(notes, ElementsAre("0.0 last step"));
  EXPECT_TRUE(self.WasStopped());
}

TEST_F(CoroutineTest, AFailureIsReportedAndCountsAsTheEnd) {
  const CoroutinePlus failing = CoroutineDirector::StartCoroutine(Fail());
  // This lambda isn't a coroutine itself, so it throws when called, before a routine exists. That
  // is reported at once and therefore comes before the failure of the other one.
  const CoroutinePlus unmade =
      CoroutineDirector::StartCoroutine([]() -> Routine { throw std::runtime_error("no"); });
  failing.Then(RecordWhenCalled("never"));
  CoroutineDirector::StartCoroutine(AwaitIt(failing, 0, "released"));
  stage.Step(0.1, 3);
  EXPECT_THAT(notes, ElementsAre("0.1 released"));
  EXPECT_FALSE(failing.Running() || unmade.Running());
  EXPECT_THAT(stage.reports, ElementsAre("A coroutine could not be made: no", "A routine failed: broken"));
}

TEST_F(CoroutineTest, AllWaitsForACoroutineShareTheFirstTimeout) {
  const CoroutinePlus endless = CoroutineDirector::StartCoroutine(Work("endless", 99));
  CoroutineDirector::StartCoroutine(AwaitIt(endless, 0.5, "first"));
  CoroutineDirector::StartCoroutine(AwaitIt(endless, 0.1, "second"));
  // While the scale is 0, steps don't use up the timeout. Afterwards both waits end at 0.5, so the
  // 0.1 of the second has no effect.
  stage.world.clock.scale = 0;
  stage.Step(0.1, 10);
  stage.world.clock.scale = 1;
  stage.Step(0.1, 10);
  EXPECT_THAT(notes, ElementsAre("0.0 endless", "0.5 first", "0.5 second"));
}

TEST_F(CoroutineTest, AResultIsPipedToTheContinuation) {
  const auto answer = std::make_shared<WaitForResult<int>>();
  const auto asking = CoroutineDirector::StartCoroutine(answer);
  asking.Then([this](int value) { Note("answer " + std::to_string(value)); });
  stage.Step(0.1);
  answer->Continue(7);
  stage.Step(0.1, 3);
  EXPECT_THAT(notes, ElementsAre("0.3 answer 7"));
}

TEST_F(CoroutineTest, ALimitedGroupStartsWaitingCoroutinesOncePerFrame) {
  CoroutineGroup group;
  const double seconds[] = {0.1, 0.2, 0.2, 0.3, 0.1};
  for (int i = 0; i < 5; ++i) group.With(Work(std::to_string(i), seconds[i]));
  std::vector<float> progress;
  const Subscription listening = group.ProgressChanged().Subscribe([&](float p) { progress.push_back(p); });
  // Three members start at once. Member 0 ends at 0.1, but the group looks once per frame and
  // before its members run, so member 3 starts at 0.2 and member 4 at 0.3. Progress lags in the
  // same way: the 0.2 for one ended member of five is reported a frame later.
  const CoroutinePlus all = group.All(3);
  CoroutineDirector::StartCoroutine(AwaitIt(all, 0, "all"));
  stage.Step(0.1, 8);
  EXPECT_THAT(notes, ElementsAre("0.0 0", "0.0 1", "0.0 2", "0.1 0 done", "0.2 3", "0.2 1 done", "0.2 2 done",
                                 "0.3 4", "0.4 4 done", "0.5 3 done", "0.6 all"));
  EXPECT_THAT(progress, ElementsAre(0, 0, 0.2f, 0.6f, 0.6f, 0.8f, 1));
}

TEST_F(CoroutineTest, AGroupEndsWithAllItsMembersOrWithTheFirst) {
  const auto all = CoroutineGroup().With(Work("a", 0), Seconds{0}).All();
  EXPECT_FALSE(all.Running()) << "all members ended during the call";

  const auto first = CoroutineGroup().With(Seconds{0.2}, Seconds{0.5}).First();
  stage.Step(0.1, 2);
  EXPECT_FALSE(first.Running());

  // Without members each kind of wait ends at once, and the progress counts as complete.
  CoroutineGroup empty;
  EXPECT_FALSE(empty.First().Running() || empty.All(3).Running() || empty.All().Running());
  EXPECT_EQ(empty.Progress(), 1);
}

TEST_F(CoroutineTest, ATimeOutLeavesTheDefaultResult) {
  // The clock is moved away from 0 first, so the limit of 2 seconds has to count from the creation
  // of the object, up to 12. A negative limit means no timeout.
  stage.Step(10);
  WaitForResult<int> limited(2), endless(-1);
  stage.Step(1.99);
  EXPECT_TRUE(limited.Waiting());
  stage.Step(0.01);
  EXPECT_FALSE(limited.Waiting());
  EXPECT_EQ(limited.Result(), 0);
  stage.Step(1000);
  EXPECT_TRUE(endless.Waiting());
  endless.Continue(0);
  EXPECT_FALSE(endless.Waiting());
}

TEST_F(CoroutineTest, ABoxedValueReportsEachChangeOnce) {
  Boxed<std::string> name("Vera");
  name.SetValue("Voru");
  EXPECT_EQ(name.Value(), "Voru");

  Boxed<float> volume(1);
  const Subscription listening =
      volume.Changed.Subscribe([&](const Boxed<float>& cell, const float& previous) {
        notes.push_back(fmt::format("{} -> {}", previous, cell.Value()));
      });
  // Callers share one waiting object until the next change, and after it they get a new one.
  const auto change = volume.WaitForChange();
  EXPECT_EQ(volume.WaitForChange(), change);
  volume.SetValue(1);
  EXPECT_TRUE(change->Waiting());
  volume.SetValue(0.5f);
  EXPECT_EQ(change->Result(), 0.5f);
  EXPECT_NE(volume.WaitForChange(), change);
  // NaN isn't equal to itself, yet setting it twice must be reported once. Without the equality
  // check even 2 after 2 is reported.
  volume.SetValue(NAN);
  volume.SetValue(NAN);
  volume.ChangeEqualityCheck = false;
  volume.SetValue(2);
  volume.SetValue(2);
  EXPECT_THAT(notes, ElementsAre("1 -> 0.5", "0.5 -> nan", "nan -> 2", "2 -> 2"));

  Boxed<std::shared_ptr<int>> none;
  int changes = 0;
  const Subscription counting = none.Changed.Subscribe([&](auto&, auto&) { ++changes; });
  none.SetValue(nullptr);
  EXPECT_EQ(changes, 1) << "setting null counts as a change, even if the value was null";
}
