#pragma once

// What is done to the player's state before a level.
namespace HiddenObject::LevelPreparation {

// Forgets the last try, and makes sure that there is a player's record.
void BeginTry();
// Boosters and energy are free on a developer's desk.
void RefillOnDevelopersDesk();

}  // namespace HiddenObject::LevelPreparation
