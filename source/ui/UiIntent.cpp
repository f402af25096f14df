#include "ui/UiIntent.h"

namespace Zelbrook::Vtui::inline Intents {

using namespace Utils;

std::string UiIntent::Text(const QueryArguments& arguments, std::string_view key, const char* whenAbsent) {
  const auto found = arguments.find(key);
  return found == arguments.end() ? whenAbsent : found->second;
}

void UiStringIntent::Setup(const QueryArguments& arguments) {
  Data = Text(arguments, "data");
}

UiAwaitCloseIntent::UiAwaitCloseIntent(double timeout) : Yield(std::make_shared<WaitForContinue>(timeout)) {}

void UiAwaitCloseIntent::Setup(const QueryArguments& arguments) {
  Yield = std::make_shared<WaitForContinue>(Value<double>(arguments, "timeout"));
}

void UiAwaitCloseIntent::Continue(bool confirmation) {
  if (Yield) Yield->Continue(confirmation);
}

UiAwaitContinueIntent::UiAwaitContinueIntent() : Yield(std::make_shared<WaitForContinue>()) {}

void UiAwaitContinueIntent::Setup(const QueryArguments& arguments) {
  Yield = std::make_shared<WaitForContinue>(Value<double>(arguments, "timeout"));
}

void UiAwaitContinueIntent::Continue(bool confirmation) {
  if (Yield) Yield->Continue(confirmation);
}

void ConfirmDialogIntent::Setup(const QueryArguments& arguments) {
  UiAwaitCloseIntent::Setup(arguments);
  Title = Text(arguments, "title", "Question!");
  YesButtonText = Text(arguments, "yes", "Ok");
  NoButtonText = Text(arguments, "no", "Cancel");
  RedNoButton = Value<bool>(arguments, "redNo");
  RedYesButton = Value<bool>(arguments, "redYes");
  Prompt = Text(arguments, "prompt");
}

}  // namespace Zelbrook::Vtui::inline Intents
