#pragma once

#include <deque>

#include "engine/audio/AudioSource.h"
#include "engine/base/Geometry.h"
#include "museum/scripting/SequenceExecutor.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

// Lets the player change furniture by a long press on it while the story rests, and shows her furniture that
// she has just won.
class FurnitureChangeManager : public Engine::Component {
 public:
  Engine::Ref<Museum::SequenceExecutor> SequenceExecutor;
  Zelbrook::Vtui::UiElementRef CountdownElement, ObjectChoiceElement;
  Engine::Ref<Engine::AudioSource> UpgradeSound;  // plays while a press is counted down
  FIELDS(SequenceExecutor, CountdownElement, ObjectChoiceElement, UpgradeSound)

  // Offers the looks of the objects that have this one, once the museum is shown. False when it is not won.
  bool GotoUnlockedReward(ModelId modelId);

 private:
  struct Press {
    Engine::Vec2 place;  // in the viewport
    double since;
    bool isCounting = false;
  };

  void OnStart() override;
  void OnFrame() override;
  void OnDisable() override { GiveUpPress(); }

  void HandleTapInput();
  void BeginPress(Engine::Vec2 place);
  void HoldPress(Engine::Vec2 place);
  void EndPress();
  void GiveUpPress();
  Engine::Ray RayThrough(Engine::Vec2 place) const;
  static Engine::Routine CheckTappedPlacements(Engine::Ref<FurnitureChangeManager> self, Engine::Ray ray);

  void CheckRewardGotoQueue();
  static Engine::Routine GotoRewardPlacement(Engine::Ref<FurnitureChangeManager> self);

  std::optional<Press> press_;
  Zelbrook::Utils::CoroutinePlus choosing_;
  std::deque<ModelId> gotoRewardQueue_;
};

}  // namespace Vantorel::Museum
