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
    settings.language = "de";
    Start();
    driver->WaitUntil("the branch",
                      [] { return HiddenObject::GameAnalytics::Instance().remoteConfigLoaded; });
  }

  // Returns the buttons of the update prompt that version 1.4.2 of the game shows if the store offers a
  // version with this code.
  std::string OfferedFor(int storeVersionCode) {
    if (updater) updater->Self().Destroy();
    LocalSettings::Current().storeVersionCode = storeVersionCode;
    updater = World::Current().Root().AddChild("Updater").Add<Updater>();
    updater->updatePanel = Template::Load("hidden-object/update-prompt");
    updater->appVersion = "1.4.2";
    return Offered();
  }

  std::string Offered() {
    driver->Wait(0.1);
    std::string names;
    for (const std::string name : {"Ignore", "Later", "Install"})
      names += driver->Find("Buttons/" + name) ? name : "";
    return names;
  }

  std::string TextOf(const std::string& name) { return driver->WaitFor(name).Get<Text>()->text; }

  Ref<Updater> updater;
};

TEST_F(OutsideTest, AnAdvertisementCanBeClosedAndAPurchaseConfirmed) {
  bool declined = false;
  RenovationGameApi::Services().ShowRewardedAd(nullptr, [&] { declined = true; }, nullptr);
  driver->Wait(1.5);
  driver->TakePicture("advertisement");
  EXPECT_EQ(TextOf("Sheet/Bar/Label"), "Belohnung in 4");
  EXPECT_EQ(TextOf("Sheet/Ribbon/Title"), "Werbung");
  driver->Tap("CloseAd");
  EXPECT_TRUE(declined);

  auto& billing = Shared<Services::Billing>();
  std::string receipt;
  const Subscription listening =
      billing.TransactionsChanged.Subscribe([&](const auto& all) { receipt = all[0].receipt; });
  const std::string id = "vantorel.quorvane.c1500";
  billing.BuyProduct(
      billing.InitializeStore({{.id = id, .platformId = id, .title = "Coin Offer"}})->Result().value.at(0));
  driver->Wait(0.3);
  driver->TakePicture("purchase");
  EXPECT_EQ(TextOf("Sheet/No/Label"), "Abbrechen");
  driver->Tap("Sheet/Yes");
  EXPECT_NE(receipt, "");

  Shared<Calendar>().offset = std::chrono::hours(25);
  driver->WaitFor("Notification/Card");
  driver->TakePicture("reminder");
  EXPECT_EQ(TextOf("Card/Title"), "Du hattest so einen tollen Start!");
}

TEST_F(OutsideTest, TheUpdatePromptOffersWhatFitsTheVersion) {
  EXPECT_EQ(OfferedFor(1'004'002), "");
  EXPECT_EQ(OfferedFor(1'005'000), "LaterInstall");
  driver->TakePicture("update");
  EXPECT_TRUE(Shared<HiddenObject::GameSO>().IsLevelPaused());
  EXPECT_EQ(OfferedFor(1'004'003), "IgnoreInstall");
  driver->Tap("Buttons/Ignore");
  EXPECT_EQ(OfferedFor(1'004'003), "");
  EXPECT_EQ(OfferedFor(1'004'004), "IgnoreInstall");

  EXPECT_EQ(OfferedFor(2'000'000), "Install");
  driver->Tap("Buttons/Install");
  EXPECT_EQ(Offered(), "Later");
  driver->TakePicture("update-failed");
  driver->Tap("Buttons/Later");
  EXPECT_EQ(Offered(), "");
}

}  // namespace
