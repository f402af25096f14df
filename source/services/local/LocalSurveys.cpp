/*
 * Offers one survey in a StandInBox and tells its listeners about each stage through Noticed.
 * Nothing is offered before Initialise, and the connection is checked again whenever the survey is
 * asked for.
 */
#include "services/local/LocalSurveys.h"

#include "services/local/LocalSettings.h"

namespace Services {

namespace {

constexpr char kSurvey[] = "Stand-in survey";

}  // namespace

void LocalSurveys::Initialise(const std::string&, bool) {
  // Must be set first, because IsSurveyPresent tests it. The notice is raised within this call, so
  // listeners have to be attached before.
  initialised_ = true;
  IsSurveyPresent() ? Noticed.Raise(Notice::Received, kSurvey) : Noticed.Raise(Notice::NotAvailable, "");
}

bool LocalSurveys::IsSurveyPresent() const {
  return initialised_ && LocalSettings::Current().online;
}

void LocalSurveys::ShowPanel() {
  // An open panel is kept, so a second call raises no further Opened.
  if (panel_ || !IsSurveyPresent()) return;
  panel_ = StandInBox::Open({translate("Survey"), translate("Would you recommend Quorvane?"),
                             translate("Your answer stays on this device."), translate("Yes")});
  panel_->GetDialogAnswer()->Then(*this, [this](bool yes) {
    // The result comes before Closed, and a rejected survey is reported without its name.
    Noticed.Raise(yes ? Notice::Completed : Notice::Rejected, yes ? kSurvey : "");
    Noticed.Raise(Notice::Closed, "");
  });
  Noticed.Raise(Notice::Opened, "");
}

void LocalSurveys::HidePanel() {
  if (!panel_) return;
  panel_->Self().Destroy();
  Noticed.Raise(Notice::Closed, "");
}

}  // namespace Services
