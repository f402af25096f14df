/*
 * Checks a message and an email address, then delivers them in a coroutine, either by an HTTP post
 * or into a local file. Success closes the form, while failure leaves it open for another try.
 * `caller_` is the code that waits for the result. It is answered through ReportToCaller, which
 * also clears it, so one wait gets one answer.
 */
#include "museum/interface/dialogs/UiFeedbackForm.h"

#include "engine/base/Utf8.h"
#include "engine/files/Files.h"
#include "engine/files/Http.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/account/PlayerService.h"
#include "museum/interface/dialogs/FeedbackReport.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

namespace {

constexpr int kMinMessageLength = 5;
constexpr double kTimeoutSeconds = 30;

// Returns whether the text looks like an email address: it must have the form "a@b.c".
bool IsEmail(std::string_view text) {
  const size_t at = text.find('@', 1);
  return at != text.npos && text.find('.', at + 2) < text.size() - 1;
}

bool SaveOnDevice(const NamedValues& form) {
  const auto file = DataFolder() / "feedback.txt";
  std::string saved = ReadText(file).value_or("");
  for (const auto& [name, value] : form) saved += fmt::format("{}: {}\n", name, value);
  return WriteFile(file, saved + "\n");
}

}  // namespace

void UiFeedbackForm::HandleIntent(const UiIntentRef& openingArguments) {
  if (const auto* awaited = openingArguments->As<UiAwaitContinueIntent>()) {
    // A caller left from an earlier opening is answered before it is replaced, since the form
    // loses its pointer to it here.
    ReportToCaller(/*wasFeedbackSent=*/false);
    caller_ = awaited->Yield;
  }
}

void UiFeedbackForm::SendFeedbackMessage() {
  // Counts code points, not bytes: "Zoé!" has 4 and is too short, although it takes 5 bytes in
  // UTF-8.
  const int length = static_cast<int>(CodePoints(MessageText->text).size());
  if (length < kMinMessageLength) return ShowMessage("Please enter a feedback message!");
  if (!IsEmail(EmailField->text)) return ShowMessage("Please enter a valid email address!");
  // `Sending` is active while a post is under way, so a second press doesn't send the message
  // twice.
  if (Sending->IsActiveSelf()) return;
  StartRoutine(Send(FeedbackReport(MessageText->text, EmailField->text)));
  PlayerService::LogEvent("feedback_form_submit",
                          {.f1 = {"message_length", length}, .f2 = {"email_given", 1}});
}

Routine UiFeedbackForm::Send(NamedValues form) {
  const std::string address = MetagameSettings::Current().FeedbackAddress;
  bool hasSucceeded = false;
  if (address.empty()) {
    hasSucceeded = SaveOnDevice(form);
  } else {
    Sending->SetActive(true);
    const auto post = Http::PostForm(address + "/addMessage", form, {.timeout = kTimeoutSeconds});
    hasSucceeded = (co_await post).Succeeded();
    Sending->SetActive(false);
  }
  if (hasSucceeded) {
    CloseAndThankPlayer();
  } else {
    ShowMessage("Oops! Your feedback message failed to send, please try again");
  }
}

// If other code has opened the form and waits for the result, that code thanks the player.
void UiFeedbackForm::CloseAndThankPlayer() {
  // Must be read before ReportToCaller, which sets `caller_` to null. The report in turn precedes
  // Close, because the end of the close animation reports false; by then no caller is left, and
  // true stands.
  const bool callerThanksPlayer = caller_ != nullptr;
  ReportToCaller(/*wasFeedbackSent=*/true);
  Close();
  if (!callerThanksPlayer) ShowMessage("Thanks for your feedback!");
}

void UiFeedbackForm::CloseWithoutFeedback() {
  ReportToCaller(/*wasFeedbackSent=*/false);
  Close();
}

void UiFeedbackForm::ReportToCaller(bool wasFeedbackSent) {
  if (const auto caller = std::exchange(caller_, nullptr)) caller->Continue(wasFeedbackSent);
}

void UiFeedbackForm::ShowMessage(std::string_view message) {
  UserInterface()->TriggerOpen("MessageBox", message);
}

}  // namespace Vantorel::Museum
