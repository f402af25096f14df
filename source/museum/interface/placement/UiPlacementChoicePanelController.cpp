/*
 * Fills one card with a picture, a lock and a price, and reports its selection through the
 * Selected event. Setup decides whether the card is locked, and a newly won reward then selects
 * itself one frame later.
 */
#include "museum/interface/placement/UiPlacementChoicePanelController.h"

#include "engine/canvas/CanvasMotions.h"
#include "museum/data/save/Progression.h"

namespace Vantorel::Museum {

using namespace Engine;

void UiPlacementChoicePanelController::Setup(int index, const ModelDefinition& furniture) {
  const bool isReward = furniture.QuestReward;
  // Furniture that isn't a quest's reward is never locked here.
  locked_ = isReward && !Progression::CheckRewardPlacementModelUnlocked(furniture.ModelId);
  LockOverlay->SetActive(locked_);
  ShowPicture(index, furniture);
  // A locked reward must not get this far, because the check inside would mark it as seen before
  // the player has won it.
  if (isReward && !locked_) SelectRewardIfUnseenByPlayer(furniture.ModelId);
}

void UiPlacementChoicePanelController::ShowPicture(int index, const ModelDefinition& furniture) {
  Image->ShowModelOnMenuCard(
      furniture,
      fmt::format("This error occured while building the object upgrade choice UI dialog, when trying to "
                  "load the texture for the asset at index {}. The model that references the invalid "
                  "texture is model ID {} (see data)",
                  index, furniture.ModelId));
}

void UiPlacementChoicePanelController::SelectRewardIfUnseenByPlayer(ModelId furnitureReward) {
  // This call also marks the reward as seen.
  const bool wasSeenBefore = Progression::CheckRewardPlacementModelSeen(furnitureReward);
  if (!wasSeenBefore) StartRoutine(SelectThisPanelInNextFrame());
}

void UiPlacementChoicePanelController::SetPrice(int price) {
  PriceTag->SetActive(price != 0);
  PriceText->SetText(std::to_string(price));
}

Routine UiPlacementChoicePanelController::SelectThisPanelInNextFrame() {
  // Without the wait, Selected would be raised during Setup, and whoever subscribes after Setup
  // returns would miss it.
  co_await NextFrame{};
  SelectChoice();
}

void UiPlacementChoicePanelController::SetHighlighted(bool isPanelHighlighted) {
  constexpr double kSeconds = 0.25;
  // Stops a fade that still runs, so that two fades don't change the same sprite.
  highlighting_.Kill();
  highlighting_ = AlphaTo(*HighlightSprite, isPanelHighlighted ? 1 : 0, kSeconds).Eased(Ease::QuadEaseInOut);
}

}  // namespace Vantorel::Museum
