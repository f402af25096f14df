#pragma once

#include <deque>

#include "engine/audio/AudioSource.h"
#include "engine/base/Geometry.h"
#include "museum/scripting/SequenceExecutor.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// Lets the player change furniture with a long press while nothing else is going on in the museum. Also
// offers furniture that the player has just won.
class FurnitureChangeManager : public Engine::Component {
 public:
  Engine::Ref<Museum::SequenceExecutor> SequenceExecutor;
  Zelbrook::Vtui::UiElementRef CountdownElement, ObjectChoiceElement;
  Engine::Ref<Engine::AudioSource> UpgradeSound;  // plays during the countdown of a long press
  FIELDS(SequenceExecutor, CountdownElement, ObjectChoiceElement, UpgradeSound)

  // Lets the player replace furniture in the museum with this model, which the player has won. The menu for
  // this opens as soon as nothing else is going on in the museum. Returns false if the model is not unlocked.
  bool GotoUnlockedReward(ModelId modelId);

 private:
  void OnStart() override;
  void OnFrame() override;
  void OnDisable() override { CancelLongPress(); }

  void HandleTapInput();
  void BeginLongPress(Engine::Vec2 viewportPosition);
  void UpdateLongPress(Engine::Vec2 viewportPosition);
  void LetPlayerChangePressedFurniture();
  void ShowLongPressCountdown(float progress);
  void EndLongPress();
  void CancelLongPress();
  Engine::Ray RayThrough(Engine::Vec2 viewportPosition) const;
  static Engine::Routine CheckTappedPlacements(Engine::Ref<FurnitureChangeManager> self,
                                               Engine::Ray rayToFindTappedFurniture);

  // Offers the next furniture reward in the queue, unless the player is still choosing furniture.
  void CheckRewardGotoQueue();
  // Offers the first reward in the queue to the player, then removes it from the queue.
  static Engine::Routine GotoRewardPlacement(Engine::Ref<FurnitureChangeManager> self);

  struct Press {
    Engine::Vec2 position;  // in the viewport, from 0 to 1
    double since;
    bool isCounting = false;
  };
  std::optional<Press> press_;
  Zelbrook::Utils::CoroutinePlus choosing_;
  std::deque<ModelId> gotoRewardQueue_;
};

}  // namespace Vantorel::Museum
