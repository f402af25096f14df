/*
 * Tries the widget gallery's pages as a player would, and measures what an idle page costs per
 * frame. The fixture opens the gallery at a fixed screen size, and most tests then switch to
 * another tab. For the measurement, the program's global operator new is replaced by one that
 * counts allocations, which therefore affects every test in the same program.
 */
#include <cstdlib>
#include <new>

#include "app/GameTest.h"
#include "app/gallery/Gallery.h"
#include "app/gallery/Visit.h"
#include "app/gallery/room/ShowRoom.h"
#include "engine/canvas/Canvases.h"
#include "engine/render/Renderer.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"

using namespace App;
using namespace Engine;

namespace {

// Counted per thread, so allocations by background threads don't disturb the measurement.
thread_local long allocations = 0;

}  // namespace

// Replacements of the global operators must be outside any namespace, which is why the anonymous
// namespace is closed before them and reopened afterwards.
void* operator new(size_t size, const std::nothrow_t&) noexcept {
  ++allocations;
  return std::malloc(size);
}
void* operator new(size_t size) {
  // Goes through the nothrow version, so that each allocation is counted exactly once.
  if (void* memory = operator new(size, std::nothrow)) return memory;
  throw std::bad_alloc();
}
// Memory now comes from malloc, so both forms of delete have to hand it to free.
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
  std::free(memory);
}

namespace {

struct GalleryTest : GameTest {
  GalleryTest() {
    // Settings must be complete before Start, which passes them to the new game.
    settings.width = 1200;
    settings.height = 540;
    settings.galleryPage = "Widgets";
    Start();
  }
};

}  // namespace

TEST_F(GalleryTest, EveryPageWorksWithoutWarnings) {
  TryAllPagesOfWidgetGallery(*game, folder);
  for (const auto& page : game->GetApplication().GetWorld().Scene().GetInChildren<Gallery>()->pages) {
    EXPECT_TRUE(exists(folder / (page.name + ".png"))) << page.name;
  }
}

TEST_F(GalleryTest, TheOlderDonationBoxAppearsFillsAndPays) {
  player->Tap("Tabs/Older");
  player->Wait(1);
  EXPECT_FALSE(player->Find("OlderDonationButton"));
  const auto give = [&] {
    player->Press("Donations/Open");
    player->Wait(0.4);
    return player->WaitFor("OlderDonationButton/Button").Position().y;
  };
  EXPECT_EQ(give(), 0);
  EXPECT_EQ(give(), 0);
  // The third donation is the first one after which the button may leave its resting height of 0.
  const float atThreshold = give();
  player->Wait(0.3);
  // The button may be back at 0 at the moment of a sample. The sum is positive if it was raised in
  // at least one of three, provided that none is negative.
  EXPECT_GT(atThreshold + give() + give(), 0);

  const int before = Vantorel::Museum::BalanceManager::GetBalance("coin");
  const auto coinsSeen = [&] {
    player->Press("OlderDonationButton/Button");
    player->Wait(0.4);
    return std::ranges::count_if(player->WaitFor("Box/Fill").Children(), &Node::IsActiveSelf);
  };
  // The fill consists of child nodes that are switched on as the box fills, so the active ones are
  // counted.
  EXPECT_GT(coinsSeen(), 30);
  player->Press("OlderDonationBox/Claim");
  player->WaitUntilHidden("OlderDonationBox");
  EXPECT_EQ(Vantorel::Museum::BalanceManager::GetBalance("coin"), before + 1000);
  EXPECT_EQ(player->WaitFor("OlderDonationButton/Button").Position().y, 0);
  EXPECT_EQ(coinsSeen(), 0);
}

TEST_F(GalleryTest, TheOlderSettingsSwitchOptionsAndOpenStores) {
  using Vantorel::RenovationGame::RenovationGameApi;
  player->Tap("Tabs/Older");
  for (const std::string store : {"Boosters", "NoAds"}) {
    player->Wait(1);
    player->Press("Settings/Open");
    for (const char* control : {"OlderSettings/Music", "OlderSettings/Notifications"}) player->Press(control);
    // Music and notifications are on at first. The first round switches them off, the second one on again.
    const bool isOn = store == "NoAds";
    EXPECT_EQ(RenovationGameApi::Metagame().AudioSettings.MusicEnabled.Value(), isOn);
    EXPECT_EQ(RenovationGameApi::Services().NotificationsEnabled.Value(), isOn);
    EXPECT_EQ(player->Find("Bell/Stroke") == nullptr, isOn);
    player->Press("OlderSettings/" + store);
    player->Wait(1);
    EXPECT_TRUE(player->Find("CameraBlocker"));
    player->TakePicture("Older" + store);
    player->PressBack();
    // Otherwise the next round could find this round's blocker and pass without its store having
    // opened.
    player->WaitUntilHidden("CameraBlocker");
  }
}

TEST_F(GalleryTest, TheOlderStartDialogOpensALevel) {
  player->Tap("Tabs/Older");
  player->Wait(1);
  player->Press("Level/Open");
  player->Press("PlayLevel");
  player->WaitForStartPanel();
  player->Press("Home");
  player->Press("Donations/Open");
  player->Wait(1);
  player->TakePicture("OlderAgain");
  EXPECT_FALSE(player->Find("CurrencyHud"));
}

TEST_F(GalleryTest, AnIdlePageNeedsFewDrawCallsAndNoAllocations) {
  Application& application = game->GetApplication();
  // Runs and draws frames without the simulated player, whose own work would otherwise be measured
  // too.
  const auto frame = [&] {
    application.Frame();
    application.GetRenderer().Draw(application.GetWorld().Get<Canvases>().GetDrawList(), settings.width,
                                   settings.height);
  };
  // Gives the page time to settle, so that one-time work of the first frames isn't counted.
  for (int i = 0; i < 45; ++i) frame();
  EXPECT_LE(application.GetRenderer().DrawCallCount(), 30);
  // Reset only after the check above, since its own allocations would count as well.
  allocations = 0;
  for (int i = 0; i < 10; ++i) frame();
  EXPECT_EQ(allocations, 0);
}

TEST_F(GalleryTest, AVisitorWalksToTheTappedPoint) {
  player->Tap("Tabs/Room");
  player->WaitUntil("the old sheet to go", [this] { return !player->Find("Old/Sheet"); });
  const auto& room = *World::Current().Scene().GetInChildren<ShowRoom>();
  const SpaceNode& figure = room.visitor->Self();
  const auto& exhibit = room.Self().Find("Exhibit")->As<SpaceNode>();
  const auto& leg = figure.Find("Body/LeftLeg")->As<SpaceNode>();
  float nearest = INFINITY, widestStride = 0;
  for (const Vec3 goal : {Vec3(1, 0, 1), Vec3(4, 1.6, -3)}) {
    player->TapAt(room.camera->WorldToScreen(goal));
    // The condition also takes samples while the figure walks: its smallest distance from the
    // exhibit and the widest swing of its leg.
    player->WaitUntil("the figure to arrive", [&] {
      nearest = std::min(nearest, glm::distance(figure.WorldPosition(), exhibit.WorldPosition()));
      widestStride = std::max(widestStride, DegreesBetween(leg.LocalRotation(), kNoRotation));
      return !room.visitor->IsWalking();
    });
    EXPECT_LT(glm::distance(figure.WorldPosition(), goal), 0.05);
    player->TakePicture(goal.y > 0 ? "Upstairs" : "Downstairs");
  }
  // The figure must have kept its distance from the exhibit on both walks, rather than passing
  // through it.
  EXPECT_GT(nearest, 0.9);
  EXPECT_GT(widestStride, 25);
}
