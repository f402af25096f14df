#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Fields.h"

namespace Services {

// Paid surveys that the player can answer for a reward. IsSurveyPresent returns false before Initialise is
// called.
class Surveys {
 public:
  enum class Notice { Completed, NotEligible, Received, NotAvailable, Rejected, Opened, Closed };

  virtual ~Surveys() = default;

  virtual void Initialise(const std::string& apiKey, bool rewardMode) = 0;
  virtual bool IsSurveyPresent() const = 0;
  virtual bool IsPanelOpen() const = 0;
  virtual void ShowPanel() = 0;
  virtual void HidePanel() = 0;

  // Raised when the state of a survey changes. The text describes the survey and can be empty.
  Engine::Event<Notice, const std::string&> Noticed;
};

ENUM_NAMES(Surveys::Notice, Completed, NotEligible, Received, NotAvailable, Rejected, Opened, Closed)

}  // namespace Services
