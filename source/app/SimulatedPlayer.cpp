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
  if (!node || node->ScreenRect().height < minimumHeight) return false;
  const Node* at = canvases.TopmostAt(node->ScreenRect().Centre());
  while (at && at != node) at = at->Parent();
  return at != nullptr;
}

void SimulatedPlayer::Press(const std::string& name) {
  WaitUntil(name + " to be within reach", [&] { return CanBeTapped(Find(name)); });
  Tap(name);
}

void SimulatedPlayer::WaitUntilHidden(const std::string& name) {
  WaitUntil(name + " to go", [&] { return !Find(name); });
}

void SimulatedPlayer::WaitForPhase(Phase phase, double seconds) {
  const auto isReached = [=] { return HOGGame::Instance() && Level().CurrentPhase() == phase; };
  WaitUntil(fmt::format("phase {} of the level", static_cast<int>(phase)), isReached, seconds);
}

void SimulatedPlayer::WaitForStartPanel() {
  WaitForPhase(Phase::StartPanel, 60);
  WaitUntil("the curtain to open", [] { return !Loader::Instance()->anim; });
}

void SimulatedPlayer::StartLevel() {
  FollowTutorial();
  Press("PlayModePanel/Panel/Play");
  WaitUntil("the tray", [] { return Level().CurrentPhase() > Phase::TrayIntro; });
  if (Level().CurrentPhase() == Phase::ModeIntro) Press("Go");
  WaitForPhase(Phase::Playing);
  FollowTutorial();
  if (Find("BoosterPicker")) Press("BoosterPicker/Panel/Close");
  WaitUntil("the scene to be free",
            [] { return !Shared<GameSO>().IsLevelPaused() && !Level().boosters->keysPowerUpActive(); });
}

void SimulatedPlayer::FindObject() {
  WaitUntil("something to find", [] { return !Level().ItemsToFind().empty(); });
  const auto counts = [before = CountFoundObjects()] { return CountFoundObjects() > before; };
  TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  WaitUntil("the find to count", counts, 1);
}

void SimulatedPlayer::FindAllObjects() {
  while (CountFoundObjects() < Shared<TotalAndFoundSO>().total) FindObject();
}

void SimulatedPlayer::FollowTutorial(const std::function<bool(const std::string&)>& atEachStep) {
  const TutorialStage& stage = *TutorialStage::Instance();
  const bool& teaches = Shared<TutorialSO>().tutorialOn;
  while (true) {
    WaitUntil("the host to have said it", [&] { return !teaches || stage.IsTextComplete(); });
    if (!teaches) return;
    Frame();
    if (!stage.step()) continue;
    const TutStep step = *stage.step();
    if (atEachStep && !atEachStep(step.name)) return;
    const auto isOver = [&] {
      return !stage.step() || stage.step()->name != step.name || stage.step()->txt != step.txt;
    };
    if (!isOver()) DoTutorialStep(step);
    WaitUntil("the lesson to go on from " + step.name, isOver);
  }
}

void SimulatedPlayer::DoTutorialStep(const TutStep& step) {
  const Vec2 screen = ScreenSize(), middle = screen * Vec2(0.5f, 0.6f);
  if (step.anyClickEnabled) return TapAt(screen * Vec2(0.5f, 0.99f));
  if (step.name == "try zooming on the bee") return Pinch(middle, 2.5f);
  if (step.name == "zoom out") return Pinch(middle, 0.3f);
  if (step.name == "pan around") {
    const Vec2 inwards = glm::step(Level().zoom->Content().Position(), Vec2(0)) - 0.5f;
    return Drag(middle, middle + inwards * screen * 0.4f);
  }
  Wait(0.7);  // the button to which the arrow points may still be moving
  const RectNode* target = TutorialStage::Instance()->animatedArrow->Target();
  if (!target) return;
  const bool isHeld = step.name == "preview" || step.name == "hold a booster";
  isHeld ? Hold(target->ScreenRect().Centre(), 2.5) : TapAt(target->ScreenRect().Centre());
}

void SimulatedPlayer::Pinch(Vec2 place, float ratio) {
  constexpr int kMoves = 10;
  Input& input = World::Current().Get<Input>();
  const Vec2 reach{place.x / 4, 0};
  input.Press(place - reach, 1);
  input.Press(place + reach, 2);
  for (int move = 1; move <= kMoves; ++move) {
    Frame();
    const Vec2 now = reach * Mix(1.f, ratio, static_cast<float>(move) / kMoves);
    input.Move(place - now, 1);
    input.Move(place + now, 2);
  }
  Frame();
  input.Release(place - reach * ratio, 1);
  input.Release(place + reach * ratio, 2);
  Frame();
}

void SimulatedPlayer::Hold(Vec2 place, double seconds) {
  World::Current().Get<Input>().Press(place);
  Wait(seconds);
  World::Current().Get<Input>().Release(place);
  Frame();
}

void SimulatedPlayer::ClaimRewards() {
  Press("Claim");
  WaitFor("LevelCompletePanel", 20);
}

void SimulatedPlayer::LeaveResultPanel() {
  WaitFor("Left/Home");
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
