/*
 * Gives tests a sample museum that is already built when their body starts. They work on it
 * through the building and the furnisher, and at the end any report left on the stage fails the
 * test.
 */
#pragma once

#include "museum/data/MuseumDataTest.h"
#include "museum/modelling/Components.h"
#include "museum/world/Components.h"
#include "museum/world/SampleMuseum.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {

// Tests in the furnished sample museum.
class RoomsTest : public MuseumDataTest {
 protected:
  RoomsTest() { CreateMuseum(); }
  void TearDown() override { EXPECT_THAT(stage->reports, IsEmpty()); }

  void CreateMuseum();
  void PreloadFurnitureAndLoadSave();
  void SaveAndRestartGame();

  void RunToEnd(Routine routine) {
    const auto running = CoroutineDirector::StartCoroutine(std::move(routine));
    ASSERT_TRUE(stage->StepUntil([&] { return !running.Running(); }));
  }

  RoomDefinition& Lobby() { return *building->GetRoomById(Sample::kLobby); }
  RoomDefinition& Hall() { return *building->GetRoomById(Sample::kHall); }
  ObjectPlacement& DesignOf(ObjectId object, int designIndex) {
    return *furnisher->FindVisuals(object)->DesignAt(designIndex);
  }
  // Empties the list while returning it, so that a test which expects warnings can check them here
  // and still pass TearDown.
  std::vector<std::string> TakeWarningsAndErrors() { return std::exchange(stage->reports, {}); }

  Engine::Ref<MuseumBuildingManager> building;
  Engine::Ref<MuseumFurnisher> furnisher;
};

}  // namespace Vantorel::Museum
