#include "museum/interface/story/UiTextTransition.h"

#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/intents/StoryIntents.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

UiIntentRef UiTextTransition::CreateTransitionIntent() {
  constexpr float kIntroSeconds = 10;
  const auto caption = std::make_shared<TextTransitionIntent>();
  caption->TransitionText = MetagameSettings::Current().IntroText;
  caption->DisplayDuration = kIntroSeconds;
  return caption;
}

void UiTextTransition::HandleIntent(const UiIntentRef& openingArguments) {
  const auto* given = openingArguments->As<TextTransitionIntent>();
  const TextTransitionIntent caption = given ? *given : TextTransitionIntent();
  TransitionTextLabel->SetText(Localized(caption.TransitionText));
  closing_.Kill();
  closing_ = After(caption.DisplayDuration, [this] { Close(); });
}

// If a level is starting, the text disappears immediately: it would cover the doors that close at the start
// of a level.
void UiTextTransition::OnCloseAnimationBegin() {
  closing_.Kill();
  if (IsAlive() && !MetagameState::Current().IsMuseumShown()) Canvas()->SetShown(false);
}

}  // namespace Vantorel::Museum
