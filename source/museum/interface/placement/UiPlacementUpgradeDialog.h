#pragma once

#include "museum/interface/placement/UiObjectChoiceDialog.h"
#include "museum/world/furnishing/PlacementChange.h"

namespace Vantorel::Museum {

// The choice of a look, which may cost coins. The objects try each one on, unsaved. What has been chosen
// stays in sight until whoever asked places it; otherwise they are as they were.
class UiPlacementUpgradeDialog : public UiObjectChoiceDialog {
 public:
  Engine::Ref<Engine::Text> SelectionNameWithPrice, PriceText;  // the price lies beneath the name's node
  FIELDS_OF(UiObjectChoiceDialog, SelectionNameWithPrice, PriceText)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  const PlacementDefinition* GetVisualPlacement(const UpgradeChoice& choice) const override;
  void SetTexts(const UpgradeChoice& choice) override;
  void PreviewChoice(int placementIndex) override;
  void ResetInitial() override;
  bool TryPay(const UpgradeChoice& choice) override;

  PlacementUpgradeDialogIntent& Upgrade() const {
    return static_cast<PlacementUpgradeDialogIntent&>(*currentIntent_);
  }
  const ModelDefinition* ModelOf(const UpgradeChoice& choice) const;
  void NameAndPrice(UpgradeChoice& choice) const;
};

}  // namespace Vantorel::Museum
