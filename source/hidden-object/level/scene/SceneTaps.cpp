#include "hidden-object/level/scene/SceneTaps.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/hud/TimeFlyUp.h"
#include "hidden-object/level/scene/MultiTouchScrollRect.h"
#include "hidden-object/presentation/popups/PopUpManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr int kFirstLevelWithClock = 1;

Vec2 ScreenSize() {
  return World::Current().canvases->ScreenSize();
}

Findable* FindableAt(Findables candidates, Vec2 place) {
  std::erase_if(candidates, [](const auto& candidate) { return !candidate || !candidate->IsTappable(); });
  std::vector<Rect> hitRects;
  for (const auto& candidate : candidates) hitRects.push_back(candidate->HitRect());
  const auto picked = TapJudge::Pick(hitRects, place);
  return picked ? candidates[*picked].Get() : nullptr;
}

}  // namespace

void SceneTaps::OnPress(const Pointer&) {
  severalFingers_ = std::ranges::count_if(Self().GetWorld().input->Pointers(), &Pointer::isDown) > 1;
}

void SceneTaps::OnTap(const Pointer& pointer) {
  HOGGame* game = HOGGame::Instance();
  const GameSO& state = Shared<GameSO>();
  if (!game || !state.playingIsEnabled || state.IsHeldStill() || game->isTimeOut() || IsPartOfPinch()) return;

  const bool isSteady =
      !severalFingers_ && TapJudge::IsSteady(pointer.pressedAt, pointer.position, ScreenSize());
  if (state.quickSolveOn) {
    if (isSteady) game->guessSceneItem();
  } else if (Findable* found = FindableAt(game->ItemsToFind(), pointer.pressedAt)) {
    found->Tapped();
  } else if (isSteady && Shared<TotalAndFoundSO>().found < Shared<TotalAndFoundSO>().total) {
    showPenaltyCross(pointer.position);
  }
}

// One finger of a pinch may keep quite still.
bool SceneTaps::IsPartOfPinch() const {
  const auto* pan = Self().Get<MultiTouchScrollRect>();
  return severalFingers_ && pan && (pan->actuallyDragging() || pan->doingDragGesture());
}

void SceneTaps::showPenaltyCross(Vec2 place) {
  cross->Show(place);
  const auto consequence = HOGGame::Instance()->currentLevel() < kFirstLevelWithClock
                               ? judge.MissWithoutClock(place, ScreenSize())
                               : judge.Miss(ConfApi::Instance().Get(Conf::timePenaltyClickTreshold));
  if (consequence == TapJudge::Consequence::SpamLock) {
    if (auto* popUps = PopUpManager::Instance()) popUps->ShowSpamClickingOverlay();
  } else if (consequence == TapJudge::Consequence::TimePenalty && TimeDisplay::Instance()->TakesPenalties()) {
    TimeFlyUp::Instance()->Show(place);
    TimeDisplay::Instance()->showTimePenalty();
  }
}

}  // namespace HiddenObject
