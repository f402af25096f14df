#pragma once

#include "app/GameTest.h"
#include "museum/data/MetagameSettings.h"

// Runs the whole game, including the museum and its story.
class MuseumTest : public GameTest {
 protected:
  MuseumTest() { settings.museum = true; }
  ~MuseumTest() override;

  void StartAtMenu();
  // Starts the game without the main menu and waits until the save is loaded.
  void ResumeGame();
  // Starts the game at this task: all earlier tasks are completed, and this one is available. The simulated
  // player then closes or answers the windows that open at the start, until the museum is ready for the next
  // tap.
  void StartAtTask(std::string_view taskName, int currentLevel, int starBalance);
  // Starts the task with its button in the task list.
  void BeginTask(std::string_view name);

  static const Vantorel::Museum::TaskDefinition& Task(std::string_view name);
  static int Balance(const char* currency);

  // False makes the start much faster, because loading the pictures of the rooms takes most of its time.
  bool withPictures = true;

 private:
  void StartWithoutMenu();
};
