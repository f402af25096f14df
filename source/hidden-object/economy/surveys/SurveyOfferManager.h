#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"
#include "game-bridge/ServicesApi.h"
#include "hidden-object/presentation/kit/Action.h"
#include "services/ads/Surveys.h"

namespace HiddenObject {

using SurveyOfferFail = Vantorel::RenovationGame::SurveyFailure;

// Shows paid surveys, one at a time. The museum and the hidden-object levels can both request one. The survey
// service starts when the game has loaded.
class SurveyOfferManager : public Engine::Component, public Engine::Single<SurveyOfferManager> {
 public:
  using Failed = std::function<void(SurveyOfferFail)>;

  std::string apiKey;
  FIELDS(apiKey)

  // Shows a survey and calls one of the callbacks when there is a result. Both can be empty. If the player
  // only closes the survey's panel, neither is called, and new requests fail until ClearCallbacks is called.
  void ShowSurvey(Action onSuccess, Failed onFail);

  bool IsSurveyPresent() const { return Service().IsSurveyPresent(); }
  bool IsSurveyPanelOpen() const { return Service().IsPanelOpen(); }
  void ShowPanel();
  void HidePanel() { Service().HidePanel(); }

  // Spare: nothing calls this function at present.
  void ClearCallbacks() { pending_ = {}; }

 private:
  static Services::Surveys& Service() { return Engine::Shared<Services::Surveys>(); }

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override { listening_.End(); }
  void OnNotice(Services::Surveys::Notice notice, const std::string& surveyName);
  void FailSurveyRequest(SurveyOfferFail reason);

  struct Request {
    Action onSuccess;
    Failed onFail;
  };

  Request pending_;
  Engine::Subscription listening_;
};

}  // namespace HiddenObject
