/*
 * Fills the box from a ConfirmDialogIntent and passes the answer to whoever waits for it. An
 * intent of another type closes the box.
 */
#include "ui/UiConfirmBox.h"

namespace Zelbrook::Vtui::inline CoreElements {

void UiConfirmBox::HandleIntent(const UiIntentRef& questionArguments) {
  const auto* question = questionArguments->As<ConfirmDialogIntent>();
  if (!question) return Close();
  if (result_) result_->Continue(false);  // a new question replaces the old one, which is answered with "no"
  result_ = question->ConfirmationResult;
  ShowQuestion(*question);
}

void UiConfirmBox::ShowQuestion(const ConfirmDialogIntent& question) {
  TitleText->SetText(question.Title);
  MessageText->SetText(question.Prompt);
  YesButtonText->SetText(question.YesButtonText);
  NoButtonText->SetText(question.NoButtonText);
  YesButtonImage->SetSprite(question.RedYesButton ? RedButton : YesButton);
  NoButtonImage->SetSprite(question.RedNoButton ? RedButton : NoButton);
}

void UiConfirmBox::Answer(bool yes) {
  // The result is taken out first because Close leads to OnCloseAnimationBegin, which calls
  // Answer(false). That call then finds null and cannot answer a second time.
  const auto result = std::exchange(result_, nullptr);
  if (result) result->Continue(yes);
  Close();
}

}  // namespace Zelbrook::Vtui::inline CoreElements
