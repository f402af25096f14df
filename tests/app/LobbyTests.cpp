#include "app/GameTest.h"
#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/save/Progression.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/SequenceExecutor.h"
#include "museum/world/donations/DonationBox.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using RenovationGame::RenovationGameApi;

// Tests in the real museum, in which the story doesn't begin by itself.
class Lobby : public GameTest {
 protected:
  void SetUp() override {
    settings.museum = true;
    settings.content = folder / "content";
    std::filesystem::create_directories(settings.content);
    Start();
    HoldStoryBack(MetagameSettings::Current());
    driver->WaitFor("MainMenu");
    driver->Press("Continue");
    driver->WaitUntil("the launch to end", [] { return MetagameCore::Current()->Completed; });
    driver->WaitUntilHidden("LoadingProcess");
  }

  void HoldStoryBack(MetagameSettings& museum) const {
    auto story = RenoJsonContainer::FromText(ReadContentText(museum.GameDataFile).value(), "story");
    for (TaskDefinition& task : story.Tasks) task.Type = TaskRunType::User;
    museum.GameDataFile = "held-back.json";
    ASSERT_TRUE(WriteFile(settings.content / museum.GameDataFile, ToJson(story).dump()));
    museum.IntroVideo = 0;
    museum.TutorialTask1 = museum.TutorialTask2 = 0;
  }
};

TEST_F(Lobby, TheDonationBoxSaysWhatItWaitsForAndThenOffersItsCoinsButNotDuringAScript) {
  EXPECT_FALSE(driver->Find("DonationBubble"));
  driver->Press("Donations/Canvas/Box");
  driver->Press("MessageBox/OK");
  driver->WaitUntilHidden("MessageBox");
  HiddenObject::PlayerRecord::Instance().Change([](auto& record) { record.DonationBoxUnlocked = true; });
  DonationBox::Instance()->Init();
  RenovationGameApi::Metagame().SetDonationCoinsRequested.Raise(340);
  SequenceExecutor::Current()->IncrementFocusLocks();
  driver->Wait(0.2);
  EXPECT_FALSE(driver->Find("DonationBubble"));
  SequenceExecutor::Current()->ReleaseFocusLock();
  driver->Wait(1);
  driver->TakePicture("lobby-donations");

  const int before = BalanceManager::GetBalance("coin");
  driver->Press("DonationBubble");
  driver->Press("Frame/Claim");
  driver->WaitUntilHidden("DonationBoxOverlay");
  EXPECT_EQ(BalanceManager::GetBalance("coin"), before + 340);
  EXPECT_FALSE(driver->Find("DonationBubble"));
}

TEST_F(Lobby, EveryQuestsPrizeIsPicturedBeforeItsRoomIsOpenAndCanBeWon) {
  auto& bridge = RenovationGameApi::Metagame();
  auto& frame = MetagameCore::Current()->Self().AddChild<RectNode>("Frame");
  const Json quests = ParseJson(ReadContentText("levels/room-quests.json").value());
  for (const Json& quest : quests) {
    const ModelId prize(quest.at("rewards").back().at("quantity").get<int>());
    EXPECT_TRUE(bridge.ShowModelPicture(frame, prize)) << prize.number;
    bridge.SetRewardFurnitureUnlocked(prize);
    EXPECT_TRUE(Progression::CheckRewardPlacementModelUnlocked(prize)) << prize.number;
  }
  driver->Wait(1);  // time to load the prize's pictures; the test fails if one can't be loaded

  const int nest = 9011;
  EXPECT_TRUE(Progression::CheckRewardPlacementModelUnlocked(nest))
      << "unlocked together with the lobby's prize";
}

}  // namespace
}  // namespace Vantorel::Museum
