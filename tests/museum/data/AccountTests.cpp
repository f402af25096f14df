/*
 * Checks what signing in to a social account, resetting the progress and logging analytics events
 * do to the player's data. The account tests start the museum, answer the boxes that open and
 * compare the player id, the cloud save and the recorded reports before and after. Restarting the
 * game in between shows which state comes back from storage. The event tests need no started
 * museum and look at the values that are sent or at the slots they are converted to.
 */
#include "museum/data/MuseumDataTest.h"
#include "museum/data/account/FacebookManager.h"
#include "museum/data/account/SocialLoginService.h"
#include "museum/data/analytics/EventConverter.h"
#include "services/Components.h"
#include "services/cloud/SocialNetwork.h"
#include "services/local/LocalSettings.h"
#include "services/local/SimulatedSignIn.h"
#include "services/local/StandInBox.h"
#include "ui/Components.h"
#include "ui/UiConfirmBox.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {
namespace {

using Services::StandInBox;
using Zelbrook::Vtui::UiConfirmBox;

// Fixture that answers dialogs in place of a player. The helpers take a pointer to a member
// function of the box, such as `Yes` or `No`, and call it on the box found below the world's root,
// so that box must be open by then.
struct Accounts : MuseumDataTest {
  // Starts the museum and plays until the end of the first task.
  void Start() {
    Services::RegisterServiceComponents();
    stage->world.Root().AddChild("Museum").Add<FacebookManager>();
    FacebookManager::OnLogin().Subscribe(stage->Canvas(),
                                         [this](bool success) { logins.push_back(success); });
    RenovationGameApi::Services().CloudBackendStarted.Raise();
    Wait(0.2);
    EnterMuseum();
    Wait(2);
  }

  void LogIn(void (StandInBox::*answer)()) {
    RenovationGameApi::Services().RequestServiceLogin(LoginService::Facebook);
    // The game clock must stand still as long as the sign-in question is open.
    EXPECT_EQ(GameClock().scale, 0);
    (stage->world.Root().GetInChildren<StandInBox>()->*answer)();
    Wait(0.3);
  }

  void AnswerReset(void (UiConfirmBox::*answer)()) {
    // The callback counts finished resets. It doesn't run when the player selects No, which is why
    // one No and one Yes give a count of 1.
    Metagame().RequestResetProgress([this] { ++resets; });
    Wait(1);
    (stage->world.Root().GetInChildren<UiConfirmBox>()->*answer)();
    Wait(1);
  }

  // Returns a copy, so a test can keep the old id and compare it after the account has changed.
  static std::string PlayerId() { return RenovationGameApi::Services().PlayerLoginState.PlayerId; }

  std::vector<bool> logins;
  int resets = 0;
};

TEST_F(Accounts, ALoginKeepsTheAnonymousAccountAndItsSave) {
  Start();
  const std::string anonymous = PlayerId();
  LogIn(&StandInBox::No);
  EXPECT_FALSE(PlayerService::IsPlayerSignedIntoFacebook());
  LogIn(&StandInBox::Yes);
  LogIn(&StandInBox::Yes);
  // The refused login counts as a failure. The second Yes comes when the player is already signed
  // in; it is reported, but still counts as a success.
  EXPECT_THAT(logins, ElementsAre(false, true, true));
  EXPECT_THAT(stage->reports, Contains("User already signed into Facebook"));
  EXPECT_EQ(PlayerId(), anonymous);
  EXPECT_THAT(ReadText(DataFile("services/running.log")).value(), HasSubstr(anonymous))
      << "crash reports need the player's id";
  EXPECT_THAT(ReadSaveFromCloud()->CompletedTasks, ElementsAreArray<TaskId>({1}));

  Metagame().CommitSave();
  // After the restart, the user's id and address must come from what was stored, because no login
  // is repeated.
  KillAndRestartGame();
  Start();
  EXPECT_EQ(SocialLoginService::State().User.UserId, "fb.1");
  EXPECT_EQ(SocialLoginService::State().User.Email, "1@players.invalid");
}

TEST_F(Accounts, ALoginToAnAccountWithASaveLoadsThatSave) {
  auto& auth = Shared<Services::SignIn>();
  // Signing in once creates the account that the login below will reach. Its save goes into slot
  // 0, and signing out lets the game start with a different, anonymous player.
  auth.SignInWith({"local", "1"});
  cloud->SetRawJson("users/" + auth.CurrentUser()->id + "/0", R"({"FileVersion": 15, "PlayerName": "Ada"})");
  auth.SignOut();
  Start();
  const std::string anonymous = PlayerId();
  LogIn(&StandInBox::Yes);
  EXPECT_NE(PlayerId(), anonymous);
  // The player has moved to the other account, so nothing may be left at the path of the anonymous
  // one.
  EXPECT_EQ(cloud->GetRawJson("users/" + anonymous)->Result().value, std::nullopt);

  TaskManager::CompleteTask(2, false);
  EXPECT_EQ(ReadSaveFromCloud()->PlayerName, "Ada");
  KillAndRestartGame();
  SignIn();
  LoadSaveFileIfItExists();
  KillAndRestartGame();  // before the progress from the cloud is saved on this device
  Start();
  EXPECT_EQ(BalanceManager::PlayerName(), "Ada");
  // Task 1 was finished by the last start. Task 2, completed before the two restarts, is missing,
  // so the game continued from the save in the cloud.
  const auto tasksInCloud = ReadSaveFromCloud()->CompletedTasks;
  EXPECT_THAT(tasksInCloud, ElementsAreArray<TaskId>({1})) << "saves go to the cloud again";
}

TEST_F(Accounts, AFailedLoginIsReportedAndChangesNoAccount) {
  // Answers each link request at once with the error that the test has set, so a failure needs no
  // real service.
  struct SignInThatFails : Services::SimulatedSignIn {
    Services::FutureAnswer<Services::Outcome> LinkToAccount(const Services::Credential&) override {
      return Services::MakeFinishedAnswer(Services::Outcome{error});
    }
    std::optional<int> ErrorCodeOf(const Services::Outcome&) const override { return code; }
    std::string error;
    std::optional<int> code;
  };
  // Has to replace the shared sign-in object before the start, so that the login goes through it.
  auto& auth = CreateSharedObject<Services::SignIn, SignInThatFails>();
  Start();
  const std::string anonymous = PlayerId();
  // A cancelled login has its own text. Other errors are quoted, and the code is put in front only
  // if there is one.
  const std::tuple<const char*, std::optional<int>, const char*> cases[] = {
      {Services::Outcome::kCancelled, {}, "LinkWithCredentialAsync was canceled."},
      {"Banned", 5, "Error Code: 5 | LinkWithCredentialAsync encountered an error: Banned"},
      {"Offline", {}, "LinkWithCredentialAsync encountered an error: Offline"}};
  for (const auto& [error, code, reported] : cases) {
    auth.error = error;
    auth.code = code;
    LogIn(&StandInBox::Yes);
    // Taking the reports out empties the list, so a report from an earlier case can't satisfy a
    // later one.
    EXPECT_THAT(std::exchange(stage->reports, {}), Contains(reported));
  }
  EXPECT_THAT(logins, ElementsAre(false, false, false));
  EXPECT_EQ(PlayerId(), anonymous);
  EXPECT_FALSE(SocialLoginService::LoggedIn());
}

TEST_F(Accounts, AfterAResetNothingIsSaved) {
  Zelbrook::Vtui::RegisterUiComponents();
  Template::Load("ui/UserInterface")->Copy(stage->world.Root());
  Start();
  Progression::PersistString("k", "v");
  Preferences::SetInt("carriedPoints", 800);
  AnswerReset(&UiConfirmBox::SelectNo);
  EXPECT_TRUE(Metagame().CommitSave());

  Earn("coin", 5);
  Services::LocalSettings::Current().online = false;  // offline, so the copy in the cloud can't be deleted
  AnswerReset(&UiConfirmBox::SelectYes);
  EXPECT_EQ(resets, 1);
  Wait(6);
  EXPECT_FALSE(Metagame().CommitSave());
  // These three steps are further occasions to write a save after the reset. If one of them did,
  // the restart below would find the old progress again.
  Progression::Save(true, true);
  Progression::PersistString("k", "w");
  stage->world.Leaving.Raise();

  KillAndRestartGame();
  SignIn();
  EXPECT_FALSE(LoadSaveFileIfItExists());
  EXPECT_FALSE(Preferences::Has("carriedPoints"));
  EXPECT_EQ(Progression::TryGetPersistedString("k"), nullptr);
}

TEST_F(Accounts, EventsContainTheBalancesUnlessTheySetThemThemselves) {
  Notes sent;
  const auto listening =
      RenovationGameApi::Services().HandleEventFromMetagame.Subscribe([&](auto&, auto& values) {
        for (const auto& value : values) sent.push_back(value.Name() + "=" + value.StringValue());
      });
  Earn("coin", 5);
  // The event brings its own `Balance_Star`, so no second star balance is added, although the
  // spelling differs in its capitals. The coin and energy balances are filled in.
  PlayerService::LogEvent("x", {.f4 = {"Balance_Star", 9}, .s1 = {"room", "cafe"}});
  // Neither this level event nor the one logged while the service is disabled reaches the
  // listener, so the expected list holds the values of the first event only.
  EventConverter::ConvertAndLogEvent("level_end", {{"level", 1}});
  PlayerService::Disabled() = true;
  PlayerService::LogEvent("x");
  EXPECT_THAT(sent, ElementsAre("Balance_Star=9", "room=cafe", "balance_coin=5", "balance_energy=0",
                                "current_level=0", "mg_tasks_completed=0"));
}

TEST_F(Accounts, ParametersOfLevelEventsAreConvertedToSlots) {
  // The expected text lists the name and then the slots f1 to f4 and s1 to s4, with a dash for an
  // empty slot and quotes around text. In the first case the text "7" becomes the number in f3. In
  // the last case, which has no special places, the numbers fill f1 to f4 in order and the fifth,
  // `e`, is dropped.
  const std::tuple<const char*, AnalyticsParameters, const char*> cases[] = {
      {"Level_Start",
       {{"Level", "7"}, {"play_mode", "night"}, {"coins", 12}},
       "cg_Level_Start 12 - 7 - - 'night' - -"},
      {"time_out", {{"level", 5}, {"progress", 0.5}}, "cg_level_time_out - - 0.5 - '5' - - -"},
      {"iap_not_initialised", {{"level", 5}}, "cg_iap_not_initialised - - - - - - - -"},
      {"other",
       {{"a", 1}, {"b", 2}, {"t", "x"}, {"c", 3}, {"d", 4}, {"e", 5}},
       "cg_other 1 2 3 4 'x' - - -"}};
  for (const auto& [type, parameters, expected] : cases) {
    auto [shown, in] = EventConverter::Convert(type, parameters);
    for (const auto& slot : {in.f1, in.f2, in.f3, in.f4, in.s1, in.s2, in.s3, in.s4})
      shown += !slot.Set()        ? " -"
               : slot.IsNumeric() ? " " + slot.StringValue()
                                  : " '" + slot.StringValue() + "'";
    EXPECT_EQ(shown, expected);
  }
}

TEST(ConversionRules, AParameterCanBeConvertedToABoolean) {
  // Of the numbers, 0.5 is true and -1 is false. Of the texts, a blank one and exactly "false" are
  // false, while "0" and "False" are true.
  const std::pair<AnalyticsParameter, int> cases[] = {{{"p", 0.5}, 1},     {{"p", -1}, 0},
                                                      {{"p", "0"}, 1},     {{"p", "False"}, 1},
                                                      {{"p", "false"}, 0}, {{"p", " "}, 0}};
  for (const auto& [parameter, truth] : cases) {
    SCOPED_TRACE(parameter.StringValue());
    AnalyticsEventSlots slots;
    // The rule is named "P" and the parameter "p", so the rule must match without regard to
    // capitals.
    ConversionRule{"P", ConversionType::BoolToNumeric, Slot::F4}.Apply({parameter}, slots);
    ConversionRule{"P", ConversionType::BoolToString, Slot::S2}.Apply({parameter}, slots);
    EXPECT_EQ(slots.f4.DoubleValue(), truth);
    EXPECT_EQ(slots.s2.StringValue(), std::to_string(truth));
  }
}

}  // namespace
}  // namespace Vantorel::Museum
