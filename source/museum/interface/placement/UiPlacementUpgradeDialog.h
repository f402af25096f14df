#pragma once

#include "museum/interface/placement/UiObjectChoiceDialog.h"
#include "museum/world/furnishing/DesignChange.h"

namespace Vantorel::Museum {

// Lets the player choose a new design for furniture. Some designs cost coins. The furniture shows the
// selected design as a preview, which isn't saved. After a choice, the preview stays until the caller saves
// the new design. If the player cancels, the furniture gets its old design back.
class UiPlacementUpgradeDialog : public UiObjectChoiceDialog {
 public:
  // Shown instead of SelectionName if the design costs coins. PriceText is on a child node of
  // SelectionNameWithPrice, so both are shown and hidden together.
  Engine::Ref<Engine::Text> SelectionNameWithPrice, PriceText;
  FIELDS_OF(UiObjectChoiceDialog, SelectionNameWithPrice, PriceText)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  const PlacementDefinition* FindDesign(const UpgradeChoice& choice) const override;
  void SetTexts(const UpgradeChoice& choice) override;
  void PreviewChoice(const UpgradeChoice& choice) override;
  void ResetInitial() override;
  bool TryPay(const UpgradeChoice& choice) override;

  PlacementUpgradeDialogIntent& OpeningArguments() const {
    return static_cast<PlacementUpgradeDialogIntent&>(*openingArguments_);
  }
  const ModelDefinition* FindModel(const UpgradeChoice& choice) const;
  void SetNameAndPrice(UpgradeChoice& choice) const;
  void ShowPrices();
  void SelectCurrentDesign();
};

}  // namespace Vantorel::Museum
