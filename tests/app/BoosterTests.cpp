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

// Adds a line for this node and each node below it, except for two effects that change all the time. In a
// level, these nodes are the picture and the dark layer that covers it at night.
void Describe(const Node& node, std::vector<std::string>& lines) {
  if (node.name == "Ambience" || node.name == "ScannerSparkles") return;
  const auto& rect = static_cast<const RectNode&>(node);
  const Color color = node.Get<Graphic>() ? node.Get<Graphic>()->color : Color();
  const Vec2 place = node.name == "Scene" ? Vec2(0) : rect.Position() + 0.013f;
  lines.push_back(fmt::format("{} at {:.1f} {:.1f}, active {}, opacity {}, colour {} {} {} {}", node.Path(),
                              place.x, place.y, node.IsActiveSelf(), rect.Opacity(), color.r, color.g,
                              color.b, color.a));
  if (node.Get<ColorOverlay>()) lines.back() += ", overlaid";
  for (const Node* child : node.Children()) Describe(*child, lines);
}

class BoosterTest : public LevelTest {
 protected:
  static bool IsRunning() { return static_cast<bool>(Shared<GameSO>().powerupActive); }
  static int Count(PowerUpType type) { return PowerUpSO{type}.count(); }
  static std::string Shown(const RectNode& button) { return button.Find("Badge/Count")->Get<Text>()->text; }
  static std::vector<std::string> SceneLook() {
    std::vector<std::string> lines;
    Describe(Level().scene->Self(), lines);
    return lines;
  }

  // Puts the booster on the first booster button, as the booster picker does, and taps the button.
  void Use(PowerUpType type) {
    PowerupPanel& panel = *Level().boosterPanel;
    for (int slot = 1; slot < BoosterSlots::kCount; ++slot) {
      if (panel.powerUpsDic()[slot].type == type) panel.SwapSlots(0, slot);
    }
    driver->Tap("BoosterA");
  }
  void Hold(const std::string& button, double seconds) {
    const Vec2 place = driver->WaitFor(button).ScreenRect().Centre();
    World::Current().Get<Input>().Press(place);
    driver->Wait(seconds);
    World::Current().Get<Input>().Release(place);
    driver->Wait(0.1);
  }
  static double HoldTime() { return ConfApi::Instance().Get(Conf::boosterLongPressTime); }
  void AwaitEnd() {
    driver->WaitUntil("the booster to end", [] { return !IsRunning(); }, 20);
    driver->Wait(0.2);
  }
};

class SceneBoosterTest : public BoosterTest,
                         public testing::WithParamInterface<std::tuple<PowerUpType, PlayMode>> {};

TEST_P(SceneBoosterTest, LeavesTheSceneAsItWasHoweverItEnds) {
  const auto [type, mode] = GetParam();
  Play(mode, kAllUnlocked);
  for (const auto& key : {Conf::speedOfScannerPowerUp, Conf::pinballPowerUpDuration,
                          Conf::xRayPowerUpDuration, Conf::flashlightPowerUpDuration}) {
    ConfApi::Instance().Set(key, 2);
  }
  PowerUpSO{type}.SetCount(9);
  Level().scene->Layers().front()->SetAlpha(0.4f);
  const auto before = SceneLook();
  const ZoomState zoomBefore = Shared<TutorialSO>().zoomState;
  const auto expectRestored = [&](const char* how) {
    AwaitEnd();
    EXPECT_EQ(SceneLook(), before) << how;
    EXPECT_EQ(Shared<TutorialSO>().zoomState, zoomBefore) << how;
    EXPECT_FALSE(AudioManager::Instance()->SourceOf(AudioManager::Group::SfxLoop).IsPlaying()) << how;
  };

  Use(type);
  driver->Wait(1);
  EXPECT_NE(SceneLook(), before);
  EXPECT_EQ(Count(type), 8);
  driver->TakePicture(fmt::format("booster-{}-{}", EnumText(type), EnumText(mode)));
  expectRestored("by itself");

  Use(type);
  driver->Wait(0.7);
  Level().boosters->StopPowerUp();
  Level().boosters->StopPowerUp();
  EXPECT_FALSE(IsRunning());
  expectRestored("stopped");

  Use(type);
  PopUpManager::Instance()->ShowAlert("Wait", "A moment");
  driver->Wait(2.5);
  driver->Tap("AlertPanel/Frame/Close");
  driver->Wait(1.5);
  EXPECT_TRUE(IsRunning()) << "the booster's time continues after the pop-up";
  expectRestored("paused");

  Level().zoom->SetZoom(2, 0);
  driver->Wait(0.1);
  Use(type);
  driver->Wait(2.5);
  EXPECT_TRUE(IsRunning()) << "the booster's time continues after the zoom";
  EXPECT_FALSE(Level().zoom->IsZoomed());
  expectRestored("zoomed");

  Level().zoom->SetZoom(2, 0);
  driver->Wait(0.1);
  Use(type);
  Level().boosters->StopPowerUp();
  driver->Wait(1.2);
  expectRestored("stopped while it waited");

  Use(type);
  Level().After(0.6, [] { Level().scene->flipScene(Flip::HORIZONTAL); });
  AwaitEnd();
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

TEST_F(BoosterTest, TheXrayShowsOnlyWhatIsInTheTrayAlsoAfterARefill) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  Use(XRAY);
  const size_t slots = Level().ItemsToFind().size();
  driver->FindObject();
  driver->WaitUntil("the refill", [&] { return Level().ItemsToFind().size() == slots; });
  driver->Wait(0.1);
  ASSERT_TRUE(IsRunning());
  for (const auto& item : Level().ItemsToFind()) EXPECT_FLOAT_EQ(item->Self().Opacity(), 0.7f);
  const auto isSeen = [](const auto& layer) { return layer->Self().Opacity() > 0; };
  EXPECT_EQ(std::ranges::count_if(Level().scene->Layers(), isSeen), slots);
}

TEST_F(BoosterTest, ThePinballShakesAllButTheThingsToFind) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  const RectNode &item = Level().ItemsToFind().back()->Self(),
                 &background = Level().scene->background->Self();
  const Vec2 itemAt = item.ScreenPosition(), backgroundAt = background.ScreenPosition();
  Use(PINBALL);
  driver->FindObject();
  float farthest = 0;
  driver->WaitUntil("the end", [&] {
    EXPECT_LT(glm::distance(item.ScreenPosition(), itemAt), 0.01f);
    farthest = std::max(farthest, glm::distance(background.ScreenPosition(), backgroundAt));
    return !IsRunning();
  });
  EXPECT_GT(farthest, 8);
}

TEST_F(BoosterTest, TheScannerLeavesSparklesOnEachItemForAWhile) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  ConfApi::Instance().Set(Conf::speedOfScannerPowerUp, 3);
  const auto sparkles = [] {
    return std::ranges::count(Level().scene->overlay->Children(), "ScannerSparkles", &Node::name);
  };
  driver->Tap("BoosterC");
  AwaitEnd();
  EXPECT_EQ(sparkles(), Level().ItemsToFind().size());
  Level().zoom->SetZoom(2, 0);
  driver->Wait(0.1);
  const Vec2 place = driver->WaitFor("ScannerSparkles/Sparkles").ScreenPosition();
  EXPECT_TRUE(std::ranges::any_of(Level().ItemsToFind(), [&](const auto& item) {
    return glm::distance(item->Self().ScreenRect().Centre(), place) < 1;
  }));
  driver->Wait(6.5);
  EXPECT_EQ(sparkles(), 0);
}

TEST_F(BoosterTest, TheFlashlightLetsTapsThroughOnlyIfItIsToldTo) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  driver->Tap("BoosterB");
  driver->FindObject();
  Level().boosters->StopPowerUp();
  ConfApi::Instance().Set(Conf::enableClickingDuringFlashlight, 0);
  driver->Tap("BoosterB");
  driver->TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  EXPECT_EQ(CountFoundObjects(), 1);
  driver->Tap("Hint");  // Tap fails if something covers the button
}

TEST_F(BoosterTest, TheFlashlightsTutorialShowsHowToMoveIt) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  Shared<TutorialSO>().tutLevel = TutLevel::FLASHLIGHT;
  driver->Tap("BoosterB");
  driver->Wait(1);
  driver->TakePicture("booster-pan-gizmo");
  EXPECT_TRUE(driver->Find("PanGizmo"));
  driver->Wait(2.2);
  EXPECT_FALSE(driver->Find("PanGizmo"));
}

TEST_F(BoosterTest, OnlyOneRunsAndTheRingOfAnEarlierOneDoesNotEndIt) {
  Play(PlayMode::NORMAL, kAllUnlocked);
  ConfApi::Instance().Set(Conf::hintDiabledDuration, 4);
  const int hints = Count(HINT), keys = Count(KEYS);
  driver->Tap("Hint");
  driver->Wait(1.5);
  driver->TakePicture("booster-hint");
  driver->FindObject();
  ASSERT_FALSE(IsRunning());
  driver->Tap("BoosterB");
  driver->Wait(4);
  for (const char* refused : {"BoosterA", "Hint", "Header/Settings"}) driver->Tap(refused);
  EXPECT_TRUE(IsRunning());
  EXPECT_EQ(Count(HINT), hints - 1);
  EXPECT_EQ(Count(KEYS), keys);
  EXPECT_FALSE(driver->Find("SettingsPanel"));
}

TEST_F(BoosterTest, TimeTurnsTheClockBackWhereItHasALimitAndIsSpentForGood) {
  const auto playFreely = [this](int lastLevel) {
    PlayerRecord::Instance().Change([=](UserDataVO& record) { record.RemoveTimerEndLevel = lastLevel; });
    driver->Wait(0.1);
  };
  Play(PlayMode::NORMAL, kAllUnlocked);
  PowerUpSO{TIME}.SetCount(2);
  playFreely(kAllUnlocked);
  Use(TIME);
  EXPECT_EQ(Count(TIME), 2);
  playFreely(0);
  Shared<GameSO>().SetElapsedSeconds(50);
  Use(TIME);
  EXPECT_EQ(Shared<GameSO>().seconds(), 20);
  EXPECT_FALSE(IsRunning());
  Use(TIME);
  EXPECT_EQ(Shared<GameSO>().seconds(), 0);
  OpenStartPanel(PlayMode::NORMAL, kAllUnlocked);
  EXPECT_EQ(Count(TIME), 0);
}

TEST_F(BoosterTest, ALockedButtonSaysSoAndAFreeUseCostsNothing) {
  Play();
  const auto said = [this] { return driver->WaitFor("BoosterTooltip/Label").Get<Text>()->text; };
  const int keys = Count(KEYS);
  driver->Tap("BoosterA");
  driver->Wait(0.8);
  EXPECT_EQ(said(), "Keys booster is available after level 10.");
  EXPECT_EQ(Count(KEYS), keys);
  driver->TakePicture("booster-locked");
  driver->Tap("BoosterA");
  driver->Wait(0.6);
  EXPECT_FALSE(driver->Find("BoosterTooltip"));
  driver->Tap("BoosterB");
  EXPECT_THAT(said(), testing::StartsWith("Flashlight is available after level"));

  PowerUpSO{HINT}.SetCount(1);
  Level().boosterPanel->hint->toggleFreeLabel(true);
  driver->Tap("Hint");
  EXPECT_TRUE(IsRunning());
  EXPECT_EQ(Count(HINT), 1);
}

TEST_F(BoosterTest, ALongPressOpensThePickerWhichUnlocksOnceAndSwaps) {
  const auto shown = [] { return Level().boosterPanel->powerUpButtonA->powerupSO.type; };
  Play(PlayMode::NORMAL, kPickerLevel - 1);
  Hold("BoosterA", HoldTime() + 0.1);
  EXPECT_EQ(shown(), KEYS);
  EXPECT_TRUE(IsRunning()) << "a short hold counts as a tap";

  Play(PlayMode::NORMAL, kPickerLevel);
  const int price = ConfApi::Instance().Get(Conf::pickBooster_unlock_time);
  metagame::Api::SetCoins(price - 1);
  Hold("BoosterA", HoldTime() + 0.1);
  driver->Press("BoosterPicker/Panel/B/Buy");
  driver->Press("CoinStore/Panel/Close");
  driver->WaitUntilHidden("CoinStore");
  EXPECT_TRUE(Shared<GameSO>().IsLevelPaused() && Shared<GameSO>().HUDVisible) << "the picker is still open";

  metagame::Api::SetCoins(2 * price);
  driver->Tap("Panel/B/Info");
  for (const char* button : {"Panel/B/Buy", "Panel/B/Buy", "BoosterPicker/Panel/Close"}) driver->Tap(button);
  driver->Wait(2.5);
  driver->TakePicture("store-picker");
  EXPECT_EQ(metagame::Api::GetCoins(), price);
  EXPECT_TRUE(metagame::Api::LoadUserData()->TimeUnlocked);
  EXPECT_EQ(shown(), KEYS);

  driver->Tap("Panel/B/Buy");
  driver->WaitUntilHidden("BoosterPicker");
  EXPECT_EQ(shown(), TIME);
  EXPECT_FALSE(Shared<GameSO>().IsLevelPaused() || Shared<GameSO>().HUDVisible);
  Hold("BoosterA", HoldTime() + 0.1);
  EXPECT_EQ(TextOf("Panel/B/Name") + TextOf("Panel/B/Buy/Label"), "KeysPick");
}

TEST_F(BoosterTest, TheXraySeesThroughTheNight) {
  Play(PlayMode::NIGHT, kAllUnlocked);
  Use(XRAY);
  driver->FindObject();
  driver->Wait(3);
  EXPECT_FALSE(driver->Find("LightMask"));
}

TEST_F(BoosterTest, AnEmptyButtonOffersMoreAndAShortHoldIsATap) {
  OpenStartPanel(PlayMode::NORMAL, kAllUnlocked);
  PowerUpSO{FLASHLIGHT}.SetCount(0);
  metagame::Api::SetCoins(1000);
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.BoosterStoreTutorialSeen = true; });
  driver->StartLevel();
  const RectNode& button = driver->WaitFor("BoosterB");
  EXPECT_EQ(Shown(button), "+");
  driver->FindObject();
  driver->FindObject();
  Hold("BoosterB", 0.1);
  driver->Wait(ConfApi::Instance().Get(Conf::multiplierBonusDuration));
  EXPECT_EQ(Level().bonusBar->multiplier(), 2) << "the store has cost the bonus";
  driver->TakePicture("store-in-level");
  driver->Tap("Offer3/Buy");
  driver->WaitUntilHidden("Stores/BoosterStore");
  EXPECT_EQ(Shown(button), "3");
  EXPECT_FALSE(IsRunning());

  driver->Wait(1);
  Hold("BoosterB", HoldTime() / 2);
  EXPECT_TRUE(IsRunning());
  AwaitEnd();
  for (const auto& [opener, store] : {std::pair{"BoosterStore", "Selector"}, {"RemoveAds", "OffersStore"}}) {
    driver->Press("Header/Settings");
    driver->Press(fmt::format("Frame/Stores/{}", opener));
    driver->WaitFor(store);
    driver->WaitUntilHidden("SettingsPanel");
    driver->PressBack();
    driver->WaitUntil("the level to go on", [] { return !Shared<GameSO>().IsLevelPaused(); });
  }
}

TEST_F(BoosterTest, KeysOpenThreeCoinsOrThoseThatAreLeft) {
  Play(PlayMode::HUNT, kAllUnlocked);
  const int total = Shared<TotalAndFoundSO>().total;
  driver->Tap("BoosterA");
  AwaitEnd();
  EXPECT_EQ(CountFoundObjects(), 3);
  while (CountFoundObjects() < total - 2) driver->FindObject();
  driver->Wait(2);
  driver->Tap("BoosterA");
  driver->WaitForPhase(Phase::Ended);
  EXPECT_EQ(CountFoundObjects(), total);
  EXPECT_FALSE(IsRunning());
}

}  // namespace
