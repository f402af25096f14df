#pragma once

#include "engine/scene/Node.h"
#include "game-bridge/Currency.h"

namespace Vantorel::Museum {

// Starts the next level when its button in the museum is pressed. If the setting EnablePreLevelUiDialog is
// on, the screen LevelStartPopup opens first. If the level is a hard one, the button gets an icon.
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
  void ShowSignIfLevelIsHard(int level);
};

}  // namespace Vantorel::Museum
