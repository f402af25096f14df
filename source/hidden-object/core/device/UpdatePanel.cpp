#include "hidden-object/core/device/UpdatePanel.h"

#include "engine/files/Address.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/state/GameSO.h"
#include "services/device/Device.h"

namespace HiddenObject::services {

using namespace Engine;

namespace {

// Returns the addresses of the game's page in the store, the preferred one first.
std::vector<std::string> StorePageAddresses() {
  const auto& device = Shared<Services::Device>();
  std::vector<std::string> pages;
  if (const std::string link = device.AppStoreLink(device.AppIdentifier()); !link.empty())
    pages.push_back(link);
  if (const std::string site = device.AppStoreWebSite(); !site.empty()) {
    pages.push_back(site + "/store/apps/details?" + ToUrlQuery({{"id", device.AppIdentifier()}}));
  }
  return pages;
}

}  // namespace

void UpdatePanel::OnCreate() {
  Shared<GameSO>().showingPopUp.SetFor(*this);
}

void UpdatePanel::OnStart() {
  using enum UpdatePanelResponse;
  install_btn->onClick.Subscribe(*this, [this] { onResponse(INSTALL); });
  later_btn->onClick.Subscribe(*this, [this] { onResponse(LATER); });
  ignore_btn->onClick.Subscribe(*this, [this] { onResponse(IGNORE); });
  Show(updatePriority);
}

// Shows the texts and buttons for this kind of update. The layout of the buttons leaves no gaps for hidden
// ones.
void UpdatePanel::Show(UpdatePriority priority) {
  using enum UpdatePriority;
  const bool failed = priority == ERROR;
  const Ref<Node>&happyCharacter = voruAvatarHappy, &sadCharacter = voruAvatarSad;
  for (const auto& node : {titleText, happyCharacter}) node->SetActive(!failed);
  for (const auto& node : {errorTitleText, errorText, sadCharacter}) node->SetActive(failed);
  majorUpdateText->SetActive(priority == MAJOR);
  minorUpdateText->SetActive(priority == MINOR);
  patchUpdateText->SetActive(priority == PATCH);
  install_btn->Self().SetActive(!failed);
  later_btn->Self().SetActive(priority == MINOR || failed);
  ignore_btn->Self().SetActive(priority == PATCH);
  storeLink->SetActive(failed && !StorePageAddresses().empty());
}

void UpdatePanel::onResponse(UpdatePanelResponse response) {
  // Call a copy, because the callback may reset OnResponseAction.
  if (const auto listener = OnResponseAction) listener(response);
}

void UpdatePanel::UpdateManuallyFromStore() {
  for (const std::string& page : StorePageAddresses()) {
    if (Shared<Services::Device>().OpenUrl(page)) return;
  }
  ReportWarning("The game's page in the store could not be opened");
}

}  // namespace HiddenObject::services
