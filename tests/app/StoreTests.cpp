/*
 * Buys, earns and restores goods in the stores, and checks that the player's record, the amounts
 * on the screen and the open windows agree. A purchase goes through IAPWrapper to the local
 * billing, whose question the tests answer with Sheet/Yes or Sheet/No; ReportPurchase needs no
 * window, because it raises the billing event itself. What was granted is then read from Record()
 * or Api, often after a short wait for the transaction to be processed. Tests that call LaunchGame
 * a second time check what a restart keeps, delivers or restores. Warnings that a test provokes
 * are removed with RemoveWarningsContaining.
 */
#include <fstream>

#include "app/StoreTest.h"

#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "hidden-object/core/player/Boosters.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/economy/hud/HUDEnergyBar.h"
#include "hidden-object/economy/purchases/IAPWrapper.h"
#include "hidden-object/economy/stores/BoosterStore.h"
#include "hidden-object/economy/stores/BoosterStoreManager.h"
#include "hidden-object/economy/stores/EnergyStore.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/start/HOGGameWrapper.h"
#include "ui/VtUserInterface.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using namespace Services;
using namespace testing;
using namespace Zelbrook::Vtui;
using enum PowerUpType;
using metagame::Api;

// The tests wait this long after opening a booster's offers, before they read or tap them.
constexpr double kPopInSeconds = 2.2;

// Refers to the live record, so a test that needs the earlier values has to copy it, as `before`
// does.
const UserDataVO& Record() {
  return PlayerRecord::Instance().Get();
}

// Raises the event of a completed purchase without any window. Calling it twice with the same id
// reports one transaction twice.
void ReportPurchase(const std::string& code, const std::string& id) {
  const std::string product = Catalogue::storeIDPrefix + code;
  Shared<Billing>().TransactionsChanged.Raise({{product, product, TransactionState::Purchased, id, "", id}});
}

using Stores = StoreTest;

TEST_F(Stores, EachPurchaseGrantsItsProductOnce) {
  LaunchGameWithCoins();
  const UserDataVO before = Record();
  bool isOtherPurchaseCompleted = false;
  // Stays unanswered, to show that transactions of other products don't complete it.
  IAPWrapper::Instance()->purchase("vantorel.quorvane.moc_80000", [&] { isOtherPurchaseCompleted = true; },
                                   {});
  ReportPurchase("b_6", "first");
  ReportPurchase("b_6", "first");
  player->Wait(0.1);
  EXPECT_FALSE(isOtherPurchaseCompleted);
  // Both reports had the same id, so the bundle counts once: 35,000 coins, and 12 of each booster
  // that it includes.
  EXPECT_EQ(Api::GetCoins(), kCoins + 35000);
  for (const Booster& booster : kBoosters) {
    const bool included = booster.type != TIME && booster.type != PINBALL && booster.type != XRAY;
    // booster.count is a pointer to a member of the record, so the same expression reads the
    // number of each booster before and after. The three types left out of the bundle must not
    // change.
    EXPECT_EQ(Record().*booster.count - before.*booster.count, included ? 12 : 0) << booster.name;
  }

  Api::SetEnergy(7);
  ReportPurchase("so_removetimer25", "second");
  ReportPurchase("so_removetimer100", "third");
  player->Wait(0.1);
  // The two purchases add up from the level reached: 5 + 25 + 100 = 130. Neither removes the
  // advertisements or touches the energy.
  EXPECT_EQ(Record().RemoveTimerEndLevel, kLevel + 125);
  EXPECT_FALSE(Record().RemoveAds);
  EXPECT_EQ(Api::GetEnergy(), 7);
  ReportPurchase("so_zenmode", "fourth");
  player->Wait(0.1);
  EXPECT_TRUE(Record().RemoveAds && Record().UnlimitedEnergy && EnergyManager::Instance().zenMode);
}

TEST_F(Stores, AFailingCallbackDoesNotAffectOtherPurchases) {
  LaunchGameWithCoins();
  std::vector<std::string> calls;
  const auto buy = [&](const std::string& who) {
    IAPWrapper::Instance()->purchase(
        "vantorel.quorvane.c1500",
        [&calls, who] {
          calls.push_back(who + " bought");
          throw std::runtime_error("The window is broken");
        },
        [&calls, who](const std::string&) { calls.push_back(who + " failed"); });
  };
  buy("first");
  // The first purchase still waits for its answer, so this one is refused at once. That is why its
  // failure comes first in `calls`.
  buy("second");
  player->Press("Sheet/Yes");
  player->Wait(0.1);
  EXPECT_THAT(calls, ElementsAre("second failed", "first bought"));
  EXPECT_TRUE(RemoveWarningsContaining("The window is broken") &&
              RemoveWarningsContaining("Another purchase is already in progress"));
  ReportPurchase("c3000", "later");
  player->Wait(0.1);
  // The coins are granted even though the callback threw: 1500 from that purchase and 3000 from
  // the later one.
  EXPECT_EQ(Api::GetCoins(), kCoins + 4500);
}

TEST_F(Stores, CoinsCanBeBoughtOrEarnedWithAnAdvertisement) {
  LaunchGameWithCoins();
  player->Press("Coins/Plus");
  SaveScreenshot("store-coins");
  // An advertisement that is closed early earns nothing, so only the 1500 bought coins are added
  // below.
  PressAll({"First/Watch/Buy", "CloseAd", "First/More"});
  SaveScreenshot("store-coins-more");
  PressAll({"Row/Coins3/Buy", "Sheet/Yes"});
  player->Wait(0.1);
  EXPECT_EQ(Api::GetCoins(), kCoins + 1500);
  EXPECT_EQ(TextOf("HUD/Coins/Amount"), "1,000") << "the number changes when the coins have arrived";
  player->WaitUntilHidden("CoinStore");
  EXPECT_EQ(TextOf("HUD/Coins/Amount"), "2,500");

  // This advertisement runs to its end and adds 30 coins: 1000 + 1500 + 30 = 2530.
  PressAll({"Coins/Plus", "First/Watch/Buy"});
  player->WaitUntilHidden("CoinStore");
  EXPECT_EQ(Api::GetCoins(), kCoins + 1530);
  EXPECT_TRUE(Shared<GameSO>().HUDVisible);
}

TEST_F(Stores, AFailedPurchaseIsExplainedAndCanBeRepeated) {
  // The purchase that is answered at the next start has to be the last case, because it stays
  // pending until the launches after the loop.
  const struct {
    Trouble trouble;
    const char* answer;
    const char* message;
  } cases[]{{Trouble::None, "Sheet/No", "cancelled"},
            {Trouble::Refuses, "Sheet/Yes", "declined"},
            {Trouble::PaymentsOff, nullptr, "can't make payments"},
            {Trouble::AnswersAtNextStart, "Sheet/Yes", "hasn't been confirmed"}};
  LaunchGameWithCoins();
  player->Press("Coins/Plus");
  for (const auto& [trouble, answer, message] : cases) {
    LocalSettings::Current().billingTrouble = trouble;
    player->Press("First/Coins3/Buy");
    // Null means that no question appears, because the error comes without one.
    if (answer) player->Press(answer);
    player->WaitFor("Error");
    player->Wait(0.5);
    EXPECT_THAT(TextOf("Error/Frame/Message"), HasSubstr(message));
    SaveScreenshot("store-error");
    player->Press("Error/Frame/Close");
    player->WaitUntilHidden("Error");
    RemoveWarningsContaining(message);
    EXPECT_EQ(Api::GetCoins(), kCoins);
  }
  // The first launch delivers the 1500 coins of the pending purchase, and the second must not
  // deliver them again.
  for (int start = 0; start < 2; ++start) {
    LaunchGame();
    EXPECT_EQ(Api::GetCoins(), kCoins + 1500);
  }
}

TEST_F(Stores, PermanentPurchasesAreRestoredAfterTheSaveWasLost) {
  LaunchGameWithCoins();
  IAPWrapper::Instance()->purchase("vantorel.quorvane.so_zenmode", {}, {});
  player->Press("Sheet/Yes");
  player->WaitUntil("the purchase", [] { return Record().RemoveAds; });
  // Empties the record but not what the billing knows about purchases, from which the next launch
  // has to restore the permanent ones.
  PlayerRecord::Instance().Change([](UserDataVO& record) { record = {}; });
  Api::SetCoins(kCoins);
  Api::CommitSave();
  // The second launch shows that restoring doesn't add up: the end level and the coins stay the
  // same.
  for (int start = 0; start < 2; ++start) {
    LaunchGame();
    EXPECT_TRUE(Record().RemoveAds && Record().UnlimitedEnergy);
    EXPECT_EQ(Record().RemoveTimerEndLevel, kLevel + Catalogue::kUnlimitedLevels);
    EXPECT_EQ(Api::GetCoins(), kCoins);
  }
}

TEST_F(Stores, APurchaseIsCompletedAfterItsWindowIsClosed) {
  LaunchGameWithCoins();
  const struct {
    const char *opener, *offer, *store;
  } cases[]{{"Coins/Plus", "First/Bundle0/Buy", "CoinStore"}, {"Energy/Plus", "Short/Buy", "EnergyStore"}};
  for (const auto& [opener, offer, store] : cases) {
    PressAll({opener, offer});
    // Leaves the store while the question is still open, so the answer arrives when the window is
    // gone.
    player->WaitFor(store).Get<StoreWindow>()->GoBack();
    player->WaitUntilHidden(store);
    player->Press("Sheet/Yes");
    player->Wait(0.1);
  }
  EXPECT_EQ(Api::GetCoins(), kCoins + 5000);
  // Two of the short offers give 6 hours in the test of the restart, so one gives 3. More than 6
  // hours therefore needs time from the coin bundle as well.
  EXPECT_GT(Api::EnergyCurrency()->TimeUntilUnlimitedEnds(), std::chrono::hours(4 + 2));
}

TEST_F(Stores, StoresReportAMissingConnectionUntilItIsBack) {
  create_directories(settings.data);
  // Written before the launch, so that the game starts offline. The temporary stream closes the
  // file at the end of this statement.
  std::ofstream(settings.data / "services.json") << R"({"online": false})";
  LaunchGame();
  StoreLaunchers::ShowEnergyStore(StoreLaunchers::RequiredLevel::None);
  PressAll({"Short/Buy", "Error/Frame/Close", "EnergyStore/Panel/Close"});
  player->WaitUntilHidden("EnergyStore");
  EXPECT_TRUE(RemoveWarningsContaining("IAP is not initialised"));
  PopUpManager::Instance()->ShowNoAdsSpecialOffer(true, {}, false);
  // Without a connection the button has no price to show, only the word. The prices are expected
  // once the connection is back.
  EXPECT_EQ(TextOf("Deal/Buy/Label"), "Buy");
  player->Press("Deal/No");
  StoreLaunchers::ShowCoinStore();
  player->Press("Error/Frame/Close");
  player->WaitUntilHidden("CoinStore");

  LocalSettings::Current().online = true;
  // The return of the connection is noticed by a repeated check, so the test waits for one
  // interval.
  player->Wait(IAPWrapper::kSecondsBetweenAvailabilityChecks);
  StoreLaunchers::OpenOfferStore();
  EXPECT_EQ(TextOf("First/removeads/Buy/Label"), "$4.99");
  SaveScreenshot("store-offers");
  player->Press("First/More");
  SaveScreenshot("store-offers-more");
  player->Press("OffersStore/Panel/Close");
  player->WaitUntilHidden("OffersStore");
  reports.clear();  // ignore the errors from the time without a network
}

TEST_F(Stores, RepeatedTapsBuyABoosterOnlyOnce) {
  LaunchGameWithCoins();
  const UserDataVO before = Record();
  StoreLaunchers::ShowBoosterStoreFromMetagame();
  player->Press("SCANNER");
  player->Wait(kPopInSeconds);
  SaveScreenshot("store-boosters");
  EXPECT_EQ(TextOf("Offer4/Gain") + " " + TextOf("Offer4/Buy/Label"), "10 560");
  // Going back leads from the offers of one booster to the choice of boosters, not out of the
  // store.
  player->PressBack();
  player->WaitFor("HINT");
  SaveScreenshot("store-selector");
  EXPECT_FALSE(player->Find("XRAY")) << "boosters of the picker are not offered before it is unlocked";
  player->Press("HINT");
  player->Wait(kPopInSeconds);
  for (const char* button : {"Offer3/Buy", "Offer3/Buy", "Offer2/Buy"}) player->Tap(button);
  player->WaitFor("BoosterRewardOverlay");
  SaveScreenshot("store-booster-bought");
  player->WaitUntilHidden("BoosterStore");
  // Only the first of the three taps counts: 3 hints for 108 coins.
  EXPECT_EQ(Api::GetCoins(), kCoins - 108);
  EXPECT_EQ(Record().NumHints, before.NumHints + 3);

  BoosterStoreManager::ShowBoosterStore(KEYS);
  player->Wait(kPopInSeconds);
  // Clicks the button itself instead of tapping the screen, so that the second click follows
  // before the store can close.
  for (int tap = 0; tap < 2; ++tap) player->Find("Offer2/Buy")->Get<Button>()->Click();
  player->WaitUntilHidden("BoosterStore");
  EXPECT_EQ(Record().NumKeys, before.NumKeys + 1);
  // The time at which the advertisement was watched is kept as text: 10 characters, a T, 8
  // characters, 7 digits of a fraction and an offset such as +02:00.
  EXPECT_THAT(Preferences::GetText("AdWatch_KEYS"), MatchesRegex(".{10}T.{8}\\.[0-9]{7}[+-]..:.."));
}

TEST_F(Stores, ATutorialCanGiveTheFirstBoosterForFree) {
  LaunchGameWithCoins();
  Api::SetCoins(0);
  const int hints = Record().NumHints;
  // Still subscribed when the store is opened again below. The offer isn't free then, so the
  // lesson must not be due twice.
  const Subscription lesson = BoosterStore::TutorialDue().Subscribe([](BoosterStoreItem& item) {
    item.setFree();
    item.ToggleForTutorial(true);
  });
  BoosterStoreManager::ShowBoosterStore(HINT);
  player->Wait(kPopInSeconds);
  // During the lesson the tap on the other offer has no effect, and the free one gives a single
  // hint.
  for (const char* button : {"Offer3/Buy", "Offer1/Buy"}) player->Tap(button);
  player->WaitUntilHidden("BoosterStore");
  EXPECT_EQ(Record().NumHints, hints + 1);

  BoosterStoreManager::ShowBoosterStore(HINT);
  player->Wait(kPopInSeconds);
  player->Tap("Offer1/Buy");
  player->WaitFor("CoinStore");
  EXPECT_EQ(Api::GetCoins(), 0);
}

TEST_F(Stores, EnergyCanBeBoughtOrEarnedWithAnAdvertisement) {
  LaunchGameWithCoins();
  Api::SetEnergy(10);
  player->Press("Energy/Plus");
  SaveScreenshot("store-energy");
  // Coins/Plus opens nothing above the energy store; the coin store that is closed here comes from
  // the XL offer.
  PressAll({"Coins/Plus", "XL/Buy", "CoinStore/Panel/Close", "M/Buy"});
  player->Tap("M/Buy");
  player->WaitUntilHidden("EnergyStore");
  EXPECT_EQ(Api::GetCoins(), kCoins - 220);
  // The second tap on the offer doesn't buy again: 220 coins are paid once, and the energy rises
  // from 10 to 70.
  EXPECT_EQ(Api::GetEnergy(), 70);

  PressAll({"Energy/Plus", "S/Buy", "CloseAd"});
  player->WaitUntilHidden("EnergyStore");
  player->Wait(1);
  PressAll({"Energy/Plus", "S/Buy"});
  player->WaitUntilHidden("EnergyStore");
  // The advertisement that was closed gave nothing, and the one watched to its end adds 25 to the
  // 70.
  EXPECT_EQ(Api::GetEnergy(), 95);
}

TEST_F(Stores, StoresOpenOnceAndCloseWithTheirScene) {
  LaunchGameWithCoins();
  // Used again after the scene has been reloaded, so the layer has to outlive the scene although
  // the stores in it don't.
  const Node& layer = player->WaitFor("Stores");
  Api::SetLevel(2);
  // The buttons are hidden at level 2 and can be pressed from level 3 on.
  EXPECT_FALSE(player->Find("Coins/Plus") || player->Find("Energy/Plus"));
  Api::SetLevel(3);
  // While a transition is marked as running, the button must not open a store. The mark has to be
  // cleared before the stores are tried again.
  Shared<GameSO>().gameTransitioning.SetFor(World::Current().Root());
  player->Press("Energy/Plus");
  Shared<GameSO>().gameTransitioning.ClearForAllOwners();
  EXPECT_THAT(layer.Children(), IsEmpty());

  StoreLaunchers::ShowBoosterStoreFromMetagame();
  // The coin store opens once above the booster store, and the energy store doesn't open on top of
  // both.
  PressAll({"Coins/Plus", "Coins/Plus", "Energy/Plus"});
  EXPECT_THAT(layer.Children(),
              ElementsAre(Field(&Node::name, "BoosterStore"), Field(&Node::name, "CoinStore")));
  World::Current().LoadScene(HOGGameWrapper::kStartScene);
  player->Wait(1);
  PressAll({"Energy/Plus", "Energy/Plus", "Coins/Plus"});
  EXPECT_THAT(layer.Children(), ElementsAre(Field(&Node::name, "EnergyStore")));
}

TEST_F(Stores, UnlimitedEnergyAddsUpAndSurvivesARestart) {
  LaunchGameWithCoins();
  for (int time = 0; time < 2; ++time) {
    PressAll({"Energy/Plus", "Short/Buy", "Sheet/Yes"});
    player->WaitUntilHidden("EnergyStore");
  }
  LaunchGame();
  // The two offers of 3 hours add up. Rounding absorbs the time that has passed since they were
  // bought.
  EXPECT_EQ(std::chrono::round<std::chrono::hours>(Api::EnergyCurrency()->TimeUntilUnlimitedEnds()).count(),
            6);
  EXPECT_EQ(player->WaitFor("HUD").GetInChildren<HUDEnergyBar>()->percTxt->text, "Unlimited");

  // While energy is unlimited, buying more is refused with an explanation and costs no coins.
  PressAll({"Energy/Plus", "M/Buy"});
  EXPECT_THAT(TextOf("Error/Frame/Message"), HasSubstr("unlimited play"));
  EXPECT_EQ(Api::GetCoins(), kCoins);
}

TEST_F(Stores, AnOpenStoreHidesTheMuseumsButtons) {
  LaunchGameWithCoins();
  auto& screens = Template::Load("ui/UserInterface")->Copy<VtUserInterface>(World::Current().Root());
  // Comes before TriggerOpen, which addresses the screens by name.
  screens.EnsureElementsAreRegistered();
  for (const char* screen :
       {"MetagameButtonsManager", "MetagameBoosterStoreButton", "MetagameWheelButton", "MetagameNoAdsButton"})
    screens.TriggerOpen(screen);
  player->Wait(0.5);
  SaveScreenshot("store-side-buttons");
  const auto heightOf = [this](const char* button) { return player->WaitFor(button).ScreenPosition().y; };
  // The place of the upper button. The booster button has to move there once the offer to remove
  // advertisements is gone.
  const float first = heightOf("MetagameNoAdsButton/Button");
  EXPECT_LT(heightOf("MetagameBoosterStoreButton/Button"), first);
  EXPECT_FALSE(screens.IsVisible("MetagameWheelButton")) << "no wheel was postponed";

  player->Press("MetagameNoAdsButton/Button");
  screens.TriggerOpen("BoosterStoreMetagame");
  player->Wait(1);
  player->PressBack();
  player->WaitUntilHidden("Stores/BoosterStore");
  player->Wait(0.5);
  // The offers store is still open below the booster store that was closed, so the camera stays
  // blocked and the button hidden.
  EXPECT_TRUE(screens.IsVisible("CameraBlocker"));
  EXPECT_FALSE(screens.IsVisible("BoosterStoreMetagame") || screens.IsVisible("MetagameBoosterStoreButton"));

  PressAll({"First/removeads/Buy", "Sheet/Yes"});
  player->WaitUntilHidden("OffersStore");
  player->Wait(1);
  EXPECT_FALSE(screens.IsVisible("CameraBlocker") || screens.IsVisible("MetagameNoAdsButton"));
  EXPECT_EQ(heightOf("MetagameBoosterStoreButton/Button"), first);
  RemoveWarningsContaining("Metagame API Error");  // expected, because this test creates no currencies
}

TEST_F(Stores, RemovingAdvertisementsIsOfferedAfterItsLevelUnlessAlreadyBought) {
  // Played twice: the first time, the offer appears on the way out and is accepted.
  const auto playAndLeave = [this] {
    OpenStartPanel(8);
    player->StartLevel();
    FinishLevelWithScore(20000);
    player->Press("Left/Home");
  };
  playAndLeave();
  EXPECT_EQ(TextOf("Deal/Words"), "Go Ad-Free now for $2.99 vs $4.99 later");
  SaveScreenshot("store-no-ads");
  PressAll({"Deal/Buy", "Sheet/Yes"});
  SaveScreenshot("store-no-ads-bought");
  player->WaitUntilLevelIsLeft();
  EXPECT_TRUE(Record().RemoveAds);

  playAndLeave();
  // Nothing answers an offer this time, so leaving has to work without one.
  player->WaitUntilLevelIsLeft();
}

}  // namespace
