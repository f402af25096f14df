#pragma once

#include "engine/routines/Routine.h"
#include "museum/scripting/methods/MethodCall.h"

// Script methods that create, move and remove characters.
namespace Vantorel::Museum::CharacterMoves {

Engine::Routine InitialTaskSpawn(MethodCall call);
Engine::Routine Spawn(MethodCall call);
void SpawnImmediate(const MethodCall& call);

Engine::Routine WalkTo(MethodCall call);
Engine::Routine TweenTo(MethodCall call);
void MoveToImmediate(const MethodCall& call);

Engine::Routine Remove(MethodCall call);
void RemoveImmediate(const MethodCall& call);

void SaveAllCharacterTransformsInstant(const MethodCall& call);
void RestoreAllCharacterTransformsInstant(const MethodCall& call);

Engine::Routine Sit(MethodCall call);
Engine::Routine Stand(MethodCall call);
void StandImmediate(const MethodCall& call);

}  // namespace Vantorel::Museum::CharacterMoves
