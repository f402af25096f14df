/*
 * Runs the buttons at the edge of the museum's screen: what a tap opens, when a button is worth
 * showing and where it stands. A tap passes one shared check in SideButton before the derived
 * class opens its window. Opening a button asks MuseumScreens to rearrange the row, and the
 * manager deals out the places again whenever MuseumButtonsChanged is raised. The donation box
 * also listens to its own event, so its picture follows the fill level between two rearrangements.
 */
#include "hidden-object/economy/museum-side/SideButtons.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/economy/purchases/IAPWrapper.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/panels/IconJumper.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;
using namespace Zelbrook::Vtui;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

// The level is inclusive: at level 3 the wheel button stays hidden, at level 4 it may appear.
constexpr int kFirstLevelWithWheelButton = 4;

// Copies the layout of the place to the visible button, not to the screen around it. The screen
// must have a RectNode as its first child, because neither front nor static_cast checks this.
void MoveToPlace(UiElementInstance& buttonElement, const RectNode& place) {
  auto& button = static_cast<RectNode&>(*buttonElement.Self().Children().front());
  button.SetAnchors(place.AnchorMin(), place.AnchorMax());
  button.SetPivot(place.Pivot());
  button.SetPosition(place.Position());
}

}  // namespace

void SideButton::onBtnPressed() {
  if (PlayerActivityStack::Current().CanBegin(PlayerActivity::Store)) OpenLinkedWindow();
}

void SideButton::HandleIntent(const UiIntentRef&) {
  MuseumScreens::RearrangeMetagameButtons();
}

void MetagameDonationBoxButton::OnCreate() {
  ShowHowFullBoxIs();
  RenovationGameApi::Metagame().DonationBoxChanged.Subscribe(*this, &MetagameDonationBoxButton::CheckForFull);
}

// The pictures are updated first, because the jump depends on whether the full picture is active.
// A full box jumps again on each call, not just when it becomes full.
void MetagameDonationBoxButton::CheckForFull() {
  ShowHowFullBoxIs();
  if (IsOpen() && full->IsActive()) Self().GetInChildren<IconJumper>()->Jump(2);
}

void MetagameDonationBoxButton::ShowHowFullBoxIs() {
  const std::array pictures{quarterFull, halfFull, threeQuartersFull, full};
  // The cap keeps an overfilled box on the last picture. Without it, a fill of 1.25 would give 5
  // quarters, which matches no picture.
  const float fillFraction = std::min(RenovationGameApi::Metagame().DonationBoxFill, 1.f);
  // The cast rounds down to whole quarters. A fill of 0.6 gives 2.4, so 2, and only halfFull is
  // shown. Below 0.25 the result is 0 and no picture is shown.
  const auto fullQuarters = static_cast<size_t>(fillFraction * pictures.size());
  for (size_t i = 0; i < pictures.size(); ++i) {
    const size_t quartersInPicture = i + 1;
    pictures[i]->SetActive(quartersInPicture == fullQuarters);
  }
  exclamation->SetActive(full->IsActiveSelf());
}

void MetagameDonationBoxButton::SetDonationBoxCoins(int coinsAmount) {
  RenovationGameApi::Metagame().SetDonationCoinsRequested.Raise(coinsAmount);
}

void MetagameDonationBoxButton::OpenLinkedWindow() {
  UserInterface()->TriggerOpen(donationBoxUI);
}

// IsLoaded is tested first, so that the record isn't read before it is loaded.
bool MetagameDonationBoxButton::IsWorthShowing() const {
  return player.IsLoaded() && player.Get().DonationBoxUnlocked;
}

void MetagameNoAdsButton::OpenLinkedWindow() {
  StoreLaunchers::OpenOfferStore();
}

bool MetagameNoAdsButton::IsWorthShowing() const {
  return IAPWrapper::Instance()->isInitialised() && player.IsLoaded() && !player.Get().RemoveAds;
}

void MetagameWheelButton::OpenLinkedWindow() {
  DailyWheel::ShowRewardWheel();
}

bool MetagameWheelButton::IsWorthShowing() const {
  return metagame::Api::GetLevel() >= kFirstLevelWithWheelButton &&
         Preferences::GetText(DailyWheel::DISMISSED_WITHOUT_PLAYING) == "yes";
}

// The base class rearranges the buttons before the jump starts. The cast gives null for a missing
// argument or one of another type, and then the button appears without jumping.
void MetagameWheelButton::HandleIntent(const UiIntentRef& openingArguments) {
  SideButton::HandleIntent(openingArguments);
  const auto* text = dynamic_cast<const UiStringIntent*>(openingArguments.get());
  if (IsOpen() && text && text->Data == "jump") Self().GetInChildren<IconJumper>()->Jump(2);
}

void MetagameBoosterStoreButton::OpenLinkedWindow() {
  StoreLaunchers::ShowBoosterStoreFromMetagame();
}

void MetagameButtonsManager::OnCreate() {
  MuseumScreens::MuseumButtonsChanged().Subscribe(*this, &MetagameButtonsManager::UpdateState);
}

float MetagameButtonsManager::getHUDHeight() {
  const CurrencyHud* hud = CurrencyHud::Instance();
  return hud ? hud->Self().Size().y : 0;
}

void MetagameButtonsManager::UpdateState() {
  auto nextFreePlace = positionsList.begin();
  for (const std::string& address : buttons) {
    UiElementInstance* button = UserInterface()->TryGetInstance(address);
    const bool isVisible = button && button->IsOpen();
    // A hidden button uses up no place. If the second of three buttons is closed, the third gets
    // the second place. When the places run out, the remaining buttons stay where they are.
    if (!isVisible || nextFreePlace == positionsList.end()) continue;
    MoveToPlace(*button, **nextFreePlace++);
    // This comes after the move, so a full box jumps at its new place.
    if (auto* donationBox = dynamic_cast<MetagameDonationBoxButton*>(button)) donationBox->CheckForFull();
  }
}

}  // namespace HiddenObject
