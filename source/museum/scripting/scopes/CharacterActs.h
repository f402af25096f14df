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
Engine::Routine TurnCharacterTowardsPlace(MethodCall callWithCharacterAndPlace);
void TurnCharacterTowardsPlaceImmediately(const MethodCall& callWithCharacterAndPlace);
Engine::Routine TurnCharacterToOtherCharacter(MethodCall scriptCall);
void LookAtCharacterImmediate(const MethodCall& callWithBothCharacters);
Engine::Routine TurnCharacterToCamera(MethodCall scriptCall);

void SetSkinImmediate(const MethodCall& callWithCharacterAndSkin);

Engine::Routine GivePropToCharacter(MethodCall scriptCall);
void SpawnPropImmediate(const MethodCall& scriptCall);
void DespawnPropImmediate(const MethodCall& scriptCall);

void EnableGlowImmediate(const MethodCall& callWithGlowingCharacter);
// Lets the character's glow fade out.
Engine::Routine DisableGlow(MethodCall callWithGlowingCharacter);
void DisableGlowImmediate(const MethodCall& callWithGlowingCharacter);

}  // namespace Vantorel::Museum::CharacterActs
