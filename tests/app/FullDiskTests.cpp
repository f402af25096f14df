/*
 * Wins a level while the disk is full and expects the progress to reach preferences.json once
 * there is space again.
 */
#include "app/PanelTest.h"
#include "engine/files/Files.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/Consts.h"
#include "support/Disk.h"

namespace {

using namespace Engine;
using HiddenObject::metagame::Api;

using FullDiskTest = PanelTest;

TEST_F(FullDiskTest, AWonLevelIsSavedOnceThereIsSpace) {
  OpenStartPanel(11);
  player->StartLevel();
  // Leaves room for a single coin, so a larger prize has to stop at INT_MAX instead of
  // overflowing.
  Api::SetCoins(INT_MAX - 1);
  {
    const FullDisk full(16);
    FinishLevelWithScore(20000);
    player->WaitFor("AlertPanel");
  }
  EXPECT_TRUE(RemoveWarningsContaining("preferences"));
  EXPECT_EQ(Api::GetCoins(), INT_MAX);
  player->WaitUntil("the save", [&] {
    return ParseJson(ReadText(settings.data / "preferences.json").value())[HiddenObject::Consts::LEVEL] == 12;
  });
  RemoveWarningsContaining("preferences");
}

}  // namespace
