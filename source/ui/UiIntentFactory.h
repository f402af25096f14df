#pragma once

#include "ui/UiElement.h"
#include "ui/UiIntent.h"

namespace Zelbrook::Vtui {

// An intent contains the arguments with which a screen is opened. This class creates intents from texts,
// which come from content, settings and scripts.
class UiIntentFactory {
 public:
  // The text "intent:/String?data=Saved" creates an object of the class that is registered as "String" and
  // passes it the query. An unknown class name creates a UiEmptyIntent. Text without the prefix "intent:/"
  // becomes the data of a UiStringIntent. If the text is blank, the default intent of `screen` is used, if
  // there is one.
  static UiIntentRef Create(std::string_view textOrUrl, const UiElementRef& screen = nullptr);
  static std::shared_ptr<UiStringIntent> CreateString(std::string_view data);

  // Each module registers its intent classes at start-up, before the first call of Create:
  // UiIntentFactory::Register<DayEndIntent, NameEntryIntent>(). If two classes have the same Slug, the first
  // one is used.
  template <class... IntentClasses>
  static void Register() {
    (RegisteredFactoryFunctions().try_emplace(IntentClasses::Slug, MakeIntent<IntentClasses>), ...);
  }

 private:
  using FactoryFunctionsByName = std::map<std::string, UiIntentRef (*)(), std::less<>>;

  static FactoryFunctionsByName& RegisteredFactoryFunctions();
  static UiIntentRef CreateFromUrl(std::string_view url);
  template <class IntentClass>
  static UiIntentRef MakeIntent() {
    return std::make_shared<IntentClass>();
  }
};

}  // namespace Zelbrook::Vtui
