#pragma once

#include "engine/routines/Routine.h"
#include "museum/scripting/methods/MethodCall.h"

// The script methods for what a character does where she stands.
namespace Vantorel::Museum::CharacterActs {

Engine::Routine PlayAnimation(MethodCall call);
// A mere gesture is left out while the player skips; what the story needs is played all the same.
bool IsAnimationSkippable(const MethodCall& call);

// At the call's "object", or else its "waypoint".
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
