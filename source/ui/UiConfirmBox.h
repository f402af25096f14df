/*
 * Declares a yes/no dialog in which the buttons and the closing of the panel all end in the
 * private Answer, so that a waiting caller gets its result whichever way the box goes away.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/UiElementInstance.h"

namespace Zelbrook::Vtui::inline CoreElements {

// Shows the question of a ConfirmDialogIntent. Closing the box without an answer counts as "no".
class UiConfirmBox : public UiElementInstance {
 public:
  Engine::Ref<Engine::Text> TitleText, MessageText, YesButtonText, NoButtonText;
  Engine::Ref<Engine::Image> YesButtonImage, NoButtonImage;
  Engine::SpriteRef YesButton, NoButton, RedButton;
  FIELDS_OF(UiElementInstance, TitleText, MessageText, YesButtonText, NoButtonText, YesButtonImage,
            NoButtonImage, YesButton, NoButton, RedButton)

  void SelectYes() { Answer(true); }
  void SelectNo() { Answer(false); }
  METHODS_OF(UiElementInstance, SelectYes, SelectNo)

 private:
  void HandleIntent(const UiIntentRef& questionArguments) override;
  void ShowQuestion(const ConfirmDialogIntent& question);
  // After a click this finds the result already taken and changes nothing.
  void OnCloseAnimationBegin() override { Answer(false); }
  void Answer(bool yes);

  // Shared with the intent that asked the question. It is null when no answer is owed.
  std::shared_ptr<Utils::WaitForResult<bool>> result_;
};

}  // namespace Zelbrook::Vtui::inline CoreElements
