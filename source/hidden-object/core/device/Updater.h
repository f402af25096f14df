#pragma once

#include "engine/application/Version.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/device/UpdatePanel.h"
#include "services/store/StoreUpdates.h"

namespace HiddenObject::services {

// Asks the store for a newer version when it starts, and offers it to the player. Nothing waits for it.
class Updater : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> updatePanel;
  std::string appVersion = Engine::AppVersion();
  FIELDS(updatePanel, appVersion)

  // "1.2.3" is 1002003.
  static int ConvertVersionNameToCode(const std::string& versionName);
  // Each of the three numbers is compared on its own, the major one first.
  UpdatePriority DetermineUpdatePriority(int versionCode);

  void ShowUpdatePopUp();
  void onUpdatePanelResponse(UpdatePanel::UpdatePanelResponse response);
  Engine::Routine StartImmediateUpdate();
  void closeUpdatePanel();

  UpdatePriority updatePriority = UpdatePriority::NONE;

  // Spare: nothing calls these at present.
  // Shows the prompt, which any answer closes.
  void testUpdatePanel(UpdatePriority priority);

 private:
  void OnStart() override;
  void Consider(const Services::UpdateInfo& info);
  Engine::Routine OfferOnceFree();
  void ListenToPanel();
  std::string IgnoredKey() const { return "ignoredVersionCode_" + latestVersionName_; }

  Services::UpdateInfo info_;
  std::string latestVersionName_;
  Engine::Ref<UpdatePanel> panel_;
};

}  // namespace HiddenObject::services
