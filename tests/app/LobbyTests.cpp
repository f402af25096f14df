/*
 * Launches the museum with its story held back, then checks the donation box and the prizes of the
 * room quests. The fixture rewrites the story data between the start of the program and the press
 * on "Continue", so the launch already works with the changed settings. The tests then change
 * saved data or raise requests through the bridge and watch what the museum shows and pays.
 */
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
    PreventAutomaticTasks(MetagameSettings::Current());
    player->WaitFor("MainMenu");
    player->Press("Continue");
    player->WaitUntil("the launch to end", [] { return MetagameCore::Current()->Completed; });
    player->WaitUntilHidden("LoadingProcess");
  }

  // Turns every story task into one that the user has to start. The changed story goes into the
  // test's own content folder under a new name, and the settings are pointed to it. The original
  // must be read before GameDataFile is replaced.
  void PreventAutomaticTasks(MetagameSettings& museum) const {
    auto story = RenoJsonContainer::FromText(ReadContentText(museum.GameDataFile).value(), "story");
    for (TaskDefinition& task : story.Tasks) task.Type = TaskRunType::User;
    museum.GameDataFile = "held-back.json";
    ASSERT_TRUE(WriteFile(settings.content / museum.GameDataFile, ToJson(story).dump()));
    museum.IntroVideo = 0;
    museum.TutorialTask1 = museum.TutorialTask2 = 0;
  }
};

TEST_F(Lobby, AnUnlockedDonationBoxPaysItsCoins) {
  EXPECT_FALSE(player->Find("DonationBubble"));
  player->Press("Donations/Canvas/Box");
  player->Press("MessageBox/OK");
  player->WaitUntilHidden("MessageBox");
  HiddenObject::PlayerRecord::Instance().Change([](auto& record) { record.DonationBoxUnlocked = true; });
  // The box is set up again so that it takes notice of the changed record.
  DonationBox::Instance()->Init();
  RenovationGameApi::Metagame().SetDonationCoinsRequested.Raise(340);
  // While a focus lock is held, the bubble must stay away although 340 coins are waiting. It may
  // appear once the lock is released.
  SequenceExecutor::Current()->IncrementFocusLocks();
  player->Wait(0.2);
  EXPECT_FALSE(player->Find("DonationBubble"));
  SequenceExecutor::Current()->ReleaseFocusLock();
  player->Wait(1);
  player->TakePicture("lobby-donations");

  // The claim is measured against the balance just before it, so the coins a new player starts
  // with don't matter.
  const int before = BalanceManager::GetBalance("coin");
  player->Press("DonationBubble");
  player->Press("Frame/Claim");
  player->WaitUntilHidden("DonationBoxOverlay");
  EXPECT_EQ(BalanceManager::GetBalance("coin"), before + 340);
  EXPECT_FALSE(player->Find("DonationBubble"));
}

TEST_F(Lobby, EveryRoomQuestHasAPrizeThatCanBeWon) {
  auto& bridge = RenovationGameApi::Metagame();
  auto& frame = MetagameCore::Current()->Self().AddChild<RectNode>("Frame");
  const Json quests = ParseJson(ReadContentText("levels/room-quests.json").value());
  for (const Json& quest : quests) {
    // In the last reward of a quest, the quantity is the number of a furniture model and not an
    // amount.
    const ModelId prize(quest.at("rewards").back().at("quantity").get<int>());
    EXPECT_TRUE(bridge.ShowModelPicture(frame, prize)) << prize.number;
    bridge.SetRewardFurnitureUnlocked(prize);
    EXPECT_TRUE(Progression::CheckRewardPlacementModelUnlocked(prize)) << prize.number;
  }
  player->Wait(1);  // time to load the prize's pictures; the test fails if one can't be loaded

  // This check depends on the unlocks made in the loop above and has to stay after it.
  const int nest = 9011;
  EXPECT_TRUE(Progression::CheckRewardPlacementModelUnlocked(nest))
      << "unlocked together with the lobby's prize";
}

}  // namespace
}  // namespace Vantorel::Museum
