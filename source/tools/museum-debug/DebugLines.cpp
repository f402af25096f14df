/*
 * Rebuilds one mesh of coloured lines in each late frame from the current state of the museum. The
 * Draw methods turn data of the scene's components into world points and hand them to the Add
 * methods, which all end in AddLine(). That method appends to lines_, which OnLateFrame() resets
 * first and moves into mesh_ last, so drawing has to happen between these two steps. Without a
 * main camera the mesh becomes empty, because the line width depends on that camera.
 */
#include "tools/museum-debug/DebugLines.h"

#include "engine/scene/World.h"
#include "museum/world/Axes.h"
#include "museum/world/ambient/CarLane.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/characters/speech/SpeechBubbleCalloutPositioner.h"
#include "museum/world/rooms/RoomDefinition.h"

namespace Tools {

using namespace Engine;
using namespace Vantorel::Museum;

namespace {

constexpr float kThickness = 0.003f;  // as a fraction of the height of the visible area
constexpr Color kGreen{0, 1, 0, 1}, kOrange{1, 0.4f, 0, 1}, kRed{1, 0, 0, 1}, kYellow{1, 1, 0, 1}, kWhite;

template <class T>
std::vector<T*> FindAll() {
  std::vector<T*> found;
  World::Current().Root().GetAllInChildren(found);
  std::erase_if(found, [](const T* component) { return !component->IsActiveAndEnabled(); });
  return found;
}

// Lists the corners in order around the rectangle, as AddOutline() needs them. For low (0, 0, 0)
// and high (4, 0, 2) they are (0, 0, 0), (0, 0, 2), (4, 0, 2) and (4, 0, 0). The two mixed corners
// get y = 0, so the box has to lie at floor level.
std::array<Vec3, 4> FloorCorners(const Box& flat) {
  const auto& [low, high] = flat;
  return {low, {low.x, 0, high.z}, high, {high.x, 0, low.z}};
}

}  // namespace

void DebugLines::OnCreate() {
  auto& renderer = Self().Add<MeshRenderer>();
  // The renderer shares mesh_, so each SetShape() in OnLateFrame() changes what it draws.
  renderer.mesh = mesh_;
  const auto paint = std::make_shared<MeshMaterial>();
  paint->twoSided = true;
  // Without this, walls and other things nearer to the camera would hide the lines.
  paint->depth = Depth::Ignore;
  paint->queue = 2 * MeshMaterial::kTransparentQueue;
  renderer.SetMaterial(paint);
}

void DebugLines::OnLateFrame() {
  // AddLine() writes to submeshes[0], so this element must exist before the first line. The whole
  // shape is assigned anew because its old content was moved away in the previous frame.
  lines_ = {.submeshes = {{}}};  // one submesh, still without lines
  if (Camera::Main()) {
    for (const auto* movement : FindAll<SimpleCameraMovement>()) DrawCameraBounds(*movement);
    DrawCameraPathsOfRooms();
    DrawEyeHeightsOfCharacters();
    DrawCharacterPaths();
    DrawCarLanes();
    DrawOvalsOfSpeechBubbles();
  }
  mesh_->SetShape(std::move(lines_));
}

void DebugLines::DrawCameraBounds(const SimpleCameraMovement& movement) {
  AddOutline(FloorCorners(movement.ViewableGroundArea()), kRed);
  AddOutline(FloorCorners(movement.ViewableGroundArea(movement.SoftBounds)), kYellow);
  AddOutline(movement.GetCameraRectOnPlane(), kWhite);
  const bool isFollowingObject = movement.FollowMode() && movement.Following()->HasTarget();
  if (isFollowingObject) DrawDeadZoneAndTrackedPoint(movement);
}

void DebugLines::DrawDeadZoneAndTrackedPoint(const SimpleCameraMovement& movement) {
  // The zone is centred in the viewport, whose coordinates run from 0 to 1. A kDeadZone of 0.2,
  // for example, would reach from 0.4 to 0.6.
  constexpr float kLow = 0.5f - CameraFollow::kDeadZone / 2, kHigh = 0.5f + CameraFollow::kDeadZone / 2;
  std::vector<Vec3> deadZone;
  for (const Vec2 corner : {Vec2(kLow, kLow), {kLow, kHigh}, {kHigh, kHigh}, {kHigh, kLow}})
    deadZone.push_back(movement.Cam->ViewportToWorld({corner, 0}));
  AddOutline(deadZone, kYellow);
  const Vec3 trackedPoint = movement.Following()->TrackedPoint();
  AddLine(trackedPoint - kRight * 0.2f, trackedPoint + kRight * 0.2f, kRed);
  AddLine(trackedPoint - kForward * 0.2f, trackedPoint + kForward * 0.2f, kRed);
}

void DebugLines::DrawCameraPathsOfRooms() {
  for (const auto* room : FindAll<RoomDefinition>()) {
    if (!room->CameraPathContainer) continue;
    std::vector<Vec3> cameraPath;
    // Children are joined in their order under the container. Each must be a SpaceNode, since a
    // failed cast to a reference throws std::bad_cast.
    for (const Node* point : room->CameraPathContainer->Children())
      cameraPath.push_back(dynamic_cast<const SpaceNode&>(*point).WorldPosition());
    AddLines(cameraPath, kWhite);
  }
}

void DebugLines::DrawEyeHeightsOfCharacters() {
  constexpr float kEyeOffset = 0.05f, kLineLength = 0.3f;
  for (const auto* character : FindAll<CharacterInstance>()) {
    if (!character->DebugEyeHeight) continue;
    const SpaceNode& node = character->Self();
    const Vec3 betweenEyes = node.WorldPosition() + kUp * character->CharacterData.EyeHeight;
    for (const float offsetToRight : {-kEyeOffset, kEyeOffset}) {
      const Vec3 eye = betweenEyes + node.WorldRotation() * kRight * offsetToRight;
      AddLine(eye, eye + node.Forward() * kLineLength, kGreen);
    }
  }
}

void DebugLines::DrawCharacterPaths() {
  for (const CharacterLocomotion* walker : CharacterLocomotion::Running()) {
    const bool isWalking = !walker->Idle();
    if (!isWalking) continue;
    // The path is computed afresh from where the walker stands now, so the part already walked
    // isn't drawn.
    const auto path = Path::GetNavmeshPath(walker->Self().WorldPosition(), walker->CurrentDestination, false);
    if (path) AddLines(path->Waypoints(), kWhite);
  }
}

void DebugLines::DrawCarLanes() {
  for (const CarLane* lane : FindAll<CarLane>())
    AddLine(lane->Self().WorldPosition(), lane->DestinationPosition, kOrange);
}

void DebugLines::DrawOvalsOfSpeechBubbles() {
  constexpr int kSteps = 64;
  for (const auto* positioner : FindAll<SpeechBubbleCalloutPositioner>()) {
    std::vector<Vec3> oval;
    for (int i = 0; i < kSteps; ++i) {
      // The samples run from 0 to 63/64, and AddOutline() closes the gap between the last and the
      // first.
      const Vec2 pixels = positioner->BubbleMove->ToScreen().Apply(positioner->GetPos(i / float{kSteps}));
      oval.push_back(Camera::Main()->ScreenToWorld({pixels, 0}));
    }
    AddOutline(oval, kGreen);
  }
}

void DebugLines::AddLines(std::span<const Vec3> points, const Color& color) {
  // Starting at 1 makes n points give n - 1 lines, and an empty list or a single point give none.
  for (size_t i = 1; i < points.size(); ++i) AddLine(points[i - 1], points[i], color);
}

// Needs at least one corner, because front() and back() are undefined for an empty span.
void DebugLines::AddOutline(std::span<const Vec3> corners, const Color& color) {
  AddLines(corners, color);
  AddLine(corners.back(), corners.front(), color);
}

// Adds a thin quad that faces the camera.
void DebugLines::AddLine(Vec3 start, Vec3 end, const Color& color) {
  // The cross product is perpendicular to both the line and the view axis, so the camera sees the
  // full width of the quad. Scaling by the camera's size keeps the width on screen the same at
  // each zoom: at size 5, aside is 0.015 long and the quad 0.03 wide.
  const Vec3 aside = DirectionOf(glm::cross(end - start, kViewAxis)) * kThickness * Camera::Main()->size;
  const auto first = static_cast<uint32_t>(lines_.positions.size());
  for (const Vec3 corner : {start - aside, start + aside, end + aside, end - aside}) {
    lines_.positions.push_back(corner);
    lines_.colors.push_back(color);
  }
  // Two triangles share the diagonal from corner 0 to corner 2. With 8 positions stored before
  // this line, first is 8 and the indices are 8, 9, 10, 10, 11, 8.
  for (const uint32_t corner : {0, 1, 2, 2, 3, 0}) lines_.submeshes[0].push_back(first + corner);
}

}  // namespace Tools
