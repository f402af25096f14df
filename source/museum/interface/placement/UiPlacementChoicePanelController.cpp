#include "museum/interface/placement/UiPlacementChoicePanelController.h"

#include "engine/canvas/CanvasMotions.h"
#include "museum/data/save/Progression.h"

namespace Vantorel::Museum {

using namespace Engine;

void UiPlacementChoicePanelController::Setup(int index, const ModelDefinition& choiceModel) {
  const bool isQuestReward = choiceModel.QuestReward;
  locked_ = isQuestReward && !Progression::CheckRewardPlacementModelUnlocked(choiceModel.ModelId);
  LockOverlay->SetActive(locked_);
  Image->ShowModelOnMenuCard(
      choiceModel,
      fmt::format("This error occured while building the object upgrade choice UI dialog, when trying to "
                  "load the texture for the asset at index {}. The model that references the invalid "
                  "texture is model ID {} (see data)",
                  index, choiceModel.ModelId));
  if (locked_ || !isQuestReward) return;
  // This call also marks the reward as seen.
  const bool hasPlayerSeenReward = Progression::CheckRewardPlacementModelSeen(choiceModel.ModelId);
  if (!hasPlayerSeenReward) StartRoutine(SelectThisChoiceInNextFrame());
}

void UiPlacementChoicePanelController::SetPrice(int price) {
  PriceTag->SetActive(price != 0);
  PriceText->SetText(std::to_string(price));
}

Routine UiPlacementChoicePanelController::SelectThisChoiceInNextFrame() {
  co_await NextFrame{};
  SelectChoice();
}

void UiPlacementChoicePanelController::SetHighlighted(bool highlight) {
  constexpr double kSeconds = 0.25;
  highlighting_.Kill();
  highlighting_ = AlphaTo(*HighlightSprite, highlight ? 1 : 0, kSeconds).Eased(Ease::QuadEaseInOut);
}

}  // namespace Vantorel::Museum
