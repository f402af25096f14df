#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/application/FullWorld.h"
#include "engine/base/Report.h"
#include "engine/canvas/RectNode.h"
#include "engine/scene/Template.h"

// Stands in for the player's data folder, empty at first, and goes with all that is in it.
struct TestDataFolder {
  TestDataFolder();
  ~TestDataFolder();
};

// Lets a test load the game's own templates, pictures and sounds.
void UseGameContent();

// A world without a window whose clock the test moves by hand. Warnings and errors are kept instead of
// printed.
class Stage {
 public:
  Stage();
  ~Stage();

  // Whole frames, each of that length.
  void Step(double seconds = 0.1, int frames = 1);
  // Frames in real time, for what other threads do. False when it still does not hold after minutes.
  bool StepUntil(const std::function<bool()>& holds);

  // The root of a screen of 1000 x 500 pixels, counted in pixels.
  Engine::RectNode& Canvas() { return *canvas_; }
  // A copy of a template written in the test.
  Engine::Node& Make(const std::string& definition);

  void Tap(Engine::Vec2 place);

  TestDataFolder dataFolder;
  Engine::FullWorld world;
  std::vector<std::string> reports;

 private:
  Engine::RectNode* canvas_ = nullptr;
  Engine::ReportSink previousSink_;
};

// Notes what happened, in order.
using Notes = std::vector<std::string>;
