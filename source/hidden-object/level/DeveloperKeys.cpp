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

void DeveloperKeys::OnFrame() {
  const Input& input = World::Current().Get<Input>();
  if (!input.IsDown(Key::Control)) return;
  HOGGame& game = *HOGGame::Instance();
  const bool canFindItems = AssetsManager::Instance().onPC && !Shared<GameSO>().IsLevelPaused();
  if (canFindItems && input.WentDown(Key::G)) game.guessSceneItem();
  if (!input.IsDown(Key::Shift)) return;
  const bool isAlreadyLeaving = game.CurrentPhase() == HOGGame::Phase::Leaving;
  if (input.WentDown(Key::W) && !isAlreadyLeaving && !Loader::Instance()->curtainClosed) {
    ReportInformation("DEBUG | Loading Next level");
    AssetsManager::Instance().increaseLevel();
    game.loadNextLevel();
  }
  if (input.WentDown(Key::Q) && !game.isTimeOut()) {
    ReportInformation("DEBUG | Time out");
    game.onTimeOut();
  }
}

}  // namespace HiddenObject

#endif
