/*
 * Checks the bar with coins, stars and energy: its texts, its colours, when it slides in and out,
 * and the icons that fly to and from it. Balances are set through Api or through the museum's
 * currencies, and the tests then let time pass and read the displays. Pop-ups hide the bar and
 * bring it back, with GameSO holding the shared visibility. Several expectations depend on exact
 * times, so a changed wait can shift the results after it.
 */
#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/economy/Components.h"
#include "hidden-object/economy/flights/GO2HUDTransferAnimator.h"
#include "hidden-object/economy/hud/HUDEnergyBar.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/presentation/UiTest.h"
#include "hidden-object/presentation/popups/FeedbackPanel.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "ui/Components.h"
#include "ui/UiElementInstance.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using namespace std::chrono_literals;
using namespace Vantorel::RenovationGame;
using namespace Zelbrook::Vtui;
using metagame::Api;

// Stands in for a real form and keeps the intent that opened it, so that a test can answer in
// place of the player.
struct FeedbackForm : UiElementInstance {
  void HandleIntent(const UiIntentRef& intent) override { opener = intent; }
  UiIntentRef opener;
};

class HudTest : public UiTest {
 protected:
  HudTest() {
    RegisterEconomyComponents();
    // This is the 100 in texts such as "40/100".
    ConfApi::Instance().Set(Conf::energyAtStart, 100);
    PlayerRecord::Instance().Initialise({});
  }

  // Starts with full energy and lets 0.1 seconds pass. The times in the notes count from there:
  // the clock reads 1.1 when this returns.
  void CreateHud() {
    Api::SetEnergy(100);
    hud = MakeFromTemplate<HUDManager>("hud/bar");
    bar = hud->Self().GetInChildren<HUDEnergyBar>();
    Wait(0.1);
  }
  const std::string& CoinText() const { return hud->coinsDisplay->txt->text; }
  // Compares rectangles, so a bar that has slid out counts as not on screen although it still
  // exists.
  bool IsOnScreen() { return hud->Self().ScreenRect().Overlaps(stage.Canvas().ScreenRect()); }

  // Adds two things that belong to the museum, the part of the game outside the levels: its user interface,
  // and currencies such as coins. All balances are zero.
  void AddMuseum() {
    RegisterUiComponents();
    Template::Load("ui/UserInterface")->Copy(stage.world.Root());
    for (const auto type : {CurrencyType::Progression, CurrencyType::CurrentLevel,
                            CurrencyType::PrimaryCurrency, CurrencyType::LivesOrEnergy}) {
      RenovationGameApi::Metagame().SetCurrencyActive(
          std::make_shared<Currency>(std::to_string(int(type)), type));
    }
  }

  Ref<HUDManager> hud;
  Ref<HUDEnergyBar> bar;
};

TEST_F(HudTest, FollowsTheBalancesWithoutAMuseum) {
  CreateHud();
  EXPECT_EQ(CoinText(), "0");
  Api::SetCoins(1234567);
  Api::SetStars(3);
  EXPECT_EQ(CoinText(), "1,234,567");
  EXPECT_EQ(hud->starsDisplay->txt->text, "3");
}

TEST_F(HudTest, FollowsTheMuseumsCurrenciesAndItsUnlimitedEnergy) {
  AddMuseum();
  CreateHud();
  RenovationGameApi::Metagame().TryGetCurrency(CurrencyType::PrimaryCurrency)->SetCurrentBalance(75);
  EXPECT_EQ(CoinText(), "75");

  RenovationGameApi::Metagame().TryGetCurrency(CurrencyType::LivesOrEnergy)->GiveUnlimitedTime(3600.f);
  Wait(0.5);
  EXPECT_EQ(bar->percTxt->text, "Unlimited");
  // Moves the calendar past the 3600 seconds that were given, without running two hours of frames.
  Shared<Calendar>().offset += 2h;
  Wait(0.5);
  EXPECT_EQ(bar->percTxt->text, "100/100");
  // The field for days appears only from 24 hours on: 26 hours become 01:02, while 2 hours give a
  // text of three fields.
  EXPECT_EQ(HUDEnergyBar::UnlimitedEnergyCountdownText(26h + 3min + 4s), "01:02:03:04");
  EXPECT_EQ(HUDEnergyBar::UnlimitedEnergyCountdownText(2h + 3min + 4s), "02:03:04");
}

TEST_F(HudTest, AFrozenCounterChangesOnlyByCounting) {
  CreateHud();
  HUDCounter& coins = *hud->coinsDisplay;
  coins.FreezeAt(0);
  // The balance changes but the frozen text doesn't, so that an animation can count up to it
  // later.
  Api::SetCoins(500);
  EXPECT_EQ(CoinText(), "0");
  coins.AnimateCount(0, 200, RecordWhenCalled("first"), 0.5);
  Wait(0.7);
  // AnimateCount calls back at its end, 1.1 + 0.5 = 1.60. AnimateCoinCount starts at 1.1 + 0.7 =
  // 1.80 and calls back at once.
  coins.AnimateCoinCount(200, 500, RecordWhenCalled("second"));
  Wait(0.5);
  // Half a second is half of the count: 200 + 300 / 2 = 350.
  EXPECT_EQ(CoinText(), "350");
  // The balance changes during the count to 500. When the count ends, the display must show the
  // real balance and not the number it was counting to.
  Api::SetCoins(450);
  Wait(1);
  EXPECT_EQ(CoinText(), "450");
  EXPECT_EQ(notes, (Notes{"first 1.60", "second 1.80"}));

  coins.FreezeAt(7);
  // Sliding out ends the freeze, so the 7 gives way to the balance.
  hud->SlideOut();
  Wait(0.5);
  EXPECT_EQ(CoinText(), "450");
}

TEST_F(HudTest, TheEnergyBarChangesColourAndCountsDown) {
  using enum HUDEnergyBar::BAR_COLOR;
  CreateHud();
  const struct {
    int energy;
    std::string atOnce;
    // The steps lie on both sides of each limit: red is below 20, yellow from 20 to 39, green from
    // 40 on. A gain is shown at once, while a loss first leaves the old text and then counts down,
    // as from 100 to 39. The order matters, because atOnce depends on the step before.
    HUDEnergyBar::BAR_COLOR band;
  } steps[] = {{39, "100/100", YELLOW}, {40, "40/100", GREEN},   {19, "40/100", RED},
               {20, "20/100", YELLOW},  {120, "120/100", GREEN}, {5, "120/100", RED}};
  for (const auto& [energy, atOnce, band] : steps) {
    Api::SetEnergy(energy);
    EXPECT_EQ(bar->percTxt->text, atOnce);
    Wait(0.8);
    EXPECT_EQ(bar->percTxt->text, fmt::format("{}/100", energy));
    EXPECT_EQ(bar->barColor, band) << energy;
    // The countdown to the next energy is pointless at 100 or more, so it is hidden then.
    EXPECT_EQ(bar->normalCountdown->IsActive(), energy < 100);
  }
  EnergyManager::Instance().ZenModeStarted.Raise();
  // Even a balance of 4 must not replace "Unlimited" in this mode.
  Api::SetEnergy(4);
  Wait(1);
  EXPECT_EQ(bar->percTxt->text, "Unlimited");
}

TEST_F(HudTest, KeepsItsLayoutWhileTheCountdownIsVisible) {
  CreateHud();
  // Measured at full energy, while the countdown is hidden, to compare with the layout that
  // includes it.
  const Rect full = bar->Self().ScreenRect(), icon = hud->getBoltRT().ScreenRect();
  Api::SetEnergy(50);
  Wait(1);
  EXPECT_NEAR(bar->counterBG->ScreenRect().Right(), full.Right(), 0.01);
  EXPECT_NEAR(hud->getBoltRT().ScreenRect().x, icon.x, 0.01);
}

TEST_F(HudTest, OnlyTheMuseumStartsWithABlackOverlay) {
  // The case without a museum has to come first, because AddMuseum() isn't undone between the
  // rounds.
  for (const bool museum : {false, true}) {
    if (museum) AddMuseum();
    auto& popUps = MakeFromTemplate<PopUpManager>("popups/manager");
    Wait(0.01);
    EXPECT_EQ(static_cast<bool>(popUps.blackOverlay), museum);
    Wait(3.2);
    EXPECT_FALSE(popUps.blackOverlay);
  }
}

TEST_F(HudTest, IsHiddenDuringTheRatingPrompt) {
  auto& popUps = MakeFromTemplate<PopUpManager>("popups/manager");
  CreateHud();
  EXPECT_FALSE(IsOnScreen());
  hud->SlideIn(0.2);
  Wait(0.6);
  EXPECT_TRUE(IsOnScreen());
  popUps.ShowRatingPrompt();
  Wait(1);
  // Neither the position nor the shared flag may say that the bar is visible; after the prompt
  // both must.
  EXPECT_FALSE(IsOnScreen() || Shared<GameSO>().HUDVisible);
  popUps.Self().GetInChildren<ModalPanel>()->Dismiss();
  Wait(1);
  EXPECT_TRUE(IsOnScreen() && Shared<GameSO>().HUDVisible);
}

TEST_F(HudTest, ReappearsAfterTheFeedbackFormWhichPaysOnlyIfSent) {
  auto& popUps = MakeFromTemplate<PopUpManager>("popups/manager");
  CreateHud();
  hud->SlideIn();
  AddMuseum();
  // The type must be registered under this name before the template below can create it.
  ComponentTypes::Register<FeedbackForm>("FeedbackForm");
  auto& screens = *VtUserInterface::Instance();
  // Copies an existing element to take over its other settings, and replaces just the name and the
  // prefab.
  const auto form = std::make_shared<UiElement>(*screens.TryFindElement("ConfirmBox"));
  form->Name = "FeedbackForm";
  form->PanelPrefab = Template::FromText(R"({"rect": {}, "components": [{"type": "FeedbackForm"}]})", "test");
  screens.Elements.push_back(form);
  screens.EnsureElementsAreRegistered();

  // Not sending comes first: the coins and the "feedbackFormSent" preference remain after a sent
  // form, and would spoil the check for 0 coins.
  for (const bool sent : {false, true}) {
    popUps.ShowFeedbackPanel();
    Wait(1);
    popUps.Self().GetInChildren<FeedbackPanel>()->Accept();
    Wait(1);
    EXPECT_FALSE(IsOnScreen());
    static_cast<FeedbackForm*>(screens.TryGetInstance(form))
        ->opener->As<UiAwaitContinueIntent>()
        ->Continue(sent);
    Wait(2.1);
    EXPECT_TRUE(IsOnScreen());
    EXPECT_EQ(Api::GetCoins(), sent ? 250 : 0);
    EXPECT_EQ(Preferences::Has("feedbackFormSent"), sent);
  }
  EXPECT_EQ(CoinText(), "250");
}

TEST_F(HudTest, IconsFlyToItAndBackAndDisappear) {
  CreateHud();
  auto& flights = MakeFromTemplate<GO2HUDTransferAnimator>("flights/to-hud");
  const auto flying = [&] { return hud->Self().GetInChildren<FlyingIcon>(); };
  flights.AnimateCoin(RecordWhenCalled("in"), flights.Self());
  Wait(0.9);
  // The icon has reached the coin after 0.9 seconds, but the callback follows only at 2.9, which
  // is 1.8 seconds after the start at 1.1.
  EXPECT_LT(glm::distance(flying()->Self().ScreenPosition(), hud->getCoinRT().ScreenPosition()), 1);
  Wait(2.1);
  flights.AnimateCoinFromHUD(RecordWhenCalled("out"), flights.Self());
  flights.AnimateStar(flights.Self());
  Wait(2.2);
  // The second flight starts at 1.1 + 0.9 + 2.1 = 4.1 and calls back one second later. Comparing
  // just the beginning allows for differences in the hundredths.
  EXPECT_THAT(notes, testing::ElementsAre(testing::StartsWith("in 2.9"), testing::StartsWith("out 5.1")));
  EXPECT_FALSE(flying());

  flights.AnimateBolt(flights.Self());
  Wait(0.9);
  // Destroys the animator in mid-flight, when it can no longer finish the animation in the normal
  // way. The icon must go too, and the bolt's two scale factors must multiply to 1 again.
  flights.destroy();
  Wait(0.1);
  EXPECT_FALSE(flying());
  EXPECT_NEAR(hud->getBoltRT().ExtraScale() * hud->getBoltRT().Scale().x, 1, 0.001)
      << "the interrupted animation must restore the size";
}

}  // namespace
}  // namespace HiddenObject
