#pragma once

#include "services/ads/Surveys.h"
#include "services/local/StandInBox.h"

namespace Services {

// Offers a survey with one question while the device is online.
class LocalSurveys : public Surveys, public Engine::Object {
 public:
  void Initialise(const std::string& apiKey, bool rewardMode) override;
  bool IsSurveyPresent() const override;
  bool IsPanelOpen() const override { return static_cast<bool>(panel_); }
  void ShowPanel() override;
  void HidePanel() override;

 private:
  bool initialised_ = false;
  Engine::Ref<StandInBox> panel_;
};

}  // namespace Services
