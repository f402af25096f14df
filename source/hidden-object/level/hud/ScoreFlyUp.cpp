/*
 * Creates a short-lived score text for a found item and runs all its motions. Show() copies the
 * template, chooses the label, colour and growth from the active boosts, and then starts the rise
 * and the count. The text destroys itself after 3.5 seconds, so callers must not keep the returned
 * reference longer than that.
 */
#include "hidden-object/level/hud/ScoreFlyUp.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Template.h"
#include "engine/text/Numbers.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/hud/FlyUpPosition.h"
#include "hidden-object/presentation/kit/TxtNumAnimator.h"

namespace HiddenObject {

using namespace Engine;

namespace {

ScoreFlyUp::Boost ActiveBoost(const GameSO& gameState) {
  using enum ScoreFlyUp::Boost;
  if (gameState.maxBonusActive()) return gameState.doubleRewardsActive() ? MAX_BOOST : MAX_BONUS;
  return gameState.doubleRewardsActive() ? DOUBLE_REWARD : NONE;
}

}  // namespace

ScoreFlyUp& ScoreFlyUp::Show(RectNode& layer, Vec2 screenPosition, int oldScore, int newScore) {
  auto& flyUp = Template::Load("hidden-object/level/hud/score-fly-up")->Copy<ScoreFlyUp>(layer);
  constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kCyan{0, 1, 1, 1};
  constexpr float kNormalGrowth = 1.8f, kMaxBonusGrowth = 3.5f, kMaxBoostGrowth = 4;
  // The copy must exist before this point, because the game state is read through it.
  switch (ActiveBoost(flyUp.gameState)) {
    case Boost::MAX_BOOST:
      flyUp.ShowBoostLabel(Localisation::translate("MAX BOOST!"), kRed);
      flyUp.RiseAndGrow(screenPosition, kMaxBoostGrowth);
      break;
    case Boost::MAX_BONUS:
      flyUp.ShowBoostLabel(Localisation::translate("MAX BONUS!"), kGreen);
      flyUp.RiseAndGrow(screenPosition, kMaxBonusGrowth);
      break;
    case Boost::DOUBLE_REWARD:
      flyUp.ShowBoostLabel(Localisation::translate("DOUBLE!"), kCyan);
      flyUp.RiseAndGrow(screenPosition, kNormalGrowth);
      break;
    case Boost::NONE:
      flyUp.bonusTxt->Self().Destroy();
      flyUp.RiseAndGrow(screenPosition, kNormalGrowth);
      break;
  }
  flyUp.CountUp(oldScore, newScore);
  return flyUp;
}

void ScoreFlyUp::RiseAndGrow(Vec2 screenPosition, float growthFactor) {
  // The place is chosen for the final size, since a text that fits at first could grow over the
  // edge. A width of 200 at scale 1 grows by 1.8 to 360, and a margin of 0.15 keeps its middle at
  // least 0.65 * 360 = 234 from an edge that it would cross.
  const float finalScale = growthFactor * Self().Scale().x, finalTextWidth = finalScale * Self().Size().x;
  constexpr double kMarginPerTextWidth = 0.15;
  PlaceBetweenSideEdges(Self(), screenPosition, finalTextWidth, kMarginPerTextWidth);

  const RectNode& layer = *Self().ParentRect();
  const Rect screen = layer.LocalRect();
  // On a layer 1000 high that starts at y = -500, the limit is -500 + 800 = 300. From there
  // upwards the text sinks by 50 instead of rising by 50.
  const bool wouldLeaveScreenAtTop = layer.FromScreen(screenPosition).y >= screen.y + 0.8f * screen.height;
  const float distance = 0.05f * screen.height;
  constexpr double kMoveSeconds = 1.2, kGrowSeconds = 1;
  MoveBy(Self(), {0, wouldLeaveScreenAtTop ? -distance : distance}, kMoveSeconds);
  ScaleTo(Self(), finalScale, kGrowSeconds);
}

void ScoreFlyUp::CountUp(int oldScore, int newScore) {
  txt->SetText(WithThousandsSeparators(oldScore));
  TxtNumAnimator(*txt, oldScore, newScore);
  // The fade ends after 1 + 1.2 = 2.2 seconds, so the text is already invisible when it is
  // destroyed.
  FadeTo(Self(), 0, 1.2).Delay(1);
  After(3.5, [this] { Self().Destroy(); });
}

void ScoreFlyUp::ShowBoostLabel(const std::string& label, const Color& color) {
  bonusTxt->SetText(label);
  // The colour goes to the score in txt, which fades in from fully transparent, while bonusTxt
  // gets the label.
  ColorTo(*txt, color, 1.3).From({0, 0, 0, 0});
  audio->playSFX2(AudioManager::SFX2::MAX_BONUS_SCORE, 0.4f);
}

}  // namespace HiddenObject
