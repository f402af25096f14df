#pragma once

#include "utils/Parsing.h"
#include "utils/QueryString.h"
#include "utils/WaitForResult.h"

namespace Zelbrook::Vtui::inline Intents {

// The arguments with which a screen is opened. Some kinds also contain a result that the caller can wait for.
// An intent is created in code, or from a text such as "intent:/String?data=Saved" if its class is registered
// with the UiIntentFactory.
class UiIntent {
 public:
  virtual ~UiIntent() = default;

  // Called when the intent is created from a text such as "intent:/String?data=Saved". Reads the arguments,
  // which are the part after the question mark.
  virtual void Setup(const Utils::QueryArguments& screenArguments) = 0;

  // True if the screen was already open when it received this intent.
  bool IsUiUpdate = false;

  // Returns this intent as a T, or null if it has another type.
  template <class T>
  T* As() {
    return dynamic_cast<T*>(this);
  }

 protected:
  static std::string Text(const Utils::QueryArguments& arguments, std::string_view key,
                          const char* whenAbsent = "");
  // Returns `whenAbsent` if the argument is missing, and 0 or false if its value can't be parsed.
  template <class T>
  static T Value(const Utils::QueryArguments& arguments, std::string_view key, T whenAbsent = {}) {
    const auto found = arguments.find(key);
    return found == arguments.end() ? whenAbsent : Utils::Parsing::TryParse<T>(found->second).value_or(T{});
  }
};

using UiIntentRef = std::shared_ptr<UiIntent>;

class UiEmptyIntent : public UiIntent {
 public:
  static constexpr const char* Slug = "Empty";
  void Setup(const Utils::QueryArguments& /*screenArguments*/) override {}
};

class UiStringIntent : public UiIntent {
 public:
  static constexpr const char* Slug = "String";
  void Setup(const Utils::QueryArguments& screenArguments) override;

  std::string Data;
};

// If a screen is opened with this intent, `co_await intent->Yield` waits until the screen is closed, or until
// the timeout has passed.
class UiAwaitCloseIntent : public UiIntent {
 public:
  static constexpr const char* Slug = "AwaitClose";
  explicit UiAwaitCloseIntent(double timeoutSeconds = 0);
  void Setup(const Utils::QueryArguments& screenArguments) override;
  void Continue(bool isConfirmed = true);

  std::shared_ptr<Utils::WaitForContinue> Yield;
};

// If a screen is opened with this intent, `co_await intent->Yield` waits until the screen calls Continue.
// Setup can add a timeout.
class UiAwaitContinueIntent : public UiIntent {
 public:
  UiAwaitContinueIntent();
  void Setup(const Utils::QueryArguments& screenArguments) override;
  void Continue(bool isConfirmed = true);

  std::shared_ptr<Utils::WaitForContinue> Yield;
};

// A yes/no question. ConfirmationResult is true for "yes".
class ConfirmDialogIntent : public UiAwaitCloseIntent {
 public:
  static constexpr const char* Slug = "Confirm";
  void Setup(const Utils::QueryArguments& screenArguments) override;

  std::string Title, Prompt, YesButtonText, NoButtonText;
  bool RedNoButton = false, RedYesButton = false;
  const std::shared_ptr<Utils::WaitForResult<bool>> ConfirmationResult =
      std::make_shared<Utils::WaitForResult<bool>>();
};

}  // namespace Zelbrook::Vtui::inline Intents
