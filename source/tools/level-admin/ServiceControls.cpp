/*
 * Runs one test or maintenance action for each button. The methods pass the work to shared
 * services, managers and the level store, and some write the result into the panel's text fields.
 * They don't depend on each other, except that ShowAd first refreshes the ad status.
 */
#include "tools/level-admin/ServiceControls.h"

#include "engine/files/Files.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/device/NotificationManager.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "tools/level-admin/Facts.h"
#include "tools/level-tuning/LevelDocumentStore.h"

namespace Tools::DebugAdmin {

using namespace Engine;
using namespace HiddenObject;
using Vantorel::RenovationGame::RenovationGameApi;

void ServiceControls::ShowAd() {
  // Shows the readiness as it is before the ad. The result doesn't hold back the call below.
  CheckAdReady();
  RenovationGameApi::Services().ShowInterstitialAd();
}

void ServiceControls::CheckAdReady() {
  auto& services = RenovationGameApi::Services();
  std::string status = JoinFacts({{"IsRewardedAdReady", services.IsRewardedAdReady()},
                                  {"IsInterstitialReady", services.IsInterstitialReady()}});
  // Drops the line break that ends the last fact. The text has two lines here, so it can't be
  // empty.
  status.pop_back();
  adStatus->SetText(status);
}

void ServiceControls::OptIn() {
  RenovationGameApi::Services().ServiceTermsOptIn();
}

void ServiceControls::MarkForDeletion() {
  // The field that held the notes also shows the outcome, for example "Not marked: not in the
  // store" if the database has no such level.
  const auto onMarked = Guarded(*this, [this](const Services::Outcome& outcome) {
    deletionNotes->SetText(outcome.Succeeded() ? "Marked for deletion in the level tool"
                                               : "Not marked: " + outcome.error);
  });
  LevelDocumentStore().MarkForDeletion(AssetsManager::Instance().currentLevelConfigVo, deletionNotes->text,
                                       onMarked);
}

void ServiceControls::DeleteLevelsJson() {
  const auto file = DataFolder() / "levels.json";
  // Only this case changes the label. After a successful deletion, a second press ends here.
  if (!Exists(file)) return deleteLevelsLabel->SetText("Not Found");
  ReportInformation("Deleting json file:{}", file.string());
  Delete(file);
}

void ServiceControls::Crash() {
  throw std::runtime_error("Test exception for the crash-report dashboard");
}

void ServiceControls::Notify() {
  NotificationManager::Instance().DebugNotifications();
}

void ServiceControls::AskForFeedback() {
  PopUpManager::Instance()->ShowFeedbackPanel();
}

}  // namespace Tools::DebugAdmin
