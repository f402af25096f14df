#pragma once

#include "ui/UiIntent.h"

namespace Vantorel::Museum {

// An intent that can't be written as text: only code builds it.
class CodeIntent : public Zelbrook::Vtui::UiIntent {
 public:
  void Setup(const Zelbrook::Utils::QueryArguments&) final {}
};

}  // namespace Vantorel::Museum
