/*
 * Builds the sample museum on the test's stage, and can commit a save and then build the museum
 * afresh, which replaces both references that tests hold.
 */
#include "museum/world/RoomsTest.h"

namespace Vantorel::Museum {

// The order of these steps is the same as when the real game starts.
void RoomsTest::CreateMuseum() {
  Modelling::RegisterModellingComponents();
  RegisterWorldComponents();
  RenoDatabase::RegisterData(std::make_shared<RenoJsonContainer>(Sample::MakeMuseumContent()));
  building = Template::Load("museum/sample/building")->Copy<MuseumBuildingManager>(stage->world.Scene());
  furnisher = Template::Load("museum/world/furnisher")->Copy<MuseumFurnisher>(stage->world.Scene());
  building->SetDefaultRoomStates();
  PreloadFurnitureAndLoadSave();
}

void RoomsTest::PreloadFurnitureAndLoadSave() {
  RunToEnd(furnisher->PreloadCurrentSetup());
  // Comes between preloading and applying, so that the preload is applied with the save already
  // read.
  LoadSaveFileIfItExists();
  furnisher->ApplyPreload();
  Progression::SetInGame(true);
}

void RoomsTest::SaveAndRestartGame() {
  ASSERT_TRUE(Progression::CommitSave());
  KillAndRestartGame();
  CreateMuseum();
}

}  // namespace Vantorel::Museum
