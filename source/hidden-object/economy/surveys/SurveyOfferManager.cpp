/*
 * Connects the survey service with the game. A request stores its callbacks in pending_ and opens
 * the panel, and a later notice from the service takes them out again and calls the matching one.
 * Requests that can't be served fail at once with a reason.
 */
#include "hidden-object/economy/surveys/SurveyOfferManager.h"

#include "game-bridge/RenovationGameApi.h"

namespace HiddenObject {

using namespace Engine;
using Notice = Services::Surveys::Notice;
using Vantorel::RenovationGame::RenovationGameApi;

void SurveyOfferManager::OnCreate() {
  // Stays disabled until the game is loaded and idle. Enabling it then runs OnEnable, which starts
  // the service.
  SetEnabled(false);
  RenovationGameApi::Metagame().GameLoadedAndIdle.Subscribe(*this, [this] { SetEnabled(true); });
  RenovationGameApi::Services().ShowSurveyOffer =
      Guarded(*this, [this](Action onSuccess, Failed onFail) { ShowSurvey(onSuccess, onFail); });
}

void SurveyOfferManager::OnEnable() {
  // Subscribes before initialising, so that notices sent during the initialisation are received as
  // well.
  listening_ = Service().Noticed.Subscribe(
      [this](Notice notice, const std::string& survey) { OnNotice(notice, survey); });
  Service().Initialise(apiKey, /*rewardMode=*/false);
  ReportInformation("SurveyOfferManager | The service is initialised");
}

void SurveyOfferManager::ShowSurvey(Action onSuccess, Failed onFail) {
  // A request with two empty callbacks leaves no trace in pending_, so it doesn't block the next
  // one here.
  if (pending_.onSuccess || pending_.onFail) {
    CallIfSet(onFail, SurveyOfferFail::UnclearedCallbacks);
    return ReportWarning(
        "SurveyOfferManager | A survey was requested before the earlier callbacks were cleared");
  }
  if (!IsSurveyPresent()) return CallIfSet(onFail, SurveyOfferFail::NotAvailable);
  if (IsSurveyPanelOpen()) return CallIfSet(onFail, SurveyOfferFail::AlreadyOpen);
  pending_ = {std::move(onSuccess), std::move(onFail)};
  ShowPanel();
}

void SurveyOfferManager::ShowPanel() {
  ReportInformation("SurveyOfferManager | Showing the panel");
  Service().ShowPanel();
}

void SurveyOfferManager::OnNotice(Notice notice, const std::string& surveyName) {
  ReportInformation("SurveyOfferManager | {} {}", EnumText(notice), surveyName);
  // pending_ is emptied before the callback runs, so the callback can request another survey
  // without failing with UnclearedCallbacks.
  if (notice == Notice::Completed) CallIfSet(std::exchange(pending_, {}).onSuccess);
  if (notice == Notice::NotEligible) FailSurveyRequest(SurveyOfferFail::NotEligible);
  if (notice == Notice::NotAvailable) FailSurveyRequest(SurveyOfferFail::NotAvailable);
  if (notice == Notice::Rejected) FailSurveyRequest(SurveyOfferFail::Rejected);
}

void SurveyOfferManager::FailSurveyRequest(SurveyOfferFail reason) {
  // Only onFail is called, but onSuccess is dropped with it, which ends the request.
  CallIfSet(std::exchange(pending_, {}).onFail, reason);
}

}  // namespace HiddenObject
