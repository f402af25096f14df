#pragma once

#include "utils/Parsing.h"
#include "utils/QueryString.h"
#include "utils/WaitForResult.h"

namespace Zelbrook::Vtui::inline Intents {

// What a screen is opened with: its arguments and, for some kinds, something that the opener waits for. Made
// in code, or from an address such as "intent:/String?data=Saved" by a class that is registered with the
// UiIntentFactory.
class UiIntent {
 public:
  virtual ~UiIntent() = default;

  // Reads the query of an address.
  virtual void Setup(const Utils::QueryArguments& arguments) = 0;

  // Whether the screen was open already when it got this.
  bool IsUiUpdate = false;

  // This intent as one of that class, or none.
  template <class T>
  T* As() {
    return dynamic_cast<T*>(this);
  }

 protected:
  static std::string Text(const Utils::QueryArguments& arguments, std::string_view key,
                          const char* whenAbsent = "");
  // What is there but can't be read counts as 0 or false.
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
  void Setup(const Utils::QueryArguments&) override {}
};

class UiStringIntent : public UiIntent {
 public:
  static constexpr const char* Slug = "String";
  void Setup(const Utils::QueryArguments& arguments) override;

  std::string Data;
};

// The opener waits until the screen that got this has closed: co_await intent->Yield;
class UiAwaitCloseIntent : public UiIntent {
 public:
  static constexpr const char* Slug = "AwaitClose";
  explicit UiAwaitCloseIntent(double timeout = 0);
  void Setup(const Utils::QueryArguments& arguments) override;
  void Continue(bool confirmation = true);

  std::shared_ptr<Utils::WaitForContinue> Yield;
};

// The opener waits until the screen says so.
class UiAwaitContinueIntent : public UiIntent {
 public:
  UiAwaitContinueIntent();
  void Setup(const Utils::QueryArguments& arguments) override;
  void Continue(bool confirmation = true);

  std::shared_ptr<Utils::WaitForContinue> Yield;
};

// A question with two answers; true is yes.
class ConfirmDialogIntent : public UiAwaitCloseIntent {
 public:
  static constexpr const char* Slug = "Confirm";
  void Setup(const Utils::QueryArguments& arguments) override;

  std::string Title, Prompt, YesButtonText, NoButtonText;
  bool RedNoButton = false, RedYesButton = false;
  const std::shared_ptr<Utils::WaitForResult<bool>> ConfirmationResult =
      std::make_shared<Utils::WaitForResult<bool>>();
};

}  // namespace Zelbrook::Vtui::inline Intents
