/*
 * Plays levels with boosters as a player would, by taps on the buttons, and checks what they do to
 * the scene, the counts and the time. DescribeScene turns the node tree into lines of text, so a
 * test can compare the whole scene before and after a booster. Tests either move a booster to the
 * first button with Use, or tap the button that already holds it. A level has to be open first,
 * because the helpers read the current level and its booster panel.
 */
#include "app/LevelTest.h"
#include "engine/canvas/effects/ColorOverlay.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/hud/BonusBar.h"
#include "hidden-object/level/hud/PowerupPanel.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/sound/AudioManager.h"

using namespace Engine;
using namespace HiddenObject;
using enum PowerUpType;

namespace {

constexpr int kPickerLevel = 22, kAllUnlocked = 23;

// Adds a line for this node and each node below it. Leaves out the nodes of two effects, because they change
// all the time.
void DescribeNodes(const Node& node, std::vector<std::string>& lines) {
  if (node.name == "Ambience" || node.name == "ScannerSparkles") return;
  // The cast is unchecked, so each node under the scene must be a RectNode.
  const auto& rect = static_cast<const RectNode&>(node);
  const Color color = node.Get<Graphic>() ? node.Get<Graphic>()->color : Color();
  // The small offset keeps common values away from the limits of rounding to one decimal. A
  // position near 0.05 could print as 0.0 or 0.1 after a tiny float error, but 0.063 prints as 0.1
  // either way. The position of Scene itself is left out of the comparison.
  const Vec2 place = node.name == "Scene" ? Vec2(0) : rect.Position() + 0.013f;
  lines.push_back(fmt::format("{} at {:.1f} {:.1f}, active {}, opacity {}, colour {} {} {} {}", node.Path(),
                              place.x, place.y, node.IsActiveSelf(), rect.Opacity(), color.r, color.g,
                              color.b, color.a));
  if (node.Get<ColorOverlay>()) lines.back() += ", overlaid";
  for (const Node* child : node.Children()) DescribeNodes(*child, lines);
}

class BoosterTest : public LevelTest {
 protected:
  static bool IsRunning() { return static_cast<bool>(Shared<GameSO>().powerupActive); }
  static int Count(PowerUpType type) { return PowerUpSO{type}.count(); }
  static std::string BadgeText(const RectNode& button) {
    return button.Find("Badge/Count")->Get<Text>()->text;
  }
  static std::vector<std::string> DescribeScene() {
    std::vector<std::string> lines;
    DescribeNodes(Level().scene->Self(), lines);
    return lines;
  }

  // Puts the booster on the first booster button, as the booster picker does, and taps the button.
  void Use(PowerUpType type) {
    PowerupPanel& panel = *Level().boosterPanel;
    // Slot 0 belongs to BoosterA. If the booster is already there, nothing has to be swapped, so
    // the search begins at 1.
    for (int slot = 1; slot < BoosterSlots::kCount; ++slot) {
      if (panel.powerUpsDic()[slot].type == type) panel.SwapSlots(0, slot);
    }
    player->Tap("BoosterA");
  }
  void Hold(const std::string& button, double seconds) {
    const Vec2 place = player->WaitFor(button).ScreenRect().Centre();
    World::Current().Get<Input>().Press(place);
    player->Wait(seconds);
    World::Current().Get<Input>().Release(place);
    player->Wait(0.1);
  }
  static double LongPressSeconds() { return ConfApi::Instance().Get(Conf::boosterLongPressTime); }
  void WaitForBoosterToEnd() {
    player->WaitUntil("the booster to end", [] { return !IsRunning(); }, 20);
    player->Wait(0.2);
  }
};

class SceneBoosterTest : public BoosterTest,
                         public testing::WithParamInterface<std::tuple<PowerUpType, PlayMode>> {};

// Runs the booster six times under different conditions, and compares the scene, the zoom state
// and the looping sound with what they were before. Each run uses up one booster, so the 9 saved
// at the start are 3 at the end.
TEST_P(SceneBoosterTest, RestoresTheSceneWheneverItEnds) {
  const auto [type, mode] = GetParam();
  Play(mode, kAllUnlocked);
  // The durations of 2 seconds are shorter than the waits of 2.5 seconds below, so a booster that
  // still runs after such a wait must have had its time held back.
  for (const auto& key : {Conf::speedOfScannerPowerUp, Conf::pinballPowerUpDuration,
                          Conf::xRayPowerUpDuration, Conf::flashlightPowerUpDuration}) {
    ConfApi::Instance().Set(key, 2);
  }
  PowerUpSO{type}.SaveCount(9);
  // A layer at 0.4 shows whether a booster puts back the opacity it found, and not just full
  // opacity. It has to be set before the scene is described.
  Level().scene->Layers().front()->SetAlpha(0.4f);
  const auto before = DescribeScene();
  const ZoomState zoomBefore = Shared<TutorialSO>().zoomState;
  const auto expectRestored = [&](const char* how) {
    WaitForBoosterToEnd();
    EXPECT_EQ(DescribeScene(), before) << how;
    EXPECT_EQ(Shared<TutorialSO>().zoomState, zoomBefore) << how;
    EXPECT_FALSE(AudioManager::Instance()->SourceOf(AudioManager::Group::SfxLoop).IsPlaying()) << how;
  };

  Use(type);
  player->Wait(1);
  EXPECT_NE(DescribeScene(), before);
  EXPECT_EQ(Count(type), 8);
  player->TakePicture(fmt::format("booster-{}-{}", EnumText(type), EnumText(mode)));
  expectRestored("by itself");

  Use(type);
  player->Wait(0.7);
  Level().boosters->StopPowerUp();
  // The second call finds no booster running and must change nothing.
  Level().boosters->StopPowerUp();
  EXPECT_FALSE(IsRunning());
  expectRestored("stopped");

  Use(type);
  PopUpManager::Instance()->ShowAlert("Wait", "A moment");
  player->Wait(2.5);
  player->Tap("AlertPanel/Frame/Close");
  player->Wait(1.5);
  EXPECT_TRUE(IsRunning()) << "the booster's time continues after the pop-up";
  expectRestored("paused");

  Level().zoom->SetZoom(2, 0);
  player->Wait(0.1);
  Use(type);
  player->Wait(2.5);
  EXPECT_TRUE(IsRunning()) << "the booster's time continues after the zoom";
  EXPECT_FALSE(Level().zoom->IsZoomed());
  expectRestored("zoomed");

  Level().zoom->SetZoom(2, 0);
  player->Wait(0.1);
  Use(type);
  // Stopped right after the tap, while it still waits for the zoom to end, the booster has to
  // leave an unzoomed scene behind all the same.
  Level().boosters->StopPowerUp();
  player->Wait(1.2);
  expectRestored("stopped while it waited");

  Use(type);
  // The flip comes in the middle of the run and is undone after it. With the scene facing the
  // first way again, differences from `before` can only be traces of the booster.
  Level().After(0.6, [] { Level().scene->flipScene(Flip::HORIZONTAL); });
  WaitForBoosterToEnd();
  Level().scene->flipScene(Flip::HORIZONTAL);
  expectRestored("flipped");
  EXPECT_EQ(Count(type), 3);
}

INSTANTIATE_TEST_SUITE_P(, SceneBoosterTest,
                         testing::Combine(testing::Values(FLASHLIGHT, SCANNER, PINBALL, XRAY),
                                          testing::Values(PlayMode::NORMAL, PlayMode::NIGHT, PlayMode::HUNT)),
                         [](const auto& info) {
                           return EnumText(std::get<0>(info.param)) + "_" + EnumText(std::get<1>(info.param));
                         });

TEST_F(BoosterTest, TheXrayShowsOnlyItemsInTheTray) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  Use(XRAY);
  const size_t slots = Level().ItemsToFind().size();
  player->FindOneObject();
  // The found item leaves a gap in the tray. Only after the refill is there a new item, which must
  // also have the booster's opacity of 0.7.
  player->WaitUntil("the refill", [&] { return Level().ItemsToFind().size() == slots; });
  player->Wait(0.1);
  ASSERT_TRUE(IsRunning());
  for (const auto& item : Level().ItemsToFind()) EXPECT_FLOAT_EQ(item->Self().Opacity(), 0.7f);
  const auto isSeen = [](const auto& layer) { return layer->Self().Opacity() > 0; };
  // As many visible layers as slots means that the found item and those not yet in the tray are
  // hidden.
  EXPECT_EQ(std::ranges::count_if(Level().scene->Layers(), isSeen), slots);
}

TEST_F(BoosterTest, ThePinballShakesEverythingExceptTheItemsToFind) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  const RectNode &item = Level().ItemsToFind().back()->Self(),
                 &background = Level().scene->background->Self();
  const Vec2 itemPosition = item.ScreenPosition(), backgroundPosition = background.ScreenPosition();
  Use(PINBALL);
  player->FindOneObject();
  // A shaking node can be close to its place in a given frame, so the background is judged by its
  // largest distance over the whole run, and the item by its distance at each check.
  float longestDistance = 0;
  player->WaitUntil("the end", [&] {
    EXPECT_LT(glm::distance(item.ScreenPosition(), itemPosition), 0.01f);
    longestDistance =
        std::max(longestDistance, glm::distance(background.ScreenPosition(), backgroundPosition));
    return !IsRunning();
  });
  EXPECT_GT(longestDistance, 8);
}

TEST_F(BoosterTest, TheScannerLeavesSparklesOnEachItemForAWhile) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  ConfApi::Instance().Set(Conf::speedOfScannerPowerUp, 3);
  const auto sparkles = [] {
    return std::ranges::count(Level().scene->overlay->Children(), "ScannerSparkles", &Node::name);
  };
  player->Tap("BoosterC");
  WaitForBoosterToEnd();
  EXPECT_EQ(sparkles(), Level().ItemsToFind().size());
  // The zoom moves the items on the screen, so the sparkles have to move with them to be within 1
  // of an item's centre.
  Level().zoom->SetZoom(2, 0);
  player->Wait(0.1);
  const Vec2 place = player->WaitFor("ScannerSparkles/Sparkles").ScreenPosition();
  EXPECT_TRUE(std::ranges::any_of(Level().ItemsToFind(), [&](const auto& item) {
    return glm::distance(item->Self().ScreenRect().Centre(), place) < 1;
  }));
  player->Wait(6.5);
  EXPECT_EQ(sparkles(), 0);
}

TEST_F(BoosterTest, ASettingDecidesWhetherTapsWorkDuringTheFlashlight) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  player->Tap("BoosterB");
  player->FindOneObject();
  Level().boosters->StopPowerUp();
  // With 0, the tap on an item is lost, so the count stays at the 1 found during the first
  // flashlight.
  ConfApi::Instance().Set(Conf::enableClickingDuringFlashlight, 0);
  player->Tap("BoosterB");
  player->TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  EXPECT_EQ(CountFoundObjects(), 1);
  player->Tap("Hint");  // Tap fails if something covers the button
}

TEST_F(BoosterTest, TheFlashlightsTutorialShowsHowToMoveIt) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  Shared<TutorialSO>().tutLevel = TutLevel::FLASHLIGHT;
  player->Tap("BoosterB");
  player->Wait(1);
  player->TakePicture("booster-pan-gizmo");
  EXPECT_TRUE(player->Find("PanGizmo"));
  player->Wait(2.2);
  EXPECT_FALSE(player->Find("PanGizmo"));
}

TEST_F(BoosterTest, OnlyOneBoosterRunsAtATime) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  ConfApi::Instance().Set(Conf::hintDiabledDuration, 4);
  const int hints = Count(HINT), keys = Count(KEYS);
  player->Tap("Hint");
  player->Wait(1.5);
  player->TakePicture("booster-hint");
  player->FindOneObject();
  ASSERT_FALSE(IsRunning());
  player->Tap("BoosterB");
  // This is as long as the hintDiabledDuration set above, so that it is the running flashlight,
  // and not the earlier hint, that refuses the second one.
  player->Wait(4);
  for (const char* refused : {"BoosterA", "Hint", "Header/Settings"}) player->Tap(refused);
  EXPECT_TRUE(IsRunning());
  EXPECT_EQ(Count(HINT), hints - 1);
  EXPECT_EQ(Count(KEYS), keys);
  EXPECT_FALSE(player->Find("SettingsPanel"));
}

TEST_F(BoosterTest, TheTimeBoosterIsOnlySpentInLevelsWithATimeLimit) {
  // Levels up to lastLevel lose their time limit. kAllUnlocked covers the level being played, and
  // 0 gives it the limit back.
  const auto removeTimeLimitUpTo = [this](int lastLevel) {
    PlayerRecord::Instance().Change([=](UserDataVO& record) { record.RemoveTimerEndLevel = lastLevel; });
    player->Wait(0.1);
  };
  Play(PlayMode::NORMAL, kAllUnlocked);
  PowerUpSO{TIME}.SaveCount(2);
  removeTimeLimitUpTo(kAllUnlocked);
  Use(TIME);
  EXPECT_EQ(Count(TIME), 2);
  removeTimeLimitUpTo(0);
  // The booster takes off 30 seconds: 50 becomes 20, and 20 becomes 0 and not -10. Only these two
  // uses are paid for, which brings the count from 2 to 0.
  Shared<GameSO>().SetElapsedSeconds(50);
  Use(TIME);
  EXPECT_EQ(Shared<GameSO>().seconds(), 20);
  EXPECT_FALSE(IsRunning());
  Use(TIME);
  EXPECT_EQ(Shared<GameSO>().seconds(), 0);
  OpenStartPanel(PlayMode::NORMAL, kAllUnlocked);
  EXPECT_EQ(Count(TIME), 0);
}

TEST_F(BoosterTest, ALockedBoosterShowsATooltip) {
  Play();
  const auto tooltipText = [this] { return player->WaitFor("BoosterTooltip/Label").Get<Text>()->text; };
  const int keys = Count(KEYS);
  player->Tap("BoosterA");
  player->Wait(0.8);
  EXPECT_EQ(tooltipText(), "Keys booster is available after level 10.");
  EXPECT_EQ(Count(KEYS), keys);
  player->TakePicture("booster-locked");
  player->Tap("BoosterA");
  player->Wait(0.6);
  EXPECT_FALSE(player->Find("BoosterTooltip"));
  player->Tap("BoosterB");
  EXPECT_THAT(tooltipText(), testing::StartsWith("Flashlight is available after level"));

  PowerUpSO{HINT}.SaveCount(1);
  // While the free label is on, the hint runs but the count stays at 1.
  Level().boosterPanel->hint->toggleFreeLabel(true);
  player->Tap("Hint");
  EXPECT_TRUE(IsRunning());
  EXPECT_EQ(Count(HINT), 1);
}

TEST_F(BoosterTest, ALongPressOpensTheBoosterPicker) {
  const auto boosterOfFirstButton = [] { return Level().boosterPanel->powerUpButtonA->powerupSO.type; };
  Play(PlayMode::NORMAL, kPickerLevel - 1);
  Hold("BoosterA", LongPressSeconds() + 0.1);
  EXPECT_EQ(boosterOfFirstButton(), KEYS);
  EXPECT_TRUE(IsRunning()) << "a short hold counts as a tap";

  Play(PlayMode::NORMAL, kPickerLevel);
  const int price = ConfApi::Instance().Get(Conf::pickBooster_unlock_time);
  // One coin short of the price, Buy leads to the coin store instead.
  metagame::Api::SetCoins(price - 1);
  Hold("BoosterA", LongPressSeconds() + 0.1);
  player->Press("BoosterPicker/Panel/B/Buy");
  player->Press("CoinStore/Panel/Close");
  player->WaitUntilHidden("CoinStore");
  EXPECT_TRUE(Shared<GameSO>().IsLevelPaused() && Shared<GameSO>().HUDVisible) << "the picker is still open";

  metagame::Api::SetCoins(2 * price);
  player->Tap("Panel/B/Info");
  // The second of the two taps on Buy must neither pay again nor pick the booster: 2 * price less
  // one price leaves price, and the first button still holds the keys. Picking takes the later tap
  // on the same button.
  for (const char* button : {"Panel/B/Buy", "Panel/B/Buy", "BoosterPicker/Panel/Close"}) player->Tap(button);
  player->Wait(2.5);
  player->TakePicture("store-picker");
  EXPECT_EQ(metagame::Api::GetCoins(), price);
  EXPECT_TRUE(metagame::Api::LoadUserData()->TimeUnlocked);
  EXPECT_EQ(boosterOfFirstButton(), KEYS);

  player->Tap("Panel/B/Buy");
  player->WaitUntilHidden("BoosterPicker");
  EXPECT_EQ(boosterOfFirstButton(), TIME);
  EXPECT_FALSE(Shared<GameSO>().IsLevelPaused() || Shared<GameSO>().HUDVisible);
  Hold("BoosterA", LongPressSeconds() + 0.1);
  EXPECT_EQ(TextOf("Panel/B/Name") + TextOf("Panel/B/Buy/Label"), "KeysPick");
}

TEST_F(BoosterTest, TheXrayRemovesTheDarknessOfANightLevel) {
  Play(PlayMode::NIGHT, kAllUnlocked);
  Use(XRAY);
  player->FindOneObject();
  player->Wait(3);
  EXPECT_FALSE(player->Find("LightMask"));
}

TEST_F(BoosterTest, AnEmptyBoosterButtonOpensTheStore) {
  OpenStartPanel(PlayMode::NORMAL, kAllUnlocked);
  PowerUpSO{FLASHLIGHT}.SaveCount(0);
  metagame::Api::SetCoins(1000);
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.BoosterStoreTutorialSeen = true; });
  player->StartLevel();
  const RectNode& button = player->WaitFor("BoosterB");
  EXPECT_EQ(BadgeText(button), "+");
  player->FindOneObject();
  player->FindOneObject();
  Hold("BoosterB", 0.1);
  // Two finds have raised the multiplier to 2. The store stays open for as long as the bonus
  // lasts, so the multiplier survives only if the store holds up its time.
  player->Wait(ConfApi::Instance().Get(Conf::multiplierBonusDuration));
  EXPECT_EQ(Level().bonusBar->multiplier(), 2) << "the store has cost the bonus";
  player->TakePicture("store-in-level");
  player->Tap("Offer3/Buy");
  player->WaitUntilHidden("Stores/BoosterStore");
  EXPECT_EQ(BadgeText(button), "3");
  EXPECT_FALSE(IsRunning());

  player->Wait(1);
  Hold("BoosterB", LongPressSeconds() / 2);
  EXPECT_TRUE(IsRunning());
  WaitForBoosterToEnd();
  for (const auto& [opener, store] : {std::pair{"BoosterStore", "Selector"}, {"RemoveAds", "OffersStore"}}) {
    player->Press("Header/Settings");
    player->Press(fmt::format("Frame/Stores/{}", opener));
    player->WaitFor(store);
    player->WaitUntilHidden("SettingsPanel");
    player->PressBack();
    player->WaitUntil("the level to go on", [] { return !Shared<GameSO>().IsLevelPaused(); });
  }
}

TEST_F(BoosterTest, KeysFindThreeCoinsOrAllThatAreLeft) {
  Play(PlayMode::HUNT, kAllUnlocked);
  const int total = Shared<TotalAndFoundSO>().total;
  player->Tap("BoosterA");
  WaitForBoosterToEnd();
  EXPECT_EQ(CountFoundObjects(), 3);
  while (CountFoundObjects() < total - 2) player->FindOneObject();
  player->Wait(2);
  // Two coins are left, fewer than the three that the keys can find, so the booster takes these
  // and the level ends.
  player->Tap("BoosterA");
  player->WaitForPhase(Phase::Ended);
  EXPECT_EQ(CountFoundObjects(), total);
  EXPECT_FALSE(IsRunning());
}

}  // namespace
