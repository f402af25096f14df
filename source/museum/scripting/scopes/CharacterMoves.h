/*
 * Declares the character moves that the character scope puts in its method table: routines that
 * play over time and immediate functions that act in one call. The routines take the MethodCall by
 * value, so one that is still running keeps its own copy after the caller has gone on. The
 * immediate functions take it by reference.
 */
#pragma once

#include "engine/routines/Routine.h"
#include "museum/scripting/methods/MethodCall.h"

// Script methods that create, move and remove characters.
namespace Vantorel::Museum::CharacterMoves {

Engine::Routine SpawnCharacterAndWalkIn(MethodCall scriptCall);
Engine::Routine SpawnCharacter(MethodCall scriptCall);
void SpawnImmediate(const MethodCall& scriptCallWithCharacterToSpawn);

Engine::Routine WalkCharacterTo(MethodCall scriptCallWithCharacterAndDestination);
Engine::Routine SlideCharacterTo(MethodCall scriptCallWithCharacterAndDestination);
void MoveToImmediate(const MethodCall& scriptCallWithCharacterAndDestination);

Engine::Routine RemoveCharacter(MethodCall scriptCall);
void RemoveImmediate(const MethodCall& scriptCallWithCharacterToRemove);

// Save or restore the positions and rotations of characters.
void SaveAllCharacterTransformsInstant(const MethodCall& scriptCall);
void RestoreAllCharacterTransformsInstant(const MethodCall& scriptCall);

// Standing up has an immediate counterpart below, while sitting down is declared as a routine
// alone.
Engine::Routine SitCharacterDown(MethodCall scriptCall);
Engine::Routine LetCharacterStandUp(MethodCall scriptCall);
void LetCharacterStandUpImmediately(const MethodCall& scriptCall);

}  // namespace Vantorel::Museum::CharacterMoves
