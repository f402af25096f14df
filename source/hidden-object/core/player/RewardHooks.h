#pragma once

#include "engine/render/Sprite.h"

// The game consists of the museum half and the hidden-object half. The museum half uses these functions to
// give the player rewards of the hidden-object half, such as boosters, and to show their icons.
namespace HiddenObject::RewardHooks {

// Returns the icon of the first reward whose name contains the text, ignoring upper and lower case. If there
// is none, this is reported, and the result is null.
Engine::SpriteRef GetRewardIcon(const std::string& partOfRewardName);
// Gives the player a reward from the museum's story. Returns false if this is not a reward that the story can
// give.
bool GameplayOnAddReward(const std::string& rewardFromStory, int amount);

}  // namespace HiddenObject::RewardHooks
