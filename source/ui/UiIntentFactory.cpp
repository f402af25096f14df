/*
 * Turns a text into an intent. Blank text falls back to the screen's default and then to an empty
 * intent, plain text becomes a UiStringIntent, and a text with the prefix is split into a class
 * name and a query. The name selects a function from one shared map, and the query goes to Setup
 * of the new object.
 */
#include "ui/UiIntentFactory.h"

namespace Zelbrook::Vtui {
namespace {

constexpr std::string_view kPrefix = "intent:/";

bool IsBlank(std::string_view text) {
  return text.find_first_not_of(" \t\r\n\f\v") == std::string_view::npos;
}

// Returns "String" for "intent:/String?data=Saved". An additional slash before or after the class name is
// ignored.
std::string_view ClassNameIn(std::string_view url) {
  // Create has already checked the prefix. "intent:/String?data=Saved" leaves "String?data=Saved",
  // and the next line cuts it to "String".
  auto slug = url.substr(kPrefix.size());
  slug = slug.substr(0, slug.find('?'));
  if (slug.starts_with('/')) slug.remove_prefix(1);
  if (slug.ends_with('/')) slug.remove_suffix(1);
  return slug;
}

// Returns the arguments after the question mark.
Utils::QueryArguments QueryIn(std::string_view url) {
  const auto questionMark = url.find('?');
  if (questionMark == std::string_view::npos) return {};
  return Utils::QueryString::Parse(url.substr(questionMark + 1));
}

}  // namespace

UiIntentFactory::FactoryFunctionsByName& UiIntentFactory::RegisteredFactoryFunctions() {
  // Created on the first call, so it is ready whenever a module registers. These classes are
  // entered first, so try_emplace in Register can't replace them.
  static FactoryFunctionsByName factories{{UiEmptyIntent::Slug, MakeIntent<UiEmptyIntent>},
                                          {UiStringIntent::Slug, MakeIntent<UiStringIntent>},
                                          {UiAwaitCloseIntent::Slug, MakeIntent<UiAwaitCloseIntent>},
                                          {ConfirmDialogIntent::Slug, MakeIntent<ConfirmDialogIntent>}};
  return factories;
}

UiIntentRef UiIntentFactory::Create(std::string_view textOrUrl, const UiElementRef& screen) {
  if (IsBlank(textOrUrl) && screen) textOrUrl = screen->DefaultIntent;
  if (IsBlank(textOrUrl)) return std::make_shared<UiEmptyIntent>();
  if (!textOrUrl.starts_with(kPrefix)) return CreateString(textOrUrl);
  return CreateFromUrl(textOrUrl);
}

UiIntentRef UiIntentFactory::CreateFromUrl(std::string_view url) {
  const auto registered = RegisteredFactoryFunctions().find(ClassNameIn(url));
  if (registered == RegisteredFactoryFunctions().end()) return std::make_shared<UiEmptyIntent>();
  const auto& makeIntent = registered->second;
  UiIntentRef intent = makeIntent();
  intent->Setup(QueryIn(url));
  return intent;
}

std::shared_ptr<UiStringIntent> UiIntentFactory::CreateString(std::string_view data) {
  auto intent = std::make_shared<UiStringIntent>();
  intent->Data = data;
  return intent;
}

}  // namespace Zelbrook::Vtui
