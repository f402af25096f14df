#pragma once

#include "engine/routines/Routine.h"
#include "museum/scripting/methods/MethodCall.h"

// Script methods for things that characters do on the spot, such as animations.
namespace Vantorel::Museum::CharacterActs {

Engine::Routine PlayCharacterAnimation(MethodCall scriptCall);
// Returns whether the animation is left out while the player skips the script. This is true for gestures, but
// not for animations that are important for the story.
bool IsAnimationSkippable(const MethodCall& callThatPlaysAnimation);

// The character looks at the "object" in the call's arguments or, if that is missing, at the "waypoint".
Engine::Routine TurnCharacterTowardsPlace(MethodCall scriptCallWithCharacterAndPlace);
void TurnCharacterTowardsPlaceImmediately(const MethodCall& scriptCallWithCharacterAndPlace);
Engine::Routine TurnCharacterToOtherCharacter(MethodCall scriptCall);
void LookAtCharacterImmediate(const MethodCall& scriptCallWithBothCharacters);
Engine::Routine TurnCharacterToCamera(MethodCall scriptCall);

void SetSkinImmediate(const MethodCall& scriptCallWithCharacterAndSkin);

Engine::Routine GivePropToCharacter(MethodCall scriptCall);
void SpawnPropImmediate(const MethodCall& scriptCall);
void DespawnPropImmediate(const MethodCall& scriptCall);

void EnableGlowImmediate(const MethodCall& scriptCallWithGlowingCharacter);
// Lets the character's glow fade out.
Engine::Routine DisableGlow(MethodCall scriptCallWithGlowingCharacter);
void DisableGlowImmediate(const MethodCall& scriptCallWithGlowingCharacter);

}  // namespace Vantorel::Museum::CharacterActs
