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
constexpr float kZoomByTap = 1.5f, kZoomSmoothing = 0.2f;

Findable* FindableAt(Findables candidates, Vec2 place) {
  std::erase_if(candidates, [](const auto& candidate) { return !candidate || !candidate->IsTappable(); });
  std::vector<Rect> hitRects;
  for (const auto& candidate : candidates) hitRects.push_back(candidate->HitRect());
  const auto picked = TapJudge::Pick(hitRects, place);
  return picked ? candidates[*picked].Get() : nullptr;
}

// Returns whether there is an item to find at this position. This includes items that a tutorial has disabled
// for the moment, because a tap on them isn't a mistake.
bool IsAskedFor(const Findables& things, Vec2 place) {
  return std::ranges::any_of(things, [&](const auto& thing) { return thing->HitRect().Contains(place); });
}

}  // namespace

void SceneTaps::OnCreate() {
  pan_ = Self().Get<MultiTouchScrollRect>();
  pan_->onLetGo.Subscribe(*this, &SceneTaps::OnLetGoOfPan);
}

void SceneTaps::OnPress(const Pointer& pointer) {
  severalFingers_ = std::ranges::count_if(Self().GetWorld().Get<Input>().Pointers(), &Pointer::isDown) > 1;
  if (!severalFingers_) pressed_.clear();
  pressed_[pointer.id] = FindableAt(director->ItemsToFind(), pointer.position);
}

void SceneTaps::OnTap(const Pointer& pointer) {
  const bool isSteady =
      !severalFingers_ && TapJudge::IsSteady(pointer.pressedAt, pointer.position, ScreenSize());
  if (isSteady) ZoomForLesson(pointer.position);
  if (!TakesTaps()) return;
  if (game.quickSolveOn) {
    if (isSteady) onQuickSolve.Raise();
    return;
  }
  if (const auto thing = pressed_[pointer.id]) return Find(*thing);
  if (lessonState.tutorialOn) return;  // wrong taps have no consequences during a tutorial
  const bool isDoubleTap = afterFind_.IsActive() && lastFind_.Contains(pointer.position);
  if (isSteady && !isDoubleTap && !IsAskedFor(director->ItemsToFind(), pointer.position))
    showPenaltyCross(pointer.position);
}

// When a tutorial asks the player to zoom, a tap zooms, too, because some players have neither a mouse wheel
// nor the use of two fingers.
void SceneTaps::ZoomForLesson(Vec2 place) {
  const bool zoomsIn =
      lessonState.zoomState == ZoomState::ZOOM_IN_ONLY && IsAskedFor(director->ItemsToFind(), place);
  if (!zoomsIn && lessonState.zoomState != ZoomState::ZOOM_OUT_ONLY) return;
  Self().Get<SceneZoomView>()->ZoomIn(place / ScreenSize(), zoomsIn ? kZoomByTap : -kZoomByTap,
                                      kZoomSmoothing);
}

void SceneTaps::OnLetGoOfPan(const Pointer& pointer) {
  const auto thing = pressed_[pointer.id];
  if (!thing || !TakesTaps() || game.quickSolveOn) return;
  if (!TapJudge::IsHasty(pointer.pressedAt, pointer.position, ScreenSize())) return;
  pan_->StopMoving();
  Find(*thing);
}

bool SceneTaps::TakesTaps() const {
  return game.playingIsEnabled() && !game.IsHeldStill() && !IsPartOfPinch();
}

// Returns whether the tap belongs to a gesture with two fingers. One of them may hardly move, and would
// otherwise count as a tap.
bool SceneTaps::IsPartOfPinch() const {
  return severalFingers_ && (pan_->actuallyDragging() || pan_->doingDragGesture());
}

void SceneTaps::Find(Findable& thing) {
  if (!thing.IsTappable()) return;  // another finger or the keys booster has already found it
  lastFind_ = thing.HitRect();
  afterFind_.Kill();
  afterFind_ = AfterRealTime(kDoubleTapSeconds, [] {});
  thing.Tapped();
}

void SceneTaps::showPenaltyCross(Vec2 place) {
  cross->Show(place);
  const auto consequence = metagame::Api::GetLevel() < kFirstLevelWithClock
                               ? judge.MissWithoutClock(place, ScreenSize())
                               : judge.Miss(conf.Get(Conf::timePenaltyClickTreshold));
  if (consequence == TapJudge::Consequence::SpamLock) {
    if (auto* popUps = PopUpManager::Instance()) popUps->ShowSpamClickingOverlay();
  } else if (consequence == TapJudge::Consequence::TimePenalty && clock->HasLimit()) {
    TimeFlyUp::Instance()->Show(place);
    clock->showTimePenalty();
  }
}

}  // namespace HiddenObject
