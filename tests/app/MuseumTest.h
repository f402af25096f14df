#pragma once

#include "app/GameTest.h"
#include "museum/data/MetagameSettings.h"

// Runs the whole game with the real museum and its story.
class MuseumTest : public GameTest {
 protected:
  MuseumTest() { settings.museum = true; }
  ~MuseumTest() override;

  void StartAtMenu();
  // Starts the game without the main menu and waits until the save is loaded.
  void ResumeGame();
  // Starts the game with this task available and all earlier tasks completed, and waits until the player is
  // free.
  void PlayUpTo(std::string_view taskName, int level, int stars);
  // Starts the task with its button in the task list.
  void BeginTask(std::string_view name);

  static const Vantorel::Museum::TaskDefinition& Task(std::string_view name);
  static int Balance(const char* currency);

  // False makes the start much faster, because loading the pictures of the rooms takes most of its time.
  bool withPictures = true;

 private:
  void StartWithoutMenu();
};
