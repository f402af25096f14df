#include "ui/UiIntentFactory.h"

namespace Zelbrook::Vtui {
namespace {

constexpr std::string_view kPrefix = "intent:/";

bool IsBlank(std::string_view text) {
  return text.find_first_not_of(" \t\r\n\f\v") == std::string_view::npos;
}

// Returns "String" for "intent:/String?data=Saved". One additional slash before and after it is allowed.
std::string_view ClassNameIn(std::string_view definition) {
  auto slug = definition.substr(kPrefix.size());
  slug = slug.substr(0, slug.find('?'));
  if (slug.starts_with('/')) slug.remove_prefix(1);
  if (slug.ends_with('/')) slug.remove_suffix(1);
  return slug;
}

}  // namespace

UiIntentFactory::TypesBySlug& UiIntentFactory::RegisteredTypes() {
  static TypesBySlug types{{UiEmptyIntent::Slug, Make<UiEmptyIntent>},
                           {UiStringIntent::Slug, Make<UiStringIntent>},
                           {UiAwaitCloseIntent::Slug, Make<UiAwaitCloseIntent>},
                           {ConfirmDialogIntent::Slug, Make<ConfirmDialogIntent>}};
  return types;
}

UiIntentRef UiIntentFactory::Create(std::string_view definition, const UiElementRef& screen) {
  if (IsBlank(definition) && screen) definition = screen->DefaultIntent;
  if (IsBlank(definition)) return std::make_shared<UiEmptyIntent>();
  if (!definition.starts_with(kPrefix)) return CreateString(definition);

  const auto registered = RegisteredTypes().find(ClassNameIn(definition));
  if (registered == RegisteredTypes().end()) return std::make_shared<UiEmptyIntent>();
  const auto& makeArguments = registered->second;
  const UiIntentRef screenArguments = makeArguments();
  const auto questionMark = definition.find('?');
  const bool hasValues = questionMark != std::string_view::npos;
  screenArguments->Setup(hasValues ? Utils::QueryString::Parse(definition.substr(questionMark + 1))
                                   : Utils::QueryArguments());
  return screenArguments;
}

std::shared_ptr<UiStringIntent> UiIntentFactory::CreateString(std::string_view data) {
  auto intent = std::make_shared<UiStringIntent>();
  intent->Data = data;
  return intent;
}

}  // namespace Zelbrook::Vtui
