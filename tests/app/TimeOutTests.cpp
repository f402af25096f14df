#include "app/PanelTest.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/panels/widgets/LevelCompleteStar.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;

class TimeOut : public PanelTest {
 protected:
  void SetUp() override {
    OpenStartPanel(11);
    driver->StartLevel();
    RunOutOfTime();
  }

  void ExpectPlayGoesOn() {
    driver->WaitUntilHidden("TimeOutPanel");
    EXPECT_EQ(HOGGame::Instance()->CurrentPhase(), HOGGame::Phase::Playing);
    EXPECT_FALSE(Shared<GameSO>().IsLevelPaused());
    driver->WaitUntil("the clock to run anew", [] { return Shared<GameSO>().seconds() == 1; });
  }
};

TEST_F(TimeOut, CoinsBuyOneExtensionAndThenTheLevelFails) {
  const int price = ConfApi::Instance().Get(Conf::costOfTimeExtension);
  driver->Wait(1);
  EXPECT_EQ(TextOf("Found/Words"), fmt::format("0/{} Items found", Shared<TotalAndFoundSO>().total));
  Api::SetCoins(price - 1);
  driver->Press("Choices/Buy");
  driver->Press("CoinStore/Panel/Close");
  driver->WaitUntilHidden("CoinStore");
  EXPECT_EQ(Api::GetCoins(), price - 1);

  Api::SetCoins(price);
  driver->Wait(1);
  SaveScreenshot("time-out");
  driver->Press("Choices/Buy");
  driver->Tap("Choices/Buy");
  ExpectPlayGoesOn();
  EXPECT_EQ(Api::GetCoins(), 0);

  Shared<TotalAndFoundSO>().found = 3;
  RunOutOfTime();
  auto& star = *driver->WaitFor("LevelFailedPanel").GetInChildren<LevelCompleteStar>();
  driver->Wait(4);
  SaveScreenshot("failed");
  EXPECT_FLOAT_EQ(star.star->fillAmount, Shared<TotalAndFoundSO>().FoundFraction());
  bool isCovered = false;
  const auto leaving =
      Vantorel::RenovationGame::RenovationGameApi::Metagame().ReturnToMetagameRequested.Subscribe(
          [&] { isCovered = MetagameTransitionOverlay::Instance()->animIn; });
  driver->Press("Panel/Home");
  driver->WaitUntilLevelIsLeft();
  EXPECT_TRUE(isCovered) << "a museum may need a while to unpack its pictures";
  EXPECT_EQ(Api::GetLevel(), 11);
}

TEST_F(TimeOut, TheTimeIsExtendedOnlyAfterPayment) {
  const auto buy = [this](const char* answer) {
    for (const char* button : {"RemoveTimer", "First/removetimer25/Buy", answer}) driver->Press(button);
  };
  buy("Sheet/No");
  driver->Press("Error/Frame/Close");
  driver->WaitUntilHidden("Error");
  driver->Press("OffersStore/Panel/Close");
  driver->WaitUntilHidden("OffersStore");
  driver->Wait(2);
  EXPECT_TRUE(driver->Find("TimeOutPanel") && RemoveWarningsContaining("Purchase failed"));

  buy("Sheet/Yes");
  driver->WaitFor("OffersStoreOverlay");
  SaveScreenshot("store-offer-bought");
  driver->WaitUntilHidden("TimeOutPanel");
  EXPECT_EQ(HOGGame::Instance()->CurrentPhase(), HOGGame::Phase::Playing);
  EXPECT_EQ(Api::LoadUserData()->RemoveTimerEndLevel, 11 + 25);
}

TEST_F(TimeOut, AnAdvertisementExtends) {
  ads->outcome = ScriptedAds::Outcome::NotReady;
  driver->Press("Choices/Watch");
  driver->Press("AlertPanel/Frame/Close");
  ads->outcome = ScriptedAds::Outcome::Granted;
  driver->Press("Choices/Watch");
  ExpectPlayGoesOn();
}

TEST_F(TimeOut, LeavingFailsAndAnAdvertisementRetries) {
  driver->Wait(2);
  driver->PressBack();
  driver->Press("LevelFailedPanel/Panel/Watch");
  driver->Tap("LevelFailedPanel/Panel/Watch");
  driver->WaitForStartPanel();
  EXPECT_EQ(ads->rewardedShown, 1);
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 12");
  driver->StartLevel();
}

}  // namespace
