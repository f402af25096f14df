#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "game-bridge/Reward.h"

namespace Vantorel::RenovationGame {

// Shows the icon of the reward's type in the image. For furniture, shows a picture of the piece itself if the
// museum has one. For an unknown type, the image stays empty. Existing child nodes of the image are deleted.
void ShowRewardPicture(Engine::Image& image, const Reward& reward);

// A widget that displays the picture of a reward and its quantity. The museum and the hidden-object levels
// each derive their own class, which translates the text.
class RewardView : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> icon;
  Engine::Ref<Engine::Text> amount;
  FIELDS(icon, amount)

 protected:
  void Show(const Reward& reward, std::string amountText);
};

}  // namespace Vantorel::RenovationGame
