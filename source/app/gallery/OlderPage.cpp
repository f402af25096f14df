/*
 * Runs parts of the museum game inside the gallery and lets the page's buttons play with them.
 * OnStart launches a routine that provides services and data, creates the donation box and loads
 * the level systems. The box is put into the root of the world, and DonationBox::Instance() then
 * tells later openings of the page that this setup has begun. The page itself opens the donation
 * button when it starts and closes it when it is destroyed.
 */
#include "app/gallery/OlderPage.h"

#include "app/gallery/Gallery.h"
#include "app/gallery/Sheet.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/presentation/popups/PopUpAlerts.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlayPanel.h"
#include "hidden-object/start/CoreGameManager.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MuseumData.h"
#include "museum/world/donations/DonationBox.h"
#include "services/LocalServices.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace App {

using namespace Engine;
using namespace HiddenObject;
using namespace Vantorel::Museum;
using Vantorel::RenovationGame::RenovationGameApi;
using Zelbrook::Vtui::VtUserInterface;

namespace {

constexpr char kDonationButton[] = "OlderDonationButton", kHud[] = "HUD";
constexpr int kGiftsToFillTheBox = 4, kFirstLevelWithHomeButton = 1;

void ReturnToThisPageAfterLevels(Node& root) {
  RenovationGameApi::Metagame().ReturnToMetagameRequested.Subscribe(root, [] {
    // Set before the scene loads, so that the new gallery can start on this page.
    Gallery::startPage = "Older";
    World::Current().LoadScene("gallery");
  });
}

// The stores need the display of coins and energy (HUD) to exist, so it is created here and hidden again.
void CreateHudForStores() {
  VtUserInterface::Instance()->TriggerOpen(kHud);
  VtUserInterface::Instance()->Close(kHud);
}

void StartLoadingLevelSystems(Node& root) {
  const auto levelSystems = Template::Load("hidden-object/residents");
  levelSystems->Copy(root);
  CoreGameManager::Instance()->Load();
}

void ShowHomeButtonInLevels() {
  metagame::Api::SetLevel(kFirstLevelWithHomeButton);
}

void CreateDonationBox(Node& root) {
  Template::Load("museum/world/donation-box")->Copy(root);
}

void ProvideServicesAndData() {
  Services::ProvideOfflineStandInServices();
  CreateSharedObject<Alerts, PopUpAlerts>();
  InitializeMuseumData();
}

void LetDialogOnThisPageStartLevels(Node& root) {
  MetagameSettings::Current().EnablePreLevelUiDialog = true;
  ReturnToThisPageAfterLevels(root);
}

// Load only begins the loading, so the routine waits here until Completed is true. The signal for
// the loaded game, the level and the HUD come after that, so they must stay below co_await.
Routine StartGameSystemsThatThisPageShows() {
  Node& root = World::Current().Root();
  ProvideServicesAndData();
  LetDialogOnThisPageStartLevels(root);
  CreateDonationBox(root);
  StartLoadingLevelSystems(root);
  co_await Until([] { return CoreGameManager::Instance()->Completed; });
  RenovationGameApi::Metagame().SignalGameLoad(/*newGame=*/true);
  ShowHomeButtonInLevels();
  CreateHudForStores();
}

}  // namespace

void OlderPage::OnStart() {
  // Without this check, each opening of the page would add another donation box to the root.
  if (!DonationBox::Instance())
    Zelbrook::Utils::CoroutineDirector::StartCoroutine(StartGameSystemsThatThisPageShows());
  VtUserInterface::Instance()->Close(kHud);
  VtUserInterface::Instance()->TriggerOpen(kDonationButton);
}

void OlderPage::OnDestroy() {
  // The user interface can be gone by the time the page is destroyed, hence the check for null.
  if (auto* ui = VtUserInterface::Instance()) ui->Close(kDonationButton);
}

// Adds a quarter of the capacity, but never goes above it. With a capacity of 100, a box with 50
// coins gets 75, and one with 90 gets 100 instead of 115. The box must exist, because the instance
// is not checked.
void OlderPage::Donate() {
  DonationBox& box = *DonationBox::Instance();
  const int most = box.GetMaxStorage(), coins = std::min(box.coinsAmount() + most / kGiftsToFillTheBox, most);
  box.Unlock();
  RenovationGameApi::Metagame().SetDonationCoinsRequested.Raise(coins);
  Sheet::FindSheetAround(*this).Say(fmt::format("The box holds {} coins.", coins));
}

void OlderPage::PlayTransition() {
  auto& panel = Template::Load("hidden-object/transition/panel")
                    ->Copy<MetagameTransitionOverlayPanel>(*Sheet::FindSheetAround(*this).content);
  // The panel has to outlive both animations, so only the callback at the end of AnimateOut
  // destroys it. Each call works on a panel of its own.
  panel.AnimateIn([&panel] { panel.AnimateOut([&panel] { panel.Self().Destroy(); }); });
}

// Does nothing until there is a HUD to fly to. The star, the bolt and the coin are launched
// together, and the end of the coin's flight alone slides the HUD out.
void OlderPage::Fly() {
  const Ref start(flights->Self());
  if (!HUDManager::Instance()) return;
  HUDManager::Instance()->SlideIn();
  flights->AnimateStar(start);
  flights->AnimateBolt(start);
  flights->AnimateCoin([] { HUDManager::Instance()->SlideOut(); }, start);
}

}  // namespace App
