#pragma once

#include "engine/routines/Routine.h"
#include "museum/scripting/methods/MethodCall.h"

// Script methods for things that characters do on the spot, such as animations.
namespace Vantorel::Museum::CharacterActs {

Engine::Routine PlayAnimation(MethodCall call);
// Returns whether the animation is left out while the player skips the script. This is true for gestures, but
// not for animations that are important for the story.
bool IsAnimationSkippable(const MethodCall& call);

// The character looks at the "object" in the call's arguments or, if that is missing, at the "waypoint".
Engine::Routine LookAtPlace(MethodCall call);
void LookAtPlaceImmediate(const MethodCall& call);
Engine::Routine LookAtCharacter(MethodCall call);
void LookAtCharacterImmediate(const MethodCall& call);
Engine::Routine LookAtCamera(MethodCall call);

void SetSkinImmediate(const MethodCall& call);

Engine::Routine SpawnProp(MethodCall call);
void SpawnPropImmediate(const MethodCall& call);
void DespawnPropImmediate(const MethodCall& call);

void EnableGlowImmediate(const MethodCall& call);
Engine::Routine DisableGlow(MethodCall call);
void DisableGlowImmediate(const MethodCall& call);

}  // namespace Vantorel::Museum::CharacterActs
