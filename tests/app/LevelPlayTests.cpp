/*
 * Plays levels with taps, drags, pinches and the wheel, and checks finds and misses, the tray and
 * its slots, boosters, zoom, play modes and repeated attempts. Gestures go in as raw finger events
 * through Fingers() or through the player helper, and their effect is read from the level, the
 * shared GameSO and the nodes on the screen. Settings in ConfApi are changed between opening the
 * start panel and starting the level, so that they hold when the items are dealt. References of
 * type Ref turn false when their object is destroyed, which several tests use to see that
 * something is gone.
 */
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

GameSO& LevelState() {
  return Shared<GameSO>();
}
Input& Fingers() {
  return World::Current().Get<Input>();
}

}  // namespace

class LevelPlay : public LevelTest {
 protected:
  Rect SceneRect() const { return Level().scene->Self().ScreenRect(); }
  SceneImgItem& FirstItem() const { return *Level().tray->getCurrentItems().front(); }
  // The slot is looked up on every call, because its item is replaced after a find. A reference
  // kept across a refill would mean the old item.
  GuessPanelSlotItem& Slot(int index) const {
    return *player->WaitFor(fmt::format("Slot{}", index)).Get<GuessItemContainer>()->Item();
  }

  // Moves two fingers on a horizontal line, each half the distance from the centre. From 100 to
  // 250 pixels, they start 50 to either side and end at 125, which asks for a zoom of 2.5. Both
  // fingers are down before either moves, and time passes between the steps, so that the game sees
  // a gradual movement.
  void Pinch(Vec2 centre, float startDistance, float endDistance) {
    constexpr int kLeftFinger = 1, kRightFinger = 2, kSteps = 10;
    const auto positionOf = [&](int finger, float distanceBetweenFingers) {
      const float side = finger == kLeftFinger ? -0.5f : 0.5f;
      return centre + Vec2(side * distanceBetweenFingers, 0);
    };
    for (const int finger : {kLeftFinger, kRightFinger})
      Fingers().Press(positionOf(finger, startDistance), finger);
    for (int step = 0; step <= kSteps; ++step) {
      // The divisor is a float, as a whole-number division would stay at 0 until the last step.
      const float distance = Mix(startDistance, endDistance, step / float{kSteps});
      for (const int finger : {kLeftFinger, kRightFinger})
        Fingers().Move(positionOf(finger, distance), finger);
      player->Wait(0.01);
    }
    for (const int finger : {kLeftFinger, kRightFinger})
      Fingers().Release(positionOf(finger, endDistance), finger);
    player->Wait(0.1);
  }
  void Wheel(Vec2 at, float steps) {
    // The wheel event carries no position, so the pointer is moved to the place first. The wait
    // afterwards lets the zoom come to rest.
    Fingers().Move(at);
    Fingers().Wheel(steps);
    player->Wait(1.5);
  }
};

// Runs each of its tests once for every play mode, with the number of the mode as the parameter.
class EveryMode : public LevelPlay, public testing::WithParamInterface<int> {};

TEST_P(EveryMode, IsPlayedToItsEnd) {
  const auto mode = static_cast<PlayMode>(GetParam());
  Play(mode);
  EXPECT_EQ(Level().origPlayMode(), mode);
  player->TakePicture("mode-" + EnumText(mode));
  while (CountFoundObjects() < Shared<TotalAndFoundSO>().total - 3) player->FindOneObject();
  // Few items are left by now, so the second picture shows the tray as it looks near the end of a
  // level.
  player->Wait(2.5);
  player->TakePicture("mode-" + EnumText(mode) + "-late");
  player->FindAllObjects();
  player->WaitForPhase(Phase::Ended);
  EXPECT_EQ(Level().wrongClicksCount(), 0);
  EXPECT_EQ(metagame::Api::GetLevel(), kPlainLevel + 1);
}

// Range leaves out its end, so 1 is added to include INVISIBLE_INK. The names of the modes become
// part of the test names.
INSTANTIATE_TEST_SUITE_P(Level, EveryMode, testing::Range(0, static_cast<int>(PlayMode::INVISIBLE_INK) + 1),
                         [](const auto& info) { return EnumText(static_cast<PlayMode>(info.param)); });

TEST_F(LevelPlay, AFoundItemFliesToItsSlotWhichIsRefilled) {
  Play();
  const Ref<SceneImgItem> item = FirstItem();
  player->FindOneObject();
  EXPECT_EQ(LevelState().gameScore(), Level().scoreIncrement());
  player->Wait(0.25);
  player->TakePicture("find-lifted");
  player->Wait(0.3);
  player->TakePicture("find-flying");
  player->Wait(0.35);
  player->TakePicture("find-received");
  EXPECT_TRUE(player->WaitFor("Slot0").ContainsScreenPoint(item->Self().ScreenPosition()));
  // The slot is empty while the found item is on its way: five items can be found until the refill
  // makes it six again.
  EXPECT_EQ(Level().ItemsToFind().size(), 5);
  player->Wait(0.6);
  EXPECT_FALSE(item);
  EXPECT_EQ(Level().ItemsToFind().size(), 6);
}

TEST_F(LevelPlay, OnlyTapsThatHardlyMoveCountAsFindsOrMisses) {
  Play();
  const Vec2 empty = NthPointWithoutItem();
  const auto tapWhileMoving = [&](Vec2 from, float pixels) {
    Fingers().Press(from);
    Fingers().Move(from + Vec2(pixels, 0));
    Fingers().Release(from + Vec2(pixels, 0));
    player->Wait(0.05);
  };
  // Nine pixels are too far for a miss but not for a find, as the same movement on an item below
  // shows. A drag of 40 pixels is neither, and a tap on the tray does not count at all.
  tapWhileMoving(empty, 9);
  tapWhileMoving(FirstItem().HitRect().Centre(), 40);
  player->TapAt(player->WaitFor("Slot3").ScreenPosition());
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(0, 0));
  tapWhileMoving(FirstItem().HitRect().Centre(), 9);
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(1, 0));
  EXPECT_FALSE(player->Find("Cross"));

  const int seconds = LevelState().seconds();
  for (int miss = 0; miss < 4; ++miss) tapWhileMoving(empty, 4);
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(1, 4));
  EXPECT_TRUE(player->Find("Cross"));
  player->Wait(0.2);
  player->TakePicture("miss");
  player->Wait(1);
  // Four misses in a row cost a penalty of at least 5 seconds.
  EXPECT_GE(LevelState().seconds(), seconds + 5);
  EXPECT_FALSE(player->Find("Cross"));
}

TEST_F(LevelPlay, HastyAndRepeatedTapsAreNoMisses) {
  Play();
  // Pixels by which the finger slips during a quick tap of 0.05 seconds. Even 30 still find the
  // object.
  for (const float slip : {0.f, 11.f, 13.f, 30.f}) {
    const Vec2 place = FirstItem().HitRect().Centre(), end = place + Vec2(0, slip);
    const int before = CountFoundObjects();
    player->Drag(place, end, 0.05);
    EXPECT_EQ(CountFoundObjects(), before + 1) << slip;
    player->Wait(0.15);
    // The object has just left this place. A second tap there so soon is taken as part of the
    // first and not as a miss.
    player->TapAt(place);
  }
  EXPECT_EQ(Level().wrongClicksCount(), 0);

  // The picture is zoomed, which moves the object away while the finger is down.
  const Ref<SceneImgItem> item = FirstItem();
  const Vec2 place = item->HitRect().Centre();
  Fingers().Press(place);
  player->Frame();
  // The picture is zoomed about a point near the far side from the object: 0.9 of the width if the
  // object is in the left half, 0.1 otherwise. That pushes the object away from the finger.
  Level().zoom->ZoomIn({place.x < SceneRect().Centre().x ? 0.9f : 0.1f, 0.5f}, 1, 0.1f);
  player->Wait(0.15);
  ASSERT_FALSE(item->HitRect().Contains(place));
  Fingers().Release(place);
  player->Frame();
  // The find goes to the object that was under the finger when it came down, although the finger
  // is lifted over another place.
  EXPECT_FALSE(item->IsTappable());
}

TEST_F(LevelPlay, TwoFingersCanFindTheLastTwoItemsAtOnce) {
  OpenStartPanel();
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 2);
  player->StartLevel();
  const Findables items = Level().ItemsToFind();
  const Vec2 first = items[0]->HitRect().Centre(), second = items[1]->HitRect().Centre();
  // Both fingers are down before the first is lifted, so the two finds overlap.
  Fingers().Press(first, 1);
  Fingers().Press(second, 2);
  Fingers().Release(first, 1);
  Fingers().Release(second, 2);
  // A third tap on an object already found changes neither the count nor the misses.
  player->TapAt(first);
  EXPECT_EQ(CountFoundObjects(), 2);
  EXPECT_FALSE(LevelState().playingIsEnabled());
  EXPECT_TRUE(LevelState().lastItemFound());
  // With the last item found, a time-out arriving now is ignored and the level ends as completed.
  Level().onTimeOut();
  player->WaitForPhase(Phase::Ended, 2.1);
  EXPECT_EQ(Level().wrongClicksCount(), 0);
}

TEST_F(LevelPlay, KeysSkipAFlyingItemAndBlockOtherTaps) {
  Play();
  player->FindOneObject();
  Level().boosters->showPowerUp(PowerUpType::KEYS);
  // One find by the player and one by the keys. The keys must pass over the item still in flight,
  // or the count would stay at 1.
  EXPECT_EQ(CountFoundObjects(), 2);
  // While the keys are at work, a tap finds nothing.
  player->TapAt(FirstItem().HitRect().Centre());
  EXPECT_EQ(CountFoundObjects(), 2);
  player->WaitUntil("the keys to end", [] { return !LevelState().powerupActive; });
  EXPECT_EQ(CountFoundObjects(), 1 + ConfApi::Instance().Get(Conf::numOfKeysItems));
  player->FindAllObjects();
  player->WaitForPhase(Phase::Ended);
}

TEST_F(LevelPlay, AHintEndsWithAFindOrATimeout) {
  Play();
  // The level is zoomed in first, to show that a hint returns to the full picture before it points
  // at the item.
  Wheel(SceneRect().Centre() + Vec2(300, 100), 3);
  Level().tray->showItemHint(Level().ItemsToFind());
  player->Wait(0.3);
  EXPECT_FALSE(player->Find("HintTrail"));
  const RectNode& circle = player->WaitFor("hintGFX");
  player->Wait(1);
  player->TakePicture("hint");
  EXPECT_FALSE(Level().zoom->IsZoomed());
  EXPECT_TRUE(FirstItem().HitRect().Contains(circle.ScreenPosition()));
  player->FindOneObject();
  EXPECT_FALSE(LevelState().powerupActive);
  EXPECT_FALSE(player->Find("hintGFX"));

  Level().tray->showItemHint(Level().ItemsToFind());
  // The hint is still there 0.2 seconds before its duration is over and gone 0.2 seconds after it.
  player->Wait(ConfApi::Instance().Get(Conf::hintDiabledDuration) - 0.2);
  EXPECT_TRUE(LevelState().powerupActive);
  player->Wait(0.4);
  EXPECT_FALSE(LevelState().powerupActive);
}

TEST_F(LevelPlay, DuringTheHintTutorialOnlyTheHintedItemCanBeFound) {
  Play(PlayMode::NORMAL, 1);
  Level().tray->showItemHint(Level().ItemsToFind());
  // In the lesson about hints, a tap on another item counts neither as a find nor as a miss.
  player->TapAt(Level().ItemsToFind().back()->HitRect().Centre());
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(0, 0));
  // The reminder appears when the player leaves the hinted item alone for a while.
  player->Wait(8);
  EXPECT_TRUE(player->Find("HintReminder"));
  player->TakePicture("hint-reminder");
  player->FindOneObject();
  player->FindOneObject();
  player->Wait(0.7);
  EXPECT_FALSE(player->Find("HintReminder"));
}

TEST_F(LevelPlay, ZoomsAroundTheFingersAndPansWithinTheScene) {
  Play();
  const SceneView& scene = *Level().scene;
  const Vec2 middle = SceneRect().Centre() + Vec2(-120, 40), pointUnderFingers = scene.ToScene(middle);
  // The fingers move from 100 to 250 pixels apart, hence a zoom of 2.5. The point of the scene
  // between them has to stay nearly where it was.
  Pinch(middle, 100, 250);
  EXPECT_NEAR(Level().zoom->CurrentZoom(), 2.5f, 0.001f);
  EXPECT_LT(glm::distance(scene.ToScreen(pointUnderFingers), middle), 15);
  player->TakePicture("zoomed");
  // Four times the present 2.5 would be 10, but the zoom stops at 3.
  Pinch(middle, 100, 400);
  EXPECT_EQ(Level().zoom->CurrentZoom(), 3);

  // Together the drags go much further than the zoomed picture reaches. It has to stop when its
  // top left corner meets that of the visible area.
  for (int i = 0; i < 6; ++i) player->Drag(middle, middle + Vec2(500, -200));
  player->Wait(1);
  EXPECT_LT(glm::distance(scene.ToScreen({0, 0}), Vec2(SceneRect().x, SceneRect().Top())), 0.5f);

  // In this state both ways of zooming out must do nothing.
  Shared<TutorialSO>().zoomState = ZoomState::ZOOM_IN_ONLY;
  Pinch(middle, 300, 100);
  Wheel(middle, -1);
  EXPECT_EQ(Level().zoom->CurrentZoom(), 3);
  Shared<TutorialSO>().zoomState = ZoomState::ENABLED;
  Wheel(middle, -1);
  // One step of the wheel is worth 0.5, so a step back from 3 gives 2.5.
  EXPECT_EQ(Level().zoom->CurrentZoom(), 2.5f);
  EXPECT_THAT((std::array{CountFoundObjects(), Level().wrongClicksCount()}), ElementsAre(0, 0));

  // Nine steps are more than enough to return to the full picture. The next call zooms in on an
  // item, which must still be found by a tap where it now appears.
  Wheel(middle, -9);
  Wheel(FirstItem().HitRect().Centre(), 2);
  player->FindOneObject();
}

TEST_F(LevelPlay, AtNightADragMovesTheLight) {
  Play(PlayMode::NIGHT);
  const Vec2 corner = SceneRect().Centre() + Vec2(400, 150);
  const Vec2 before = Level().scene->ToScreen({0, 0});
  player->Drag(SceneRect().Centre(), corner - Vec2(0, 1));
  const auto& mask = *Level().scene->NightMask()->Get<NightModeMask>();
  EXPECT_LT(glm::distance(mask.LightScreenPosition(), corner), 30);
  // At night the drag moves the light alone; the picture stays exactly in place.
  EXPECT_EQ(Level().scene->ToScreen({0, 0}), before);

  // Zooming in at one corner and out by as many steps at the opposite one must lead back to the
  // full picture. The loop below then checks on three shapes of screen that every item is visible.
  Wheel(corner, 4);
  Wheel(SceneRect().Centre() - Vec2(400, 150), -4);
  for (const Vec2 screen : {Vec2(1280, 720), Vec2(2400, 1080), Vec2(1024, 768)}) {
    World::Current().Get<Canvases>().SetScreenSize(screen);
    World::Current().Get<Canvases>().Layout();
    for (const auto& item : Level().scene->Items()) {
      const Rect place = item->Self().ScreenRect();
      // The part of the item inside the scene must be as large as the item itself, to within a
      // pixel, so nothing of it is cut off.
      EXPECT_NEAR(SceneRect().Intersection(place).width, place.width, 1)
          << item->Self().name << " on " << screen.x;
      EXPECT_NEAR(SceneRect().Intersection(place).height, place.height, 1)
          << item->Self().name << " on " << screen.x;
    }
  }
}

TEST_F(LevelPlay, PicturesInTheTrayFitTheirSlotsAtEveryScreenSize) {
  Play();
  for (const Vec2 screen : {Vec2(1024, 768), Vec2(2400, 1080)}) {
    World::Current().Get<Canvases>().SetScreenSize(screen);
    // No frame runs before the sizes are measured, so the layout is brought up to date by hand.
    World::Current().Get<Canvases>().Layout();
    for (int index = 0; index < 6; ++index) {
      const Vec2 filled = Slot(index).picture->Self().Size() / Slot(index).FlightTargetOfFoundItem().Size();
      // The larger ratio must be 1: a picture of 100 by 50 in a target of 100 by 100 gives 1 and
      // 0.5. It touches the frame in one direction and does not cross it in the other.
      EXPECT_NEAR(std::max(filled.x, filled.y), 1, 0.01f) << "slot " << index << " on " << screen.x;
    }
  }
}

TEST_F(LevelPlay, MirrorModeFlipsTheSceneTheTrayAndItsRefills) {
  Play(PlayMode::MIRROR);
  const Ref<SceneImgItem> last = Level().tray->getCurrentItems().back();
  const Rect before = Level().scene->RectInScene(last->Self());
  // playMode() becomes MIRROR only when the scene is flipped, so until then the level is in its
  // unflipped state although it was opened in this mode.
  player->WaitUntil("the flip by the clock", [] { return LevelState().playMode() == PlayMode::MIRROR; }, 200);
  const Rect after = Level().scene->RectInScene(last->Self());
  // The new left edge is the width of the scene less the old right edge. In a scene 1000 wide, an
  // item from 100 to 150 moves to 850.
  EXPECT_NEAR(after.x, Level().scene->SceneSize().x - before.Right(), 0.1f);
  EXPECT_NEAR(after.y, before.y, 0.1f);
  // A negative width in uv draws the picture mirrored.
  EXPECT_LT(Level().scene->background->uv.width, 0);
  EXPECT_LT(Slot(5).picture->uv.width, 0);
  player->Wait(1);
  player->FindOneObject();
  player->Wait(2);
  // This item came into the slot after the flip and has to be mirrored as well.
  EXPECT_LT(Slot(0).picture->uv.width, 0);
}

TEST_F(LevelPlay, SwitchModeChangesToNamesAndThenToSilhouettes) {
  OpenStartPanel(PlayMode::SWITCH);
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 6);
  player->StartLevel();
  std::vector<PlayMode> modes;
  for (int find = 0; find < 5; ++find) {
    player->FindOneObject();
    modes.push_back(LevelState().playMode());
    EXPECT_EQ(Slot(5).label->Self().IsActive(), LevelState().playMode() == PlayMode::TEXT);
  }
  using enum PlayMode;
  // The six items are played in thirds: the second find brings names, the fourth silhouettes.
  EXPECT_THAT(modes, ElementsAre(SWITCH, TEXT, TEXT, SHADOW, SHADOW));
}

TEST_F(LevelPlay, APauseDelaysTheNextChangeOfSwitchMode) {
  OpenStartPanel(PlayMode::SWITCH);
  // 0.3 minutes are 18 seconds. Nine seconds of pause must not change the mode; nine seconds of
  // play bring the names, but not yet the silhouettes.
  ConfApi::Instance().Set(Conf::minutesPerLevel_SWITCH, 0.3f);
  player->StartLevel();
  player->PressBack();
  player->Wait(9);
  EXPECT_EQ(LevelState().playMode(), PlayMode::SWITCH);
  player->PressBack();
  player->Wait(9);
  EXPECT_EQ(LevelState().playMode(), PlayMode::TEXT);
}

TEST_F(LevelPlay, AHeldSlotShowsItsPictureEnlarged) {
  Play();
  const Vec2 slot = player->WaitFor("Slot5").ScreenPosition();
  Fingers().Press(slot);
  player->Wait(0.7);
  // The same uv means that the preview shows the same cut-out of the picture as the slot.
  EXPECT_EQ(player->WaitFor("Preview/Picture").Get<RawImage>()->uv, Slot(5).picture->uv);
  player->TakePicture("preview");
  Fingers().Release(slot);
  player->Wait(0.05);
  EXPECT_FALSE(player->Find("TopLevel/Preview"));
}

TEST_F(LevelPlay, ANewPlayModeRemovesThePreviousOne) {
  OpenStartPanel(PlayMode::NIGHT);
  // The mode is changed while the start panel is open. The new mode has to take away what the old
  // one added: the night mask and its effect on zooming here, the coins of the hunt below.
  Level().SetPlayMode(static_cast<int>(PlayMode::HUNT));
  EXPECT_FALSE(Level().scene->NightMask());
  EXPECT_EQ(Shared<TutorialSO>().zoomState, ZoomState::ENABLED);
  const Findables coins = Level().ItemsToFind();
  ASSERT_FALSE(coins.empty());
  Level().SetPlayMode(static_cast<int>(PlayMode::TEXT));
  EXPECT_FALSE(coins.front());
  player->StartLevel();
  EXPECT_EQ(Slot(0).label->text, FirstItem().sceneItem().name);
  EXPECT_EQ(Level().scoreIncrement(), ConfApi::Instance().Get(Conf::textScoreIncrement));
}

TEST_F(LevelPlay, AModeIsIntroducedOnce) {
  Play(PlayMode::SHADOW);
  OpenStartPanel(PlayMode::SHADOW);
  // The first Play() has already been through the introduction, so this tap must lead straight
  // into the level with nothing to dismiss.
  player->Tap("Play");
  player->WaitForPhase(Phase::Playing);
}

TEST_F(LevelPlay, TheClockAlsoRunsInLevelsWithATutorial) {
  Play(PlayMode::NORMAL, 6);
  ASSERT_EQ(Shared<TutorialSO>().tutLevel, TutLevel::WATCH_AD);
  player->Wait(2.5);
  EXPECT_EQ(LevelState().seconds(), 2);
}

TEST_F(LevelPlay, ASecondAttemptHasOtherItems) {
  OpenStartPanel();
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 11);
  // A target out of reach makes the first attempt fail, so the same level is opened again.
  ConfApi::Instance().Set(Conf::pointsToReachNextLevel, 10000000);
  player->StartLevel();
  player->FindAllObjects();
  const std::vector<int> first = LevelState().layerIDs();
  ASSERT_EQ(first.size(), 11);
  player->WaitForPhase(Phase::Ended);
  Level().afterLevelIsComplete(LevelCompleteAction::PLAY_IN_PROGRESS);
  player->WaitForStartPanel();
  ConfApi::Instance().Set(Conf::numOfIMGGameItems, 11);
  player->StartLevel();
  for (const auto& item : Level().tray->getCurrentItems()) {
    // The layers used by the first attempt are compared, so an item that comes back is noticed
    // wherever it stands in the tray.
    EXPECT_THAT(first, testing::Not(testing::Contains(item->sceneItem().layerId)));
  }
}

TEST_F(LevelPlay, TheNextLevelHasOtherItems) {
  const auto namesInTray = [] {
    std::set<std::string> names;
    for (const auto& item : Level().tray->getCurrentItems()) names.insert(item->sceneItem().name);
    return names;
  };
  OpenStartPanel();
  // Large trays of 26 and then 25 items leave little chance that the two levels differ by luck.
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 26);
  ConfApi::Instance().Set(Conf::numOfIMGGameItems, 26);
  player->StartLevel();
  const std::set<std::string> first = namesInTray();
  player->FindAllObjects();
  player->WaitForPhase(Phase::Ended);
  Level().afterLevelIsComplete(LevelCompleteAction::PLAY_COMPLETE);
  player->WaitForStartPanel();
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 25);
  ConfApi::Instance().Set(Conf::numOfIMGGameItems, 25);
  player->StartLevel();
  for (const std::string& name : namesInTray()) EXPECT_FALSE(first.contains(name)) << name;
}

TEST_F(LevelPlay, AnAttemptCanBeExtendedOnce) {
  Play(PlayMode::RACE);
  player->FindOneObject();
  player->WaitForPhase(Phase::TimedOut, 125);
  // Enough coins are provided to buy the extension on offer.
  metagame::Api::SetCoins(10000);
  player->Wait(1.5);
  player->Tap("Buy");
  player->WaitForPhase(Phase::Playing);
  // The extension starts the clock again near 0 instead of adding to the old time.
  EXPECT_LE(LevelState().seconds(), 1);
  player->Wait(1);
  player->FindOneObject();
  player->WaitForPhase(Phase::TimedOut, 125);
  // A second time-out brings no further offer; the attempt has failed and its score is gone.
  player->WaitFor("LevelFailedPanel");
  EXPECT_EQ(LevelState().gameScore(), 0);
}

TEST_F(LevelPlay, AHintPointsAtACoinOfAHunt) {
  Play(PlayMode::HUNT);
  Level().tray->showItemHint(Level().ItemsToFind());
  const RectNode& circle = player->WaitFor("hintGFX");
  // The tap goes to the circle and not to a known coin, so it only succeeds if the hint points at
  // the right place.
  player->TapAt(circle.ScreenPosition());
  player->Wait(0.5);
  EXPECT_EQ(CountFoundObjects(), 1);
  EXPECT_FALSE(LevelState().powerupActive);
}

// The seed is fixed, so that a failure can be repeated.
TEST_P(EveryMode, CanBeFinishedAfterRandomActions) {
  Play(static_cast<PlayMode>(GetParam()));
  Random random(GetParam());
  const auto randomPoint = [&] {
    return Vec2(SceneRect().x, SceneRect().y) +
           SceneRect().Size() * Vec2(random.Fraction(), random.Fraction());
  };
  // The loop ends early if the random moves finish the level or its time runs out.
  for (int move = 0; move < 50 && LevelState().playingIsEnabled() && !Level().isTimeOut(); ++move) {
    switch (random.Below(6)) {
      case 0:
        player->TapAt(randomPoint());
        break;
      case 1:
        player->Drag(randomPoint(), randomPoint(), 0.1);
        break;
      case 2:
        Pinch(randomPoint(), random.Between(40.f, 300.f), random.Between(40.f, 300.f));
        break;
      case 3:
        Level().boosters->showPowerUp(static_cast<PowerUpType>(random.Below(7)));
        break;
      case 4:
        player->Wait(random.Between(0.f, 2.f));
        break;
      default:
        const Findables items = Level().ItemsToFind();
        // Everything may be found or in flight at this moment, and nothing can be picked from an
        // empty list. The break leaves the switch, so the next move follows.
        if (items.empty()) break;
        // In a zoomed picture the item may lie outside the visible part of the scene, where a tap
        // would hit something else.
        if (const Vec2 place = random.Pick(items)->HitRect().Centre(); SceneRect().Contains(place))
          player->TapAt(place);
    }
  }
  // A booster may still be running after the last move and would block the taps that finish the
  // level.
  player->WaitUntil("the boosters to end", [] { return !LevelState().powerupActive; }, 20);
  Level().zoom->zoomInOnDoubleTap();
  player->Wait(1.5);
  player->FindAllObjects();
  player->WaitForPhase(Phase::Ended);
}

TEST_F(LevelPlay, AMissingRecordIsCreatedAgainAndBalancesAreKept) {
  using metagame::Api;
  OpenStartPanel();
  Api::SetCoins(7);
  Api::SetEnergy(9);
  Api::SetStars(3);
  // Empty text is saved in place of the record, and the reload has to make a new one. Coins,
  // energy, stars and the level are not taken from the record, so they must survive.
  Vantorel::RenovationGame::RenovationGameApi::Metagame().SaveGameData(std::string_view());
  Level().reloadGameScene();
  player->WaitForStartPanel();
  EXPECT_THAT((std::array{Api::GetCoins(), Api::GetEnergy(), Api::GetStars(), Api::GetLevel()}),
              ElementsAre(7, 9, 3, kPlainLevel));
  // The number of hints belongs to what is created again and returns to its configured start.
  EXPECT_EQ(Api::GetBoosterCount(PowerUpType::HINT), ConfApi::Instance().Get(Conf::numHints));
  // The new record must not send a player who is past the first level through its tutorial again.
  EXPECT_TRUE(AssetsManager::Instance().UserData().LevelCompleteTutorialSeen);
}

TEST_F(LevelPlay, MarkedItemsEachGiveAToken) {
  OpenStartPanel();
  Shared<AltCurrency>() = {.enabled = true, .icon = LoadSprite("icons/star")};
  // Six items fill the six slots at once, so all marks of the level can be counted before the
  // first find.
  ConfApi::Instance().Set(Conf::numOfItemsPerGame, 6);
  player->StartLevel();
  int marks = 0;
  for (int slot = 0; slot < 6; ++slot) marks += Slot(slot).altCurrMark->Self().IsActive();
  EXPECT_EQ(marks, ConfApi::Instance().Get(Conf::numAltCurrItems));
  player->Wait(0.5);
  player->TakePicture("marks");
  player->FindAllObjects();
  EXPECT_EQ(Shared<AltCurrency>().val, marks);
}

#ifdef QUORVANE_DEVELOPMENT
TEST_F(LevelPlay, DeveloperShortcutsFindItemsEndTheTimeAndSkipLevels) {
  // The shortcuts are allowed before the game starts, as Play() brings it up with these settings.
  settings.tools.hasLevelCheats = true;
  Play();
  const auto pressTogether = [&](std::initializer_list<Key> keys) {
    for (const Key key : keys) Fingers().PressKey(key);
    for (const Key key : keys) Fingers().ReleaseKey(key);
    player->Frame();
  };
  pressTogether({Key::Control, Key::G});
  // Without Shift this key does nothing: neither a find nor a time-out follows.
  pressTogether({Key::Control, Key::Q});
  EXPECT_EQ(CountFoundObjects(), 1);
  EXPECT_FALSE(Level().isTimeOut());
  pressTogether({Key::Control, Key::Shift, Key::Q});
  EXPECT_TRUE(Level().isTimeOut());
  pressTogether({Key::Control, Key::Shift, Key::W});
  // The shortcut is pressed twice in a row, but the game moves on by a single level.
  pressTogether({Key::Control, Key::Shift, Key::W});
  player->WaitForStartPanel();
  EXPECT_EQ(Level().currentLevel(), kPlainLevel + 1);
}
#endif

TEST_F(LevelPlay, WithoutHintsTheOtherBoostersAreKept) {
  OpenStartPanel(PlayMode::NORMAL, 1);
  // The player is in the level that teaches hints but has none. The reload must neither hand out
  // new hints nor reset the other boosters to their starting numbers.
  metagame::Api::SaveBoosterCount(PowerUpType::HINT, 0);
  metagame::Api::SaveBoosterCount(PowerUpType::KEYS, 17);
  Level().reloadGameScene();
  player->WaitForStartPanel();
  EXPECT_EQ(metagame::Api::GetBoosterCount(PowerUpType::HINT), 0);
  EXPECT_EQ(metagame::Api::GetBoosterCount(PowerUpType::KEYS), 17);
}

TEST_F(LevelPlay, DevelopersCanTestHintsAndSkipItems) {
  Play();
  SceneImgItem& item = FirstItem();
  item.TestHintAnimation();
  player->Wait(0.55);
  // Taken in the middle of the animation, hence the tolerance.
  EXPECT_NEAR(item.Self().Get<Shine>()->brightness, 0.7, 0.05);

  const int left = Level().tray->itemsLeft2Guess();
  Level().tray->guessNextItem();
  EXPECT_EQ(Level().tray->itemsLeft2Guess(), left - 1);
  // The skipped item is the first of the tray, and it can no longer be tapped.
  EXPECT_FALSE(item.IsTappable());
}
