/*
 * Turns a reward into the short text beside its icon, and fills a row of icons from a list of
 * rewards.
 */
#include "museum/interface/hub/RewardIcon.h"

#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {

using namespace RenovationGame;

void RewardIcon::init(const UI_TimeChallengeReward& reward) {
  // For furniture, quantity holds a model id, so a word is shown instead of a number.
  if (reward.type == RewardType::kFurniture) {
    Engine::ReportInformation("Reward Icon | custom furniture model id: {}", reward.quantity);
    return Show(reward, Localized("Décor"));
  }
  // A quantity of 3 becomes "3 levels" for kNoTimer.
  const std::string unit =
      reward.type == RewardType::kNoTimer ? " " + Localized("levels") : GetRewardKind(reward.type).unit;
  Show(reward, std::to_string(reward.quantity) + unit);
}

void ShowRewards(const std::vector<Engine::Ref<RewardIcon>>& icons,
                 const std::vector<UI_TimeChallengeReward>& rewards) {
  for (size_t i = 0; i < icons.size(); ++i) icons[i]->init(rewards.at(i));
}

}  // namespace Vantorel::Museum
