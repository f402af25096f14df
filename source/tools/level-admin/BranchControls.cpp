/*
 * Shows which configuration branch is active and lets a developer switch it or download the
 * configuration again. Each switch reads the branch back from ConfApi, so the title and buttons
 * show what is really set.
 */
#include "tools/level-admin/BranchControls.h"

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/presentation/kit/Action.h"

namespace Tools::DebugAdmin {

using HiddenObject::ConfApi;

namespace {

constexpr float kSelectedAlpha = 0.6f;

}  // namespace

void BranchControls::OnStart() {
  levelConfig->SetPlainText("Levels A/B Config: " + ConfApi::GET_LEVEL_AB_CONF());
  ShowSelectedBranchOfRemoteConfig();
}

void BranchControls::Select(const std::string& branchOfRemoteConfig) {
  ConfApi::Instance().DebugForceSetConfigBranchID(branchOfRemoteConfig);
  ShowSelectedBranchOfRemoteConfig();
}

void BranchControls::ShowSelectedBranchOfRemoteConfig() {
  const std::string branch = ConfApi::GET_REMOTE_CONF();
  for (const auto& button : buttons)
    button->SetColor({1, 1, 1, button->Self().name == branch ? kSelectedAlpha : 1});
  title->SetPlainText("Config branch set to: " + branch);
}

void BranchControls::DownloadConfig() {
  status->SetText("");
  // Set before the download starts, so its end can't be missed. The handler removes itself and
  // thus reports one download only.
  ConfApi::Instance().SetOnLoadingFinished(HiddenObject::Guarded(*this, [this](bool) {
    status->SetText("Config files loaded and branch settings applied.");
    ConfApi::Instance().SetOnLoadingFinished({});
  }));
  ConfApi::Instance().DebugForceDownloadConfigJson();
}

}  // namespace Tools::DebugAdmin
