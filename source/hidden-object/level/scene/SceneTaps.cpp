#include "hidden-object/level/scene/SceneTaps.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/hud/TimeFlyUp.h"
#include "hidden-object/level/scene/PlayModeDirector.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/presentation/popups/PopUpManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr int kFirstLevelWithClock = 1;
constexpr double kDoubleTapSeconds = 0.5;  // for this long, another tap on a found item is no mistake
constexpr float kZoomStepOfTap = 1.5f, kZoomSmoothing = 0.2f;

Findable* FindableAt(Findables candidates, Vec2 position) {
  std::erase_if(candidates, [](const auto& candidate) { return !candidate || !candidate->IsTappable(); });
  std::vector<Rect> hitRects;
  for (const auto& candidate : candidates) hitRects.push_back(candidate->HitRect());
  const auto picked = TapRules::FindNearest(hitRects, position);
  return picked ? candidates[*picked].Get() : nullptr;
}

// Returns whether there is an item to find at this position. This includes items that a tutorial has disabled
// for the moment, because a tap on them isn't a mistake.
bool IsItemToFindAt(const Findables& items, Vec2 position) {
  return std::ranges::any_of(items, [&](const auto& item) { return item->HitRect().Contains(position); });
}

}  // namespace

void SceneTaps::OnCreate() {
  pan_ = Self().Get<MultiTouchScrollRect>();
  pan_->onLetGo.Subscribe(*this, &SceneTaps::TreatShortDragAsTap);
}

void SceneTaps::OnPress(const Pointer& pointer) {
  usesSeveralFingers_ =
      std::ranges::count_if(Self().GetWorld().Get<Input>().Pointers(), &Pointer::isDown) > 1;
  if (!usesSeveralFingers_) pressedItems_.clear();
  pressedItems_[pointer.id] = FindableAt(director->ItemsToFind(), pointer.position);
}

void SceneTaps::OnTap(const Pointer& pointer) {
  const bool isPreciseOneFingerTap =
      !usesSeveralFingers_ && TapRules::IsPreciseTap(pointer.pressedAt, pointer.position, ScreenSize());
  if (isPreciseOneFingerTap) ZoomIfTutorialAsksForIt(pointer.position);
  if (!AcceptsTaps()) return;
  const bool isDeveloperCheatOn = gameState.quickSolveOn;
  if (isDeveloperCheatOn) {
    if (isPreciseOneFingerTap) onQuickSolve.Raise();
    return;
  }
  if (const auto item = pressedItems_[pointer.id]) return HandleTapOnItem(*item);
  const bool canBePunished = isPreciseOneFingerTap && !tutorialState.tutorialOn;
  if (canBePunished && IsWrongTap(pointer.position)) showPenaltyCross(pointer.position);
}

bool SceneTaps::IsWrongTap(Vec2 position) const {
  const bool isDoubleTapOnFoundItem = doubleTapTimer_.IsActive() && lastFoundArea_.Contains(position);
  return !isDoubleTapOnFoundItem && !IsItemToFindAt(director->ItemsToFind(), position);
}

// When a tutorial asks the player to zoom, a tap zooms, too, because some players have neither a mouse wheel
// nor the use of two fingers.
void SceneTaps::ZoomIfTutorialAsksForIt(Vec2 position) {
  const bool canZoomIn =
      tutorialState.zoomState == ZoomState::ZOOM_IN_ONLY && IsItemToFindAt(director->ItemsToFind(), position);
  if (!canZoomIn && tutorialState.zoomState != ZoomState::ZOOM_OUT_ONLY) return;
  Self().Get<SceneZoomView>()->ZoomIn(position / ScreenSize(), canZoomIn ? kZoomStepOfTap : -kZoomStepOfTap,
                                      kZoomSmoothing);
}

void SceneTaps::TreatShortDragAsTap(const Pointer& pointer) {
  const auto item = pressedItems_[pointer.id];
  if (!item || !AcceptsTaps() || gameState.quickSolveOn) return;
  if (!TapRules::IsTapDespiteMovement(pointer.pressedAt, pointer.position, ScreenSize())) return;
  pan_->StopMoving();
  HandleTapOnItem(*item);
}

bool SceneTaps::AcceptsTaps() const {
  return gameState.playingIsEnabled() && !gameState.IsLevelPaused() && !IsDuringOrAfterMultiFingerDrag();
}

// Returns whether the tap belongs to a gesture with two fingers. One of them may hardly move, and would
// otherwise count as a tap.
bool SceneTaps::IsDuringOrAfterMultiFingerDrag() const {
  return usesSeveralFingers_ && (pan_->actuallyDragging() || pan_->doingDragGesture());
}

void SceneTaps::HandleTapOnItem(Findable& item) {
  if (!item.IsTappable()) return;  // another finger or a booster has already found this item
  lastFoundArea_ = item.HitRect();
  doubleTapTimer_.Kill();
  doubleTapTimer_ = AfterRealTime(kDoubleTapSeconds, [] {});
  item.HandleTap();
}

void SceneTaps::showPenaltyCross(Vec2 position) {
  cross->Show(position);
  ApplyPenalty(CountWrongTap(position), position);
}

TapRules::Penalty SceneTaps::CountWrongTap(Vec2 position) {
  const bool hasLevelClock = metagame::Api::GetLevel() >= kFirstLevelWithClock;
  return hasLevelClock ? tapRules.CountWrongTap(conf.Get(Conf::timePenaltyClickTreshold))
                       : tapRules.CountWrongTapInUntimedLevel(position, ScreenSize());
}

void SceneTaps::ApplyPenalty(TapRules::Penalty penalty, Vec2 position) {
  if (penalty == TapRules::Penalty::SpamLock) {
    if (auto* popUps = PopUpManager::Instance()) popUps->ShowSpamClickingOverlay();
  } else if (penalty == TapRules::Penalty::TimePenalty && clock->HasTimeLimit()) {
    TimeFlyUp::Instance()->Show(position);
    clock->showTimePenalty();
  }
}

}  // namespace HiddenObject
