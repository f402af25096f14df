#pragma once

#include "engine/files/Address.h"

namespace Vantorel::Museum {

// Returns the fields of a feedback message: the player's text, the progress in the game, and data about the
// device.
Engine::NamedValues FeedbackReport(const std::string& message, const std::string& email);

}  // namespace Vantorel::Museum
