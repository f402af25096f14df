#pragma once

#include "engine/scene/Node.h"
#include "game-bridge/Currency.h"

namespace Vantorel::Museum {

// Behind the museum's button for the next level; marks a hard one.
class InvokeNextLevel : public Engine::Component {
 public:
  Engine::Ref<Engine::Node> hardLevelIcon;
  FIELDS(hardLevelIcon)

  static void Invoke();
  void TriggerInvoke() { Invoke(); }
  METHODS(TriggerInvoke)

 private:
  void OnStart() override;
  void OnCurrencyChanged(RenovationGame::Currency& currency);
  void MarkIfHard(int level);
};

}  // namespace Vantorel::Museum
