/*
 * Fills an image with either the museum's picture of a furniture model or the icon of the reward's
 * type, and adds the amount text for RewardView.
 */
#include "game-bridge/RewardView.h"

#include "game-bridge/RenovationGameApi.h"

namespace Vantorel::RenovationGame {

using namespace Engine;

void ShowRewardPicture(Image& image, const Reward& reward) {
  RectNode& frame = image.Self();
  while (!frame.Children().empty()) frame.Children().back()->Destroy();
  const auto& showModel = RenovationGameApi::Metagame().ShowModelPicture;
  // For furniture the quantity is the model id, not a count. If showModel returns false, the
  // general furniture icon is used.
  const bool isPictured = reward.type == RewardType::kFurniture && showModel &&
                          showModel(frame, Museum::ModelId(reward.quantity));
  const char* icon = isPictured ? nullptr : GetRewardKind(reward.type).icon;
  if (icon) image.SetSprite(LoadSprite(icon));
  // Disabling the image keeps a sprite from an earlier reward from showing when there is no icon.
  image.SetEnabled(icon != nullptr);
}

void RewardView::Show(const Reward& reward, std::string amountText) {
  ShowRewardPicture(*icon, reward);
  amount->Self().SetActive(true);
  amount->SetText(std::move(amountText));
}

}  // namespace Vantorel::RenovationGame
