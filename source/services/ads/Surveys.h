#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Fields.h"

namespace Services {

// Surveys that somebody pays for. It has none before it is initialised.
class Surveys {
 public:
  enum class Notice { Completed, NotEligible, Received, NotAvailable, Rejected, Opened, Closed };

  virtual ~Surveys() = default;

  virtual void Initialise(const std::string& apiKey, bool rewardMode) = 0;
  virtual bool IsSurveyPresent() const = 0;
  virtual bool IsPanelOpen() const = 0;
  virtual void ShowPanel() = 0;
  virtual void HidePanel() = 0;

  // With what is known of the survey, if anything.
  Engine::Event<Notice, const std::string&> Noticed;
};

ENUM_NAMES(Surveys::Notice, Completed, NotEligible, Received, NotAvailable, Rejected, Opened, Closed)

}  // namespace Services
