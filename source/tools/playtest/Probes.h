#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/space/SpaceNode.h"
#include "game-bridge/MetagameApi.h"
#include "museum/assets/sheets/Spritesheet.h"

// Test components. A developer adds them to a template to try a single feature of the engine or the museum.
namespace Tools::Probes {

// Saves a record through a MetagameApi and loads it again. It uses its own MetagameApi, because the game's
// one contains the player's record.
class TestSaveLoad : public Engine::Component {
 public:
  struct SaveFile {
    int Coins = 0;
    bool IsPremiumUser = false;
    float TimePlayed = 0;
    Engine::Vec3 SomePosition{0};
    FIELDS(Coins, IsPremiumUser, TimePlayed, SomePosition)
  };
  METHODS(Load, Save)

  void Load();
  void Save();
  const SaveFile& LastLoadedOrSaved() const { return latestSaveFile_; }

 private:
  void OnStart() override;

  Vantorel::RenovationGame::MetagameApi bridge_;
  SaveFile latestSaveFile_;
};

// SetIconToPosition only logs the width of a progress bar. It doesn't move an icon, in spite of its name.
class Test : public Engine::Component {
 public:
  Engine::Ref<Engine::RectNode> progBarMask;
  FIELDS(progBarMask)
  METHODS(SetIconToPosition)

  void SetIconToPosition();
};

// Moves its node to a position that is given in fractions of the screen size, and scales it.
class PositionAndScaleTester : public Engine::Widget {
 public:
  float xPos = 0.5f, yPos = 0.5f, scale = 1;
  FIELDS(xPos, yPos, scale)
  METHODS(Apply)

  void Apply();

 private:
  void OnStart() override;

  Engine::Vec2 screen_{0};
};

// Activates its node again one frame after the node was deactivated. The routine that does this runs outside
// the node, because deactivation stops the node's own routines.
class OnDisableDemo : public Engine::Component {
  void OnDisable() override;
};

// Loads and unloads one sprite sheet when a button calls its methods.
class SpritesheetStreamTest2 : public Engine::Component {
 public:
  Vantorel::Museum::SpritesheetRef sheet;
  FIELDS(sheet)
  METHODS(Load, Unload)

  void Load() { sheet->LoadSheet(); }
  void Unload() { sheet->UnloadSheet(); }
};

// Adds one SpritesheetStreamTest2 for each sprite sheet to the node of this component.
class SpritesheetStreamTest1 : public Engine::Component {
 public:
  std::vector<Vantorel::Museum::SpritesheetRef> sheets;
  FIELDS(sheets)

 private:
  void OnStart() override;
};

// Keeps sprite sheets loaded while its node is inside a sphere.
class SpritesheetStreamTestCam : public Engine::SpaceComponent {
 public:
  std::vector<Vantorel::Museum::SpritesheetRef> sheets;
  Engine::Vec3 position{0};
  float radius = 0;
  FIELDS(sheets, position, radius)

  bool inSide = false;

 private:
  void OnFrame() override;
};

}  // namespace Tools::Probes
