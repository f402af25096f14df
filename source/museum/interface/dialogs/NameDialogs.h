#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"
#include "game-bridge/GameCharacterInfo.h"
#include "museum/interface/dialogs/Dialog.h"

// The screens on which the player types a name. A blank one is refused.
namespace Vantorel::Museum {

// For the character of a NameEntryIntent; without one, for the player. Who types nothing keeps the name that
// is shown.
class UiNameEntry : public Dialog {
 public:
  Engine::Ref<Engine::TextInput> NameInput;
  Engine::Ref<Engine::Text> Prompt;
  FIELDS_OF(UiElementInstance, NameInput, Prompt)

  void ApplyName();
  METHODS_OF(UiElementInstance, ApplyName)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  void OnCreate() override;
  Engine::Routine TypeByItself();

  std::optional<RenovationGame::GameCharacterInfo> characterInfo_;
};

// For the museum's cat.
class UiCatName : public Dialog {
 public:
  Engine::Ref<Engine::TextInput> CatNameInput;
  FIELDS_OF(UiElementInstance, CatNameInput)

  void ApplyName();
  METHODS_OF(UiElementInstance, ApplyName)
};

}  // namespace Vantorel::Museum
