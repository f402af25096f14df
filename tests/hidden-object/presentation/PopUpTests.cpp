/*
 * Checks how pop-ups open, pause the level, take an answer and report it, and how the bonus banner
 * limits its voice lines. Tests open a pop-up through the manager, press on the canvas as a player
 * would and read the callbacks from `notes`. A pop-up needs time to appear and to close, so
 * presses are separated by waits and answers arrive a little after the press.
 */
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/UiTest.h"
#include "hidden-object/presentation/popups/PopOversOverlay.h"
#include "hidden-object/presentation/popups/PopUpAlerts.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/popups/RateUsPanel.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/transition/Loader.h"
#include "services/device/Device.h"
#include "services/store/Review.h"

namespace HiddenObject {
namespace {

using namespace Engine;

class PopUpTest : public UiTest {
 protected:
  void Tap(const std::string& name) {
    // A node with this name must be on the canvas and have a rectangle, so the pop-up has to be
    // open before the call.
    const Vec2 place = static_cast<RectNode*>(stage.Canvas().FindDeep(name))->ScreenRect().Centre();
    TapAt(place);
  }
  void TapAt(Vec2 place) {
    stage.world.Get<Input>().Press(place);
    stage.world.Get<Input>().Release(place);
    // Lets one step pass after the press, so each tap adds 0.01 seconds to the recorded times.
    Wait(0.01);
  }
  bool IsOpen() { return stage.Canvas().GetInChildren<ModalPanel>(); }

  PopUpManager& popUps = MakeFromTemplate<PopUpManager>("popups/manager");
  GameSO& game = Shared<GameSO>();
};

TEST_F(PopUpTest, OnlyTheFirstAnswerToAConfirmationCounts) {
  popUps.ShowConfirm("Leave", "Sure?", "Go", [this](auto answer) {
    RecordEvent(answer == ConfirmPanel::ConfEnum::OK ? "ok" : "cancel");
  });
  Wait(0.99);
  Tap("OK");
  // The first tap ended at 1.00, and its answer is due at 1.20. This tap beside the panel and the
  // one on Cancel fall in between and must not change or repeat it.
  TapAt({5, 5});
  Tap("Cancel");
  Wait(1);
  EXPECT_EQ(notes, Notes{"ok 1.20"});
  EXPECT_FALSE(IsOpen());
}

TEST_F(PopUpTest, TheLevelIsPausedUntilTheLastAlertIsClosed) {
  popUps.ShowAlert("One", "");
  popUps.ShowAlert("Two", "");
  for (int open = 2; open > 0; --open) {
    Wait(0.1);
    // Each pass closes one alert. In the second pass the flag must still be set, although the
    // first alert is already gone.
    EXPECT_TRUE(game.showingPopUp);
    TapAt({5, 5});
    Wait(0.4);
  }
  EXPECT_FALSE(game.showingPopUp);
}

TEST_F(PopUpTest, TheConnectionErrorAppearsOnTheCurtainAndNeedsAButton) {
  auto& loader = MakeFromTemplate<Loader>("transition/loader");
  loader.SlideCurtainsIn({});
  PopUpAlerts().ShowNoInternet(
      [this](auto answer) { RecordEvent(answer == Alerts::Response::RETRY ? "retry" : "quit"); },
      "Disk full");
  EXPECT_EQ(loader.anim->Self().GetInChildren<NoInternetPopUp>()->messageTxt->text, "Disk full");
  // A tap beside the panel closes an ordinary alert, but must not answer this one. The only note
  // has to come from Retry, 0.8 seconds after its tap ends at 2.00.
  TapAt({5, 5});
  Wait(1.98);
  Tap("Retry");
  Wait(2);
  EXPECT_EQ(notes, Notes{"retry 2.80"});
}

TEST_F(PopUpTest, UnregisteredPopUpsCallBackAtOnce) {
  // With no kind registered nothing can open, so each request must answer at once, at 0.00. The
  // third call passes an empty callback and must cope with it.
  popUps.kinds.clear();
  popUps.ShowRewardWheel([this](bool) { RecordEvent("wheel"); });
  popUps.ShowNoAdsSpecialOffer(true, RecordWhenCalled("offer"), false);
  popUps.ShowNoAdsSpecialOffer(true, {}, false);
  popUps.ShowFeedbackPanel();
  EXPECT_EQ(notes, (Notes{"wheel 0.00", "offer 0.00"}));
  EXPECT_FALSE(IsOpen());
}

TEST_F(PopUpTest, SettingsCannotBeOpenedDuringABoosterOrAfterTheSearch) {
  popUps.Register(PopUpKind::Settings, "hidden-object/popups/alert");
  game.powerupActive.SetFor(popUps);
  popUps.showSettingsPanel();
  // Clears the first obstacle, so that the next refusal can only be due to the end of the search.
  game.powerupActive.ClearForAllOwners();
  game.EndItemSearch();
  popUps.showSettingsPanel();
  EXPECT_FALSE(IsOpen());
  game.BeginAttempt();
  popUps.showSettingsPanel();
  EXPECT_TRUE(IsOpen());
}

TEST_F(PopUpTest, AFailedReviewLaunchOpensTheStorePage) {
  struct SlowReview : Services::Review {
    Services::FutureAnswer<Services::Result<std::string>> RequestReviewDialogToken() override {
      return Services::MakeFinishedAnswer(request);
    }
    Services::FutureAnswer<Services::Outcome> ShowReviewDialog(const std::string&) override {
      // Keeps the unfinished answer, so that the test decides when the review dialog ends and with
      // what error.
      return answer = Services::MakeUnfinishedAnswer<Services::Outcome>();
    }
    Services::Result<std::string> request;
    Services::FutureAnswer<Services::Outcome> answer;
  };
  struct Phone : Services::Device {
    void CopyToClipboard(const std::string&) override {}
    int SystemMemoryMegabytes() const override { return 4096; }
    Services::Hardware DescribeHardware() const override { return {}; }
    Services::FutureAnswer<Services::ShareResult> Share(const std::string&, const std::string&) override {
      return nullptr;
    }
    std::string AppIdentifier() const override { return "game"; }
    Services::FutureAnswer<std::string> RequestAdvertisingId() override { return nullptr; }
    // Appends the address, so `opened` would also show a page that was opened twice.
    bool OpenUrl(const std::string& address) override { return !(opened += address).empty(); }
    std::string AppStoreLink(const std::string& app) const override { return "store:" + app; }
    std::string AppStoreWebSite() const override { return ""; }
    void AllowScreenSleep(bool) override {}
    std::string opened;
  };
  auto& review = CreateSharedObject<Services::Review, SlowReview>();
  auto& phone = CreateSharedObject<Services::Device, Phone>();
  // The empty error stands for success and must come first, because `opened` keeps its text from
  // one round to the next.
  for (const std::string error : {"", "no store"}) {
    popUps.ShowRatingPrompt(RecordWhenCalled("closed"));
    Wait(1);
    Tap("OK");
    Wait(1);
    EXPECT_TRUE(IsOpen());
    review.answer->Finish({error});
    Wait(1);
    EXPECT_EQ(phone.opened, error.empty() ? "" : "store:game");
  }
  EXPECT_EQ(notes.size(), 2);

  review.request.error = "offline";
  phone.opened.clear();
  popUps.ShowRatingPrompt(RecordWhenCalled("closed"));
  Wait(1);
  Tap("OK");
  Wait(1);
  // When the request itself fails, the prompt stays open and no store page appears. No new review
  // dialog is started either: `answer` is still the finished one of the previous round.
  EXPECT_TRUE(IsOpen() && phone.opened.empty() && !review.answer->Waiting());
  Tap("Close");
  Wait(1);
  EXPECT_EQ(notes.size(), 3);
}

TEST_F(PopUpTest, TheBonusBannerRestartsAndVoiceLinesAreNotRepeated) {
  auto& voice = stage.world.Root().AddChild("Audio").Add<AudioManager>().SourceOf(AudioManager::Group::Voru);
  BonusPopOver& banner = *MakeFromTemplate<PopOversOverlay>("popups/pop-overs").bonusPopOver;
  const auto linesFor = [&](int bonus) {
    int lines = 0;
    for (int i = 0; i < 40; ++i) {
      // With the voice stopped first, a playing source after Show means that this very call
      // started a line.
      voice.Stop();
      banner.Show(bonus);
      lines += voice.IsPlaying();
    }
    return lines;
  };
  EXPECT_EQ(linesFor(4), 0);
  // 40 banners give only 3 lines, because a line that was spoken is not used again until
  // resetAudioCues.
  EXPECT_EQ(linesFor(3), 3);
  EXPECT_EQ(linesFor(8), 2);
  banner.resetAudioCues();
  EXPECT_EQ(linesFor(3), 3);

  Wait(1.4);
  banner.Show(2);
  // The banner was last shown at 0 and again at 1.4, and now it is 2.5. It disappears at most 1.6
  // seconds after Show, so it can only be visible here if the second call restarted its time.
  Wait(1.1);
  EXPECT_EQ(banner.txt->text, "BONUS 2X!");
  EXPECT_TRUE(banner.Self().IsActive() && banner.txt->Self().Opacity() == 1);
  Wait(0.5);
  EXPECT_FALSE(banner.Self().IsActive());
}

}  // namespace
}  // namespace HiddenObject
