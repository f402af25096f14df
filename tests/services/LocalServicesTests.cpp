#include "engine/files/Files.h"
#include "services/Components.h"
#include "services/LocalServices.h"
#include "services/cloud/CloudDatabase.h"
#include "services/cloud/DocumentDatabase.h"
#include "services/cloud/FileStorage.h"
#include "services/cloud/SignIn.h"
#include "services/local/LocalReports.h"
#include "services/local/LocalSettings.h"
#include "services/local/StandInBox.h"
#include "services/store/Billing.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace Services;
using namespace testing;

namespace {

struct LocalServicesTest : Test, TestWorld {
  LocalServicesTest() {
    UseRealGameContent();
    RegisterServiceComponents();
    ProvideOfflineStandInServices();
  }

  static std::string Written(const std::string& name) {
    // A missing file reads as empty text, so a check for its content fails normally.
    return ReadText(DataFolder() / "services" / name).value_or("");
  }
};

TEST_F(LocalServicesTest, TheDatabaseIsOneTree) {
  auto& database = Shared<CloudDatabase>();
  const auto at = [&](const char* path) {
    return database.GetRawJson(path)->Result().value.value_or("nothing");
  };
  database.SetRawJson("users/ann/0", R"({"coins":5})");
  database.SetRawJson("users/bob/0", "7");
  EXPECT_EQ(at("users/ann/0/coins"), "5");
  EXPECT_EQ(at("users/ann/1"), "nothing");
  // Invalid JSON must be refused without touching the old value, which the last query of the whole
  // tree still finds.
  EXPECT_FALSE(database.SetRawJson("users/ann/0", "{broken")->Result().Succeeded());
  database.Remove("users/bob/0");
  // Removing Bob's only entry must also remove the emptied "bob" node. The key "0" stays an object
  // key and doesn't turn its parent into an array.
  EXPECT_EQ(at("users"), R"({"ann":{"0":{"coins":5}}})");

  LocalSettings::Current().online = false;
  EXPECT_EQ(database.GetRawJson("users")->Result().error, kOffline);
}

TEST_F(LocalServicesTest, ADamagedDatabaseIsAnErrorAndNoCrash) {
  // The file must be damaged before the services are first used here. Without the assertion, a
  // failed write would let the test continue with an intact database.
  ASSERT_TRUE(WriteFile(DataFolder() / "services/cloud.sqlite", std::string(4096, 'x')));
  EXPECT_FALSE(Shared<CloudDatabase>().GetRawJson("users")->Result().Succeeded());
  EXPECT_FALSE(Shared<SignIn>().CurrentUser());
}

TEST_F(LocalServicesTest, DocumentsAndFilesAreKept) {
  auto& documents = Shared<DocumentDatabase>();
  // Of these three documents, the first differs from the query in its scene and the last in its
  // collection, so only the middle one may be found.
  documents.Add("levels", {{"artset", "attic"}, {"scene", 0}});
  const std::string id = documents.Add("levels", {{"artset", "attic"}, {"scene", 1}})->Result().value;
  documents.Add("other", {{"artset", "attic"}, {"scene", 1}});
  EXPECT_TRUE(documents.Update("levels", id, {{"items", 12}})->Result().Succeeded());
  // An id is valid only within its own collection.
  EXPECT_FALSE(documents.Update("other", id, {{"items", 1}})->Result().Succeeded());
  const auto found = documents.Query("levels", {{"artset", "attic"}, {"scene", 1}})->Result().value;
  ASSERT_THAT(found, SizeIs(1));
  // The update adds a field and keeps the others. "items" comes last because fields keep the order
  // of insertion, not of the alphabet.
  EXPECT_EQ(found[0].fields.dump(), R"({"artset":"attic","scene":1,"items":12})");

  // The length is given because the text contains a zero byte, at which the string would otherwise
  // end after one byte.
  const std::string bytes("\xff\0\x01", 3);
  Shared<FileStorage>().Upload("a/b.jpg", {"image/jpeg", bytes});
  EXPECT_EQ(Shared<FileStorage>().Download("a/b.jpg")->Result().value.bytes, bytes);
  EXPECT_FALSE(Shared<FileStorage>().Download("a/c.jpg")->Result().Succeeded());
}

TEST_F(LocalServicesTest, ACredentialBelongsToOneAccount) {
  auto& accounts = Shared<SignIn>();
  const Credential ann{"local", "ann"};
  // Nobody is signed in yet, so there is no account to link to.
  EXPECT_FALSE(accounts.LinkToAccount(ann)->Result().Succeeded());
  accounts.SignInAnonymously();
  const std::string first = accounts.CurrentUser().value().id;
  EXPECT_TRUE(accounts.LinkToAccount(ann)->Result().Succeeded());
  accounts.SignOut();
  EXPECT_FALSE(accounts.CurrentUser());

  accounts.SignInAnonymously();
  // Signing out didn't free the credential: it still belongs to the first account. Deleting this
  // second account must not affect that, so signing in with it leads back to the first id.
  EXPECT_EQ(accounts.LinkToAccount(ann)->Result().error, SignIn::kCredentialInUse);
  accounts.DeleteAccount();
  accounts.SignInWith(ann);
  EXPECT_EQ(accounts.CurrentUser().value().id, first);
}

TEST_F(LocalServicesTest, PermanentProductsCanBeBoughtOnlyOnce) {
  using enum TransactionState;
  auto& billing = Shared<Billing>();
  LocalSettings::Current().prices = {{"no_ads", 2.5}};
  const auto products =
      billing.InitializeStore({{"no_ads", "no_ads", ProductKind::NonConsumable}, {"unknown", "unknown"}})
          ->Result()
          .value;
  // "unknown" has no price in the settings and is therefore left out. The test must stop if the
  // list is wrong, because it buys `products[0]` next.
  ASSERT_THAT(products, ElementsAre(Field(&Product::localizedPrice, "$2.50")));

  std::vector<TransactionState> states;
  billing.TransactionsChanged.Subscribe(Canvas(), [&](const std::vector<Transaction>& transactions) {
    for (const Transaction& each : transactions) states.push_back(each.state);
  });
  // Each purchase opens a box that is answered at once. No gives Purchasing and Failed, the first
  // Yes gives Purchasing and Purchased, and the second Yes fails because the product is already
  // owned.
  for (const auto answer : {&StandInBox::No, &StandInBox::Yes, &StandInBox::Yes}) {
    billing.BuyProduct(products[0]);
    (world.Root().GetInChildren<StandInBox>()->*answer)();
  }
  billing.RestorePurchases();
  EXPECT_THAT(states, ElementsAre(Purchasing, Failed, Purchasing, Purchased, Purchasing, Failed, Restored));
}

TEST_F(LocalServicesTest, ReportsAreReadableLinesAndARefusalStopsAttribution) {
  // These values are easy to garble: a large double must not get an exponent, 0.1f must not show
  // its rounding error, and a line break must be escaped to keep the event on one line.
  Shared<Analytics>().LogEvent("level_end",
                               {{"task", 166549234.}, {"progress", 0.1f}, {"mode", "two\nlines"}});
  EXPECT_THAT(Written("analytics.log"),
              EndsWith(" level_end task=166549234 progress=0.1 mode=\"two\\nlines\"\n"));

  Shared<Attribution>().StopAllTracking();
  Shared<Attribution>().Event("secret", {});
  Shared<Attribution>().ResumeAllTracking();
  // Logging again after resuming shows that "secret" was dropped and not just held back until
  // then.
  Shared<Attribution>().Event("open", {});
  EXPECT_THAT(Written("attribution.log"), AllOf(HasSubstr("open"), Not(HasSubstr("secret"))));
}

TEST_F(LocalServicesTest, OnlyARunThatDidNotEndLeavesACrashReport) {
  Shared<CrashReports>().SetCustomKey("CONF", "B");
  // The shared object's run is still open, so this second one reports it as crashed, with B. The
  // temporary object ends its own run at the semicolon, so the next one finds nothing to report
  // and C never replaces B.
  LocalCrashReports{}.SetCustomKey("CONF", "C");
  LocalCrashReports{};
  EXPECT_THAT(Written("last-crash.log"), HasSubstr("CONF=\"B\""));
}

}  // namespace
