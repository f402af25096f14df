/*
 * Builds the table of script methods that act on characters and hands it out as one scope. Each
 * entry joins an id, texts and a list of arguments to the code that carries it out: a Function
 * that plays, an ImmediateFunction that acts at once, or both. Argument descriptors needed by
 * several entries are built first and copied into each list, so their key, type and default agree
 * wherever they occur. CharacterScope() builds the table on its first call and returns the same
 * object from then on.
 */
#include "museum/scripting/scopes/CharacterActs.h"
#include "museum/scripting/scopes/CharacterMoves.h"
#include "museum/scripting/scopes/Scopes.h"

namespace Vantorel::Museum {
namespace {

using namespace CharacterActs;
using namespace CharacterMoves;

// Fixes the type and leaves just the wording to the caller. PlayAnimation, SetSkin and SpawnProp
// tie another argument to the key "character", which this descriptor has to supply in those
// entries.
ArgumentDescriptor CharacterArgument(const char* description) {
  return ArgumentNamedLikeType("Character", description);
}

// The save and restore entries both get their key from here, so they can't drift apart in name or
// type. The caller's text lands between two fixed sentences, so it should be a full sentence
// without a space at its end.
ArgumentDescriptor ArrangementKey(const std::string& howItIsUsed) {
  // The neighbouring literals are joined first, then added to howItIsUsed. That works because
  // howItIsUsed is a std::string; two plain character pointers couldn't be added.
  return Optional("key", "Key", "string", "",
                  "Optional - if you want to get complex, you can provide a key here to refer to this "
                  "specific character arrangement state. " +
                      howItIsUsed + " It means you can have multiple states stored at one time.");
}

// Returns the table by value, and the static scope takes it over, so this runs once. The locals
// are shared by the entries below: an edit to one of them changes each entry that lists it. Check
// where a local is used before changing its key, type or default, and give an entry its own
// descriptor when just that entry should differ.
std::vector<MethodDescriptor> Methods() {
  // The three spawn entries share the first descriptor. The second serves both walk entries and
  // also "Tween to object", so its text shows up there too.
  const auto spawned = CharacterArgument("The character to spawn"),
             walker = CharacterArgument("The character that should walk");
  // The first serves the look-at entries with an object or waypoint as target. "Look at character"
  // can't use it: it takes two characters, which need the separate keys "character_from" and
  // "character_to".
  const auto looker = CharacterArgument("The character that should look at something"),
             performer = CharacterArgument("The character to perform the animation");
  // "Spawn at object" puts an Object in this place but runs the same SpawnCharacter and
  // SpawnImmediate, so a change to those functions has to keep both kinds of destination in mind.
  const auto spawnPoint = ArgumentNamedLikeType("Waypoint", "The waypoint to spawn the new character at");
  // Used by the deprecated walk and tween entries. They share their functions with the waypoint
  // entries, so the functions can't be narrowed to waypoints while these entries exist.
  const auto goalObject = ArgumentNamedLikeType("Object", "The object that the character should walk to");
  // Defaults are written as text whatever the type is. The description repeats this one, so the
  // two have to change together.
  const auto fadeIn =
      Optional("fade_in", "Fade In", "Boolean", "true", "Whether to fade the character in. Default true");
  // The three look targets have a key each because their types differ. All are optional, so a
  // script may name none of them. The table sets no priority among them; that is left to the spawn
  // functions.
  const auto lookAtWaypoint = Optional("look_at_waypoint", "Look at Waypoint", "Waypoint", "null",
                                       "Look at the specified waypoint when spawning");
  const auto lookAtObject = Optional("look_at_object", "Look at Object", "Object", "null",
                                     "Look at the specified object when spawning");
  // This puts an order on scripts: if A should look at B while A spawns, the step that spawns B
  // has to come before the one that spawns A.
  const auto lookAtCharacter = Optional(
      "look_at_character", "Look at Character", "Character", "null",
      "Look at the specified character when spawning - Note that this character MUST be already spawned");
  // This is compared with the expected length of the walk and isn't a timeout for the script step.
  // By the description, with the default of 5 a path of 8 seconds leads to the teleport animation,
  // and one of 4 seconds doesn't.
  const auto maxDuration = Optional("max_duration", "Max walk duration", "float", "5",
                                    "If the walk path is going to take longer than this number of seconds, "
                                    "then a 'teleport' animation will happen");
  // Matters just for walks that exceed max_duration. With the default of 1 here and 1 for the end
  // time, a teleported walk shows about 2 seconds of walking, not counting the fades.
  const auto teleportStart = Optional(
      "teleport_start_walk_time", "Walk teleport initial delay", "float", "1",
      "The number of second that the character is allowed to walk before they start fading out to teleport");
  // Goes together with the start delay, so entries that list max_duration list all three.
  const auto teleportEnd = Optional("teleport_end_walk_time", "Walk teleport end time", "float", "1",
                                    "The number of second that the character will be shown completing their "
                                    "walk after fading back in from a teleport");
  // The range is given in words for the script writer; the descriptor itself holds just the type
  // and the default.
  const auto moveSpeed = Optional(
      "move_speed", "Movement Speed", "float", "1",
      "The speed that the character should move, between 0.5 for a slow walk, and 2.0 for a fast run.");
  // For an object whose active placement has index 2, the waypoint has to be named "spawn_2". The
  // option makes sense just where the target is an object, so no waypoint entry lists it.
  const auto useWaypointOfDesign =
      Optional("use_placement_waypoint", "Use Placement Waypoint", "Boolean", "false",
               "Use waypoint attached to the object based on currently active placement. Name of the "
               "waypoint must follow \"spawn_{placementIndex}\".");
  // Shared by the two tween entries. Other entries use the key "duration" with descriptors of
  // their own, because its meaning and default differ there: 6 seconds for looking at a character,
  // and no default for looking at the camera.
  const auto tweenDuration =
      Optional("duration", "Duration", "float", "0.5", "The tween duration in seconds, defaults to 0.5s");
  // Sit and Stand share this, so a script can give the same key and number for a seat when the
  // character sits down and when they get up.
  const auto yOffset = Optional("y_offset", "Y Offset", "float", "0.0",
                                "The Y offset to sit at from the waypoint. Default 0.0");
  // Not const, because the key still has to be added. The helper supplies the optional character
  // arguments, with which a script can limit the save to some characters.
  std::vector arrangement = OptionalCharacterArguments("A character to save the state of");
  // Puts the key in front of the characters, so that it comes first in the save entry, as it does
  // in the restore entry, where it is the sole argument.
  arrangement.insert(arrangement.begin(),
                     ArrangementKey("You can then restore transforms using this key to get back to it."));

  // Designated initializers have to follow the order in which MethodDescriptor declares its
  // fields, or the code won't compile: Arguments before Effect, Effect before Seconds, Deprecated
  // before AllowSkipThrough. A field left out keeps its default. Several entries share functions,
  // so a change to WalkCharacterTo, for example, reaches both the waypoint entry and the
  // deprecated object entry. The instant form of "Initial Task Spawn" is the plain SpawnImmediate,
  // with no walk of its own. "Play animation" passes its own skip test, IsAnimationSkippable,
  // where other entries pass Always.
  return {
      {.Name = "Initial Task Spawn",
       .MethodId = "InitialTaskSpawn",
       .Description = "Spawns or walks a character to a specified waypoint. If the character is already  "
                      "spawned then they will either walk or spawn to the specified position.",
       .Function = SpawnCharacterAndWalkIn,
       .ImmediateFunction = SpawnImmediate,
       .Arguments = {spawned, spawnPoint, fadeIn, lookAtWaypoint, lookAtObject, lookAtCharacter, maxDuration,
                     teleportStart, teleportEnd,
                     Optional("camera_focus_character", "Focus camera on character", "Boolean", "1",
                              "Whether to focus the camera on the spawned character"),
                     Optional(
                         "camera_follow_character", "Follow character with camera", "Boolean", "0",
                         "Whether to keep the camera locked and following the character after this action"),
                     moveSpeed},
       .Effect = MethodEffect::WalksIn,
       .Seconds = 0.7f},
      {.Name = "Spawn at waypoint",
       .MethodId = "Spawn",
       .Description = "Spawns a character at a specified waypoint. If the character is already spawned then "
                      "they will be instantly moved to the waypoint",
       .Function = SpawnCharacter,
       .ImmediateFunction = SpawnImmediate,
       .Arguments = {spawned, spawnPoint, fadeIn, lookAtWaypoint, lookAtObject, lookAtCharacter},
       .Effect = MethodEffect::Appears},
      {.Name = "Spawn at object",
       .MethodId = "SpawnAtObject",
       .Description = "[Deprecated] Spawns a character at a specified object. If the character is already "
                      "spawned then they will be instantly moved to the object",
       .Function = SpawnCharacter,
       .ImmediateFunction = SpawnImmediate,
       .Arguments = {spawned, ArgumentNamedLikeType("Object", "The object to spawn the new character at"),
                     fadeIn, lookAtWaypoint, lookAtObject, lookAtCharacter, useWaypointOfDesign},
       .Effect = MethodEffect::Appears,
       .Deprecated = true},
      {.Name = "Remove",
       .MethodId = "Remove",
       .Description = "Removes a character. This will visually remove a character model from the game world",
       .Function = RemoveCharacter,
       .ImmediateFunction = RemoveImmediate,
       .Arguments = {CharacterArgument("The character to remove"),
                     Optional("fade_out", "Fade Out", "Boolean", "true",
                              "Whether to fade the character out. Default true")},
       .Effect = MethodEffect::Leaves,
       .AllowSkipThrough = Always},
      {.Name = "Play animation",
       .MethodId = "PlayAnimation",
       .Description = "Play an animation on the specified character",
       .Function = PlayCharacterAnimation,
       .Arguments = {performer,
                     ArgumentNamedLikeType("Animation", "The animation that this character should play")
                         .DependingOn("character")},
       .Seconds = 1.5f,
       .AllowSkipThrough = IsAnimationSkippable},
      {.Name = "Walk to",
       .MethodId = "WalkTo",
       .Description = "Request that a character walks to the specified waypoint. If the path is blocked then "
                      "the character will try to get as close as possible",
       .Function = WalkCharacterTo,
       .ImmediateFunction = MoveToImmediate,
       .Arguments = {walker,
                     ArgumentNamedLikeType("Waypoint", "The waypoint that the character should walk to"),
                     maxDuration, teleportStart, teleportEnd, moveSpeed},
       .Effect = MethodEffect::Walks,
       .Seconds = 1},
      {.Name = "Walk to object",
       .MethodId = "WalkToObject",
       .Description = "Request that a character walks to the specified object. If the path is blocked then "
                      "the character will try to get as close as possible",
       .Function = WalkCharacterTo,
       .ImmediateFunction = MoveToImmediate,
       .Arguments = {walker, goalObject, maxDuration, teleportStart, teleportEnd, moveSpeed},
       .Effect = MethodEffect::Walks,
       .Seconds = 1,
       .Deprecated = true},
      {.Name = "Look at object",
       .MethodId = "LookAtObject",
       .Description = "Request that a character looks at a particular object",
       .Function = TurnCharacterTowardsPlace,
       .ImmediateFunction = TurnCharacterTowardsPlaceImmediately,
       .Arguments = {looker, ArgumentNamedLikeType(
                                 "Object", "The object that the specified character should look towards")},
       .Effect = MethodEffect::LooksAtThing,
       .Deprecated = true,
       .AllowSkipThrough = Always},
      {.Name = "Look at character",
       .MethodId = "LookAtCharacter",
       .Description = "Request that a character looks at another character",
       .Function = TurnCharacterToOtherCharacter,
       .ImmediateFunction = LookAtCharacterImmediate,
       .Arguments = {Required("character_from", "Character From", "Character",
                              "The character that should turn and look"),
                     Required("character_to", "Character To", "Character",
                              "The character that will be looked at"),
                     Optional("duration", "Duration", "float", "6",
                              "The duration that the character should be looking")},
       .AllowSkipThrough = Always},
      {.Name = "Look at waypoint",
       .MethodId = "LookAtWaypoint",
       .Description = "Request that a character looks at a particular waypoint",
       .Function = TurnCharacterTowardsPlace,
       .ImmediateFunction = TurnCharacterTowardsPlaceImmediately,
       .Arguments = {looker,
                     ArgumentNamedLikeType("Waypoint",
                                           "The waypoint that the specified character should look towards")},
       .Effect = MethodEffect::Acts,
       .Deprecated = true,
       .AllowSkipThrough = Always},
      {.Name = "Set skin",
       .MethodId = "SetSkin",
       .Description = "Set the characters current skin (immediately)",
       .ImmediateFunction = SetSkinImmediate,
       .Arguments = {CharacterArgument("The character to change skin"),
                     Required("skin_engine_id", "Skin Engine ID", "String",
                              "The engine ID of the skin to set")
                         .DependingOn("character")},
       .AllowSkipThrough = Always},
      {.Name = "Tween to waypoint",
       .MethodId = "TweenTo",
       .Description = "Request that a character smoothly tweens directly to the specified waypoint",
       .Function = SlideCharacterTo,
       .ImmediateFunction = MoveToImmediate,
       .Arguments = {CharacterArgument("The character that should tween"),
                     ArgumentNamedLikeType("Waypoint", "The waypoint that the character should tween to"),
                     tweenDuration},
       .Effect = MethodEffect::Slides},
      {.Name = "Tween to object",
       .MethodId = "TweenToObject",
       .Description =
           "[Deprecated] Request that a character smoothly tweens directly to the specified object",
       .Function = SlideCharacterTo,
       .ImmediateFunction = MoveToImmediate,
       .Arguments = {walker, goalObject, tweenDuration, useWaypointOfDesign},
       .Effect = MethodEffect::Slides,
       .Deprecated = true},
      {.Name = "Look at camera",
       .MethodId = "LookAtCamera",
       .Description = "Make the character look directly at the camera",
       .Function = TurnCharacterToCamera,
       .Arguments = {performer, Required("duration", "Duration", "float",
                                         "The duration that the character should look at the camera for")},
       .Effect = MethodEffect::LooksAtCamera},
      {.Name = "Save All Character Transforms",
       .MethodId = "SaveCharacterTransforms",
       .Description = "Save all of the active character transforms - their positions and rotations will be "
                      "persisted to memory so that they can be quickly reloaded. All characters are saved "
                      "unless you specify a list of characters below.",
       .ImmediateFunction = SaveAllCharacterTransformsInstant,
       .Arguments = arrangement},
      {.Name = "Restore All Character Transforms",
       .MethodId = "RestoreCharacterTransforms",
       .Description = "Restore all of the active character transforms - their positions and rotations will "
                      "be loaded from the last state in memory (or from the provided key)",
       .ImmediateFunction = RestoreAllCharacterTransformsInstant,
       .Arguments = {ArrangementKey(
           "This will then load the transforms that were stored with the given key.")}},
      {.Name = "Spawn Prop",
       .MethodId = "SpawnProp",
       .Description = "Spawn a prop into the characters hands",
       .Function = GivePropToCharacter,
       .ImmediateFunction = SpawnPropImmediate,
       .Arguments = {CharacterArgument("The character to receive the prop"),
                     Required("prop", "Prop Name", "string", "The name of the prop to spawn"),
                     Optional("animation", "Optional Animation", "Animation", "",
                              "Optional animation that this character should play while the prop is spawning")
                         .DependingOn("character"),
                     Optional("delay_pre", "Pre-spawn delay", "float", "0",
                              "Seconds to delay before the prop spawns"),
                     Optional("delay_post", "Post-spawn delay", "float", "0",
                              "Seconds to delay before moving to the next sequence action")},
       .AllowSkipThrough = Always},
      {.Name = "Despawn Prop",
       .MethodId = "DespawnProp",
       .Description = "Remove any prop that the character currently holds",
       .ImmediateFunction = DespawnPropImmediate,
       .Arguments = {CharacterArgument("The character to remove all props from")},
       .AllowSkipThrough = Always},
      {.Name = "Sit",
       .MethodId = "Sit",
       .Description = "Makes the character sit down in a certain position",
       .Function = SitCharacterDown,
       .Arguments = {CharacterArgument("The character to sit"),
                     ArgumentNamedLikeType("Waypoint", "Waypoint to sit at"),
                     Required("direction", "Look Direction", "string",
                              "Direction for the character to face to when sitting (N/E/S/W)"),
                     yOffset},
       .Effect = MethodEffect::Sits},
      {.Name = "Stand",
       .MethodId = "Stand",
       .Description = "Makes the character stand up if sitting",
       .Function = LetCharacterStandUp,
       .ImmediateFunction = LetCharacterStandUpImmediately,
       .Arguments = {CharacterArgument("The character to stand up"), yOffset,
                     Optional("waypoint", "Waypoint", "Waypoint", "null",
                              "Where to step from the seat, whatever its height")},
       .Effect = MethodEffect::Rises,
       .AllowSkipThrough = Always},
      {.Name = "Start Glow",
       .MethodId = "StartGlow",
       .Description = "Makes the character start glowing with purple curse",
       .ImmediateFunction = EnableGlowImmediate,
       .Arguments = {CharacterArgument("The character to start glowing")},
       .AllowSkipThrough = Always},
      {.Name = "Stop Glow",
       .MethodId = "StopGlow",
       .Description = "Makes the character stop glowing",
       .Function = DisableGlow,
       .ImmediateFunction = DisableGlowImmediate,
       .Arguments = {CharacterArgument("The character to stop glowing"),
                     Required("duration", "Fade-out Duration", "float",
                              "Duration for the glow to fade out from peak brightness. Will be adjusted "
                              "based on current brightness. Default 0.5 seconds")
                         .WithDefault("0.5")},
       .AllowSkipThrough = Always}};
}

}  // namespace

// Returns a reference to a single object that lives until the program ends, so callers can keep
// the reference and needn't copy the table. They can't change it, as it is const.
const ScriptableMethodScope& CharacterScope() {
  // A static inside the function is built on first use, so this doesn't depend on the order in
  // which source files initialize their globals. If two threads make the first call together, one
  // waits for the other. The last value gives an effect for the scope as a whole, beside those
  // that entries set themselves.
  static const ScriptableMethodScope scope{
      "Character", "Contains methods that control or influence characters", Methods(), MethodEffect::Acts};
  return scope;
}

}  // namespace Vantorel::Museum
