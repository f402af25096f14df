/*
 * Shows a list of designs with names and prices, previews the selected one on the furniture and
 * takes the coins for it. The opening arguments are the shared state: ShowPrices writes each name
 * and price into the choices, and SetTexts and TryPay read them from there. The Furnisher in the
 * same arguments applies previews and restores the old designs.
 */
#include "museum/interface/placement/UiPlacementUpgradeDialog.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/furniture/Placing.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Returns the model's group if it is sold for coins at a price above 0, and null in all other
// cases, including a null model.
const ModelGroupDefinition* PremiumCoinGroupOf(const ModelDefinition* model) {
  const auto* group = model ? RenoDatabase::ModelGroup(model->ModelGroupId) : nullptr;
  return group && group->Currency == PremiumModelCurrencyType::Coins && group->Price > 0 ? group : nullptr;
}

}  // namespace

void UiPlacementUpgradeDialog::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  ResetInitial();
  if (!TryCreateChoices(std::dynamic_pointer_cast<PlacementUpgradeDialogIntent>(openingArguments))) return;
  // This must come before the selection, because SetTexts shows the name and price as they are in
  // the choice.
  ShowPrices();
  SelectCurrentDesign();
}

void UiPlacementUpgradeDialog::ShowPrices() {
  auto& choices = OpeningArguments().UpgradeChoices;
  for (int index = 0; index < std::ssize(choices); ++index) {
    SetNameAndPrice(choices[index]);
    const int priceInCoins = choices[index].Data;
    // The panels have the same order as the choices, and an entry without a panel is skipped.
    if (choicePanels_[index]) choicePanels_[index]->SetPrice(priceInCoins);
  }
}

void UiPlacementUpgradeDialog::SelectCurrentDesign() {
  const auto& choices = OpeningArguments().UpgradeChoices;
  // The first object stands for all of them here, so the list of objects must not be empty.
  const int currentDesignIndex = OpeningArguments().ObjectDefinitions.at(0).CurrentPlacementIndex;
  const auto found = std::ranges::find(choices, currentDesignIndex, &UpgradeChoice::PlacementIndex);
  // A placement index isn't a position in the list: if the choices have the placements 3, 5 and 7
  // and the current one is 5, the result is 1. If the current one isn't offered, the first choice
  // is selected.
  const int currentChoice = found == choices.end() ? 0 : static_cast<int>(found - choices.begin());
  SetChoice(currentChoice, /*suppressSound=*/true);
}

// Data is the price in coins. The group is checked last and wins: a quest reward in a locked group
// with price 50 ends up with 50, and in an unlocked group with 0. A model that is neither a reward
// nor in such a group keeps the Data it came with.
void UiPlacementUpgradeDialog::SetNameAndPrice(UpgradeChoice& choice) const {
  const ModelDefinition* model = FindModel(choice);
  if (!model) return;
  if (!Zelbrook::Utils::Parsing::Trimmed(model->Name).empty()) choice.Name = model->Name;
  if (model->QuestReward) choice.Data = 0;
  if (const auto* group = PremiumCoinGroupOf(model)) choice.Data = group->IsUnlocked() ? 0 : group->Price;
}

const PlacementDefinition* UiPlacementUpgradeDialog::FindDesign(const UpgradeChoice& choice) const {
  return Placing::GetVisualPlacement(OpeningArguments().ObjectDefinitions, choice.PlacementIndex);
}

const ModelDefinition* UiPlacementUpgradeDialog::FindModel(const UpgradeChoice& choice) const {
  const PlacementDefinition* design = FindDesign(choice);
  return design ? RenoDatabase::ModelDefinition(design->ModelId) : nullptr;
}

void UiPlacementUpgradeDialog::SetTexts(const UpgradeChoice& choice) {
  const bool hasPrice = choice.Data != 0;
  SelectionName->Self().SetActive(!hasPrice);
  SelectionNameWithPrice->Self().SetActive(hasPrice);
  (hasPrice ? SelectionNameWithPrice : SelectionName)->SetText(Localized(choice.Name));
  PriceText->SetText(std::to_string(choice.Data));
}

// Gives all the objects the same design, even if their current ones differ.
void UiPlacementUpgradeDialog::PreviewChoice(const UpgradeChoice& choice) {
  for (const ObjectDefinition& object : OpeningArguments().ObjectDefinitions)
    OpeningArguments().Furnisher->SetPlacement(object.ObjectId, choice.PlacementIndex,
                                               DesignChange::kPreview);
}

// Each object gets back its own design. HandleIntent calls this first, when there may be no
// arguments yet, hence the check.
void UiPlacementUpgradeDialog::ResetInitial() {
  if (!openingArguments_ || !OpeningArguments().Furnisher) return;
  for (const ObjectDefinition& object : OpeningArguments().ObjectDefinitions)
    OpeningArguments().Furnisher->SetPlacement(object.ObjectId, object.CurrentPlacementIndex,
                                               DesignChange::kRestored);
}

bool UiPlacementUpgradeDialog::TryPay(const UpgradeChoice& choice) {
  auto* coins = BalanceManager::TryGetCurrency(BalanceManager::kCoins);
  if (choice.Data <= 0 || !coins) return true;
  if (!Progression::TrySpend(*coins, choice.Data)) {
    RenovationGame::RenovationGameApi::Metagame().OpenUiElement(
        "MessageBox", Localized("You don't have enough coins to purchase this furniture!"));
    // False tells the caller that the choice isn't paid. Nothing has been unlocked at this point.
    return false;
  }
  // The unlock belongs to the group, so its other models become free as well when SetNameAndPrice
  // next looks at them.
  if (const auto* group = PremiumCoinGroupOf(FindModel(choice))) group->Unlock();
  return true;
}

}  // namespace Vantorel::Museum
