/*
 * Locks the level while a bar fills, and closes when the bar is full. The count of locks lives
 * outside the overlay, so it outlasts each single one.
 */
#include "hidden-object/level/hud/SpamClickingOverlay.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr std::array kLockSeconds{5., 10., 20.};

struct LockCounter {
  int count = 0;
};

}  // namespace

SpamClickingOverlay::TimesShownInLevel& SpamClickingOverlay::COUNTER() {
  return Shared<LockCounter>().count;
}

void SpamClickingOverlay::OnStart() {
  ModalPanel::OnStart();
  audio->playPanelSFX(AudioManager::PANELS::ALERT, 0.4f);
  const Vec2 place = avatar->Position();
  MoveTo(*avatar, place, 0.6).From(place - Vec2(avatar->Size().x, 0)).Delay(0.8).Eased(Ease::BackEaseOut);

  // A counter of 0 gives 5 seconds and becomes 1. A counter of 3 is clamped to index 2, gives 20
  // seconds and stays 3.
  const int lockIndex = std::clamp(COUNTER(), 0, static_cast<int>(kLockSeconds.size()) - 1);
  COUNTER() = lockIndex + 1;
  FillTo(*progressBar, 1, kLockSeconds[lockIndex]).From(0).Eased(Ease::Linear).OnEnd([this] { Close(); });
}

void SpamClickingOverlay::Close() {
  MoveBy(*avatar, {-2 * avatar->Size().x, 0}, 0.4).Eased(Ease::BackEaseIn);
  AnimateOut();
}

}  // namespace HiddenObject
