/*
 * Lets the time of a level run out and checks the ways on from there: paying with coins, buying
 * the removal of the timer, watching an advertisement, or giving up. SetUp plays level 11 up to
 * that point, so the tests begin with the time used up. After an extension by coins or an
 * advertisement, ExpectLevelContinues checks that play and the clock go on.
 */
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
    player->StartLevel();
    RunOutOfTime();
  }

  // Waits for the clock to show exactly 1, so it has to be called right after the extension.
  void ExpectLevelContinues() {
    player->WaitUntilHidden("TimeOutPanel");
    EXPECT_EQ(HOGGame::Instance()->CurrentPhase(), HOGGame::Phase::Playing);
    EXPECT_FALSE(Shared<GameSO>().IsLevelPaused());
    player->WaitUntil("the clock to run anew", [] { return Shared<GameSO>().seconds() == 1; });
  }
};

TEST_F(TimeOut, CoinsBuyOneExtensionAndThenTheLevelFails) {
  const int price = ConfApi::Instance().Get(Conf::costOfTimeExtension);
  player->Wait(1);
  EXPECT_EQ(TextOf("Found/Words"), fmt::format("0/{} Items found", Shared<TotalAndFoundSO>().total));
  // One coin short, so the button has to lead to the coin store and take nothing.
  Api::SetCoins(price - 1);
  player->Press("Choices/Buy");
  player->Press("CoinStore/Panel/Close");
  player->WaitUntilHidden("CoinStore");
  EXPECT_EQ(Api::GetCoins(), price - 1);

  Api::SetCoins(price);
  player->Wait(1);
  SaveScreenshot("time-out");
  player->Press("Choices/Buy");
  // The second tap must not buy another extension.
  player->Tap("Choices/Buy");
  ExpectLevelContinues();
  EXPECT_EQ(Api::GetCoins(), 0);

  // Gives the star of the failure panel a fraction to show.
  Shared<TotalAndFoundSO>().found = 3;
  // The extension has been used, so this time the failure panel follows.
  RunOutOfTime();
  auto& star = *player->WaitFor("LevelFailedPanel").GetInChildren<LevelCompleteStar>();
  player->Wait(4);
  SaveScreenshot("failed");
  EXPECT_FLOAT_EQ(star.star->fillAmount, Shared<TotalAndFoundSO>().FractionOfItemsFound());
  bool isCovered = false;
  // Looks at the overlay at the very moment the return is requested, because it may have changed
  // by the time the level is left.
  const auto leaving =
      Vantorel::RenovationGame::RenovationGameApi::Metagame().ReturnToMetagameRequested.Subscribe(
          [&] { isCovered = MetagameTransitionOverlay::Instance()->animIn; });
  player->Press("Panel/Home");
  player->WaitUntilLevelIsLeft();
  EXPECT_TRUE(isCovered) << "a museum may need a while to unpack its pictures";
  EXPECT_EQ(Api::GetLevel(), 11);
}

TEST_F(TimeOut, TheTimeIsExtendedOnlyAfterPayment) {
  const auto buy = [this](const char* answer) {
    for (const char* button : {"RemoveTimer", "First/removetimer25/Buy", answer}) player->Press(button);
  };
  buy("Sheet/No");
  player->Press("Error/Frame/Close");
  player->WaitUntilHidden("Error");
  player->Press("OffersStore/Panel/Close");
  player->WaitUntilHidden("OffersStore");
  // Gives the panel time to disappear by mistake before the check that it is still there.
  player->Wait(2);
  EXPECT_TRUE(player->Find("TimeOutPanel") && RemoveWarningsContaining("Purchase failed"));

  buy("Sheet/Yes");
  player->WaitFor("OffersStoreOverlay");
  SaveScreenshot("store-offer-bought");
  player->WaitUntilHidden("TimeOutPanel");
  EXPECT_EQ(HOGGame::Instance()->CurrentPhase(), HOGGame::Phase::Playing);
  EXPECT_EQ(Api::LoadUserData()->RemoveTimerEndLevel, 11 + 25);
}

TEST_F(TimeOut, AnAdvertisementExtendsTheTime) {
  // The alert must leave the choice open, so that the same button works once an advertisement is
  // available.
  ads->outcome = FakeAdServices::Outcome::NotReady;
  player->Press("Choices/Watch");
  player->Press("AlertPanel/Frame/Close");
  ads->outcome = FakeAdServices::Outcome::Granted;
  player->Press("Choices/Watch");
  ExpectLevelContinues();
}

TEST_F(TimeOut, TheBackKeyFailsTheLevelAndAnAdvertisementRepeatsIt) {
  player->Wait(2);
  player->PressBack();
  player->Press("LevelFailedPanel/Panel/Watch");
  // The second tap must not show another advertisement.
  player->Tap("LevelFailedPanel/Panel/Watch");
  player->WaitForStartPanel();
  EXPECT_EQ(ads->rewardedShown, 1);
  // The same level again, since 11 is shown as 12.
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 12");
  player->StartLevel();
}

}  // namespace
