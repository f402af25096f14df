#pragma once

#include "engine/render/Sprite.h"

// How the museum shows and hands out what belongs to the hidden-object half.
namespace HiddenObject::RewardHooks {

// Of the first reward whose name contains the text, in any letter case; none is reported.
Engine::SpriteRef GetRewardIcon(const std::string& arg);
// False, and nothing happens, unless it is one that the museum's story can give.
bool GameplayOnAddReward(const std::string& reward, int amount);

}  // namespace HiddenObject::RewardHooks
