/*
 * Writes animation clips as JSON into a temporary folder, plays them on a door with a handle and
 * checks the pose, events and reports after fixed time steps. ClipPlayer plays clips by name,
 * while Animator picks them through states, transitions, blends and layers. Events and callbacks
 * leave their traces in the shared notes. The last two tests need no clips and turn a head with
 * HeadLook.
 */
#include <fstream>

#include "engine/files/Content.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/StateBehaviour.h"
#include "engine/space/HeadLook.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// Global because the Listener components are created from JSON by type name, where a test can't
// hand them a reference. The fixture empties it before each test.
Notes notes;

class Listener : public Component {
 public:
  void Hear(const std::string& what) { notes.push_back(what); }
  METHODS(Hear)
};

struct ClipTest : testing::Test {
  ClipTest() {
    REGISTER_COMPONENTS(Listener)
    static const bool added = (AddContentFolder(folder), true);
    // The static adds the folder once per process, whereas the destructor deletes it after each
    // test and the constructor makes it again.
    EXPECT_TRUE(added);
    std::filesystem::create_directories(folder / "clips");
    notes.clear();
  }
  ~ClipTest() override {
    std::filesystem::remove_all(folder);
    // Tests reuse clip names such as open and swing with other contents, so a cached clip could be
    // played in place of the new file.
    Clip::ClearAnimationCache();
  }

  static void Write(const std::string& name, const std::string& text) {
    std::ofstream(folder / "clips" / (name + ".json")) << text;
  }
  // Makes a door with a handle, and adds the component that plays the clips.
  template <class Player>
  Player& MakeDoor(const std::string& player) {
    return *stage
                .Make(R"({"name": "door", "components": [{"type": "Listener"}, )" + player + R"(],
                           "children": [{"name": "handle"}]})")
                .template Get<Player>();
  }
  static float Turn(const Component& player) { return static_cast<RectNode&>(player.Self()).Turn(); }

  static inline const auto folder =
      std::filesystem::temp_directory_path() / fmt::format("clip-tests-{}", ::getpid());
  TestWorld stage;
};

}  // namespace

TEST_F(ClipTest, AClipAnimatesThePropertiesThatItNames) {
  Write(
      "open",
      R"({"tracks": {"turn": [[0, 0], [0.4, 80]], "handle.position": [[0.1, [0, 0]], [0.3, [4, 8], "QuadEaseIn"]],
                               "handle.active": [[0, true], [0.4, false]]}})");
  auto& door = MakeDoor<ClipPlayer>(R"({"type": "ClipPlayer", "onEnd": "Listener.Hear"})");
  const Node& handle = *door.Self().Find("handle");
  door.Play("open");
  stage.Step(0.1, 2);
  // At 0.2 of 0.4 seconds the turn is half of 80. The handle is halfway between its keys at 0.1
  // and 0.3, and QuadEaseIn makes that 0.5 * 0.5 * 8 = 2.
  EXPECT_NEAR(Turn(door), 40, 1e-3);
  EXPECT_NEAR(static_cast<const RectNode&>(handle).Position().y, 2, 1e-3);
  door.PlayBackwards("open");
  stage.Step(0.1, 1);
  EXPECT_NEAR(Turn(door), 20, 1e-3) << "the animation changes direction at its current position";
  door.Play("open");
  stage.Step(0.1, 2);
  EXPECT_TRUE(notes.empty());
  stage.Step(0.1, 1);
  EXPECT_EQ(Turn(door), 80);
  EXPECT_FALSE(handle.IsActive());
  EXPECT_THAT(notes, ElementsAre("open"));
  door.Sample("open", 0.1f);
  EXPECT_NEAR(Turn(door), 20, 1e-3);
  // Sample sets a pose without playing on, so later steps leave it alone.
  stage.Step(0.1, 3);
  EXPECT_NEAR(Turn(door), 20, 1e-3);
}

TEST_F(ClipTest, EachEventOfALoopIsRaisedOnceAtAnyFrameRate) {
  Write("tick", R"json({"loop": true, "length": 1, "events": [
                       [1, "Listener.Hear(end)"], [0, "Listener.Hear(start)"], [0.5, "Listener.Hear(middle)"]]})json");
  for (const bool backwards : {false, true}) {
    // The frames fill the same 5 seconds in 500 down to 2 steps. At 2.5 a single step covers two
    // and a half rounds and must raise the events it passes in their order.
    for (const double frame : {0.01, 0.25, 0.625, 1., 2.5}) {
      notes.clear();
      auto& door = MakeDoor<ClipPlayer>(R"({"type": "ClipPlayer"})");
      door.Start("tick", {.backwards = backwards});
      stage.Step(frame, static_cast<int>(std::lround(5 / frame)));
      Notes expected;
      for (int turn = 0; turn < 5; ++turn) {
        for (const char* note : {"start", "middle", "end"}) expected.push_back(note);
      }
      if (backwards) std::ranges::reverse(expected);
      EXPECT_EQ(notes, expected) << frame;
      // A door left alive would add its own events to the notes of the next case.
      door.Self().Destroy();
    }
  }
}

TEST_F(ClipTest, AQueuedClipStartsInTimeAndBlendsAreSmooth) {
  Write("open", R"({"tracks": {"turn": [[0, 0], [0.25, 80]]}})");
  Write("swing", R"({"loop": true, "tracks": {"turn": [[0, 80], [0.5, 100], [1, 80]]}})");
  auto& door = MakeDoor<ClipPlayer>(R"({"type": "ClipPlayer"})");
  door.Play("open");
  door.Queue("swing");
  stage.Step(0.5, 1);
  // Open takes 0.25 of the 0.5 seconds, and the rest goes to swing, halfway from 80 to 100.
  EXPECT_NEAR(Turn(door), 90, 1e-3);

  door.fade = 0.5f;
  float last = Turn(door);
  for (const char* clip : {"open", "swing", "open"}) {
    door.Play(clip);
    // 20 steps last 0.2 seconds, so the next clip starts while the fade of 0.5 is still running.
    // Open alone turns 3.2 degrees a step, below the limit of 6, but a jump to its start would
    // exceed it.
    for (int i = 0; i < 20; ++i) {
      stage.Step(0.01, 1);
      EXPECT_LT(std::abs(Turn(door) - last), 6);
      last = Turn(door);
    }
  }
  stage.Step(0.1, 5);
  EXPECT_EQ(Turn(door), 80);
}

TEST_F(ClipTest, MistakesInAClipAreReportedAndTheRestIsPlayed) {
  Write("broken",
        R"({"tracks": {"turn": [[0, 0], ["soon", 5], [0.1, 9]], "hinge.turn": [[0, 1]], "colour": [[0, 1]]},
                      "events": [[0.1, "Listener.Fly"]]})");
  auto& door = MakeDoor<ClipPlayer>(R"({"type": "ClipPlayer", "onEnd": "Listener.Hear"})");
  door.Play("broken");
  door.Queue("missing");
  // The bad key is skipped and the other two lead to 9. The missing clip also raises onEnd, so
  // whatever waits for it goes on.
  stage.Step(0.1, 3);
  EXPECT_EQ(Turn(door), 9);
  EXPECT_THAT(notes, ElementsAre("broken", "missing"));
  EXPECT_THAT(
      stage.reports,
      ElementsAre("clips/broken.json: tracks.turn[1]: the time is not a number from 0 on",
                  "clips/broken.json: colour: \"Scene/Canvas/door\" has no such property",
                  "clips/broken.json: hinge.turn: \"Scene/Canvas/door\" has no such node",
                  "clips/broken.json: events: there is no method \"Listener.Fly\" on this node or above it",
                  "clips/missing.json: the clip is missing"));
}

TEST_F(ClipTest, AnAnimatorFollowsItsTransitions) {
  Write("open", R"({"tracks": {"turn": [[0, 0], [0.2, 80]]}})");
  Write("knock", R"({"tracks": {"handle.turn": [[0, 0], [0.1, 30], [0.2, 0]]}})");
  auto& door = MakeDoor<Animator>(R"({"type": "Animator", "start": "closed", "states": {
      "closed": {"transitions": [{"to": "open", "trigger": "open", "flag": "!locked"}]},
      "open": {"clip": "open", "transitions": [{"to": "closed", "trigger": "close", "atEnd": true, "fade": 0.2}]},
      "knocked": {"clip": "knock", "transitions": [{"to": "closed", "atEnd": true}]}},
      "fromAnyState": [{"to": "knocked", "trigger": "knock"}]})");
  const Subscription entered =
      door.onEnter.Subscribe([](const std::string& state) { notes.push_back(state); });

  door.SetFlag("locked", true);
  door.Trigger("open");
  // The trigger outlives this step: locked blocks the transition, and after unlocking the same
  // trigger opens the door.
  stage.Step(0.1, 1);
  EXPECT_EQ(door.CurrentState(), "closed");
  door.SetFlag("locked", false);
  EXPECT_EQ(door.CurrentState(), "closed") << "states change only when clips are stepped";
  stage.Step(0.1, 2);
  // The first step enters the state, and the second plays 0.1 of the clip's 0.2 seconds: half of
  // 80.
  EXPECT_NEAR(Turn(door), 40, 1e-3);

  door.Trigger("close");
  stage.Step(0.1, 1);
  // atEnd holds the transition back until open is done at 0.2; the fade of 0.2 then passes 40 on
  // its way to 0.
  EXPECT_EQ(Turn(door), 80);
  stage.Step(0.1, 1);
  EXPECT_NEAR(Turn(door), 40, 1e-3);
  stage.Step(0.1, 2);
  EXPECT_EQ(Turn(door), 0) << "a state without a clip resets the pose";

  door.Trigger("knock");
  stage.Step(0.1, 5);
  EXPECT_THAT(notes, ElementsAre("open", "closed", "knocked", "closed"));
}

TEST_F(ClipTest, AClipCanHideANodeThatThenStopsTheClip) {
  struct Stopper : Component {
    Ref<ClipPlayer> player;
    // Runs during the player's step, when the clip switches the handle off, so Stop reaches a
    // player that is still applying its clip.
    void OnDisable() override { player->Stop(); }
  };
  Write("close", R"({"tracks": {"handle.active": [[0, true], [0.2, false]]}})");
  auto& door = MakeDoor<ClipPlayer>(R"({"type": "ClipPlayer"})");
  door.Self().Find("handle")->Add<Stopper>().player = door;
  door.Play("close");
  stage.Step(0.1, 4);
  EXPECT_FALSE(door.IsPlaying());
}

TEST_F(ClipTest, ANumberBlendsLoopsAtTheSamePosition) {
  Write("stand", R"({"loop": true, "length": 2})");
  Write(
      "walk",
      R"json({"loop": true, "tracks": {"turn": [[0, 0], [1, 40]]}, "events": [[0.9, "Listener.Hear(walk)"]]})json");
  Write(
      "own-run",
      R"json({"loop": true, "tracks": {"turn": [[0, 0], [0.5, 80]]}, "events": [[0.45, "Listener.Hear(run)"]]})json");
  auto& door =
      MakeDoor<Animator>(R"({"type": "Animator", "start": "move", "states": {"move": {"blendBy": "speed",
      "blend": [{"at": 0, "clip": "stand"}, {"at": 2, "clip": "walk"}, {"at": 4, "clip": "run"}]}},
      "ownClips": {"run": "own-run"}})");
  struct Case {
    float speed;
    // The position in the loop 0.2 seconds after the speed was set, from 0 (start) to 1 (end).
    float positionInLoop;
    // The door's angle at the end of the loop, in degrees: 0 in the clip "stand", 40 in "walk" and 80 in
    // "run". At a speed between those of two clips, the clips are blended.
    float angleAtEndOfLoop;
  };
  // The clips share one position, and its rate is blended too: stand does 0.5 rounds a second,
  // walk 1 and run 2. Speed 1 gives 0.75, so 0.2 seconds move it from 0.1 to 0.25. Speeds outside
  // 0 to 4 are clamped, so 9 adds 0.4 to 0.75, and 1.15 wraps to 0.15.
  for (const auto& [speed, positionInLoop, angleAtEndOfLoop] :
       {Case{-1, 0.1f, 0}, {1, 0.25f, 20}, {2, 0.45f, 40}, {3, 0.75f, 60}, {9, 0.15f, 80}}) {
    door.SetNumber("speed", speed);
    stage.Step(0.1, 2);
    EXPECT_NEAR(Turn(door), positionInLoop * angleAtEndOfLoop, 1e-3) << speed;
  }
  // Both events lie at 0.9 of their round. That point is passed once, at speed 9, when run alone
  // has weight.
  EXPECT_THAT(notes, ElementsAre("run"));
}

TEST_F(ClipTest, StateBehavioursAreNotifiedAndCanChangeNumbers) {
  struct Chooser : StateBehaviour {
    int choice = 0;
    void OnStateEnter(Animator& animator) override {
      notes.push_back("enter");
      animator.SetNumber("choice", static_cast<float>(++choice));
    }
    void OnStateUpdate(Animator&) override { notes.push_back("update"); }
  };
  Write("wait", R"({"length": 0.2})");
  // The transition without a target uses up the trigger stop, which would otherwise pull yawn back
  // to idle.
  auto& door = MakeDoor<Animator>(R"({"type": "Animator", "start": "idle", "states": {
      "idle": {"clip": "wait", "transitions": [{"trigger": "stop"},
          {"to": "yawn", "atEnd": true, "number": "choice", "above": 1, "below": 3}, {"to": "idle", "atEnd": true}]},
      "yawn": {"transitions": [{"to": "idle", "trigger": "stop"}, {"to": "idle", "number": "choice", "equals": 1}]}}})");
  door.Self().Add<Chooser>().state = "idle";
  door.Trigger("stop");
  // The first round sets choice to 1, which isn't above 1, so idle enters itself again. The second
  // sets 2, which lies between 1 and 3 and leads to yawn.
  stage.Step(0.1, 6);
  EXPECT_EQ(door.CurrentState(), "yawn") << "the early trigger was reset";
  EXPECT_THAT(notes, ElementsAre("enter", "update", "enter", "update", "update"));
  door.SetFlag("tired", true);
  door.Rebind();
  EXPECT_TRUE(door.CurrentState() == "idle" && !door.Flag("tired") && door.Number("choice") == 0);
  EXPECT_THAT(stage.reports, testing::IsEmpty());
}

TEST_F(ClipTest, ALayerOverridesOnlyThePropertiesOfItsClip) {
  Write("swing", R"({"tracks": {"turn": [[0, 0], [1, 100]], "handle.turn": [[0, 0], [1, 10]]}})");
  Write("grip", R"({"tracks": {"handle.turn": [[0, 51]], "handle.opacity": [[0, 0.5]]}})");
  auto& door =
      MakeDoor<Animator>(R"({"type": "Animator", "start": "swing", "states": {"swing": {"clip": "swing"}},
      "layers": [{"start": "free", "states": {
          "free": {"transitions": [{"to": "held", "flag": "held", "fade": 0.2}]},
          "held": {"clip": "grip", "transitions": [{"to": "free", "flag": "!held", "fade": 0.2}]}}}]})");
  const auto& handle = static_cast<RectNode&>(*door.Self().Find("handle"));
  door.SetFlag("held", true);
  stage.Step(0.1, 2);
  // After the step that enters held, the fade of 0.2 is half done: the base clip gives 2 at 0.2
  // seconds, and grip gives 51.
  EXPECT_NEAR(handle.Turn(), (2 + 51) / 2., 1e-3);
  stage.Step(0.1, 18);
  EXPECT_TRUE(handle.Turn() == 51 && handle.Opacity() == 0.5f && Turn(door) == 100);
  door.SetFlag("held", false);
  stage.Step(0.1, 4);
  // With the layer free again, the handle takes the base clip's 10, and its opacity, which swing
  // doesn't animate, returns to 1.
  EXPECT_TRUE(handle.Turn() == 10 && handle.Opacity() == 1);
}

TEST_F(ClipTest, AHeadTurnsToItsTargetWithinItsLimits) {
  auto& figure = stage.world.Scene().AddChild<SpaceNode>("figure");
  figure.SetLocalRotation(FromYaw(90));
  auto& look = figure.Add<HeadLook>();
  look.head = figure.AddChild("head");
  struct Case {
    Vec3 target;
    float weight;
    Vec3 angles;
  };
  // The figure faces yaw 90, and {1, 0, 1} lies at yaw 45, so weight 0.5 stops halfway at 67.5. A
  // target at 180 is cut to 160, which is 70 from the front, and a high one to a pitch of 35. One
  // straight behind leaves the head facing ahead.
  for (const Case& c : {Case{{1, 0, 1}, 1, {0, 45, 0}},
                        {{1, 0, 1}, 0.5, {0, 67.5, 0}},
                        {{0, 0, -1}, 1, {0, 160, 0}},
                        {{1, 5, 0}, 1, {-35, 90, 0}},
                        {{-1, 0, 0}, 1, {0, 90, 0}},
                        {{1, 0, 1}, 0, {0, 90, 0}}}) {
    look.position = c.target;
    look.weight = c.weight;
    stage.Step(0.1, 3);
    EXPECT_LT(DegreesBetween(look.head->WorldRotation(), FromEuler(c.angles)), 0.2) << c.angles.y;
  }
}

TEST_F(ClipTest, ANeckKeepsTheHeadUprightWithinItsLimits) {
  auto& figure = stage.world.Scene().AddChild<SpaceNode>("figure");
  auto& look = figure.Add<HeadLook>();
  auto& chest = figure.AddChild<SpaceNode>("chest");
  look.head = chest.AddChild("head");
  look.neck = {15, 20, 50};
  // The neck values limit how far the head still leans in the world: 15 sideways, 20 back and 50
  // forward. A chest at 60 sideways leaves 15, while 5 sideways and 40 forward are within the
  // limits and stay.
  for (const auto& [lean, most] :
       {std::pair(Vec3(0, 0, 60), 15.f), {{0, 0, 5}, 5.f}, {{-70, 0, 0}, 20.f}, {{40, 0, 0}, 40.f}}) {
    chest.SetLocalRotation(FromEuler(lean));
    stage.Step(0.1, 2);
    EXPECT_NEAR(DegreesBetween(look.head->WorldRotation(), kNoRotation), most, 3) << lean.x;
  }
}
