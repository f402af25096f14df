#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "game-bridge/Reward.h"

namespace Vantorel::RenovationGame {

// Lets the image show the icon of the reward's type, or the very piece of furniture if the museum has its
// picture; nothing for a type that nobody knows. The image must have no children of its own.
void ShowRewardPicture(Engine::Image& image, const Reward& reward);

// The picture of a reward and its amount. Each half derives from it, to word the amount in its language.
class RewardView : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> icon;
  Engine::Ref<Engine::Text> amount;
  FIELDS(icon, amount)

 protected:
  void Show(const Reward& reward, std::string amountText);
};

}  // namespace Vantorel::RenovationGame
