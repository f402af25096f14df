/*
 * Plays a level by waiting for a visible or logical state, tapping, and waiting for the effect.
 * Begin expects the start panel, which AwaitStartPanel waits for, and leaves the level ready for
 * FindOne and FindAll.
 */
#include "app/Player.h"

#include "engine/canvas/Canvases.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/transition/Loader.h"

namespace App {

using namespace Engine;
using namespace HiddenObject;

void Player::Press(const std::string& name) {
  constexpr float kGrownHeight = 40;  // buttons pop in from nothing
  WaitUntil(name + " to be within reach", [&] {
    const RectNode* node = Find(name);
    if (!node || node->ScreenRect().height < kGrownHeight) return false;
    // The topmost node may be a label inside the button, so its parents are searched too. If the
    // search ends at null, something else covers the centre.
    const Node* at = World::Current().Get<Canvases>().TopmostAt(node->ScreenRect().Centre());
    while (at && at != node) at = at->Parent();
    return at != nullptr;
  });
  Tap(name);
}

void Player::AwaitGone(const std::string& name) {
  WaitUntil(name + " to go", [&] { return !Find(name); });
}

void Player::AwaitPhase(Phase phase, double seconds) {
  // The instance is tested first because Level() dereferences it.
  const auto isReached = [=] { return HOGGame::Instance() && Level().CurrentPhase() == phase; };
  WaitUntil(fmt::format("phase {} of the level", static_cast<int>(phase)), isReached, seconds);
}

void Player::AwaitStartPanel() {
  AwaitPhase(Phase::StartPanel, 60);
  WaitUntil("the curtain to open", [] { return !Loader::Instance()->anim; });
}

void Player::Begin() {
  Press("PlayModePanel/Panel/Play");
  // Accepts any later phase, because either a lesson or play itself may follow.
  WaitUntil("the tray", [] { return Level().CurrentPhase() > Phase::TrayIntro; });
  if (Level().CurrentPhase() == Phase::Lesson) Press("Go");
  AwaitPhase(Phase::Playing);
  WaitUntil("the scene to be free", [] { return !Shared<GameSO>().IsHeldStill(); });
}

void Player::FindOne() {
  WaitUntil("something to find", [] { return !Level().ItemsToFind().empty(); });
  // The count is stored before the tap; read afterwards, it could already include the find.
  const auto counts = [before = Found()] { return Found() > before; };
  TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  WaitUntil("the find to count", counts, 1);
}

void Player::FindAll() {
  while (Found() < Shared<TotalAndFoundSO>().total) FindOne();
}

void Player::GoHome() {
  Press("Left/Home");
  AwaitHome();
}

void Player::AwaitHome() {
  WaitUntil("the level to be left", [] { return !HOGGame::Instance(); });
}

int Player::Found() {
  return Shared<TotalAndFoundSO>().found;
}

}  // namespace App
