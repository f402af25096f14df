/*
 * Opens dialogs, curtains and flying icons in the running game, takes pictures of them midway and
 * checks that they are gone afterwards. The constructor starts the game and gives it a second to
 * settle, and the tests then call the presentation's shared instances directly. The texture test
 * compares pixels instead of looking at the screen.
 */
#include "app/GameTest.h"
#include "engine/base/Random.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"
#include "hidden-object/presentation/kit/TextureUtil.h"
#include "hidden-object/presentation/popups/PopOversOverlay.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/transition/Loader.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"

namespace HiddenObject {
namespace {

using namespace Engine;

class PresentationTest : public GameTest {
 protected:
  PresentationTest() {
    Start();
    player->Wait(1);
  }

  void WaitAndTakePicture(const std::string& picture, double after) {
    player->Wait(after);
    player->TakePicture(picture);
  }
};

TEST_F(PresentationTest, EveryDialogIsClosedByItsButton) {
  PopUpManager& popUps = *PopUpManager::Instance();
  const std::string question = "Do you really want to leave? Your progress in this level will be lost.";
  // Each case names the dialog's node, the button that closes it and the call that opens it. The
  // node's name also serves as the picture's name and as the start of the button's path.
  const struct {
    std::string dialog, button;
    Action open;
  } cases[] = {
      {"AlertPanel", "Frame/Close", [&] { popUps.ShowAdUnavailablePopUp(); }},
      {"ConfirmPanel", "Frame/OK", [&] { popUps.ShowConfirm("Leave", question, "Leave", {}); }},
      {"ConfirmPanelQuit", "Frame/Cancel", [&] { popUps.ShowConfirmQuit("Leave", question, "Quests", {}); }},
      {"NoInternetPopUp", "Frame/Retry", [&] { popUps.showNoInternetAlert({}); }},
      {"RateUsPanel", "Frame/Close", [&] { popUps.ShowRatingPrompt(); }},
      {"FeedbackPanel", "Frame/OK",
       [&] { Template::Load("hidden-object/popups/feedback")->Copy(popUps.Self()); }},
      {"OutOfStars", "Close", [&] { popUps.ShowOutOfStars(); }}};
  for (const auto& [dialog, button, open] : cases) {
    open();
    WaitAndTakePicture(dialog, 1.7);
    player->Tap(dialog + "/" + button);
    // The dialog may take up to a second to disappear after the tap. Its name is copied into the
    // lambda because it comes from a structured binding.
    player->WaitUntil(dialog + " has gone", [&, name = dialog] { return !player->Find(name); }, 1);
  }
}

TEST_F(PresentationTest, TheCurtainAndTheCoverDisappearCompletely) {
  Loader::Instance()->SlideCurtainsIn({});
  WaitAndTakePicture("curtain-closing", 0.15);
  // Looks for a seed whose first draw below 4 is 2, the draw with which the curtain shows a tip.
  uint32_t seedWithTip = 0;
  while (Random(seedWithTip).Below(4) != 2) ++seedWithTip;
  // The shared generator starts afresh with that seed, so the curtain must be the first to draw
  // from it. Another draw in between could make the tip disappear from the test.
  CreateSharedObject<Random>(seedWithTip);
  WaitAndTakePicture("curtain", 1.5);
  EXPECT_TRUE(player->Find("LoaderSlidingDoors/Tip"));
  Shared<Alerts>().ShowDownloadProgress(0.6f);
  player->WaitFor("LoaderSlidingDoors/Download");
  WaitAndTakePicture("curtain-download", 0.1);
  Loader::Instance()->SlideDoorsOut();
  // The node itself must be gone, not just moved out of sight.
  player->WaitUntil("the doors have gone", [&] { return !player->Find("LoaderSlidingDoors"); });

  MetagameTransitionOverlay::Instance()->AnimateIn();
  WaitAndTakePicture("cover", 0.7);
  EXPECT_TRUE(player->Find("Cover/Emblem"));
  MetagameTransitionOverlay::Instance()->AnimateOut();
  player->Wait(0.7);
  EXPECT_FALSE(player->Find("Cover/Emblem"));
}

TEST_F(PresentationTest, FlyingIconsReachTheHudAndDisappear) {
  HUDManager& hud = *HUDManager::Instance();
  PathItemAnimator& flights = *PathItemAnimator::Instance();
  metagame::Api::SetCoins(1234567);
  metagame::Api::SetEnergy(35);
  hud.SlideIn();
  PopOversOverlay::Instance()->bonusPopOver->Show(4);
  WaitAndTakePicture("hud", 1);

  // The icons need a node to start from, and this one lies away from their targets in the HUD.
  auto& source = PopOversOverlay::Instance()->tooltipLevel->AddChild<RectNode>("Source");
  source.SetPosition({-300, -300});
  flights.AnimateStar(source, hud.starRT);
  flights.AnimateBolt(source, hud.energyRT);
  flights.AnimateCoin(source, hud.coinRT);
  // The first picture catches the icons in the air and the second, 0.6 seconds later, their
  // arrival.
  WaitAndTakePicture("flights", 0.25);
  WaitAndTakePicture("impact", 0.6);
  // The icons in flight are children of the animator, so an empty list means that each of them was
  // removed.
  player->WaitUntil("all have landed", [&] { return flights.Self().Children().empty(); }, 3);
}

TEST_F(PresentationTest, TexturesCanBeFlippedInBothDirections) {
  using Pixels = std::vector<uint8_t>;
  Engine::Picture picture(2, 2);
  // Two rows of two pixels, with four bytes for each pixel. The first byte numbers the pixels 1 2
  // / 3 4, so FlipTexture must give 2 1 / 4 3, and the vertical flip 3 4 / 1 2.
  picture.pixels = {1, 0, 0, 10, 2, 0, 0, 20, 3, 0, 0, 30, 4, 0, 0, 40};
  const Texture texture(picture);
  EXPECT_EQ(TextureUtil::convert2Readable(*TextureUtil::FlipTexture(texture)).pixels,
            (Pixels{2, 0, 0, 20, 1, 0, 0, 10, 4, 0, 0, 40, 3, 0, 0, 30}));
  EXPECT_EQ(TextureUtil::convert2Readable(*TextureUtil::flipTex(texture, TextureUtil::Flip::VERTICAL)).pixels,
            (Pixels{3, 0, 0, 30, 4, 0, 0, 40, 1, 0, 0, 10, 2, 0, 0, 20}));
}

}  // namespace
}  // namespace HiddenObject
