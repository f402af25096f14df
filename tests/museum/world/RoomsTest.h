#pragma once

#include "museum/data/DataTest.h"
#include "museum/modelling/Components.h"
#include "museum/world/Components.h"
#include "museum/world/SampleMuseum.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {

// Tests in the furnished sample museum. Kill() ends the game at any moment, as if the device was switched
// off.
class RoomsTest : public DataTest {
 protected:
  RoomsTest() { Open(); }
  void TearDown() override { EXPECT_THAT(stage->reports, IsEmpty()); }

  // Creates the museum in the same order as the launch of the game.
  void Open() {
    Modelling::RegisterModellingComponents();
    RegisterWorldComponents();
    RenoDatabase::RegisterData(std::make_shared<RenoJsonContainer>(Sample::MakeContent()));
    building = Template::Load("museum/sample/building")->Copy<MuseumBuildingManager>(stage->world.Scene());
    furnisher = Template::Load("museum/world/furnisher")->Copy<MuseumFurnisher>(stage->world.Scene());
    building->SetDefaultRoomStates();
    Finish(furnisher->PreloadCurrentSetup());
    Load();
    furnisher->ApplyPreload();
    Progression::SetInGame(true);
  }

  void SaveAndStartAgain() {
    ASSERT_TRUE(Progression::Commit());
    Kill();
    Open();
  }

  void Finish(Routine routine) {
    const auto running = CoroutineDirector::StartCoroutine(std::move(routine));
    ASSERT_TRUE(stage->StepUntil([&] { return !running.Running(); }));
  }

  RoomDefinition& Lobby() { return *building->GetRoomById(Sample::kLobby); }
  RoomDefinition& Hall() { return *building->GetRoomById(Sample::kHall); }
  ObjectPlacement& Look(ObjectId object, int index) {
    return *furnisher->FindVisuals(object)->PlacementAt(index);
  }
  Notes TakeReports() { return std::exchange(stage->reports, {}); }

  Engine::Ref<MuseumBuildingManager> building;
  Engine::Ref<MuseumFurnisher> furnisher;
};

}  // namespace Vantorel::Museum
