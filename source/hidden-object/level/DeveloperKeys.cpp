/*
 * Turns key presses into calls on the running HOGGame. OnFrame checks the modifier keys, and the
 * helper functions then check whether the state of the level allows the action.
 */
#include "hidden-object/level/DeveloperKeys.h"

#ifdef QUORVANE_DEVELOPMENT

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/presentation/transition/Loader.h"

namespace HiddenObject {

using namespace Engine;

namespace {

void FindOneItem(HOGGame& level) {
  const bool canFindItems = AssetsManager::Instance().onPC && !Shared<GameSO>().IsLevelPaused();
  if (canFindItems) level.guessSceneItem();
}

void SkipLevel(HOGGame& level) {
  // loadNextLevel ignores a second call by itself, but increaseLevel would already have moved on
  // by one more level, so the check has to come before both.
  const bool isAlreadyLeaving = level.CurrentPhase() == HOGGame::Phase::Leaving;
  if (isAlreadyLeaving || Loader::Instance()->curtainClosed) return;
  ReportInformation("DEBUG | Loading Next level");
  AssetsManager::Instance().increaseLevel();
  level.loadNextLevel();
}

void LetTimeRunOut(HOGGame& level) {
  if (level.isTimeOut()) return;
  ReportInformation("DEBUG | Time out");
  level.onTimeOut();
}

}  // namespace

void DeveloperKeys::OnFrame() {
  const Input& input = World::Current().Get<Input>();
  // The modifiers only have to be held, while the letter must go down in this very frame, so one
  // press acts once.
  if (!input.IsDown(Key::Control)) return;
  HOGGame& level = *HOGGame::Instance();
  if (input.WentDown(Key::G)) FindOneItem(level);
  if (!input.IsDown(Key::Shift)) return;
  if (input.WentDown(Key::W)) SkipLevel(level);
  if (input.WentDown(Key::Q)) LetTimeRunOut(level);
}

}  // namespace HiddenObject

#endif
