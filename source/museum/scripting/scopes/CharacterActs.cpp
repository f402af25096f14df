/*
 * Carries out what characters do in place: animations, turning and looking, skins, props and
 * glows. Each function takes the character and its other arguments from the script call, and the
 * small helpers at the top turn these into an animation name, a look target, a delay or a
 * component. When something isn't found, the helpers return an empty value and the caller then
 * does nothing, so the script goes on. Routines make the script wait for the action, while the
 * immediate variants apply the result at once.
 */
#include "museum/scripting/scopes/CharacterActs.h"

#include "engine/base/Utf8.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/scripting/ScriptContext.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum::CharacterActs {

using namespace Engine;
using namespace ScriptContext;
using namespace Zelbrook::Utils;

namespace {

constexpr float kSecondsToTurn = 0.3f, kDefaultLookSeconds = 6, kDefaultLookAtCameraSeconds = 3;
// Delays up to this length count as no delay at all.
constexpr float kMinDelay = 0.001f;

// Entries must be in lower case, because IsAnimationSkippable converts the name to lower case and
// then looks for an exact match.
constexpr std::array<std::string_view, 26> SkippableAnimationWhitelist{
    "armswhat",       "clap",   "dig",   "excited", "happysway",   "bend",
    "standingfidget", "sweep",  "talk1", "talk2",   "talk3",       "talk4",
    "talk5",          "talk6",  "talk7", "talk8",   "talkonphone", "think",
    "waterplants",    "wipe",   "dance", "default", "hop",         "requestattention",
    "rollover",       "stretch"};

CharacterId IdOf(const MethodCall& call) {
  return call.Get<CharacterId>("character");
}

// Returns the name of the animation that the call selects, or an empty string if the character doesn't have
// it.
std::string AnimationOf(const MethodCall& call) {
  const auto* character = RenoDatabase::CharacterDefinition(
      IdOf(call), call.DescribeForLog("attempting to play an animation on this character"));
  if (!character) return "";
  const auto animation = std::ranges::find(character->Animations, call.Get<int>("animation"),
                                           &CharacterAnimationDefinition::AnimationId);
  // An animation that is listed with a blank name is treated like a missing one, so callers need
  // only one check for an empty string.
  return animation == character->Animations.end() || Parsing::IsBlank(animation->Name) ? "" : animation->Name;
}

std::optional<Vec3> LookTargetOf(const MethodCall& call) {
  const std::string reason =
      fmt::format("calling {} on character ID {} to this object", call.EngineId, IdOf(call));
  // The waypoint counts only if the call has no "object" argument. If an object is named but can't
  // be found, there is no target, even if the call also has a waypoint.
  if (!call.Find<ObjectId>("object")) return FindWaypoint(call, "waypoint", reason);
  const ObjectDefinition* object = FindObject(call, "object", reason);
  return object ? std::optional<Vec3>(object->Position) : std::nullopt;
}

// Negative and tiny values become 0: 0.0005 gives 0, while 0.25 stays 0.25. A missing argument
// also gives 0.
Seconds DelayFrom(const MethodCall& call, std::string_view name) {
  const float seconds = call.Get(name, 0.f);
  return {seconds > kMinDelay ? seconds : 0};
}

CharacterInstance* FindCharacter(const MethodCall& call) {
  const auto id = call.Find<CharacterId>("character");
  return id ? Characters().GetCharacterVisuals(*id) : nullptr;
}

// The two warnings tell apart a character that isn't spawned and one that has no glow. In both
// cases the result is null.
CharacterGlowV2* GlowOf(const MethodCall& call) {
  const CharacterInstance* character = Characters().GetCharacterVisuals(IdOf(call));
  if (!character) {
    ReportWarning("Character ID {} not spawned in currently", IdOf(call));
  } else if (!character->Glow) {
    ReportWarning("Character {} does not have a glow component", character->Self().name);
  }
  return character ? character->Glow.Get() : nullptr;
}

}  // namespace

// An animation that delays the script for longer than MaxAnimationBlockTime is ended early.
Routine PlayCharacterAnimation(MethodCall call) {
  const std::string name = AnimationOf(call);
  if (name.empty()) co_return;
  // The animation runs as a coroutine of its own, so that this routine can stop waiting while the
  // animation is still playing.
  const auto playing = CoroutineDirector::StartCoroutine(
      Characters().PlayAnimation(IdOf(call), name, /*skipIfNotIdle=*/false));
  // A call with its own timeout passes 0 here in place of the general limit.
  co_await playing.AwaitFinish(
      call.ActionCall.HasTimeout ? 0 : MetagameSettings::Current().MaxAnimationBlockTime);
  // The character is looked up again, since it may have been removed during the wait. Only an
  // animation that is still running is reset; one that ended by itself is left alone.
  if (CharacterInstance* character = FindCharacter(call); character && playing.Running())
    character->Animation->ResetAnimator();
}

bool IsAnimationSkippable(const MethodCall& call) {
  const std::string name = ToLower(AnimationOf(call));
  // A call without a usable animation counts as skippable, which loses nothing, because
  // PlayCharacterAnimation would return at once.
  return name.empty() ||
         std::ranges::find(SkippableAnimationWhitelist, name) != SkippableAnimationWhitelist.end();
}

Routine TurnCharacterTowardsPlace(MethodCall call) {
  if (const auto target = LookTargetOf(call))
    co_await Characters().LookTowards(IdOf(call), *target, kSecondsToTurn, /*forgetPreviousLookTarget=*/true);
}

void TurnCharacterTowardsPlaceImmediately(const MethodCall& call) {
  if (const auto target = LookTargetOf(call))
    Characters().LookTowardsImmediate(IdOf(call), *target, /*forgetPreviousLookTarget=*/true);
}

Routine TurnCharacterToOtherCharacter(MethodCall call) {
  const float seconds = call.Get("duration", 0.f);
  // A duration of 0 means the same as a missing one, and both become 6 seconds. The turn itself
  // takes 0.3 seconds.
  co_await Characters().LookAtOtherCharacter(call.Get<CharacterId>("character_from"),
                                             call.Get<CharacterId>("character_to"),
                                             seconds != 0 ? seconds : kDefaultLookSeconds, kSecondsToTurn,
                                             /*force=*/true);
}

void LookAtCharacterImmediate(const MethodCall& call) {
  Characters().LookAtOtherCharacterInstant(call.Get<CharacterId>("character_from"),
                                           call.Get<CharacterId>("character_to"),
                                           /*force=*/true);
}

Routine TurnCharacterToCamera(MethodCall call) {
  SpaceNode& camera = CameraMovement().Cam->Self();
  // The camera's node is set as the look target for the length of the routine. The turn below must
  // not forget the previous target, as that is the one set here.
  Characters().LookAt(IdOf(call), &camera);
  co_await Characters().LookTowards(IdOf(call), camera.WorldPosition(),
                                    call.Get("duration", kDefaultLookAtCameraSeconds),
                                    /*forgetPreviousLookTarget=*/false);
  // Releases the camera as the look target. Without this step the character would keep it after
  // the routine ends.
  Characters().LookAt(IdOf(call), nullptr);
}

void SetSkinImmediate(const MethodCall& call) {
  Characters().SetSkin(IdOf(call), call.Get<std::string>("skin_engine_id"));
}

Routine GivePropToCharacter(MethodCall call) {
  // The animation isn't awaited, so it plays while the delays run. With a "delay_pre" of 0.5 and a
  // "delay_post" of 1, the prop appears half a second after the start and the script goes on after
  // 1.5 seconds, even if the animation is still playing.
  if (call.Find<int>("animation")) CoroutineDirector::StartCoroutine(PlayCharacterAnimation(call));
  co_await DelayFrom(call, "delay_pre");
  SpawnPropImmediate(call);
  co_await DelayFrom(call, "delay_post");
}

// GivePropToCharacter also uses this between its delays. Nothing is spawned if the call has no
// prop or the character isn't there.
void SpawnPropImmediate(const MethodCall& call) {
  const auto prop = call.Find<std::string>("prop");
  if (CharacterInstance* character = FindCharacter(call); character && prop)
    character->PropManager->SpawnProp(*prop);
}

void DespawnPropImmediate(const MethodCall& call) {
  if (CharacterInstance* character = FindCharacter(call)) character->PropManager->DespawnCurrentProp();
}

void EnableGlowImmediate(const MethodCall& call) {
  if (CharacterGlowV2* glow = GlowOf(call)) glow->SetEnabled(true);
}

// Makes the script wait until the glow has faded, whereas DisableGlowImmediate switches it off
// without a fade.
Routine DisableGlow(MethodCall call) {
  if (CharacterGlowV2* glow = GlowOf(call)) co_await glow->FadeOut(call.Get<float>("duration"));
}

void DisableGlowImmediate(const MethodCall& call) {
  if (CharacterGlowV2* glow = GlowOf(call)) glow->SetEnabled(false);
}

}  // namespace Vantorel::Museum::CharacterActs
