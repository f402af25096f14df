#pragma once

#include "ui/UiElement.h"
#include "ui/UiIntent.h"

namespace Zelbrook::Vtui {

// Makes intents from texts in content, settings and scripts.
class UiIntentFactory {
 public:
  // "intent:/String?data=Saved" gives the class registered as "String", set up with the query; an unknown
  // name gives an empty intent. Any other text is itself the argument, in a UiStringIntent. A blank one
  // stands for the element's default intent, if there is an element.
  static UiIntentRef Create(std::string_view definition, const UiElementRef& element = nullptr);
  static std::shared_ptr<UiStringIntent> CreateString(std::string_view data);

  // Each module registers all of its intent classes at start-up, so that an address works before its screen
  // has ever been open: UiIntentFactory::Register<DayEndIntent, NameEntryIntent>(). The first to take a name
  // keeps it.
  template <class... IntentClasses>
  static void Register() {
    (Types().try_emplace(IntentClasses::Slug, Make<IntentClasses>), ...);
  }

 private:
  using TypesBySlug = std::map<std::string, UiIntentRef (*)(), std::less<>>;

  static TypesBySlug& Types();
  template <class IntentClass>
  static UiIntentRef Make() {
    return std::make_shared<IntentClass>();
  }
};

}  // namespace Zelbrook::Vtui
