#pragma once

#include "engine/render/Sprite.h"

// The museum part of the game calls these functions to give the player rewards, such as boosters for the
// hidden-object levels, and to show the icons of the rewards.
namespace HiddenObject::RewardHooks {

// Returns the icon of the first reward whose name contains the text, ignoring upper and lower case. If there
// is no such reward, reports an error and returns null.
Engine::SpriteRef GetRewardIcon(const std::string& partOfRewardName);
// Gives the player a reward from the museum's story. Returns false if this is not a reward that the story can
// give.
bool GameplayOnAddReward(const std::string& nameOfStoryReward, int amount);

}  // namespace HiddenObject::RewardHooks
