/*
 * Runs coroutines on the routine scheduler of a test world and checks when their code executes.
 * Start runs a body up to its first real wait, and stage.Step plays the frames that let it
 * continue. The routines leave words in the notes, so the order of the words shows which routine
 * ran when, and a missing word shows that a routine was ended before that point.
 */
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct RoutineTest : testing::Test {
  TestWorld stage;
  Notes notes;
};

// With zero frames the loop never suspends, so the routine ends in the same call that started it.
Routine Nested(Notes& notes, int frames) {
  notes.push_back("in");
  for (int i = 0; i < frames; ++i) co_await NextFrame{};
  notes.push_back("out");
}

Routine Failing() {
  co_await NextFrame{};
  throw std::runtime_error("broken");
}

Routine Outer(Notes& notes, int frames) {
  notes.push_back("begin");
  co_await Nested(notes, frames);
  notes.push_back("end");
}

// The routine needs its own handle, which exists only once Start has returned. The shared pointer
// lets the test fill it in afterwards, and the first NextFrame makes sure that this happens before
// Stop is called.
Routine StopItself(Notes& notes, std::shared_ptr<RoutineHandle> self) {
  co_await NextFrame{};
  self->Stop();
  notes.push_back("last step");
  // Stop does not cut off code that is already running: the nested routine still writes "in" and
  // "out". Only the return to this routine is dropped.
  co_await Nested(notes, 0);
  notes.push_back("never");
}

Routine Wait(Notes& notes, double seconds) {
  co_await Seconds{seconds};
  notes.push_back("over");
}

}  // namespace

TEST_F(RoutineTest, ARoutineStartsAtOnceAndResumesWhenANestedOneEnds) {
  stage.world.routines.Start(Outer(notes, 0));
  EXPECT_THAT(notes, ElementsAre("begin", "in", "out", "end"));
  notes.clear();
  const RoutineHandle handle = stage.world.routines.Start(Outer(notes, 1));
  EXPECT_THAT(notes, ElementsAre("begin", "in"));
  stage.Step();
  EXPECT_THAT(notes, ElementsAre("begin", "in", "out", "end"));
  EXPECT_FALSE(handle.IsRunning());
}

TEST_F(RoutineTest, WaitsFollowGameTimeAndZeroSecondsCostNoFrame) {
  stage.world.routines.Start(Wait(notes, 0));
  EXPECT_THAT(notes, ElementsAre("over"));
  stage.world.routines.Start(Wait(notes, 0.8));
  // With the scale at 0, 20 steps of 0.1 do not shorten the wait of 0.8. After that, 7 steps reach
  // 0.7 and the eighth ends it.
  stage.world.clock.scale = 0;
  stage.Step(0.1, 20);
  stage.world.clock.scale = 1;
  stage.Step(0.1, 7);
  EXPECT_EQ(notes.size(), 1u);
  stage.Step(0.1);
  EXPECT_EQ(notes.size(), 2u);
}

TEST_F(RoutineTest, AFailureEndsOnlyTheRoutineThatThrows) {
  const auto outer = [](Notes& notes) -> Routine {
    // Awaiting a routine gives false if it threw. The exception is reported and does not pass into
    // the waiting routine.
    const bool succeeded = co_await Failing();
    notes.push_back(succeeded ? "fine" : "failed, going on");
  };
  const RoutineHandle handle = stage.world.routines.Start(outer(notes));
  stage.Step();
  EXPECT_THAT(notes, ElementsAre("failed, going on"));
  EXPECT_FALSE(handle.IsRunning());
  EXPECT_THAT(stage.reports, ElementsAre("A routine failed: broken"));
}

TEST_F(RoutineTest, ARoutineThatStopsItselfIsNotResumed) {
  auto handle = std::make_shared<RoutineHandle>();
  *handle = stage.world.routines.Start(StopItself(notes, handle));
  stage.Step(0.1, 3);
  EXPECT_THAT(notes, ElementsAre("last step", "in", "out"));
  EXPECT_EQ(stage.world.routines.Count(), 0u);
}

TEST_F(RoutineTest, AComponentsRoutineEndsWhenItsNodeIsDeactivated) {
  Node& node = stage.world.Scene().AddChild("node");
  Component& component = node.Add<Component>();
  const RoutineHandle handle = component.StartRoutine(Wait(notes, 0.1));
  node.SetActive(false);
  // Activating the node again does not bring the routine back, so its wait of 0.1 never writes
  // "over".
  node.SetActive(true);
  EXPECT_FALSE(handle.IsRunning());
  stage.Step(0.1, 3);
  EXPECT_TRUE(notes.empty());
}

TEST_F(RoutineTest, ARoutineEndsWithAnOwnerThatIsNoComponent) {
  struct Service : Object {};
  auto service = std::make_unique<Service>();
  // The second argument ties the routine to the life of an object that has no node.
  const RoutineHandle handle = stage.world.routines.Start(Wait(notes, 0.1), service.get());
  service.reset();
  stage.Step(0.1, 3);
  EXPECT_FALSE(handle.IsRunning());
  EXPECT_TRUE(notes.empty());
}

TEST_F(RoutineTest, AConditionMayEndTheRoutineThatWaitsForIt) {
  auto handle = std::make_shared<RoutineHandle>();
  const auto body = [](std::shared_ptr<RoutineHandle> self, Notes& notes) -> Routine {
    // Until tests its condition at once, so this lambda already runs inside Start.
    co_await Until{[self] {
      self->Stop();
      return true;
    }};
    notes.push_back("reached");
    co_await NextFrame{};
    notes.push_back("never");
  };
  *handle = stage.world.routines.Start(body(handle, notes));
  // The handle was still empty when the routine called Stop, so the routine continues.
  EXPECT_THAT(notes, ElementsAre("reached"));
  stage.Step();
  EXPECT_THAT(notes, ElementsAre("reached", "never"));
}
