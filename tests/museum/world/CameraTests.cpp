/*
 * Drives the museum camera with simulated input and scripted moves, and judges the outcome mostly
 * by where points of the ground end up on the screen. The helpers send a pointer event and step
 * the world, some of them long enough for the camera to come to rest. A typical test notes the
 * ground under a pixel, moves the pointer or runs a routine, then projects that point back and
 * compares pixels. Scripted moves lock the camera, and the lock has to be gone once they end or
 * are broken off.
 */
#include "engine/Components.h"
#include "engine/input/RightMouseButton.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "museum/world/Components.h"
#include "museum/world/camera/CameraShake.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "support/TestWorld.h"
#include "ui/PlayerActivityStack.h"

using namespace Engine;
using namespace Vantorel::Museum;

namespace {

constexpr Vec2 kScreenCentre{500, 250};

struct MuseumCameraTest : testing::Test {
  // Static, because it runs while the fixture's members are still being initialised. The component
  // types must be registered before the template that uses them is loaded.
  static SimpleCameraMovement& MakeCamera(TestWorld& stage) {
    UseRealGameContent();
    RegisterEngineComponents();
    RegisterWorldComponents();
    auto& camera = Template::Load("museum/world/camera")->Copy<SimpleCameraMovement>(stage.world.Scene());
    // Fixed bounds, so that the test doesn't depend on the size of the real park.
    camera.BoundsSize = {140, 140};
    camera.BoundsCenter = {0, 0};
    return camera;
  }

  // Four seconds in 80 steps. A test that needs a longer way calls it twice.
  void WaitUntilCameraRests() { stage.Step(0.05, 80); }
  void Press(Vec2 pixel, int finger = 0) {
    input.Press(pixel, finger);
    stage.Step();
  }
  void Drag(Vec2 pixel, int finger = 0) {
    input.Move(pixel, finger);
    WaitUntilCameraRests();
  }
  void Release(Vec2 pixel, int finger = 0) {
    input.Release(pixel, finger);
    WaitUntilCameraRests();
  }
  // Throws if there is no ground under the pixel, which fails the test rather than comparing a
  // made-up point.
  Vec3 GroundUnder(Vec2 pixel) const { return GroundAt(*camera.Cam, pixel).value(); }
  float PixelsBetween(Vec3 point, Vec2 pixel) const {
    return glm::distance(Vec2(camera.Cam->WorldToScreen(point)), pixel);
  }
  void RunAndWait(Routine routine) {
    stage.world.routines.Start(std::move(routine));
    WaitUntilCameraRests();
  }

  // The order of these three matters: input and camera are references into the stage and are bound
  // from it in turn.
  TestWorld stage;
  Input& input = stage.world.Get<Input>();
  SimpleCameraMovement& camera = MakeCamera(stage);
};

TEST_F(MuseumCameraTest, DraggingMovesTheGroundWithThePointer) {
  for (const auto& [byTouch, locked] :
       {std::pair(false, false), {true, false}, {false, true}, {true, true}}) {
    camera.EnableMobileControls = byTouch;
    std::optional<Zelbrook::Vtui::ScopedActivity> story;
    // Lasts until the end of this round, when the optional is destroyed, so the next round starts
    // without it.
    if (locked) story.emplace(Zelbrook::Vtui::PlayerActivity::Story);
    const Vec2 from{300, 100}, to{600, 300};
    const Vec3 grabbedPoint = GroundUnder(from);
    Press(from);
    Drag(to);
    Release(to);
    EXPECT_LT(PixelsBetween(grabbedPoint, locked ? from : to), 1) << byTouch << locked;
  }
}

TEST_F(MuseumCameraTest, InToolsOnlyTheRightButtonDrags) {
  camera.EditorMode = true;
  const Vec2 from{300, 100}, to{600, 300};
  const Vec3 grabbedPoint = GroundUnder(from);
  // This first drag must do nothing. Had it moved the view, the grabbed point would no longer lie
  // under the pointer when the right button goes down, and the last check would fail.
  Press(to);
  Drag(from);
  Release(from);
  Shared<RightMouseButton>().isDown = true;
  stage.Step();
  Drag(to);
  EXPECT_LT(PixelsBetween(grabbedPoint, to), 1);
}

TEST_F(MuseumCameraTest, PinchAndWheelZoomWithinTheLimitsWithoutJumps) {
  camera.EnableMobileControls = true;
  input.Wheel(-100);
  WaitUntilCameraRests();
  EXPECT_NEAR(camera.Cam->size, camera.MinZoomLevel, 0.01);

  camera.MaxZoomLevel = 8;
  Press({450, 250}, 1);
  Press({550, 250}, 2);
  // A third finger far away, which must not disturb the pinch of the first two. Those spread from
  // 100 to 540 pixels apart, enough to run from one zoom limit into the other.
  Press({10, 10}, 3);
  Drag({990, 250}, 2);
  EXPECT_NEAR(camera.Cam->size, camera.MaxZoomLevel, 0.01);
  Release({10, 10}, 3);
  Release({450, 250}, 1);
  EXPECT_LT(PixelsBetween(Vec3(0), kScreenCentre), 1);
  // The finger that is left moves from 990 to 890, so the view must pan by just these 100 pixels,
  // without a leap when the other one was lifted.
  Drag({890, 250}, 2);
  EXPECT_LT(PixelsBetween(Vec3(0), kScreenCentre - Vec2(100, 0)), 1);
}

TEST_F(MuseumCameraTest, AReplacedFingerContinuesThePan) {
  camera.EnableMobileControls = true;
  Press({300, 100}, 1);
  Drag({600, 300}, 1);
  const Vec3 grabbedPoint = GroundUnder({200, 200});
  // Goes past the Release helper, so that no frame passes between lifting one finger and pressing
  // the other. A pan that kept the old pointer position would jump by 400 pixels here.
  input.Release({600, 300}, 1);
  Press({200, 200}, 2);
  Drag({250, 200}, 2);
  EXPECT_LT(PixelsBetween(grabbedPoint, {250, 200}), 1);
}

TEST_F(MuseumCameraTest, TheViewReturnsInsideItsSoftBounds) {
  // The bounds end at 70, half of 140, so this is far outside. The view has to come back inside,
  // but only just: its centre must still lie beyond 40.
  camera.SetPosition({200, 0, 0}, false);
  WaitUntilCameraRests();
  WaitUntilCameraRests();
  for (const Vec3 corner : camera.GetCameraRectOnPlane())
    EXPECT_LT(corner.x, camera.BoundsSize.x / 2 - camera.SoftBounds + 0.1f);
  EXPECT_GT(GroundUnder(kScreenCentre).x, 40);
}

TEST_F(MuseumCameraTest, FollowsAWalkerUntilItIsInTheDeadZone) {
  auto& walker = stage.world.Scene().AddChild<SpaceNode>("Walker");
  camera.Follow(walker, Vec3(0));
  stage.Step(0);
  // This direction is to the right in the picture. The camera stops as soon as the walker is 25
  // pixels from the centre, so it doesn't end up in the middle.
  walker.SetLocalPosition({10, 0, -10});
  WaitUntilCameraRests();
  WaitUntilCameraRests();
  EXPECT_LT(PixelsBetween(walker.WorldPosition(), kScreenCentre + Vec2(25, 0)), 2);
}

TEST_F(MuseumCameraTest, CameraTweensShowTheirTargetAndAlwaysUnlockTheCamera) {
  const CameraState before = camera.GetCurrentState();
  const Box room{{2, 0, 2}, {30, 3, 30}};
  RunAndWait(camera.TweenToEncapsulateBounds(room, 1, false));
  EXPECT_LT(PixelsBetween(room.Centre(), kScreenCentre), 1);
  EXPECT_NEAR(camera.Cam->WorldToViewport(room.max).y, 1, 0.01);
  // A box of 60 units is more than the view may show, so the size stops at the limit.
  RunAndWait(camera.TweenToEncapsulateBounds({Vec3(-30), Vec3(30)}, 0, true));
  EXPECT_EQ(camera.GetCurrentState().CameraSize, camera.MinZoomLevel);
  RunAndWait(camera.FollowPath(Path({Vec3(0), {5, 0, 0}}), 1));
  EXPECT_LT(PixelsBetween({5, 0, 0}, kScreenCentre), 1);
  EXPECT_FALSE(camera.SequenceLocked);

  // The tour heads for 5 and the tween for -5, so the place where the camera rests tells which of
  // them won.
  const auto tour = stage.world.routines.Start(camera.FollowPath(Path({Vec3(0), {5, 0, 0}}), 1, 1));
  RunAndWait(camera.TweenTo({-5, 0, 0}, 0.5f));
  stage.Step(0.1, 20);
  EXPECT_LT(PixelsBetween({-5, 0, 0}, kScreenCentre), 1) << "the tour must stop for the tween";
  const auto skipped = stage.world.routines.Start(camera.FollowPath(Path({Vec3(0), {5, 0, 0}}), 1, 1));
  camera.SetPosition({-5, 0, 0}, false);
  stage.Step(0.1, 40);
  EXPECT_LT(PixelsBetween({-5, 0, 0}, kScreenCentre), 1) << "the tour must also stop for a skipped script";
  const auto zooming = stage.world.routines.Start(camera.TweenZoom(30, 1));
  camera.SetZoom(20);
  stage.Step(0.1, 20);
  EXPECT_EQ(camera.GetCurrentState().CameraSize, 20) << "SetZoom must stop the running zoom";

  camera.RestoreStateTween(before, 1);
  EXPECT_TRUE(camera.Locked());
  // Switching the camera off breaks the tween off halfway, and the lock must not outlast it.
  camera.Self().SetActive(false);
  stage.Step();
  EXPECT_FALSE(camera.Locked());
}

TEST_F(MuseumCameraTest, AStoppedShakeRestoresTheCamerasRotation) {
  const Vec3 up = camera.Self().Up();
  const auto shaking = stage.world.routines.Start(camera.Self().Get<CameraShake>()->Shake(5, 1));
  stage.Step(0.1, 2);
  EXPECT_NEAR(DegreesBetween(camera.Self().Up(), up), 5, 0.5);
  shaking.Stop();
  stage.Step();
  EXPECT_LT(glm::distance(camera.Self().Up(), up), 1e-4);
}

}  // namespace
