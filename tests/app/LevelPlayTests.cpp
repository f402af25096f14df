#include "app/LevelTest.h"
#include "engine/base/Random.h"
#include "engine/canvas/Canvases.h"
#include "engine/input/Input.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/AltCurrency.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/scene/NightModeMask.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/tray/GuessItemContainer.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/level/tray/GuessPanelSlotItem.h"

using namespace Engine;
using namespace HiddenObject;
using testing::ElementsAre;

namespace {

GameSO& State() {
  return Shared<GameSO>();
}
Input& Fingers() {
  return World::Current().Get<Input>();
}

}  // namespace

class LevelPlay : public LevelTest {
 protected:
  Rect View() const { return Level().scene->Self().ScreenRect(); }
  SceneImgItem& FirstItem() const { return *Level().tray->getCurrentItems().front(); }
  GuessPanelSlotItem& Slot(int index) const {
    return *driver->WaitFor(fmt::format("Slot{}", index)).Get<GuessItemContainer>()->Item();
  }

  void Pinch(Vec2 middle, float from, float to) {
    const auto place = [&](int finger, float distance) {
      return middle + Vec2((finger - 1.5f) * distance, 0);
    };
    for (const int finger : {1, 2}) Fingers().Press(place(finger, from), finger);
    for (int step = 0; step <= 10; ++step) {
      for (const int finger : {1, 2}) Fingers().Move(place(finger, Mix(from, to, step / 10.f)), finger);
      driver->Wait(0.01);
    }
    for (const int finger : {1, 2}) Fingers().Release(place(finger, to), finger);
    driver->Wait(0.1);
  }
  void Wheel(Vec2 at, float steps) {
    Fingers().Move(at);
    Fingers().Wheel(steps);
    driver->Wait(1.5);
  }
};

class EveryMode : public LevelPlay, public testing::WithParamInterface<int> {};

TEST_P(EveryMode, IsPlayedToItsEnd) {
  const auto mode = static_cast<PlayMode>(GetParam());
  Play(mode);
  EXPECT_EQ(Level().origPlayMode(), mode);
  driver->TakePicture("mode-" + EnumText(mode));
  while (CountFoundObjects() < Shared<TotalAndFoundSO>().total - 3) driver->FindObject();
  driver->Wait(2.5);
  driver->TakePicture("mode-" + EnumText(mode) + "-late");
  driver->FindAllObjects();
  driver->WaitForPhase(Phase::Ended);
  EXPECT_EQ(Level().wrongClicksCount(), 0);
  EXPECT_EQ(metagame::Api::GetLevel(), kPlainLevel + 1);
}

INSTANTIATE_TEST_SUITE_P(Level, EveryMode, testing::Range(0, static_cast<int>(PlayMode::INVISIBLE_INK) + 1),
                         [](const auto& info) { return EnumText(static_cast<PlayMode>(info.param)); });

TEST_F(LevelPlay, AFoundItemFliesToItsSlotWhichIsRefilled) {
  Play();
  const Ref<SceneImgItem> item = FirstItem();
  driver->FindObject();
  EXPECT_EQ(State().gameScore(), Level().scoreIncrement());
  driver->Wait(0.25);
  driver->TakePicture("find-lifted");
  driver->Wait(0.3);
  driver->TakePicture("find-flying");
  driver->Wait(0.35);
  driver->TakePicture("find-received");
  EXPECT_TRUE(driver->WaitFor("Slot0").ContainsScreenPoint(item->Self().ScreenPosition()));
  EXPECT_EQ(Level().ItemsToFind().size(), 5);
  driver->Wait(0.6);
  EXPECT_FALSE(item);
  EXPECT_EQ(Level().ItemsToFind().size(), 6);
}

TEST_F(LevelPlay, ATapIsJudgedOnce) {
  Play();
  const Vec2 empty = NthPointWithoutItem();
  const auto slide = [&](Vec2 from, float pixels) {
    Fingers().Press(from);
    Fingers().Move(from + Vec2(pixels, 0));
    Fingers().Release(from + Vec2(pixels, 0));
    driver->Wait(0.05);
  };
  slide(empty, 9);
  slide(FirstItem().HitRect().Centre(), 40);
  driver->TapAt(driver->WaitFor("Slot3").ScreenPosition());
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(0, 0));
  slide(FirstItem().HitRect().Centre(), 9);
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(1, 0));
  EXPECT_FALSE(driver->Find("Cross"));

  const int seconds = State().seconds();
  for (int miss = 0; miss < 4; ++miss) slide(empty, 4);
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(1, 4));
  EXPECT_TRUE(driver->Find("Cross"));
  driver->Wait(0.2);
  driver->TakePicture("miss");
  driver->Wait(1);
  EXPECT_GE(State().seconds(), seconds + 5);
  EXPECT_FALSE(driver->Find("Cross"));
}

TEST_F(LevelPlay, AHastyOrDoubleTapCountsNeitherAsAFindNorAsAMiss) {
  Play();
  for (const float slip : {0.f, 11.f, 13.f, 30.f}) {
    const Vec2 place = FirstItem().HitRect().Centre(), end = place + Vec2(0, slip);
    const int before = CountFoundObjects();
    driver->Drag(place, end, 0.05);
    EXPECT_EQ(CountFoundObjects(), before + 1) << slip;
    driver->Wait(0.15);
    driver->TapAt(place);
  }
  EXPECT_EQ(Level().wrongClicksCount(), 0);

  // The view is still scrolling and moves the object away while the finger is down.
  const Ref<SceneImgItem> item = FirstItem();
  const Vec2 place = item->HitRect().Centre();
  Fingers().Press(place);
  driver->Frame();
  Level().zoom->ZoomIn({place.x < View().Centre().x ? 0.9f : 0.1f, 0.5f}, 1, 0.1f);
  driver->Wait(0.15);
  ASSERT_FALSE(item->HitRect().Contains(place));
  Fingers().Release(place);
  driver->Frame();
  EXPECT_FALSE(item->IsTappable());
}

TEST_F(LevelPlay, TwoQuickLastFindsEndPlayAtOnceAndCountOnce) {
  OpenStartPanel();
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 2);
  driver->StartLevel();
  const Findables items = Level().ItemsToFind();
  const Vec2 first = items[0]->HitRect().Centre(), second = items[1]->HitRect().Centre();
  Fingers().Press(first, 1);
  Fingers().Press(second, 2);
  Fingers().Release(first, 1);
  Fingers().Release(second, 2);
  driver->TapAt(first);
  EXPECT_EQ(CountFoundObjects(), 2);
  EXPECT_FALSE(State().playingIsEnabled());
  EXPECT_TRUE(State().lastItemFound());
  Level().onTimeOut();
  driver->WaitForPhase(Phase::Ended, 2.1);
  EXPECT_EQ(Level().wrongClicksCount(), 0);
}

TEST_F(LevelPlay, KeysPassOverAnItemOnItsWayAndShutThePlayerOut) {
  Play();
  driver->FindObject();
  Level().boosters->showPowerUp(PowerUpType::KEYS);
  EXPECT_EQ(CountFoundObjects(), 2);
  driver->TapAt(FirstItem().HitRect().Centre());
  EXPECT_EQ(CountFoundObjects(), 2);
  driver->WaitUntil("the keys to end", [] { return !State().powerupActive; });
  EXPECT_EQ(CountFoundObjects(), 1 + ConfApi::Instance().Get(Conf::numOfKeysItems));
  driver->FindAllObjects();
  driver->WaitForPhase(Phase::Ended);
}

TEST_F(LevelPlay, AHintWaitsForTheViewAndEndsWithAFindOrItsTime) {
  Play();
  Wheel(View().Centre() + Vec2(300, 100), 3);
  Level().tray->showItemHint(Level().ItemsToFind());
  driver->Wait(0.3);
  EXPECT_FALSE(driver->Find("HintTrail"));
  const RectNode& circle = driver->WaitFor("hintGFX");
  driver->Wait(1);
  driver->TakePicture("hint");
  EXPECT_FALSE(Level().zoom->IsZoomed());
  EXPECT_TRUE(FirstItem().HitRect().Contains(circle.ScreenPosition()));
  driver->FindObject();
  EXPECT_FALSE(State().powerupActive);
  EXPECT_FALSE(driver->Find("hintGFX"));

  Level().tray->showItemHint(Level().ItemsToFind());
  driver->Wait(ConfApi::Instance().Get(Conf::hintDiabledDuration) - 0.2);
  EXPECT_TRUE(State().powerupActive);
  driver->Wait(0.4);
  EXPECT_FALSE(State().powerupActive);
}

TEST_F(LevelPlay, TheTutorialOfTheHintAllowsNothingElse) {
  Play(PlayMode::NORMAL, 1);
  Level().tray->showItemHint(Level().ItemsToFind());
  driver->TapAt(Level().ItemsToFind().back()->HitRect().Centre());
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(0, 0));
  driver->Wait(8);
  EXPECT_TRUE(driver->Find("HintReminder"));
  driver->TakePicture("hint-reminder");
  driver->FindObject();
  driver->FindObject();
  driver->Wait(0.7);
  EXPECT_FALSE(driver->Find("HintReminder"));
}

TEST_F(LevelPlay, ZoomsAboutTheFingersAndPansWithinTheScene) {
  Play();
  const SceneView& scene = *Level().scene;
  const Vec2 middle = View().Centre() + Vec2(-120, 40), under = scene.ToScene(middle);
  Pinch(middle, 100, 250);
  EXPECT_NEAR(Level().zoom->CurrentZoom(), 2.5f, 0.001f);
  EXPECT_LT(glm::distance(scene.ToScreen(under), middle), 15);
  driver->TakePicture("zoomed");
  Pinch(middle, 100, 400);
  EXPECT_EQ(Level().zoom->CurrentZoom(), 3);

  for (int i = 0; i < 6; ++i) driver->Drag(middle, middle + Vec2(500, -200));
  driver->Wait(1);
  EXPECT_LT(glm::distance(scene.ToScreen({0, 0}), Vec2(View().x, View().Top())), 0.5f);

  Shared<TutorialSO>().zoomState = ZoomState::ZOOM_IN_ONLY;
  Pinch(middle, 300, 100);
  Wheel(middle, -1);
  EXPECT_EQ(Level().zoom->CurrentZoom(), 3);
  Shared<TutorialSO>().zoomState = ZoomState::ENABLED;
  Wheel(middle, -1);
  EXPECT_EQ(Level().zoom->CurrentZoom(), 2.5f);
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(0, 0));

  Wheel(middle, -9);
  Wheel(FirstItem().HitRect().Centre(), 2);
  driver->FindObject();
}

TEST_F(LevelPlay, AtNightTheLightFollowsTheFingerAndAllIsInViewOnAnyScreen) {
  Play(PlayMode::NIGHT);
  const Vec2 corner = View().Centre() + Vec2(400, 150);
  const Vec2 before = Level().scene->ToScreen({0, 0});
  driver->Drag(View().Centre(), corner - Vec2(0, 1));
  const auto& mask = *Level().scene->NightMask()->Get<NightModeMask>();
  EXPECT_LT(glm::distance(mask.LightScreenPosition(), corner), 30);
  EXPECT_EQ(Level().scene->ToScreen({0, 0}), before);

  Wheel(corner, 4);
  Wheel(View().Centre() - Vec2(400, 150), -4);
  for (const Vec2 screen : {Vec2(1280, 720), Vec2(2400, 1080), Vec2(1024, 768)}) {
    World::Current().Get<Canvases>().SetScreenSize(screen);
    World::Current().Get<Canvases>().Layout();
    for (const auto& item : Level().scene->Items()) {
      const Rect place = item->Self().ScreenRect();
      EXPECT_NEAR(View().Intersection(place).width, place.width, 1)
          << item->Self().name << " on " << screen.x;
      EXPECT_NEAR(View().Intersection(place).height, place.height, 1)
          << item->Self().name << " on " << screen.x;
    }
  }
}

TEST_F(LevelPlay, TheTraysPicturesFitTheirSlotsAfterEachChangeOfTheWindow) {
  Play();
  for (const Vec2 screen : {Vec2(1024, 768), Vec2(2400, 1080)}) {
    World::Current().Get<Canvases>().SetScreenSize(screen);
    World::Current().Get<Canvases>().Layout();
    for (int index = 0; index < 6; ++index) {
      const Vec2 filled = Slot(index).picture->Self().Size() / Slot(index).FlightTarget().Size();
      EXPECT_NEAR(std::max(filled.x, filled.y), 1, 0.01f) << "slot " << index << " on " << screen.x;
    }
  }
}

TEST_F(LevelPlay, TheMirrorTurnsSceneTrayAndRefills) {
  Play(PlayMode::MIRROR);
  const Ref<SceneImgItem> last = Level().tray->getCurrentItems().back();
  const Rect before = Level().scene->RectInScene(last->Self());
  driver->WaitUntil("the flip by the clock", [] { return State().playMode() == PlayMode::MIRROR; }, 200);
  const Rect after = Level().scene->RectInScene(last->Self());
  EXPECT_NEAR(after.x, Level().scene->SceneSize().x - before.Right(), 0.1f);
  EXPECT_NEAR(after.y, before.y, 0.1f);
  EXPECT_LT(Level().scene->background->uv.width, 0);
  EXPECT_LT(Slot(5).picture->uv.width, 0);
  driver->Wait(1);
  driver->FindObject();
  driver->Wait(2);
  EXPECT_LT(Slot(0).picture->uv.width, 0);
}

TEST_F(LevelPlay, SwitchGoesToNamesAndSilhouettesByThirds) {
  OpenStartPanel(PlayMode::SWITCH);
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 6);
  driver->StartLevel();
  std::vector<PlayMode> modes;
  for (int find = 0; find < 5; ++find) {
    driver->FindObject();
    modes.push_back(State().playMode());
    EXPECT_EQ(Slot(5).label->Self().IsActive(), State().playMode() == PlayMode::TEXT);
  }
  using enum PlayMode;
  EXPECT_THAT(modes, ElementsAre(SWITCH, TEXT, TEXT, SHADOW, SHADOW));
}

TEST_F(LevelPlay, TheTimeUntilASwitchStandsStillWithTheLevel) {
  OpenStartPanel(PlayMode::SWITCH);
  ConfApi::Instance().Set(Conf::minutesPerLevel_SWITCH, 0.3f);
  driver->StartLevel();
  driver->PressBack();
  driver->Wait(9);
  EXPECT_EQ(State().playMode(), PlayMode::SWITCH);
  driver->PressBack();
  driver->Wait(9);
  EXPECT_EQ(State().playMode(), PlayMode::TEXT);
}

TEST_F(LevelPlay, AHeldSlotShowsItsPictureEnlarged) {
  Play();
  const Vec2 slot = driver->WaitFor("Slot5").ScreenPosition();
  Fingers().Press(slot);
  driver->Wait(0.7);
  EXPECT_EQ(driver->WaitFor("Preview/Picture").Get<RawImage>()->uv, Slot(5).picture->uv);
  driver->TakePicture("preview");
  Fingers().Release(slot);
  driver->Wait(0.05);
  EXPECT_FALSE(driver->Find("TopLevel/Preview"));
}

TEST_F(LevelPlay, AnotherChoiceOfModeLeavesNothingOfTheOneBefore) {
  OpenStartPanel(PlayMode::NIGHT);
  Level().SetPlayMode(static_cast<int>(PlayMode::HUNT));
  EXPECT_FALSE(Level().scene->NightMask());
  EXPECT_EQ(Shared<TutorialSO>().zoomState, ZoomState::ENABLED);
  const Findables coins = Level().ItemsToFind();
  ASSERT_FALSE(coins.empty());
  Level().SetPlayMode(static_cast<int>(PlayMode::TEXT));
  EXPECT_FALSE(coins.front());
  driver->StartLevel();
  EXPECT_EQ(Slot(0).label->text, FirstItem().sceneItem().name);
  EXPECT_EQ(Level().scoreIncrement(), ConfApi::Instance().Get(Conf::textScoreIncrement));
}

TEST_F(LevelPlay, AModeIsIntroducedOnce) {
  Play(PlayMode::SHADOW);
  OpenStartPanel(PlayMode::SHADOW);
  driver->Tap("Play");
  driver->WaitForPhase(Phase::Playing);
}

TEST_F(LevelPlay, TheClockAlsoRunsInLevelsWithATutorial) {
  Play(PlayMode::NORMAL, 6);
  ASSERT_EQ(Shared<TutorialSO>().tutLevel, TutLevel::WATCH_AD);
  driver->Wait(2.5);
  EXPECT_EQ(State().seconds(), 2);
}

TEST_F(LevelPlay, ASecondPlayAsksForOtherItems) {
  OpenStartPanel();
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 11);
  ConfApi::Instance().Set(Conf::pointsToReachNextLevel, 10000000);
  driver->StartLevel();
  driver->FindAllObjects();
  const std::vector<int> first = State().layerIDs();
  ASSERT_EQ(first.size(), 11);
  driver->WaitForPhase(Phase::Ended);
  Level().afterLevelIsComplete(LevelCompleteAction::PLAY_IN_PROGRESS);
  driver->WaitForStartPanel();
  ConfApi::Instance().Set(Conf::numOfIMGGameItems, 11);
  driver->StartLevel();
  for (const auto& item : Level().tray->getCurrentItems()) {
    EXPECT_THAT(first, testing::Not(testing::Contains(item->sceneItem().layerId)));
  }
}

TEST_F(LevelPlay, ALevelAsksForOtherThingsThanTheLast) {
  const auto namesInTray = [] {
    std::set<std::string> names;
    for (const auto& item : Level().tray->getCurrentItems()) names.insert(item->sceneItem().name);
    return names;
  };
  OpenStartPanel();
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 26);
  ConfApi::Instance().Set(Conf::numOfIMGGameItems, 26);
  driver->StartLevel();
  const std::set<std::string> first = namesInTray();
  driver->FindAllObjects();
  driver->WaitForPhase(Phase::Ended);
  Level().afterLevelIsComplete(LevelCompleteAction::PLAY_COMPLETE);
  driver->WaitForStartPanel();
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 25);
  ConfApi::Instance().Set(Conf::numOfIMGGameItems, 25);
  driver->StartLevel();
  for (const std::string& name : namesInTray()) EXPECT_FALSE(first.contains(name)) << name;
}

TEST_F(LevelPlay, AnAttemptCanBeExtendedOnce) {
  Play(PlayMode::RACE);
  driver->FindObject();
  driver->WaitForPhase(Phase::TimedOut, 125);
  metagame::Api::SetCoins(10000);
  driver->Wait(1.5);
  driver->Tap("Buy");
  driver->WaitForPhase(Phase::Playing);
  EXPECT_LE(State().seconds(), 1);
  driver->Wait(1);
  driver->FindObject();
  driver->WaitForPhase(Phase::TimedOut, 125);
  driver->WaitFor("LevelFailedPanel");
  EXPECT_EQ(State().gameScore(), 0);
}

TEST_F(LevelPlay, AHintPointsAtACoinOfAHunt) {
  Play(PlayMode::HUNT);
  Level().tray->showItemHint(Level().ItemsToFind());
  const RectNode& circle = driver->WaitFor("hintGFX");
  driver->TapAt(circle.ScreenPosition());
  driver->Wait(0.5);
  EXPECT_EQ(CountFoundObjects(), 1);
  EXPECT_FALSE(State().powerupActive);
}

// The seed is fixed, so that a failure can be repeated.
TEST_P(EveryMode, SurvivesAPlayerWhoTriesEverythingAtOnce) {
  Play(static_cast<PlayMode>(GetParam()));
  Random random(GetParam());
  const auto anywhere = [&] {
    return Vec2(View().x, View().y) + View().Size() * Vec2(random.Fraction(), random.Fraction());
  };
  for (int move = 0; move < 50 && State().playingIsEnabled() && !Level().isTimeOut(); ++move) {
    switch (random.Below(6)) {
      case 0:
        driver->TapAt(anywhere());
        break;
      case 1:
        driver->Drag(anywhere(), anywhere(), 0.1);
        break;
      case 2:
        Pinch(anywhere(), random.Between(40.f, 300.f), random.Between(40.f, 300.f));
        break;
      case 3:
        Level().boosters->showPowerUp(static_cast<PowerUpType>(random.Below(7)));
        break;
      case 4:
        driver->Wait(random.Between(0.f, 2.f));
        break;
      default:
        const Findables items = Level().ItemsToFind();
        if (items.empty()) break;
        if (const Vec2 place = random.Pick(items)->HitRect().Centre(); View().Contains(place))
          driver->TapAt(place);
    }
  }
  driver->WaitUntil("the boosters to end", [] { return !State().powerupActive; }, 20);
  Level().zoom->zoomInOnDoubleTap();
  driver->Wait(1.5);
  driver->FindAllObjects();
  driver->WaitForPhase(Phase::Ended);
}

TEST_F(LevelPlay, AMissingRecordIsMadeAnewAndTheBalancesStay) {
  using metagame::Api;
  OpenStartPanel();
  Api::SetCoins(7);
  Api::SetEnergy(9);
  Api::SetStars(3);
  Vantorel::RenovationGame::RenovationGameApi::Metagame().SaveGameData(std::string_view());
  Level().reloadGameScene();
  driver->WaitForStartPanel();
  EXPECT_THAT((std::array{Api::GetCoins(), Api::GetEnergy(), Api::GetStars(), Api::GetLevel()}),
              ElementsAre(7, 9, 3, kPlainLevel));
  EXPECT_EQ(Api::GetBoosterCount(PowerUpType::HINT), ConfApi::Instance().Get(Conf::numHints));
  EXPECT_TRUE(AssetsManager::Instance().UserData().LevelCompleteTutorialSeen);
}

TEST_F(LevelPlay, MarkedItemsEachGiveAToken) {
  OpenStartPanel();
  Shared<AltCurrency>() = {.enabled = true, .icon = LoadSprite("icons/star")};
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 6);
  driver->StartLevel();
  int marks = 0;
  for (int slot = 0; slot < 6; ++slot) marks += Slot(slot).altCurrMark->Self().IsActive();
  EXPECT_EQ(marks, ConfApi::Instance().Get(Conf::numAltCurrItems));
  driver->Wait(0.5);
  driver->TakePicture("marks");
  driver->FindAllObjects();
  EXPECT_EQ(Shared<AltCurrency>().val, marks);
}

#ifdef QUORVANE_DEVELOPMENT
TEST_F(LevelPlay, DevelopersKeysFindEndTheTimeAndSkip) {
  settings.tools.hasLevelCheats = true;
  Play();
  const auto strike = [&](std::initializer_list<Key> keys) {
    for (const Key key : keys) Fingers().PressKey(key);
    for (const Key key : keys) Fingers().ReleaseKey(key);
    driver->Frame();
  };
  strike({Key::Control, Key::G});
  strike({Key::Control, Key::Q});
  EXPECT_EQ(CountFoundObjects(), 1);
  EXPECT_FALSE(Level().isTimeOut());
  strike({Key::Control, Key::Shift, Key::Q});
  EXPECT_TRUE(Level().isTimeOut());
  strike({Key::Control, Key::Shift, Key::W});
  strike({Key::Control, Key::Shift, Key::W});
  driver->WaitForStartPanel();
  EXPECT_EQ(Level().currentLevel(), kPlainLevel + 1);
}
#endif

TEST_F(LevelPlay, UsedUpHintsCostNothingElse) {
  OpenStartPanel(PlayMode::NORMAL, 1);
  metagame::Api::SaveBoosterCount(PowerUpType::HINT, 0);
  metagame::Api::SaveBoosterCount(PowerUpType::KEYS, 17);
  Level().reloadGameScene();
  driver->WaitForStartPanel();
  EXPECT_EQ(metagame::Api::GetBoosterCount(PowerUpType::HINT), 0);
  EXPECT_EQ(metagame::Api::GetBoosterCount(PowerUpType::KEYS), 17);
}

TEST_F(LevelPlay, ADeveloperCanTryTheOtherHintAndTakeAnItemOffTheTray) {
  Play();
  SceneImgItem& item = FirstItem();
  item.TestHintAnimation();
  driver->Wait(0.55);
  EXPECT_NEAR(item.Self().Get<Shine>()->brightness, 0.7, 0.05);

  const int left = Level().tray->itemsLeft2Guess();
  Level().tray->guessNextItem();
  EXPECT_EQ(Level().tray->itemsLeft2Guess(), left - 1);
  EXPECT_FALSE(item.IsTappable());
}
