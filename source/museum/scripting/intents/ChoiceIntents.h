#pragma once

#include "museum/data/content/WorldRecords.h"
#include "museum/scripting/intents/CodeIntent.h"

// What the screens for changing furniture are opened with.
namespace Vantorel::Museum {

class MuseumFurnisher;

// One entry of a choice dialog.
struct UpgradeChoice {
  int PlacementIndex = 0;  // the dialog's answer when this one is chosen
  std::string Name;
  int Data = 0;               // its price in coins
  Museum::ObjectId ObjectId;  // when it is one of several objects rather than a look
};

// Which of several objects under the finger is meant?
class ObjectChoiceDialogIntent : public CodeIntent {
 public:
  static constexpr int kCancelled = -1;

  std::vector<UpgradeChoice> UpgradeChoices;
  bool AllowCancel = false;
  std::shared_ptr<Zelbrook::Utils::WaitForResult<int>> Result =
      std::make_shared<Zelbrook::Utils::WaitForResult<int>>();
};

// Which look shall these objects have? The opener holds a Deal, so the dialog pays with
// Progression::TrySpend.
class PlacementUpgradeDialogIntent : public ObjectChoiceDialogIntent {
 public:
  std::vector<ObjectDefinition> ObjectDefinitions;
  Engine::Ref<MuseumFurnisher> Furnisher;
};

// A finger is resting on a piece of furniture.
class UpgradeCountdownIntent : public CodeIntent {
 public:
  Engine::Vec2 ViewportPosition{0};
  float Progress = 0;  // 0..1
};

}  // namespace Vantorel::Museum
