/*
 * Writes alerts to the log, and answers the question about the connection with RETRY by itself.
 */
#include "hidden-object/core/later/Alerts.h"

#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

namespace {

Routine RetryLater(Alerts::Answer onClose) {
  // The pause keeps a caller that fails again immediately from retrying without a break.
  co_await RealSeconds{2};
  onClose(Alerts::Response::RETRY);
}

}  // namespace

void Alerts::ShowAlert(const std::string& title, const std::string& message) {
  ReportWarning("{}: {}", title, message);
}

void Alerts::ShowNoInternet(Answer onClose, const std::string&) {
  World::Current().routines.Start(RetryLater(std::move(onClose)));
}

}  // namespace HiddenObject
