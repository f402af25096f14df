#pragma once

#include "ui/UiIntent.h"

namespace Vantorel::Museum {

// An intent contains the arguments with which a screen is opened. This is the base class of intents that can
// be created only in code, and not from a text such as "intent:/String".
class IntentCreatedInCode : public Zelbrook::Vtui::UiIntent {
 public:
  void Setup(const Zelbrook::Utils::QueryArguments& /*unusedTextArguments*/) final {}
};

}  // namespace Vantorel::Museum
