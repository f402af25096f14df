#pragma once

#include "engine/render/Sprite.h"

// With these functions, the museum gives the player rewards for the hidden-object levels, such as boosters,
// and shows their icons.
namespace HiddenObject::RewardHooks {

// Returns the icon of the first reward whose name contains the text, ignoring upper and lower case. If there
// is none, this is reported, and the result is null.
Engine::SpriteRef GetRewardIcon(const std::string& rewardNameOrPart);
// Gives the player a reward from the museum's story. Returns false if this is not a reward that the story can
// give.
bool GameplayOnAddReward(const std::string& rewardFromStory, int amount);

}  // namespace HiddenObject::RewardHooks
