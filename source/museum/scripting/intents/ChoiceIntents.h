#pragma once

#include "museum/data/content/WorldRecords.h"
#include "museum/scripting/intents/IntentCreatedInCode.h"

// The intents (arguments) of the screens with which the player changes furniture.
namespace Vantorel::Museum {

class MuseumFurnisher;

// One entry of a choice dialog.
struct UpgradeChoice {
  int PlacementIndex = 0;  // the dialog's result if the player chooses this entry
  std::string Name;
  int Data = 0;  // the price in coins
  // Set if the dialog offers several objects, and not several designs of one object.
  Museum::ObjectId ObjectId;
};

// Asks the player which of several objects under the finger to change.
class ObjectChoiceDialogIntent : public IntentCreatedInCode {
 public:
  static constexpr int kCancelled = -1;

  std::vector<UpgradeChoice> UpgradeChoices;
  bool AllowCancel = false;
  std::shared_ptr<Zelbrook::Utils::WaitForResult<int>> Result =
      std::make_shared<Zelbrook::Utils::WaitForResult<int>>();
};

// The arguments of the dialog that asks the player which design the objects should get. This dialog must take
// the price with Progression::TrySpend. The code that opens the dialog begins a purchase first (see
// PurchaseInProgress.h), so the payment and the new design are saved together.
class PlacementUpgradeDialogIntent : public ObjectChoiceDialogIntent {
 public:
  std::vector<ObjectDefinition> ObjectDefinitions;
  Engine::Ref<MuseumFurnisher> Furnisher;
};

// Shows the progress of a long press on a piece of furniture.
class UpgradeCountdownIntent : public IntentCreatedInCode {
 public:
  Engine::Vec2 ViewportPosition{0};
  float Progress = 0;  // 0..1
};

}  // namespace Vantorel::Museum
