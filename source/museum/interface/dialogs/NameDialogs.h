#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"
#include "game-bridge/GameCharacterInfo.h"
#include "museum/interface/dialogs/Dialog.h"

// Screens on which the player enters a name. Blank names are rejected.
namespace Vantorel::Museum {

// Asks the player to name a character. The screen is opened with a NameEntryIntent that tells which
// character. Without this intent, it asks for the player's own name. The text field shows the present name as
// a placeholder. If the player types nothing, this name is used.
class UiNameEntry : public Dialog {
 public:
  Engine::Ref<Engine::TextInput> NameInput;
  Engine::Ref<Engine::Text> Prompt;
  FIELDS_OF(UiElementInstance, NameInput, Prompt)

  void ApplyName();
  METHODS_OF(UiElementInstance, ApplyName)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnCreate() override;
  Engine::Routine EnterNameAutomatically();

  std::optional<RenovationGame::GameCharacterInfo> characterInfo_;
};

// Asks for the name of the museum's cat.
class UiCatName : public Dialog {
 public:
  Engine::Ref<Engine::TextInput> CatNameInput;
  FIELDS_OF(UiElementInstance, CatNameInput)

  void ApplyName();
  METHODS_OF(UiElementInstance, ApplyName)
};

}  // namespace Vantorel::Museum
