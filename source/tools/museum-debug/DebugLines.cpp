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

constexpr float kThickness = 0.003f;  // as a fraction of the camera's size
constexpr Color kGreen{0, 1, 0, 1}, kOrange{1, 0.4f, 0, 1}, kRed{1, 0, 0, 1}, kYellow{1, 1, 0, 1}, kWhite;

template <class T>
std::vector<T*> FindAll() {
  std::vector<T*> found;
  World::Current().Root().GetAllInChildren(found);
  std::erase_if(found, [](const T* component) { return !component->IsActiveAndEnabled(); });
  return found;
}

std::array<Vec3, 4> FloorCorners(const Box& flat) {
  const auto& [low, high] = flat;
  return {low, {low.x, 0, high.z}, high, {high.x, 0, low.z}};
}

}  // namespace

void DebugLines::OnCreate() {
  auto& renderer = Self().Add<MeshRenderer>();
  renderer.mesh = mesh_;
  const auto paint = std::make_shared<MeshMaterial>();
  paint->twoSided = true;
  paint->depth = Depth::Ignore;
  paint->queue = 2 * MeshMaterial::kTransparentQueue;
  renderer.SetMaterial(paint);
}

void DebugLines::OnLateFrame() {
  lines_ = {.submeshes = {{}}};
  if (Camera::Main()) {
    for (const auto* movement : FindAll<SimpleCameraMovement>()) DrawCameraBounds(*movement);
    DrawCameraPathsOfRooms();
    DrawCharacterPathsAndEyes();
    DrawCarLanes();
    DrawSpeechBubblePaths();
  }
  mesh_->SetShape(std::move(lines_));
}

void DebugLines::DrawCameraBounds(const SimpleCameraMovement& movement) {
  AddLines(FloorCorners(movement.ViewableGroundArea()), kRed, true);
  AddLines(FloorCorners(movement.ViewableGroundArea(movement.SoftBounds)), kYellow, true);
  AddLines(movement.GetCameraRectOnPlane(), kWhite, true);

  if (!movement.FollowMode() || !movement.Following()->HasTarget()) return;
  constexpr float kLow = 0.5f - CameraFollow::kDeadZone / 2, kHigh = 0.5f + CameraFollow::kDeadZone / 2;
  std::vector<Vec3> deadZone;
  for (const Vec2 corner : {Vec2(kLow, kLow), {kLow, kHigh}, {kHigh, kHigh}, {kHigh, kLow}})
    deadZone.push_back(movement.Cam->ViewportToWorld({corner, 0}));
  AddLines(deadZone, kYellow, true);
  const Vec3 aim = movement.Following()->LookAtPoint();
  AddLine(aim - kRight * 0.2f, aim + kRight * 0.2f, kRed);
  AddLine(aim - kForward * 0.2f, aim + kForward * 0.2f, kRed);
}

void DebugLines::DrawCameraPathsOfRooms() {
  for (const auto* room : FindAll<RoomDefinition>()) {
    if (!room->CameraPathContainer) continue;
    std::vector<Vec3> tour;
    for (const Node* point : room->CameraPathContainer->Children())
      tour.push_back(dynamic_cast<const SpaceNode&>(*point).WorldPosition());
    AddLines(tour, kWhite, false);
  }
}

void DebugLines::DrawCharacterPathsAndEyes() {
  constexpr float kEyeOffset = 0.05f, kLength = 0.3f;
  for (const auto* character : FindAll<CharacterInstance>()) {
    if (!character->DebugEyeHeight) continue;
    const SpaceNode& node = character->Self();
    const Vec3 eyes = node.WorldPosition() + kUp * character->CharacterData.EyeHeight;
    for (const float side : {-kEyeOffset, kEyeOffset}) {
      const Vec3 eye = eyes + node.WorldRotation() * kRight * side;
      AddLine(eye, eye + node.Forward() * kLength, kGreen);
    }
  }
  const auto& activeCharacters = CharacterLocomotion::Running();
  for (const CharacterLocomotion* walker : activeCharacters) {
    const bool isWalking = !walker->Idle();
    if (!isWalking) continue;
    const auto path = Path::GetNavmeshPath(walker->Self().WorldPosition(), walker->CurrentDestination, false);
    constexpr bool kIsClosed = false;
    if (path) AddLines(path->Waypoints(), kWhite, kIsClosed);
  }
}

void DebugLines::DrawCarLanes() {
  for (const CarLane* lane : FindAll<CarLane>())
    AddLine(lane->Self().WorldPosition(), lane->DestinationPosition, kOrange);
}

void DebugLines::DrawSpeechBubblePaths() {
  constexpr int kSteps = 64;
  for (const auto* positioner : FindAll<SpeechBubbleCalloutPositioner>()) {
    std::vector<Vec3> oval;
    for (int i = 0; i < kSteps; ++i) {
      const Vec2 pixels = positioner->BubbleMove->ToScreen().Apply(positioner->GetPos(i / float{kSteps}));
      oval.push_back(Camera::Main()->ScreenToWorld({pixels, 0}));
    }
    AddLines(oval, kGreen, true);
  }
}

void DebugLines::AddLines(std::span<const Vec3> corners, const Color& color, bool isClosed) {
  for (size_t i = 1; i < corners.size(); ++i) AddLine(corners[i - 1], corners[i], color);
  if (isClosed) AddLine(corners.back(), corners.front(), color);
}

// Adds a thin quad that faces the camera.
void DebugLines::AddLine(Vec3 start, Vec3 end, const Color& color) {
  const Vec3 aside = DirectionOf(glm::cross(end - start, kViewAxis)) * kThickness * Camera::Main()->size;
  const auto first = static_cast<uint32_t>(lines_.positions.size());
  for (const Vec3 corner : {start - aside, start + aside, end + aside, end - aside}) {
    lines_.positions.push_back(corner);
    lines_.colors.push_back(color);
  }
  for (const uint32_t corner : {0, 1, 2, 2, 3, 0}) lines_.submeshes[0].push_back(first + corner);
}

}  // namespace Tools
