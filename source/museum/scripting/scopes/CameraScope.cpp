/*
 * Moves, zooms and shakes the camera for scripts. Methods() lists each script method with its
 * routine, its immediate function or both, and CameraScope() wraps the list in a scope. Most
 * routines find a target first, then end any following and start a movement on the shared
 * CameraMovement(), which PlayMovement waits for. The immediate functions set position and zoom
 * directly instead of animating them. Because the camera is shared state, a movement has to stop
 * the following of a character before it begins.
 */
#include "museum/scripting/ScriptContext.h"
#include "museum/scripting/scopes/Scopes.h"
#include "museum/world/camera/CameraShake.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "utils/CameraExtensions.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using namespace ScriptContext;

// Methods() repeats these defaults as text, such as "1", "0.5" and "7", for the authors of
// scripts. A change here needs the same change there.
constexpr float kMoveSeconds = 1, kShakeSeconds = 0.5f, kShowcaseSeconds = 7;
constexpr float kClosestZoomLevel = 1;
// The immediate variant uses its own, wider padding and doesn't read the "padding" argument.
constexpr float kPadding = 0.5f, kImmediatePadding = 2;
constexpr double kMaxSecondsToWaitForWalk = 10;
// Characters are treated as 2 units tall, so that the camera frames the whole figure and not just
// the feet.
constexpr Vec3 kFeetToHead{0, 2, 0};

float Duration(const MethodCall& call) {
  return call.Get("duration", kMoveSeconds);
}

// Used by movements that choose their own target. If the camera still followed a character, the
// following would compete with the new movement.
SimpleCameraMovement& StopFollowingAndGetCamera() {
  CameraMovement().StopFollowing();
  return CameraMovement();
}

// Centres the camera on the box and then picks the orthographic size that fits the box into the
// view of the current camera.
void MoveToShow(const Box& box) {
  StopFollowingAndGetCamera().SetPosition(box.Centre(), false);
  CameraMovement().SetZoom(
      Zelbrook::Utils::CameraExtensions::BoundsToOrthographicSize(*CameraMovement().Cam, box));
}

// Plays a camera movement. If it takes 0 seconds, the camera jumps to its target at once.
Routine PlayMovement(Routine tween, float seconds) {
  // The tween is awaited even when it takes 0 seconds. The cut comes afterwards because only then
  // has the camera been given its final target.
  co_await std::move(tween);
  if (seconds == 0) CameraMovement().Cut();
}

// Serves the pan methods for characters, objects and waypoints alike, since FindCameraTarget works
// out the point from the arguments of the call. The target is found before the following ends.
Routine PanTo(MethodCall call) {
  const Vec3 point = FindCameraTarget(call, "calling PanTo");
  co_await PlayMovement(StopFollowingAndGetCamera().TweenTo(point, Duration(call)), Duration(call));
}

void PanToImmediate(const MethodCall& call) {
  const Vec3 point = FindCameraTarget(call, "calling PanToImmediate");
  StopFollowingAndGetCamera().SetPosition(point, false);
}

Routine ZoomOn(MethodCall call) {
  const Vec3 point = FindCameraTarget(call, "calling ZoomOn");
  // The duration is read once, as both the tween and the check for a cut in PlayMovement need the
  // same value.
  const float seconds = Duration(call);
  co_await PlayMovement(
      StopFollowingAndGetCamera().TweenZoomTo(point, call.Get("amount", kClosestZoomLevel), seconds),
      seconds);
}

// Shares the search for the target and the end of the following with PanToImmediate, then sets the
// zoom. An "amount" of 1, the default, is fully zoomed in and 0 is fully zoomed out.
void ZoomOnImmediate(const MethodCall& call) {
  PanToImmediate(call);
  CameraMovement().SetZoomLevel(call.Get("amount", kClosestZoomLevel));
}

// Returns the place where the character will stand. If the character is still walking, the rest of the walk
// is skipped.
Vec3 FinalPosition(CharacterId id, CharacterInstance& character) {
  // An idle character already stands at its final place. For a walking one, the current position
  // would be out of date as soon as the camera arrived, so its destination is used.
  if (Characters().IsCharacterIdle(id)) return Characters().GetPosition(id);
  character.Locomotion->SkipWalk();
  ReportInformation("Camera Focus: Using Current Destination for Character {}", character.Self().name);
  return character.Locomotion->CurrentDestination;
}

// Moves the camera so that it shows all characters in the arguments "character1" to "character6" of the
// script's call.
Routine PanToCharacters(MethodCall scriptCall) {
  // One deadline is shared by all characters and not restarted for each. If the first walks for 8
  // more seconds, at most 2 seconds remain for the others. Once 10 seconds have passed, the
  // remaining characters are no longer waited for.
  const double deadline = GameClock().now + kMaxSecondsToWaitForWalk;
  const std::vector<CharacterId> charactersToShow = scriptCall.GetCharacterArguments();
  std::vector<Vec3> pointsToShow;
  for (const CharacterId id : charactersToShow) {
    const Ref<CharacterInstance> character = Characters().GetCharacterVisuals(id);
    // Both conditions are evaluated again whenever Until checks them. A character that disappears
    // during the wait counts as finished, so the script doesn't wait for it until the deadline.
    const auto hasStoppedWalking = [&] { return !character || Characters().IsCharacterIdle(id); };
    const auto isOverdue = [&] { return !GameClock().IsInFuture(deadline); };
    co_await Until([&] { return hasStoppedWalking() || isOverdue(); });
    // This check has to follow the wait, because the character may have disappeared in the
    // meantime. Such characters are left out and the others are still shown.
    if (!character) continue;
    const Vec3 feet = FinalPosition(id, *character);
    // Each character adds two points. Feet at (3, 0, 5) give (3, 0, 5) and (3, 2, 5).
    pointsToShow.insert(pointsToShow.end(), {feet, feet + kFeetToHead});
  }
  // With nobody to show, the camera stays as it is and goes on following whatever it follows.
  if (pointsToShow.empty()) co_return;
  const float seconds = Duration(scriptCall), padding = scriptCall.Get("padding", kPadding);
  co_await PlayMovement(StopFollowingAndGetCamera().TweenToEncapsulatePoints(
                            pointsToShow, padding, seconds, /*respectCameraZoomExtents=*/false),
                        seconds);
}

// Doesn't wait for walking characters or skip their walk: the box is built from the positions at
// the moment of the call.
void PanToCharactersImmediate(const MethodCall& call) {
  std::optional<Box> box;
  for (const CharacterId id : call.GetCharacterArguments()) {
    if (!Characters().GetCharacterVisuals(id)) continue;
    const Vec3 feet = Characters().GetPosition(id);
    const Box figure{feet, feet + kFeetToHead};
    // The box starts as the first figure, not as an empty box at the origin, which would pull the
    // origin into view. For the first character, value_or returns the figure itself, and including
    // it again changes nothing.
    box = box.value_or(figure).Including(figure);
  }
  // The padding moves both corners outwards, so it widens the view but keeps the centre. A single
  // character with its feet at (0, 0, 0) gives a box from (-2, -2, -2) to (2, 4, 2), centred at
  // height 1. Without any visible character there is no box, and the camera stays put.
  if (box) MoveToShow({box->min - kImmediatePadding, box->max + kImmediatePadding});
}

// The result can be null, so callers must check it before they use the room.
RoomDefinition* RoomOf(const MethodCall& call) {
  return Executor().BuildingManager->GetRoomById(call.Get<std::string>("room"));
}

// Fits the whole room into the view, which sets both position and zoom. If the room isn't found,
// the camera keeps its position and goes on following.
Routine ZoomOnRoom(MethodCall call) {
  if (RoomDefinition* room = RoomOf(call))
    co_await StopFollowingAndGetCamera().TweenToEncapsulateBounds(room->CalculateBounds(), Duration(call),
                                                                  false);
}

void ZoomOnRoomImmediate(const MethodCall& call) {
  if (RoomDefinition* room = RoomOf(call)) MoveToShow(room->CalculateBounds());
}

// Changes only the zoom. It doesn't end the following, so the camera can return to its standard
// zoom while it stays with a character.
Routine ResetZoom(MethodCall call) {
  co_await CameraMovement().TweenZoom(CameraMovement().StandardZoomLevel, Duration(call));
}
void ResetZoomImmediate(const MethodCall&) {
  CameraMovement().SetZoom(CameraMovement().StandardZoomLevel);
}

void FollowCharacterImmediate(const MethodCall& call) {
  CharacterInstance* character = Characters().GetCharacterVisuals(call.Get<CharacterId>("character"));
  // If the character isn't there, the function returns before it touches the camera, so an earlier
  // target stays in place.
  if (!character) return;
  CameraMovement().Follow(character->Self(), CameraFocusOffset(*character));
  // This method calls its zoom argument "zoom", while the ZoomOn methods call it "amount".
  CameraMovement().SetZoomLevel(call.Get("zoom", kClosestZoomLevel));
}

Routine StopFollowing(MethodCall call) {
  CameraMovement().StopFollowing();
  // ResetZoom gets the same call and looks for "duration" in it. The description of this method
  // offers no such argument, so the zoom normally takes the default of 1 second.
  if (call.Get("resetZoom", false)) co_await ResetZoom(call);
}

void StopFollowingImmediate(const MethodCall&) {
  CameraMovement().StopFollowing();
}

// Needs a CameraShake among the children of the camera's node; without one the script goes on at
// once. Unlike the movements, a shake leaves any following in place.
Routine Shake(MethodCall call) {
  if (auto* shaker = CameraMovement().Self().GetInChildren<CameraShake>())
    co_await shaker->Shake(call.Get("intensity", 1.f), call.Get("duration", kShakeSeconds));
}

Routine FollowRoomPath(MethodCall call) {
  // The room is looked up only if the call names one. A room without a container for its path ends
  // the routine here, before the container is read.
  const RoomDefinition* room = call.Find<std::string>("room") ? RoomOf(call) : nullptr;
  if (!room || !room->CameraPathContainer) co_return;
  std::vector<Vec3> points;
  // The order of the container's children is the order in which the camera visits the points.
  for (Node* point : room->CameraPathContainer->Children())
    points.push_back(point->As<SpaceNode>().WorldPosition());
  // A container without children gives no path, so the camera isn't moved.
  if (points.empty()) co_return;
  co_await CameraMovement().FollowPath(Path(points), call.Get("duration", kShowcaseSeconds), kMoveSeconds);
}

// Arguments that several methods share are built once here and copied into the entries, which
// keeps their ids and defaults the same throughout.
std::vector<MethodDescriptor> Methods() {
  const auto character = ArgumentNamedLikeType("Character", "The character to focus on");
  const auto object = ArgumentNamedLikeType("Object", "The object to focus on");
  const auto waypoint = ArgumentNamedLikeType("Waypoint", "The waypoint to focus on");
  const auto panDuration = Optional("duration", "Duration", "float", "1",
                                    "The duration of the pan transition (defaults to 1 second)");
  const auto zoomDuration = Optional("duration", "Duration", "float", "1",
                                     "The duration of the zoom transition (defaults to 1 second)");
  // The id is a parameter because the functions read the zoom level under different names. The
  // allowed range is 0 to 1.
  const auto zoomLevel = [](const char* id, const char* description = "The zoom level") {
    return Optional(id, "Zoom Level", "float", "1", description).WithRange(0, 1);
  };
  std::vector several = OptionalCharacterArguments("A character to focus on");
  // At least one character is required. The front element is the first character, as the duration
  // and the padding are appended at the end.
  several.front().Optional = false;
  several.push_back(panDuration);
  several.push_back(Optional("padding", "Padding", "float", "0.5",
                             "The border padding that the camera should have on the characters, in world "
                             "grid units. Defaults to 0.5 units."));

  // Several methods share one function and differ only in the arguments they offer: the three pans
  // use PanTo and the three zooms use ZoomOn. The ids of the arguments must match the names that
  // the functions read, because a mismatch would silently give the default value.
  return {
      {.Name = "Pan to character",
       .MethodId = "PanToCharacter",
       .Description = "Pans the camera to the specified character",
       .Function = PanTo,
       .ImmediateFunction = PanToImmediate,
       .Arguments = {character, panDuration},
       .AllowSkipThrough = Always},
      {.Name = "Focus on multiple characters",
       .MethodId = "PanToCharacters",
       .Description = "Pans the camera to the specified characters",
       .Function = PanToCharacters,
       .ImmediateFunction = PanToCharactersImmediate,
       .Arguments = several,
       .AllowSkipThrough = Always},
      {.Name = "Pan to object",
       .MethodId = "PanToObject",
       .Description = "Pans the camera to the specified object",
       .Function = PanTo,
       .ImmediateFunction = PanToImmediate,
       .Arguments = {object, panDuration},
       .AllowSkipThrough = Always},
      {.Name = "Pan to waypoint",
       .MethodId = "PanToWaypoint",
       .Description = "Pans the camera to the specified waypoint",
       .Function = PanTo,
       .ImmediateFunction = PanToImmediate,
       .Arguments = {waypoint, panDuration},
       .AllowSkipThrough = Always},
      {.Name = "Pan to room",
       .MethodId = "PanToRoom",
       .Description = "Pans the camera to the specified room and sets the zoom level to encompass it",
       .Function = ZoomOnRoom,
       .ImmediateFunction = ZoomOnRoomImmediate,
       .Arguments = {Required("room", "Room ID", "string", "The room ID to focus on"), panDuration},
       .AllowSkipThrough = Always},
      {.Name = "Zoom on character",
       .MethodId = "ZoomOnCharacter",
       .Description = "Zooms the camera on the specified character",
       .Function = ZoomOn,
       .ImmediateFunction = ZoomOnImmediate,
       .Arguments = {character,
                     zoomLevel("amount",
                               "The zoom level (1 = fully zoomed in, 0 = fully zoomed out. Default 1)"),
                     zoomDuration},
       .AllowSkipThrough = Always},
      {.Name = "Zoom on object",
       .MethodId = "ZoomOnObject",
       .Description = "Zooms the camera on the specified object",
       .Function = ZoomOn,
       .ImmediateFunction = ZoomOnImmediate,
       .Arguments = {object, zoomLevel("amount"), zoomDuration},
       .AllowSkipThrough = Always},
      {.Name = "Zoom on waypoint",
       .MethodId = "ZoomOnWaypoint",
       .Description = "Zooms the camera on the specified waypoint",
       .Function = ZoomOn,
       .ImmediateFunction = ZoomOnImmediate,
       .Arguments = {waypoint, zoomLevel("amount"), zoomDuration},
       .AllowSkipThrough = Always},
      {.Name = "Reset zoom",
       .MethodId = "ResetZoom",
       .Description = "Resets the zoom to a comfortable level",
       .Function = ResetZoom,
       .ImmediateFunction = ResetZoomImmediate,
       .Arguments = {zoomDuration},
       .AllowSkipThrough = Always},
      {.Name = "Follow character",
       .MethodId = "FollowCharacter",
       .Description = "Makes the camera follow the specified character until it's told to stop",
       .ImmediateFunction = FollowCharacterImmediate,
       .Arguments = {ArgumentNamedLikeType("Character", "The character to follow"), zoomLevel("zoom")},
       .AllowSkipThrough = Always},
      {.Name = "Stop following",
       .MethodId = "StopFollowing",
       .Description = "Makes the camera stop following whatever it's currently following",
       .Function = StopFollowing,
       .ImmediateFunction = StopFollowingImmediate,
       .Arguments = {Required("resetZoom", "Reset Zoom", "boolean",
                              "Reset the zoom to a comfortable level when the camera stops following")
                         .WithDefault("0")},
       .AllowSkipThrough = Always},
      {.Name = "Shake",
       .MethodId = "Shake",
       .Description =
           "Shakes the camera, used in response to emphasise events like door slamming, object falling etc.",
       .Function = Shake,
       .Arguments = {Optional("duration", "Duration", "float", "0.5",
                              "The number of seconds to shake the camera for, default = 0.5 seconds"),
                     Optional("intensity", "Intensity", "float", "1.0",
                              "The intensity of the shake. Default = 1.0")},
       .Effect = MethodEffect::Nothing,
       .Seconds = 1,
       .AllowSkipThrough = Always},
      {.Name = "Showcase Room",
       .MethodId = "ShowcaseRoom",
       .Description = "Makes the camera follow the built-in room showcasing path",
       .Function = FollowRoomPath,
       .Arguments = {
           Required("room", "Room ID", "Room", "The ID of the room to unlock"),
           Optional("duration", "Duration", "float", "7",
                    "The number of seconds that the camera will take to follow the path, default 7")}}};
}

}  // namespace

const ScriptableMethodScope& CameraScope() {
  // The scope is built on the first call and then kept, so the returned reference stays valid for
  // the rest of the program.
  static const ScriptableMethodScope scope{"Camera", "Contains methods that control the camera", Methods(),
                                           MethodEffect::MovesCamera};
  return scope;
}

}  // namespace Vantorel::Museum
