#pragma once

#include "app/GameTest.h"
#include "museum/data/MetagameSettings.h"

// The whole game with its own museum and story.
class MuseumTest : public GameTest {
 protected:
  MuseumTest() { settings.museum = true; }
  ~MuseumTest() override;

  void StartAtMenu();
  // Starts past the menu, and waits until the save has been loaded.
  void Resume();
  // Leaves the player at rest, with that task open and all before it done.
  void PlayUpTo(std::string_view taskName, int level, int stars);
  // Presses its button in the list.
  void BeginTask(std::string_view name);

  static const Vantorel::Museum::TaskDefinition& Task(std::string_view name);
  static int Balance(const char* currency);

  // Unpacking the rooms' pictures is most of the time that a start takes.
  bool withPictures = true;

 private:
  Vantorel::Museum::MetagameSettings& StartPastMenu();
};
