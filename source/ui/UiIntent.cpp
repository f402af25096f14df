/*
 * Fills intents from the parsed arguments of a text. Setup of a waiting intent replaces the Yield
 * that its constructor made, so it has to run before anyone starts to wait on it.
 * ConfirmDialogIntent builds on the Setup of UiAwaitCloseIntent and then reads its own texts and
 * flags.
 */
#include "ui/UiIntent.h"

namespace Zelbrook::Vtui::inline Intents {

using namespace Utils;

std::string UiIntent::Text(const QueryArguments& arguments, std::string_view key, const char* whenAbsent) {
  const auto found = arguments.find(key);
  return found == arguments.end() ? whenAbsent : found->second;
}

void UiStringIntent::Setup(const QueryArguments& screenArguments) {
  Data = Text(screenArguments, "data");
}

UiAwaitCloseIntent::UiAwaitCloseIntent(double timeoutSeconds)
    : Yield(std::make_shared<WaitForContinue>(timeoutSeconds)) {}

void UiAwaitCloseIntent::Setup(const QueryArguments& screenArguments) {
  // Without a "timeout" argument, Value returns 0, the same as the constructor's default.
  Yield = std::make_shared<WaitForContinue>(Value<double>(screenArguments, "timeout"));
}

void UiAwaitCloseIntent::Continue(bool isConfirmed) {
  if (Yield) Yield->Continue(isConfirmed);
}

UiAwaitContinueIntent::UiAwaitContinueIntent() : Yield(std::make_shared<WaitForContinue>()) {}

void UiAwaitContinueIntent::Setup(const QueryArguments& screenArguments) {
  Yield = std::make_shared<WaitForContinue>(Value<double>(screenArguments, "timeout"));
}

void UiAwaitContinueIntent::Continue(bool isConfirmed) {
  if (Yield) Yield->Continue(isConfirmed);
}

void ConfirmDialogIntent::Setup(const QueryArguments& screenArguments) {
  // Reads the timeout. Without this call, Yield would keep the object from the constructor and
  // ignore the argument.
  UiAwaitCloseIntent::Setup(screenArguments);
  Title = Text(screenArguments, "title", "Question!");
  YesButtonText = Text(screenArguments, "yes", "Ok");
  NoButtonText = Text(screenArguments, "no", "Cancel");
  RedNoButton = Value<bool>(screenArguments, "redNo");
  RedYesButton = Value<bool>(screenArguments, "redYes");
  Prompt = Text(screenArguments, "prompt");
}

}  // namespace Zelbrook::Vtui::inline Intents
