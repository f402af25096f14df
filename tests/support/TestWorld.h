#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/application/GameWorld.h"
#include "engine/base/Report.h"
#include "engine/canvas/RectNode.h"
#include "engine/scene/Template.h"

// Replaces the player's data folder with an empty one, which is deleted with all its files at the end.
struct TestDataFolder {
  TestDataFolder();
  ~TestDataFolder();
};

// Lets a test load the game's own templates, pictures and sounds.
void UseRealGameContent();

// A world for tests, without a window. The test advances the clock itself. Warnings and errors are stored in
// `reports` instead of being printed.
class TestWorld {
 public:
  TestWorld();
  ~TestWorld();

  void Step(double secondsPerFrame = 0.1, int frames = 1);
  // Runs frames in real time until the condition is true, for example because another thread has finished.
  // Returns false if it is still false after two minutes.
  bool StepUntil(const std::function<bool()>& condition);

  // The root node of a user interface with 1000 x 500 pixels.
  Engine::RectNode& Canvas() { return *canvas_; }
  // Creates a node on the canvas.
  Engine::Node& Make(const std::string& templateJson);

  void Tap(Engine::Vec2 position);

  TestDataFolder dataFolder;
  Engine::GameWorld world;
  std::vector<std::string> reports;

 private:
  Engine::RectNode* canvas_ = nullptr;
  Engine::ReportSink previousSink_;
};

// Events that a test has recorded, in order.
using Notes = std::vector<std::string>;
