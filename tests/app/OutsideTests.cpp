/*
 * Checks what interrupts the play: an advertisement, a purchase, a reminder and the update prompt,
 * with the game in German. The constructor starts the game and waits for the remote configuration,
 * so a test body begins in a running game. For the update prompt, one helper replaces the prompt
 * for a given store version and the other reads which buttons it shows.
 */
#include "app/GameTest.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/device/Updater.h"
#include "hidden-object/core/state/GameSO.h"
#include "services/local/LocalSettings.h"
#include "services/store/Billing.h"

using namespace Engine;
using HiddenObject::services::Updater;
using Services::LocalSettings;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

struct OutsideTest : GameTest {
  OutsideTest() {
    // The language must be set before the start, as the expected texts are German.
    settings.language = "de";
    Start();
    player->WaitUntil("the branch",
                      [] { return HiddenObject::GameAnalytics::Instance().remoteConfigLoaded; });
  }

  // Shows the update prompt as if version 1.4.2 of the game was installed and the app store offered the
  // version with the code `storeVersionCode`. Returns the names of the prompt's buttons.
  std::string ButtonsForStoreVersion(int storeVersionCode) {
    // An older prompt must go first, or its buttons would be found together with those of the new
    // one. On the first call the reference is still empty.
    if (updater) updater->Self().Destroy();
    LocalSettings::Current().storeVersionCode = storeVersionCode;
    updater = World::Current().Root().AddChild("Updater").Add<Updater>();
    updater->updatePanel = Template::Load("hidden-object/update-prompt");
    updater->appVersion = "1.4.2";
    return VisibleButtons();
  }

  std::string VisibleButtons() {
    player->Wait(0.1);
    std::string names;
    // The names are joined in this fixed order without a separator, so Later and Install together
    // give "LaterInstall", and no prompt gives "".
    for (const std::string name : {"Ignore", "Later", "Install"})
      names += player->Find("Buttons/" + name) ? name : "";
    return names;
  }

  Ref<Updater> updater;
};

TEST_F(OutsideTest, AnAdvertisementCanBeClosedAndAPurchaseConfirmed) {
  bool declined = false;
  // Only the second callback is given, because closing the advertisement early must count as
  // declining it.
  RenovationGameApi::Services().ShowRewardedAd(nullptr, [&] { declined = true; }, nullptr);
  player->Wait(1.5);
  player->TakePicture("advertisement");
  EXPECT_EQ(TextOf("Sheet/Bar/Label"), "Belohnung in 4");
  EXPECT_EQ(TextOf("Sheet/Ribbon/Title"), "Werbung");
  player->Tap("CloseAd");
  EXPECT_TRUE(declined);

  auto& billing = Shared<Services::Billing>();
  std::string receipt;
  // The subscription has to exist before the purchase, or the change that carries the receipt
  // would be missed.
  const Subscription listening =
      billing.TransactionsChanged.Subscribe([&](const auto& all) { receipt = all[0].receipt; });
  const std::string id = "vantorel.quorvane.c1500";
  billing.BuyProduct(
      billing.InitializeStore({{.id = id, .platformId = id, .title = "Coin Offer"}})->Result().value.at(0));
  player->Wait(0.3);
  player->TakePicture("purchase");
  EXPECT_EQ(TextOf("Sheet/No/Label"), "Abbrechen");
  player->Tap("Sheet/Yes");
  EXPECT_NE(receipt, "");

  // Moves the calendar more than a day ahead, so that the reminder comes without a real wait.
  Shared<Calendar>().offset = std::chrono::hours(25);
  player->WaitFor("Notification/Card");
  player->TakePicture("reminder");
  EXPECT_EQ(TextOf("Card/Title"), "Du hattest so einen tollen Start!");
}

TEST_F(OutsideTest, TheButtonsOfTheUpdatePromptDependOnTheNewVersion) {
  // A code holds major, minor and patch in steps of a thousand: 1.4.2 is 1 * 1,000,000 + 4 * 1,000
  // + 2. This is the installed version, so there is no prompt.
  EXPECT_EQ(ButtonsForStoreVersion(1'004'002), "");
  EXPECT_EQ(ButtonsForStoreVersion(1'005'000), "LaterInstall");
  player->TakePicture("update");
  EXPECT_TRUE(Shared<HiddenObject::GameSO>().IsLevelPaused());
  EXPECT_EQ(ButtonsForStoreVersion(1'004'003), "IgnoreInstall");
  // Ignoring is remembered for this version only: 1.4.3 no longer prompts, but 1.4.4 does.
  player->Tap("Buttons/Ignore");
  EXPECT_EQ(ButtonsForStoreVersion(1'004'003), "");
  EXPECT_EQ(ButtonsForStoreVersion(1'004'004), "IgnoreInstall");

  EXPECT_EQ(ButtonsForStoreVersion(2'000'000), "Install");
  player->Tap("Buttons/Install");
  // Reads the same prompt again, since ButtonsForStoreVersion would replace it. After the failed
  // installation, Later lets the player go on even from a new major version.
  EXPECT_EQ(VisibleButtons(), "Later");
  player->TakePicture("update-failed");
  player->Tap("Buttons/Later");
  EXPECT_EQ(VisibleButtons(), "");
}

}  // namespace
