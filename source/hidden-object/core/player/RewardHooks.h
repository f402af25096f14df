#pragma once

#include "engine/render/Sprite.h"

// The museum uses these functions to give rewards of the hidden-object half, such as boosters, and to show
// their icons.
namespace HiddenObject::RewardHooks {

// Returns the icon of the first reward whose name contains the text, ignoring upper and lower case. If there
// is none, this is reported, and the result is null.
Engine::SpriteRef GetRewardIcon(const std::string& arg);
// Gives the player a reward from the museum's story. Returns false if this is not a reward that the story can
// give.
bool GameplayOnAddReward(const std::string& reward, int amount);

}  // namespace HiddenObject::RewardHooks
