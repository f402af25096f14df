#include "hidden-object/level/boosters/IPowerUp.h"

#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

using namespace Engine;

void IPowerUp::Start(SceneView& scene, std::function<Findables()> itemsToFind, double seconds) {
  itemsToFind_ = std::move(itemsToFind);
  scene_ = scene;
  timer_ = Begin(seconds).OnEnd([this] { stop(); });
}

void IPowerUp::stop() {
  if (!IsAlive()) return;
  guard.Restore();
  End();
  Self().Destroy();
  onPowerUpFinished.Raise();
}

void IPowerUp::OnFrame() {
  const bool held = Shared<GameSO>().IsHeldStill();
  if (std::exchange(held_, held) == held) return;
  held ? timer_.Pause() : timer_.Resume();
  HoldSound(held);
}

}  // namespace HiddenObject
