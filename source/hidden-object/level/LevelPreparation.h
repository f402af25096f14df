#pragma once

// Prepares the player's data for a level.
namespace HiddenObject::LevelPreparation {

// Resets the points and other state of the previous attempt, and restores the player's record if it isn't
// loaded.
void PrepareNewLevelAttempt();
// Refills boosters and energy, but only on a developer's PC and if the program runs without the museum.
void RefillBoostersAndEnergyOnDeveloperPC();

}  // namespace HiddenObject::LevelPreparation
