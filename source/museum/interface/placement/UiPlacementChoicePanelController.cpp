#include "museum/interface/placement/UiPlacementChoicePanelController.h"

#include "engine/canvas/CanvasMotions.h"
#include "museum/data/save/Progression.h"

namespace Vantorel::Museum {

using namespace Engine;

void UiPlacementChoicePanelController::Setup(int index, const ModelDefinition& choiceModel) {
  locked_ = choiceModel.QuestReward && !Progression::CheckRewardPlacementModelUnlocked(choiceModel.ModelId);
  LockOverlay->SetActive(locked_);
  Image->SetModel(
      choiceModel,
      fmt::format("This error occured while building the object upgrade choice UI dialog, when trying to "
                  "load the texture for the asset at index {}. The model that references the invalid "
                  "texture is model ID {} (see data)",
                  index, choiceModel.ModelId));
  BundledAssets::FindSprite(choiceModel.TextureAssetId) ? EnlargePicture() : RepeatPicture();
  if (!locked_ && choiceModel.QuestReward && !Progression::CheckRewardPlacementModelSeen(choiceModel.ModelId))
    StartRoutine(SelectSoon());
}

// Furniture is painted with room for its shadow on both sides, which may reach over the card's edge.
void UiPlacementChoicePanelController::EnlargePicture() {
  constexpr float kLeast = 1.1f, kMost = 1.45f;
  const Vec2 size = Image->Self().Size();
  if (size.y > 0) Image->Self().SetScale(std::clamp(kLeast * size.x / size.y, kLeast, kMost));
}

// What lies in no sheet is a pattern, and one strip of wallpaper shows too little of it.
void UiPlacementChoicePanelController::RepeatPicture() {
  const Vec2 strip = Image->Self().Size();
  if (strip.x <= 0 || strip.x >= strip.y) return;
  const float columns = std::round(strip.y / strip.x);
  Image->SetColumns(static_cast<int>(columns));
  Image->SetAspectRatio(columns * strip.x / strip.y);
}

Routine UiPlacementChoicePanelController::SelectSoon() {
  co_await NextFrame{};
  SelectChoice();
}

void UiPlacementChoicePanelController::SetHighlighted(bool highlight) {
  constexpr double kSeconds = 0.25;
  highlighting_.Kill();
  highlighting_ = AlphaTo(*HighlightSprite, highlight ? 1 : 0, kSeconds).Eased(Ease::QuadEaseInOut);
}

}  // namespace Vantorel::Museum
