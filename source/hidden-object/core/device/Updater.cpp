/*
 * Asks the store for a newer version when the component starts, and shows the player a panel whose
 * answer starts the installation, ignores the version or just closes the panel. The steps pass
 * their results on through members: OfferUpdateIfNewer keeps the store's answer in info_, which
 * StartImmediateUpdate hands back to the store, and DetermineUpdatePriority sets
 * latestVersionName_, which is part of the key for an ignored version. That key is therefore valid
 * only after DetermineUpdatePriority has run.
 */
#include "hidden-object/core/device/Updater.h"

#include "engine/files/Preferences.h"
#include "engine/scene/Shared.h"
#include "ui/PlayerActivityStack.h"

namespace HiddenObject::services {

using namespace Engine;
using Services::AppStoreUpdates;
using Services::UpdateError;
using Response = UpdatePanel::UpdatePanelResponse;

namespace {

// Reverses ConvertVersionNameToCode: 1002003 gives 1, then 1002 % 1000 = 2, then 3. This works
// only while the minor and patch numbers are below 1000.
std::array<int, 3> SplitVersionCode(int code) {
  return {code / 1'000'000, code / 1000 % 1000, code % 1000};
}

}  // namespace

void Updater::OnStart() {
  Shared<AppStoreUpdates>().RequestUpdateInfo()->Then(*this,
                                                      [this](const auto& info) { OfferUpdateIfNewer(info); });
}

void Updater::OfferUpdateIfNewer(const Services::UpdateInfo& info) {
  if (info.error != UpdateError::NoError)
    return ReportError("The request for updates has failed: {}", EnumText(info.error));
  info_ = info;
  ReportInformation("Update available: {}, version code {}, priority {}; this is {}", info.available,
                    info.availableVersionCode, info.priority, appVersion);
  if (!info.available || !info.immediateAllowed || info.availableVersionCode <= 0) return;

  updatePriority = DetermineUpdatePriority(info.availableVersionCode);
  if (updatePriority == UpdatePriority::NONE) return ReportInformation("The game is up to date");
  // Only a patch can be skipped because of an earlier answer; a minor or major update is offered
  // again at the next check. The key contains the version name, so ignoring one patch doesn't hide
  // the next.
  if (updatePriority == UpdatePriority::PATCH && Preferences::GetInt(IgnoredVersionKey()) == 1) {
    return ReportInformation("The player has chosen to ignore version {}", latestVersionName_);
  }
  StartRoutine(OfferAppUpdateWhenPlayerIsFree());
}

// Waits until the player isn't busy with anything else, and then offers the update. The app store may report
// the update so late that the player has already opened a window.
Routine Updater::OfferAppUpdateWhenPlayerIsFree() {
  Zelbrook::Vtui::ScopedActivity offer;
  co_await offer.BeginWhenAllowed(Zelbrook::Vtui::PlayerActivity::Offer);
  ShowUpdatePopUp();
}

int Updater::ConvertVersionNameToCode(const std::string& versionName) {
  int major = 0, minor = 0, patch = 0;
  // Numbers that are missing from the text stay 0, so "1.2" becomes 1002000.
  std::sscanf(versionName.c_str(), "%d.%d.%d", &major, &minor, &patch);
  return major * 1'000'000 + minor * 1000 + patch;
}

UpdatePriority Updater::DetermineUpdatePriority(int versionCode) {
  const auto latest = SplitVersionCode(versionCode),
             installed = SplitVersionCode(ConvertVersionNameToCode(appVersion));
  latestVersionName_ = fmt::format("{}.{}.{}", latest[0], latest[1], latest[2]);
  ReportInformation("The latest version is {}", latestVersionName_);
  if (installed[0] < latest[0]) return UpdatePriority::MAJOR;
  if (installed[1] < latest[1]) return UpdatePriority::MINOR;
  return installed[2] < latest[2] ? UpdatePriority::PATCH : UpdatePriority::NONE;
}

void Updater::ShowUpdatePopUp() {
  // Removes a panel that is still open, because panel_ can refer to only one.
  closeUpdatePanel();
  panel_ = updatePanel->Copy<UpdatePanel>(Self());
  panel_->updatePriority = updatePriority;
  HandleButtonsOfUpdatePanel();
}

void Updater::HandleButtonsOfUpdatePanel() {
  panel_->OnResponseAction = [this](Response response) { onUpdatePanelResponse(response); };
}

void Updater::onUpdatePanelResponse(Response response) {
  // Without its handler, the panel can't start a second installation while the first is running.
  // StartImmediateUpdate sets the handler again after a failure.
  if (panel_) panel_->OnResponseAction = nullptr;
  if (response == Response::INSTALL) {
    StartRoutine(StartImmediateUpdate());
    return;
  }
  if (response == Response::IGNORE) Preferences::SetInt(IgnoredVersionKey(), 1);
  closeUpdatePanel();
}

Routine Updater::StartImmediateUpdate() {
  const UpdateError error = co_await Shared<AppStoreUpdates>().StartImmediateUpdate(info_);
  ReportInformation("The update has ended with {}", EnumText(error));
  // Success and cancelling need no message. After other errors the panel stays open and its
  // buttons work again, so the player can retry.
  if (!panel_ || error == UpdateError::NoError || error == UpdateError::UserCanceled)
    co_return closeUpdatePanel();
  HandleButtonsOfUpdatePanel();
  panel_->showInstallError();
}

void Updater::closeUpdatePanel() {
  if (panel_) panel_->Self().Destroy();
}

void Updater::testUpdatePanel(UpdatePriority simulatedPriority) {
  updatePriority = simulatedPriority;
  ShowUpdatePopUp();
  // Replaces the handler that ShowUpdatePopUp has just set, so INSTALL starts no update and IGNORE
  // stores nothing.
  panel_->OnResponseAction = [this](Response response) {
    ReportInformation("The update prompt was answered with {}", EnumText(response));
    closeUpdatePanel();
  };
}

}  // namespace HiddenObject::services
