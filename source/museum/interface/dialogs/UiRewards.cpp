/*
 * Fills the reward screen with one copy of the template for each reward, then claims them. A timed
 * screen closes after a delay or at a press, whichever comes first. A separate component keeps the
 * light rays turning behind no other logic than its own animation.
 */
#include "museum/interface/dialogs/UiRewards.h"

#include "engine/input/Input.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game-bridge/Reward.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/scripting/intents/TaskIntents.h"

namespace Vantorel::Museum {

using namespace Engine;

constexpr double kRaysTurnSeconds = 45;  // seconds for a full turn

void UiImageTextPair::Init(SpriteRef sprite, const std::string& text) {
  image->SetSprite(std::move(sprite));
  label->SetText(text);
  Self().SetActive(true);
}

void UiImageTextPair::Show(const RewardDefinition& reward) {
  const auto* kind = RenovationGame::FindRewardByNameInStory(reward.RewardId);
  // The unit is appended to the number: 30 with the unit "m" gives "30m". A reward that isn't
  // found shows the bare number.
  Init(BalanceManager::GetSprite(reward), std::to_string(reward.Quantity) + (kind ? kind->unit : ""));
}

void UI_RaysGFX::OnCreate() {
  const auto turn = [this](float degrees) {
    shineGFX->SetTurn(degrees);
    shineGFX2->SetTurn(-degrees);
  };
  // 0 and 360 degrees are the same position, and linear easing keeps the speed constant, so the
  // rays don't jump or slow down where the loop restarts.
  Animate(*this, 0.f, 360.f, kRaysTurnSeconds, turn).Eased(Ease::Linear).Loops(-1);
}

void UiRewards::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  auto* given = openingArguments->As<RewardsIntent>();
  if (!given || given->Rewards.empty()) return HideImmediatelyAndClose();
  for (const RewardDefinition& reward : given->Rewards)
    rewardPrefab->Copy<UiImageTextPair>(*contentParent).Show(reward);
  // Claims while the screen opens, so the rewards don't depend on how or when it is closed.
  given->Claim();
  if (timed) After(closeTime, [this] { Close(); });
}

void UiRewards::OnFrame() {
  if (timed && World::Current().Get<Input>().Primary().wentDown) Close();
}

}  // namespace Vantorel::Museum
