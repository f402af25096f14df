/*
 * Sends messages to whichever screen exists at that moment: connection problems go to the sliding
 * doors or else to PopUpManager, and download progress goes to the doors alone.
 */
#include "hidden-object/presentation/popups/PopUpAlerts.h"

#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/transition/LoaderSlidingDoors.h"

namespace HiddenObject {

using namespace Engine;

void PopUpAlerts::ShowAlert(const std::string& title, const std::string& message) {
  // Logged first, so the message leaves a trace even if there is no PopUpManager to show it.
  ReportWarning("{}: {}", title, message);
  if (auto* popUps = PopUpManager::Instance()) popUps->ShowAlert(title, message);
}

void PopUpAlerts::ShowNoInternet(ResponseCallback onClose, const std::string& messageToShow) {
  if (auto* doors = LoaderSlidingDoors::Instance()) return doors->ShowNoInternet(onClose, messageToShow);
  if (auto* popUps = PopUpManager::Instance()) popUps->showNoInternetAlert(onClose, messageToShow);
}

void PopUpAlerts::ShowDownloadProgress(float progress) {
  // Without the doors, the progress is ignored.
  if (auto* doors = LoaderSlidingDoors::Instance()) doors->ShowDownloadProgress(progress);
}

void PopUpAlerts::HideDownloadProgress() {
  if (auto* doors = LoaderSlidingDoors::Instance()) doors->HideDownloadProgress();
}

}  // namespace HiddenObject
