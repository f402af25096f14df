/*
 * Turns names used by the museum into icons and rewards. Icons are found by searching a list of
 * names, while story rewards are looked up and passed to Grant, which leaves Api::CommitSave() to
 * the caller.
 */
#include "hidden-object/core/player/RewardHooks.h"

#include "engine/base/Utf8.h"
#include "hidden-object/core/player/Boosters.h"
#include "hidden-object/core/player/Rewards.h"

namespace HiddenObject::RewardHooks {

using namespace Engine;

SpriteRef GetRewardIcon(const std::string& partOfRewardName) {
  std::vector<std::pair<const char*, std::string>> icons{
      {"coins", "icons/coin"}, {"stars", "icons/star"}, {"unlimitedEnergy", "goods/unlimited-energy"}};
  for (const Booster& booster : kBoosters)
    icons.emplace_back(booster.name, fmt::format("goods/{}", booster.name));
  // The first match wins, so the order matters: "s" already matches "coins", and "stars" is not
  // reached.
  for (const auto& [name, icon] : icons) {
    if (ToLower(name).find(ToLower(partOfRewardName)) != std::string::npos) return LoadSprite(icon);
  }
  ReportError("No reward sprite found for: {}", partOfRewardName);
  return nullptr;
}

bool GameplayOnAddReward(const std::string& nameOfStoryReward, int amount) {
  const auto* kind = Vantorel::RenovationGame::FindRewardByStoryName(nameOfStoryReward);
  if (!kind) return false;
  Grant({amount, kind->type});
  return true;
}

}  // namespace HiddenObject::RewardHooks
