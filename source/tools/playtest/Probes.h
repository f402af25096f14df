#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/space/SpaceNode.h"
#include "game-bridge/MetagameApi.h"
#include "museum/assets/sheets/Spritesheet.h"

// Components that a developer puts into a template to try one mechanism.
namespace Tools::Probes {

// Sends a record through a bridge and reads it back. The bridge is its own, because the game's holds the
// player's record.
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
  const SaveFile& CurrentSavedGame() const { return currentSavedGame_; }

 private:
  void OnStart() override;

  Vantorel::RenovationGame::MetagameApi bridge_;
  SaveFile currentSavedGame_;
};

// Logs how wide a progress bar has been laid out.
class Test : public Engine::Component {
 public:
  Engine::Ref<Engine::RectNode> progBarMask;
  FIELDS(progBarMask)
  METHODS(SetIconToPosition)

  void SetIconToPosition();
};

// Moves its rectangle by shares of the screen, and scales it.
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

// Its node can't stay inactive: a routine that no component owns brings it back.
class OnDisableDemo : public Engine::Component {
  void OnDisable() override;
};

// Loads and unloads one sheet on request.
class SpritesheetStreamTest2 : public Engine::Component {
 public:
  Vantorel::Museum::SpritesheetRef sheet;
  FIELDS(sheet)
  METHODS(Load, Unload)

  void Load() { sheet->LoadSheet(); }
  void Unload() { sheet->UnloadSheet(); }
};

// Gives its node a SpritesheetStreamTest2 for each sheet.
class SpritesheetStreamTest1 : public Engine::Component {
 public:
  std::vector<Vantorel::Museum::SpritesheetRef> sheets;
  FIELDS(sheets)

 private:
  void OnStart() override;
};

// Keeps sheets loaded while its node is inside a sphere.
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
