#pragma once

#include "engine/application/Version.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/device/UpdatePanel.h"
#include "services/store/AppStoreUpdates.h"

namespace HiddenObject::services {

// Asks the store at the start whether a newer version of the game is available, and offers it to the player.
// The launch of the game doesn't wait for this.
class Updater : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> updatePanel;
  std::string appVersion = Engine::AppVersion();
  FIELDS(updatePanel, appVersion)

  // Converts a version to a number, for example "1.2.3" to 1002003.
  static int ConvertVersionNameToCode(const std::string& versionName);
  // Compares a version from the store with the version of the game. Returns MAJOR, MINOR or PATCH for the
  // first of the three numbers that is higher in the store, even if an earlier number is lower there.
  UpdatePriority DetermineUpdatePriority(int versionCode);

  void ShowUpdatePopUp();
  void onUpdatePanelResponse(UpdatePanel::UpdatePanelResponse response);
  Engine::Routine StartImmediateUpdate();
  void closeUpdatePanel();

  UpdatePriority updatePriority = UpdatePriority::NONE;

  // Spare: nothing calls this function at present. It shows the update panel for a test. Each button
  // closes the panel.
  void testUpdatePanel(UpdatePriority simulatedPriority);

 private:
  void OnStart() override;
  void OfferUpdateIfNewer(const Services::UpdateInfo& info);
  Engine::Routine OfferAppUpdateWhenPlayerIsFree();
  void HandleButtonsOfUpdatePanel();
  std::string IgnoredVersionKey() const { return "ignoredVersionCode_" + latestVersionName_; }

  Services::UpdateInfo info_;
  std::string latestVersionName_;
  Engine::Ref<UpdatePanel> panel_;
};

}  // namespace HiddenObject::services
