/*
 * Creates the coins of a hunt and keeps the unfound ones in coins_. A tapped coin raises onFound,
 * which leads to CountFoundCoin(): the score and the search count change at once, while the score
 * text follows after a delay. The empty list marks the end of the hunt, and onAllFound is raised
 * only after the last score text has been shown.
 */
#include "hidden-object/level/hunt/HuntItems.h"

#include "engine/scene/Template.h"
#include "hidden-object/level/hud/BonusBar.h"
#include "hidden-object/level/hud/ScoreFlyUp.h"
#include "hidden-object/level/rules/HuntCoins.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kCoinSize = 100;

// Returns a narrow area at the lower edge of each item, where coins can be hidden. In the picture's
// coordinates, y points down, so Top() is the lower edge.
std::vector<Rect> HidingPlaces(const SceneView& scene) {
  std::vector<Rect> hidingPlaces;
  for (const auto& item : scene.Items()) {
    const Rect thing = item->sceneItem().Area();
    // For an item with x = 200, Top() = 500 and width 80, the area starts at x = 175 and y =
    // 466.7, and is 130 wide and 25 high. It extends a quarter of a coin beyond each side.
    hidingPlaces.push_back(
        {thing.x - kCoinSize / 4, thing.Top() - kCoinSize / 3, thing.width + kCoinSize / 2, kCoinSize / 4});
  }
  return hidingPlaces;
}

}  // namespace

void HuntItems::addHuntItems(int pointsPerHiddenCoin) {
  // Coins of an earlier call must go first, or they would stay in the picture and in the list.
  DestroyAll();
  pointsPerCoin_ = pointsPerHiddenCoin;
  const int total = conf.Get(Conf::nuOfHuntObjects);
  const std::vector<Vec2> positions = ScatterCoins(total, kCoinSize, scene->SceneSize(), scene->SafeArea(),
                                                   HidingPlaces(*scene), Shared<Random>());
  for (Vec2 position : positions) AddCoin(position);
  search = {.found = 0, .total = total};
}

void HuntItems::AddCoin(Vec2 positionInScene) {
  auto& coin = Template::Load("hidden-object/level/hunt-coin")->Copy<HiddenCoin>(*scene->effects);
  // An empty rectangle grown by 50 on each side gives a 100 x 100 square with the position at its
  // centre.
  SceneView::Place(coin.Self(), Rect{positionInScene.x, positionInScene.y, 0, 0}.Grown(kCoinSize / 2));
  coin.applyAlpha(gameState.huntAlpha());
  coin.onFound.Subscribe(*this, [this, &coin] { CountFoundCoin(coin); });
  coins_.push_back(coin);
}

void HuntItems::DestroyAll() {
  // The list is emptied before the coins are destroyed. A coin may already be gone, hence the null
  // check.
  for (const Ref<HiddenCoin>& coin : std::exchange(coins_, {})) {
    if (coin) coin->Self().Destroy();
  }
}

Findables HuntItems::huntItems() const {
  return {coins_.begin(), coins_.end()};
}

HuntItems::HiddenCoin* HuntItems::getHuntSceneItem() const {
  return coins_.empty() ? nullptr : coins_.front().Get();
}

void HuntItems::previewHuntItemsAlpha(int hiddenCoinsOpacityPercent) {
  for (const Ref<HiddenCoin>& coin : coins_) coin->applyAlpha(hiddenCoinsOpacityPercent);
}

// Counts the coin before its animation has ended. Otherwise the time could run out between the last tap and
// the end of the level.
void HuntItems::CountFoundCoin(HiddenCoin& coin) {
  // The coin still exists during its animation, but it must leave the list now, because the check
  // for the last coin below relies on that.
  std::erase_if(coins_, [&](const Ref<HiddenCoin>& other) { return other == &coin; });
  tray->StopHint();

  // The bar is told first, so the multiplier read below already takes this coin into account.
  bonusBar->onSceneItemFound();
  const int oldScore = gameState.gameScore();
  const int rewardFactor = gameState.doubleRewardsActive() ? 2 : 1;
  // For example, 100 points with a multiplier of 3 and double rewards add 600.
  gameState.AddPoints(pointsPerCoin_ * bonusBar->scoreMultiplier() * rewardFactor);
  ++search.found;
  const bool isLastCoin = coins_.empty();
  if (isLastCoin) gameState.EndItemSearch();

  // The timer belongs to the coin, which lives for 1.2 seconds, so the reference is still valid
  // after 0.4. Both scores are captured now, because another coin may be found in the meantime.
  coin.After(HiddenCoin::kSecondsUntilScoreAppears,
             [this, &coin, oldScore, newScore = gameState.gameScore(), isLastCoin] {
               const Rect coinArea = coin.Self().ScreenRect();
               const Vec2 topOfCoin{coinArea.Centre().x, coinArea.Top()};
               ScoreFlyUp::Show(*topLevel, topOfCoin, oldScore, newScore);
               if (isLastCoin) onAllFound.Raise();
             });
}

}  // namespace HiddenObject
