/*
 * Turns the player's input, a followed object or calls from other code into a target state, and
 * eases the real camera towards it. OnFrame chooses where the target comes from and then moves the
 * camera with SmoothDamp, whose speeds are kept in velocity_ between frames. OnLateFrame corrects
 * the result against the bounds, so it has to come after that movement. OnCreate must run first,
 * because it sets Cam and controls_.
 */
#include "museum/world/camera/SimpleCameraMovement.h"

#include "engine/base/Smoothing.h"
#include "engine/input/RightMouseButton.h"
#include "engine/scene/Shared.h"
#include "engine/scene/World.h"
#include "museum/data/save/SaveSections.h"
#include "museum/world/Axes.h"
#include "ui/PlayerActivityStack.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Vtui::PlayerActivity;
using Zelbrook::Vtui::PlayerActivityStack;

namespace {

constexpr float kCameraHeight = 50;
constexpr float kTallScreenAspect = 2;
constexpr float kEditorMaxSize = 35, kEditorBoundsScale = 5;
// If the view reaches into the border along the edge of the allowed area (SoftBounds), the camera moves this
// fraction of the way back in each frame.
constexpr float kSoftBorderFraction = 0.1f;

// Slides a point along the view direction until it has the given height. This works because the y
// part of kViewAxis is -1. With the axis (1, -1, 1), the ground point (10, 0, 10) and the height
// 50 give (-40, 50, -40).
Vec3 AlongViewToHeight(Vec3 point, float height) {
  return point + kViewAxis * (point.y - height);
}

std::vector<Touch> FingersDown(const Input& input) {
  std::vector<Touch> touches;
  for (const Pointer& pointer : input.Pointers()) {
    if (pointer.isDown) touches.push_back({pointer.id, pointer.position});
  }
  return touches;
}

// Returns whether a window or another feature that handles the back key is open. The player then can't move
// the camera.
bool IsWindowOpen() {
  return PlayerActivityStack::Current().BackKeyHandler() != nullptr;
}

}  // namespace

void SimpleCameraMovement::OnCreate() {
  Cam = Self().Get<Camera>();
  if (!Cam) Cam = Self().Add<Camera>();
  controls_.emplace(*Cam);
  // The target starts as the present state, so the first frame doesn't move the camera.
  targetState_ = {Cam->size, Self().WorldPosition()};
  SaveSections::Current().CameraPosition.Subscribe(*this, [this](Vec3 point) { SetPosition(point, false); });
}

void SimpleCameraMovement::OnEnable() {
  if (EnableCustomSortAxis) presetSortAxis_ = std::exchange(Cam->sortAxis, CustomSortAxis);
}

void SimpleCameraMovement::OnDisable() {
  if (EnableCustomSortAxis && Cam) Cam->sortAxis = presetSortAxis_;
  controls_->EndGesture();
}

void SimpleCameraMovement::SetPosition(Vec3 pointToLookAt, bool instant) {
  ++latestMoveId_;
  targetState_.CameraPosition = PositionToCameraTarget(pointToLookAt);
  if (instant) Self().SetWorldPosition(targetState_.CameraPosition);
}

void SimpleCameraMovement::Cut() {
  constexpr float kRemainingZoom = 1.06f;
  velocity_ = {};
  // With a target size of 20, the size starts at 21.2, and OnFrame then shrinks it to 20.
  Cam->size = kRemainingZoom * targetState_.CameraSize;
  Self().SetWorldPosition(targetState_.CameraPosition);
}

void SimpleCameraMovement::Follow(SpaceNode& followTransform, Vec3 offset) {
  follow_.emplace(followTransform, offset);
  controls_->EndGesture();
}

void SimpleCameraMovement::StopFollowing() {
  follow_.reset();
  // Only the position loses its speed. A zoom in progress continues.
  velocity_.CameraPosition = Vec3(0);
}

Vec3 SimpleCameraMovement::PositionToCameraTarget(Vec3 pointToLookAt) {
  return AlongViewToHeight(pointToLookAt, kCameraHeight);
}

std::array<Vec3, 4> SimpleCameraMovement::GetCameraRectOnPlane() const {
  const auto groundAt = [this](float x, float y) {
    return AlongViewToHeight(Cam->ViewportToWorld({x, y, 0}), 0);
  };
  return {groundAt(0, 0), groundAt(0, 1), groundAt(1, 1), groundAt(1, 0)};
}

ZoomLimits SimpleCameraMovement::GetZoomLimits() const {
  return {MaxZoomLevel, EditorMode ? kEditorMaxSize : MinZoomLevel};
}

float SimpleCameraMovement::GetZoom(float levelFromFarToClose) const {
  // A screen 2.5 times as high as wide adds 0.5 * TallAspectRelief. This is added after the clamp,
  // so level 0 can exceed the farthest limit.
  const float extraSize = std::max(1 / Cam->Aspect() - kTallScreenAspect, 0.f) * TallAspectRelief;
  return Mix(GetZoomLimits().farthest, GetZoomLimits().closest, std::clamp(levelFromFarToClose, 0.f, 1.f)) +
         extraSize;
}

bool SimpleCameraMovement::IsControlledByGame() const {
  const PlayerActivityStack& activities = PlayerActivityStack::Current();
  const bool isStoryPlaying = activities.Contains(PlayerActivity::Story),
             isChoosingFurniture = activities.Contains(PlayerActivity::Choice);
  return Locked() || SequenceLocked || ExternallyLocked || isStoryPlaying || isChoosingFurniture;
}

void SimpleCameraMovement::OnFrame() {
  const auto seconds = static_cast<float>(GameClock().delta);
  const bool isControlledByGame = IsControlledByGame();
  const bool isFollowingObject = follow_ && follow_->HasTarget();
  // A followed object takes precedence over all input, even the wheel. Once HasTarget is false,
  // input can be read again although follow_ is still set.
  if (isFollowingObject) {
    KeepFollowedObjectInView(seconds);
  } else if (!isControlledByGame && !IsWindowOpen()) {
    ReadInput();
  } else {
    controls_->EndGesture();
  }
  MoveSmoothlyToTarget(isControlledByGame, seconds);
}

void SimpleCameraMovement::KeepFollowedObjectInView(float frameSeconds) {
  if (const auto pointToLookAt = follow_->Step(*Cam, frameSeconds))
    targetState_.CameraPosition = PositionToCameraTarget(*pointToLookAt);
}

void SimpleCameraMovement::MoveSmoothlyToTarget(bool isControlledByGame, float frameSeconds) {
  // Following alone doesn't count as control by the game, so it uses the shorter time unless a
  // lock or an activity applies too.
  const float secondsToReachTarget = isControlledByGame ? FollowSmoothTime : FreeLookSmoothTime;
  Cam->size = SmoothDamp(Cam->size, targetState_.CameraSize, velocity_.CameraSize, secondsToReachTarget,
                         frameSeconds);
  Self().SetWorldPosition(SmoothDamp(Self().WorldPosition(), targetState_.CameraPosition,
                                     velocity_.CameraPosition, secondsToReachTarget, frameSeconds));
}

void SimpleCameraMovement::ReadInput() {
  const auto& input = World::Current().Get<Input>();
  // Touch controls don't disable the wheel, because a computer may have both.
  CameraControls::ReadWheel(input.WheelSteps(), MouseZoomSensitivity, GetZoomLimits(), targetState_);
  if (EnableMobileControls) {
    const auto touches =
        EmulateTouches ? MultitouchEmulator::Touches(input, Cam->PixelRect().Size()) : FingersDown(input);
    return controls_->ReadTouches(touches, GetZoomLimits(), targetState_);
  }
  const Pointer& mouse = input.Primary();
  const bool isLeftButtonDown = mouse.isDown;
  const bool isDragButtonDown = EditorMode ? Shared<RightMouseButton>().isDown : isLeftButtonDown;
  controls_->ReadMouse(mouse.position, isDragButtonDown, targetState_);
}

void SimpleCameraMovement::OnLateFrame() {
  const Vec3 offset = OffsetIntoBounds(0);
  Self().SetWorldPosition(Self().WorldPosition() + offset);
  // The hard correction also goes into the target, or the camera would be pulled outwards again in
  // the next frame. If one corner reaches 4 units into the soft border, another 0.4 is added.
  // During a mouse drag the target stays as the mouse set it.
  if (!controls_->IsDraggingMouse())
    targetState_.CameraPosition += offset + kSoftBorderFraction * OffsetIntoBounds(SoftBounds);
}

Box SimpleCameraMovement::ViewableGroundArea(float excludedBorderWidth) const {
  // A BoundsSize of 100 and a border of 10 give 100 / 2 - 10 = 40, so the area reaches 40 units to
  // each side of the centre, or 240 in EditorMode. The y of these Vec2 values is z in the world.
  const Vec2 half = BoundsSize / 2.f * (EditorMode ? kEditorBoundsScale : 1) - excludedBorderWidth;
  const Vec2 low = BoundsCenter - half, high = BoundsCenter + half;
  return {{low.x, 0, low.y}, {high.x, 0, high.y}};
}

Vec3 SimpleCameraMovement::OffsetIntoBounds(float border) const {
  const Box bounds = ViewableGroundArea(border);
  Vec3 offset{0};
  // On each axis, a corner is outside on one side at most. With edges at -50 and 50, a corner at
  // -53 yields 3, and a corner at 57 yields -7.
  for (const Vec3 corner : GetCameraRectOnPlane())
    offset += Horizontal(glm::max(bounds.min - corner, 0.f) + glm::min(bounds.max - corner, 0.f));
  return offset;
}

}  // namespace Vantorel::Museum
