/*
 * Plays levels and tutorials by feeding taps and gestures into the game's input and waiting on the
 * game's state in between. StartLevel leads from the start panel to the point where objects can be
 * tapped, and FindOneObject then checks each tap against the count of found objects.
 * FollowTutorial runs through the steps of a tutorial and leaves the gesture for each to
 * DoTutorialStep. The gestures let frames pass between press, movement and release, so that the
 * game can react to each stage.
 */
#include "app/SimulatedPlayer.h"

#include "engine/canvas/Canvases.h"
#include "engine/input/Input.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/presentation/transition/Loader.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

namespace App {

using namespace Engine;
using namespace HiddenObject;

bool SimulatedPlayer::CanBeTapped(const RectNode* node) {
  auto& canvases = World::Current().Get<Canvases>();
  // Buttons start very small when they appear.
  const float minimumHeight = std::min(40.f, canvases.ScreenSize().y / 18);
  // On a screen 720 high the limit is 40, on one 360 high it is 20. Null is accepted, so the
  // result of Find can be passed on directly.
  if (!node || node->ScreenRect().height < minimumHeight) return false;
  // The topmost node may be a child, such as a label on the button, so its ancestors are searched
  // for the node. Something that covers the button has other ancestors, and the search ends at
  // null.
  const Node* at = canvases.TopmostAt(node->ScreenRect().Centre());
  while (at && at != node) at = at->Parent();
  return at != nullptr;
}

void SimulatedPlayer::Press(const std::string& nodeName) {
  WaitUntil(nodeName + " to be within reach", [&] { return CanBeTapped(Find(nodeName)); });
  Tap(nodeName);
}

void SimulatedPlayer::WaitUntilHidden(const std::string& nodeName) {
  WaitUntil(nodeName + " to go", [&] { return !Find(nodeName); });
}

// Asks for the instance first, so it can also be called before the level exists.
void SimulatedPlayer::WaitForPhase(Phase phase, double maxSeconds) {
  const auto isReached = [=] { return HOGGame::Instance() && Level().CurrentPhase() == phase; };
  WaitUntil(fmt::format("phase {} of the level", static_cast<int>(phase)), isReached, maxSeconds);
}

void SimulatedPlayer::WaitForStartPanel() {
  WaitForPhase(Phase::StartPanel, 60);
  WaitUntil("the curtain to open", [] { return !Loader::Instance()->anim; });
}

// A tutorial can run before the play button is pressed as well as after the level has begun, hence
// the two calls of FollowTutorial.
void SimulatedPlayer::StartLevel() {
  FollowTutorial();
  Press("PlayModePanel/Panel/Play");
  // Relies on the order of the Phase values: ModeIntro and Playing have to come after TrayIntro.
  WaitUntil("the tray", [] { return Level().CurrentPhase() > Phase::TrayIntro; });
  if (Level().CurrentPhase() == Phase::ModeIntro) Press("Go");
  WaitForPhase(Phase::Playing);
  FollowTutorial();
  if (Find("BoosterPicker")) Press("BoosterPicker/Panel/Close");
  WaitUntil("the scene to be free", [] { return !IsLevelIgnoringTaps(); });
}

bool SimulatedPlayer::IsLevelIgnoringTaps() {
  return Shared<GameSO>().IsLevelPaused() || Level().boosters->keysPowerUpActive();
}

void SimulatedPlayer::FindOneObject() {
  WaitUntil("something to find", [] { return !Level().ItemsToFind().empty(); });
  // The old count is captured here, before the tap. Taken later, it could already include the new
  // find, and the wait would miss it.
  const auto counts = [before = CountFoundObjects()] { return CountFoundObjects() > before; };
  TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  WaitUntil("the find to count", counts, 1);
}

// Comes to an end because FindOneObject doesn't return normally until the count has risen.
void SimulatedPlayer::FindAllObjects() {
  while (CountFoundObjects() < Shared<TotalAndFoundSO>().total) FindOneObject();
}

bool SimulatedPlayer::IsTutorialRunning() {
  return Shared<TutorialSO>().tutorialOn;
}

void SimulatedPlayer::FollowTutorial(const std::function<bool(const std::string&)>& shouldContinueWithStep) {
  const TutorialStage& tutorial = *TutorialStage::Instance();
  while (true) {
    // Also ends when the tutorial does, since its last text may never be completed.
    WaitUntil("the tutorial text to be complete",
              [&] { return !IsTutorialRunning() || tutorial.IsTextComplete(); });
    if (!IsTutorialRunning()) return;
    // Lets time pass in each round, so that the loop doesn't spin in place while there is no step.
    Frame();
    if (!tutorial.step()) continue;
    const TutStep step = *tutorial.step();
    // Compares the text as well as the name, so a step with the same name but new words counts as
    // the next one.
    const auto hasTutorialMovedOn = [&] {
      return !tutorial.step() || tutorial.step()->name != step.name || tutorial.step()->txt != step.txt;
    };
    if (shouldContinueWithStep && !shouldContinueWithStep(step.name)) return;
    // The callback may have done the step itself.
    if (!hasTutorialMovedOn()) DoTutorialStep(step);
    WaitUntil("the tutorial to go on from " + step.name, hasTutorialMovedOn);
  }
}

// Steps that accept a click anywhere come first, then the gestures recognised by name. For all
// others the tutorial's arrow shows where to tap or hold, and without a target nothing is done.
void SimulatedPlayer::DoTutorialStep(const TutStep& step) {
  constexpr float kZoomIn = 2.5f, kZoomOut = 0.3f;
  const Vec2 middle = ScreenSize() * Vec2(0.5f, 0.6f), bottom = ScreenSize() * Vec2(0.5f, 0.99f);
  if (step.anyClickEnabled) return TapAt(bottom);
  if (step.name == "try zooming on the bee") return Pinch(middle, kZoomIn);
  if (step.name == "zoom out") return Pinch(middle, kZoomOut);
  if (step.name == "pan around") return PanPictureBackToCentre(middle);
  constexpr double kSecondsUntilButtonsStandStill = 0.7;
  Wait(kSecondsUntilButtonsStandStill);
  const RectNode* arrowTarget = TutorialStage::Instance()->animatedArrow->Target();
  if (!arrowTarget) return;
  const Vec2 targetPosition = arrowTarget->ScreenRect().Centre();
  const bool mustBeHeld = step.name == "preview" || step.name == "hold a booster";
  if (mustBeHeld) {
    constexpr double kHoldSeconds = 2.5;
    Hold(targetPosition, kHoldSeconds);
  } else {
    TapAt(targetPosition);
  }
}

// Drags against the sign of the offset on each axis. On a 1280x720 screen, an offset of (100, -30)
// gives a drag of (-256, 144).
void SimulatedPlayer::PanPictureBackToCentre(Vec2 fingerStart) {
  const Vec2 pictureOffset = Level().zoom->Content().Position();
  const Vec2 directionToCentre(pictureOffset.x > 0 ? -0.5f : 0.5f, pictureOffset.y > 0 ? -0.5f : 0.5f);
  Drag(fingerStart, fingerStart + directionToCentre * ScreenSize() * 0.4f);
}

// Each finger starts a quarter of centre.x from the centre. With the centre at x = 640 and a ratio
// of 2.5, the distance grows from 160 to 400 in ten moves. Above a ratio of 4 the left finger
// would leave the screen.
void SimulatedPlayer::Pinch(Vec2 centre, float ratio) {
  constexpr int kLeftFinger = 1, kRightFinger = 2, kMoves = 10;
  Input& input = World::Current().Get<Input>();
  const Vec2 startOffset{centre.x / 4, 0};
  input.Press(centre - startOffset, kLeftFinger);
  input.Press(centre + startOffset, kRightFinger);
  for (int move = 1; move <= kMoves; ++move) {
    Frame();
    const Vec2 offset = startOffset * Mix(1.f, ratio, static_cast<float>(move) / kMoves);
    input.Move(centre - offset, kLeftFinger);
    input.Move(centre + offset, kRightFinger);
  }
  Frame();
  const Vec2 endOffset = startOffset * ratio;
  input.Release(centre - endOffset, kLeftFinger);
  input.Release(centre + endOffset, kRightFinger);
  Frame();
}

void SimulatedPlayer::Hold(Vec2 position, double seconds) {
  World::Current().Get<Input>().Press(position);
  Wait(seconds);
  World::Current().Get<Input>().Release(position);
  // Lets the game handle the release before anything else is pressed.
  Frame();
}

void SimulatedPlayer::ClaimRewards() {
  Press("Claim");
  WaitFor("LevelCompletePanel", 20);
}

void SimulatedPlayer::LeaveResultPanel() {
  WaitFor("Left/Home");
  // Stops the tutorial's guidance at "go home", because the button for that is pressed below in
  // any case.
  if (Find("DoubleStars/Gift")) FollowTutorial([](const std::string& step) { return step != "go home"; });
  Press("Left/Home");
  if (Find("NoAdsSpecialOffer")) Press("Deal/No");
  WaitUntilLevelIsLeft();
}

void SimulatedPlayer::WaitUntilLevelIsLeft() {
  WaitUntil("the level to be left", [] { return !HOGGame::Instance(); });
}

int SimulatedPlayer::CountFoundObjects() {
  return Shared<TotalAndFoundSO>().found;
}

}  // namespace App
