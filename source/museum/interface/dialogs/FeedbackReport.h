#pragma once

#include "engine/files/Address.h"

namespace Vantorel::Museum {

// The player's message, with how far they have got and what they play on.
Engine::NamedValues FeedbackReport(const std::string& message, const std::string& email);

}  // namespace Vantorel::Museum
