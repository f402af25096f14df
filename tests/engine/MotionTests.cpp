/*
 * Checks motions, timers, sequences and waiting routines on a clock that moves only as the tests
 * step it, so values and callbacks can be compared at known times. Move builds a motion that
 * writes to the fixture's value, and Note builds callbacks that add a word to its notes, where
 * their order can be read. All motions belong to the owner node, whose destruction must end them.
 */
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct MotionTest : testing::Test {
  TestWorld stage;
  Node& owner = stage.world.Scene().AddChild("owner");
  float value = 0;
  Notes notes;

  Motion Move(float from, float to, double seconds) {
    // Linear easing keeps the value in proportion to the time, so the tests can work it out.
    return Animate(owner, from, to, seconds, [this](float v) { value = v; }).Eased(Ease::Linear);
  }
  std::function<void()> Note(const char* what) {
    return [this, what] { notes.push_back(what); };
  }
};

// The motion is copied into the routine, but notes is a reference and must outlive it.
Routine Await(Motion motion, Notes& notes) {
  co_await motion;
  notes.push_back("over");
}

}  // namespace

TEST_F(MotionTest, AMotionStartsAfterItsDelayAndEndsAtItsTarget) {
  Move(2, 4, 0.4).Delay(0.2).OnStart(Note("start")).OnEnd(Note("end"));
  // The start value is set at once, before the delay has passed.
  EXPECT_EQ(value, 2);
  stage.Step(0.1, 1);
  EXPECT_TRUE(notes.empty());
  stage.Step(0.1, 3);
  // After 0.4 seconds, of which 0.2 were delay, half of the motion is done: halfway from 2 to 4.
  EXPECT_NEAR(value, 3, 1e-4);
  EXPECT_THAT(notes, ElementsAre("start"));
  stage.Step(0.1, 2);
  EXPECT_EQ(value, 4);
  EXPECT_THAT(notes, ElementsAre("start", "end"));
  EXPECT_EQ(stage.world.motions.Count(), 0u);
}

TEST_F(MotionTest, EachDirectionOfAMotionBackAndForthIsALoop) {
  Move(0, 1, 0.2).Loops(2).BackAndForth().OnLoop(Note("leg")).OnEnd(Note("end"));
  stage.Step(0.1, 2);
  EXPECT_NEAR(value, 1, 1e-4);
  stage.Step(0.1, 2);
  EXPECT_NEAR(value, 0, 1e-4);
  // Each direction counts as one of the two loops, and the last one is noted before the end.
  EXPECT_THAT(notes, ElementsAre("leg", "leg", "end"));
}

TEST_F(MotionTest, OnlyACompletedMotionCallsItsEndCallback) {
  Motion killed = Move(0, 1, 1).OnEnd(Note("killed"));
  killed.Kill();
  // Complete skips the delay of five seconds as well.
  Motion completed = Move(0, 1, 1).Delay(5).OnEnd(Note("completed"));
  completed.Complete();
  Motion impatient = Move(0, 1, 1).OnEnd(Note("impatient"));
  // Complete is called here from inside the motion's own update, and the end must still be noted
  // just once.
  impatient.OnValueChange([&] { impatient.Complete(); });
  stage.Step(0.1, 20);
  EXPECT_EQ(value, 1);
  EXPECT_THAT(notes, ElementsAre("completed", "impatient"));
}

TEST_F(MotionTest, ACallbackThatReplacesItselfRunsToItsEnd) {
  Motion motion = Move(0, 1, 1);
  const auto letGo = [this](void*) { notes.push_back("let go"); };
  // A shared_ptr made with a deleter calls it even for a null pointer, so "let go" marks the
  // moment when this callback is destroyed.
  motion.OnValueChange([this, &motion, held = std::shared_ptr<void>(nullptr, letGo)] {
    // The next line replaces the callback that is running, so what is needed afterwards is taken
    // from the captures first. "let go" has to follow "first": the old callback lives until it
    // returns.
    Notes& told = notes;
    motion.OnValueChange(Note("second"));
    told.push_back("first");
  });
  stage.Step(0.1, 2);
  EXPECT_THAT(notes, ElementsAre("first", "let go", "second"));
}

TEST_F(MotionTest, AKeptMotionCanBeRewoundAndPlayedAgain) {
  Motion motion = Move(0, 1, 0.2).KeepForRestart().OnEnd(Note("end"));
  stage.Step(0.1, 5);
  motion.Rewind();
  // A rewound motion stays at its start until Resume, however much time passes.
  stage.Step(0.1, 5);
  EXPECT_EQ(value, 0);
  motion.Resume();
  stage.Step(0.1, 3);
  EXPECT_EQ(value, 1);
  EXPECT_THAT(notes, ElementsAre("end", "end"));
}

TEST_F(MotionTest, ARepeatedCallCatchesUpWithinOneFrame) {
  Component& component = owner.Add<Component>();
  component.Every(0.02, Note("tick"));
  stage.Step(0.0);
  stage.Step(0.1);
  // A frame of 0.1 seconds holds five intervals of 0.02, and none of them is lost.
  EXPECT_EQ(notes.size(), 5u);
  owner.Destroy();
  stage.Step(0.1);
  EXPECT_EQ(notes.size(), 5u);
}

TEST_F(MotionTest, ASequenceRunsItsCallbacksAtTheirTimes) {
  Sequence sequence(owner);
  // The entries are added out of order on purpose; their times decide when they run.
  sequence.At(0.3, Note("late")).At(0.1, Note("early"));
  sequence.At(0.1, 0.1, [this](float t) { value = t; }, Ease::Linear);
  sequence.Play().OnEnd(Note("end"));
  stage.Step(0.1, 1);
  EXPECT_THAT(notes, ElementsAre("early"));
  stage.Step(0.1, 2);
  EXPECT_EQ(value, 1);
  EXPECT_THAT(notes, ElementsAre("early", "late", "end"));
}

TEST_F(MotionTest, ARoutineCanWaitForTheEndOfAMotion) {
  stage.world.routines.Start(Await(Move(0, 1, 0.3), notes));
  stage.Step(0.1, 2);
  EXPECT_THAT(notes, ElementsAre());
  // The motion ends in this third frame, and the routine goes on within the same one.
  stage.Step(0.1);
  EXPECT_THAT(notes, ElementsAre("over"));
}

TEST_F(MotionTest, MotionsAndTimersEndWithTheirOwner) {
  Motion kept = Move(0, 1, 0.2).KeepForRestart();
  stage.Step(0.1, 3);
  // A paused motion and a finished one kept for a restart both stay in the world without running,
  // so the owner's end has to remove them too.
  Move(0, 1, 1).Pause();
  Component& component = owner.Add<Component>();
  component.Every(0.1, [&] {
    notes.push_back("tick");
    owner.Destroy();
  });
  stage.Step(0);
  // No motion leads to 5, so any that still wrote to the value would be noticed.
  value = 5;
  // The frame holds five intervals, but the first call destroys the owner and so cancels the other
  // four.
  stage.Step(0.5);
  EXPECT_THAT(notes, ElementsAre("tick"));
  stage.Step();
  EXPECT_EQ(stage.world.motions.Count(), 0u);
  // The handle has outlived its motion, so this must do nothing.
  kept.Rewind();
  EXPECT_EQ(value, 5);
}

TEST_F(MotionTest, ASequenceRepeatsItsCallbacksInEachLoop) {
  // The Sequence is a temporary that is gone after this line, so what plays can't depend on it.
  // One loop lasts until the last entry, 0.3 seconds.
  Sequence(owner).At(0.1, Note("first")).At(0.3, Note("last")).Play().Loops(2).OnEnd(Note("end"));
  stage.Step(0.1, 10);
  EXPECT_THAT(notes, ElementsAre("first", "last", "first", "last", "end"));
}
