#include "museum/scripting/Screens.h"
#include "museum/scripting/scopes/Scopes.h"
#include "ui/UiIntentFactory.h"

namespace Vantorel::Museum {
namespace {

using Zelbrook::Vtui::UiIntentFactory;

Engine::Routine Open(MethodCall call) {
  const auto element = Screens::Find(call.Get<std::string>("element"));
  if (!element) co_return;
  const auto text = call.Find<std::string>("intent");
  co_await Screens::OpenAndWait(element, text ? UiIntentFactory::Create(*text, element)
                                              : UiIntentFactory::Create(element->DefaultIntent));
}

Engine::Routine Close(MethodCall call) {
  co_return Screens::Close(Screens::Find(call.Get<std::string>("element")));
}

// An intent contains the arguments for the screen that is opened.
ArgumentDescriptor ArgumentsForScreen() {
  return Optional("intent", "UI Intent", "String", "",
                  "The intent to pass to the UI element, use a string or an intent definition");
}

// Describes the script method that opens a screen. Usually, the method also waits until the player has
// finished with the screen. The skip button is hidden during this time, because AllowSkipUI is false.
MethodDescriptor MethodThatOpensScreen() {
  return {.Name = "Open element",
          .MethodId = "Open",
          .Description = "Open a UI element",
          .Function = Open,
          .Arguments = {Required("element", "UI Element", "UiElement", "The UI element to open"),
                        ArgumentsForScreen()},
          .Effect = MethodEffect::Shows,
          .AllowSkipUI = false};
}

}  // namespace

const ScriptableMethodScope& UiScope() {
  static const ScriptableMethodScope scope{
      "Ui",
      "Contains methods that control the game user interface",
      {MethodThatOpensScreen(),
       {.Name = "Close element",
        .MethodId = "Close",
        .Description = "Close a UI element",
        .Function = Close,
        .Arguments = {Required("element", "UI Element", "UiElement", "The UI element to close")}}}};
  return scope;
}

}  // namespace Vantorel::Museum
