/*
 * Opens, places and closes a small bubble next to a button. Toggle() either fades out the caller's
 * open tooltip or copies a new one from a template into the shared tooltip layer, where Open()
 * fills it, places it and starts its timers. A tap, the timer or another Toggle() can end it, and
 * these all go through FadeOut(), which destroys the tooltip after the fade. If the target button
 * disappears, OnFrame() destroys it without a fade.
 */
#include "hidden-object/level/hud/BoosterTooltip.h"

#include <optional>

#include "engine/canvas/CanvasMotions.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/TimelineAPI.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/popups/PopOversOverlay.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kShownSeconds = 3, kFadeSeconds = 0.7, kBackgroundFadeSeconds = 0.5;
constexpr float kScreenMargin = 4, kMinTailDistanceFromCorner = 62, kTailOverlap = 8,
                kDistanceFromTarget = 24;

struct LockedBoosterMessage {
  std::string availableAfterLevel;  // such as "Scanner is available after level"
  int level = 0;
};

// Pairs a booster with its text and the level of its tutorial. A type without a case gets nullopt,
// so a new booster that can be locked needs a case here.
std::optional<LockedBoosterMessage> MessageForLockedBooster(PowerUpType booster) {
  const auto& tutorialLevels = Vantorel::RenovationGame::RenovationGameApi::Timeline();
  switch (booster) {
    case PowerUpType::HINT:
      return LockedBoosterMessage{Localisation::translate("Hint booster is available after level"),
                                  tutorialLevels.hintTutorial};
    case PowerUpType::KEYS:
      return LockedBoosterMessage{Localisation::translate("Keys booster is available after level"),
                                  tutorialLevels.keysTutorial};
    case PowerUpType::FLASHLIGHT:
      return LockedBoosterMessage{Localisation::translate("Flashlight is available after level"),
                                  tutorialLevels.flashlightTutorial};
    case PowerUpType::SCANNER:
      return LockedBoosterMessage{Localisation::translate("Scanner is available after level"),
                                  tutorialLevels.scannerTutorial};
    case PowerUpType::BONUS_METER:
      return LockedBoosterMessage{Localisation::translate("Bonus bar is activated after level"),
                                  tutorialLevels.bonusBarTutorial};
    case PowerUpType::MAXBONUS:
      return LockedBoosterMessage{Localisation::translate("Max Bonus is available after level"),
                                  tutorialLevels.maxBonusTutorial};
    case PowerUpType::WATCH_AD:
      return LockedBoosterMessage{Localisation::translate("Double rewards booster is available after level"),
                                  tutorialLevels.watchAdTutorial};
    default:
      return std::nullopt;
  }
}

using TooltipText = std::string;

TooltipText tooltipCopyDict(PowerUpType lockedBooster) {
  const auto message = MessageForLockedBooster(lockedBooster);
  return message ? fmt::format("{} {}.", message->availableAfterLevel, message->level) : "";
}

}  // namespace

void BoosterTooltip::Toggle(Ref<BoosterTooltip>& openTooltip, PowerUpType booster, RectNode& button) {
  Toggle(openTooltip, tooltipCopyDict(booster), button);
}

void BoosterTooltip::Toggle(Ref<BoosterTooltip>& openTooltip, const std::string& text, RectNode& button) {
  // During the fade-out the reference is still set, so a further tap ends here and changes
  // nothing. A new tooltip can open only after the old one is destroyed.
  if (openTooltip) return openTooltip->FadeOut();
  // This returns before the loop below, so an empty text leaves the tooltips of other buttons
  // open.
  if (text.empty()) return;
  RectNode& layer = *PopOversOverlay::Instance()->tooltipLevel;
  // Close the tooltips of other buttons, which could overlap this one.
  for (Node* other : layer.Children()) {
    if (auto* tooltip = other->Get<BoosterTooltip>()) tooltip->FadeOut();
  }
  openTooltip = Template::Load("hidden-object/level/hud/tooltip")->Copy<BoosterTooltip>(layer);
  openTooltip->Open(text, button);
}

void BoosterTooltip::Open(const std::string& text, RectNode& target) {
  pwBtn_rt_ = target;
  txt->SetText(text);
  PlaceNear(target);
  textFade_ = AlphaTo(*txt, 1, kFadeSeconds).From(0);
  // Taps count only after this fade of 0.7 seconds. Otherwise the release of the tap that opened
  // the tooltip could close it at once.
  bgFade_ = FadeTo(*bg, 1, kFadeSeconds).From(0).OnEnd([this] { anyClickEnabled_ = true; });
  // The 3 seconds include the fade-in of 0.7 seconds, so the tooltip is fully visible for at most
  // 2.3 seconds.
  After(kShownSeconds, [this] { FadeOut(); });
}

// Places the tooltip above the target, or below it if there isn't enough room above. The tooltip is kept
// within the left and right edges of the screen.
void BoosterTooltip::PlaceNear(const RectNode& target) {
  const RectNode& layer = *Self().ParentRect();
  const Rect allowedArea = layer.LocalRect().Grown(-kScreenMargin);
  const Rect targetOnScreen = target.ScreenRect();
  const Vec2 targetBottomLeft = layer.FromScreen({targetOnScreen.x, targetOnScreen.y});
  const Vec2 targetTopRight = layer.FromScreen({targetOnScreen.Right(), targetOnScreen.Top()});
  const Vec2 halfSize = Self().Size() / 2.f;
  const float bottomIfAboveTarget = targetTopRight.y + kDistanceFromTarget;
  const float topIfBelowTarget = targetBottomLeft.y - kDistanceFromTarget;
  // Larger y is higher on the screen. With allowedArea.Top() at 536 and a tooltip 100 high, a
  // target top at 400 gives 400 + 24 + 100 = 524, which fits above. A target top at 420 gives 544,
  // so the tooltip goes below.
  const bool hasRoomAbove = bottomIfAboveTarget + 2 * halfSize.y <= allowedArea.Top();
  const float targetMiddleX = (targetBottomLeft.x + targetTopRight.x) / 2;
  // The tooltip must not be wider than allowedArea, because std::clamp needs a lower bound that
  // isn't above the upper one.
  const float x = std::clamp(targetMiddleX, allowedArea.x + halfSize.x, allowedArea.Right() - halfSize.x);
  const float y = hasRoomAbove ? bottomIfAboveTarget + halfSize.y : topIfBelowTarget - halfSize.y;
  Self().SetScreenPosition(layer.ToScreen().Apply({x, y}));
  // If the clamp has moved the tooltip sideways, the difference moves the tail back towards the
  // middle of the target.
  PlaceTail(hasRoomAbove ? TailSide::Bottom : TailSide::Top, targetMiddleX - x);
}

void BoosterTooltip::PlaceTail(TailSide side, float targetOffset) {
  const bool isAtTop = side == TailSide::Top;
  tail->SetAnchor({0.5f, isAtTop ? 1 : 0});
  // A negative y scale turns the tail upside down, so one picture serves for both sides.
  tail->SetScale({1, isAtTop ? -1 : 1});
  // Keeps the tail away from the corners. A tooltip 300 wide gives 300 / 2 - 62 = 88, so an offset
  // of -94 becomes -88. The width must be at least 124, or the bounds of the clamp would change
  // places.
  const float maxOffset = Self().Size().x / 2 - kMinTailDistanceFromCorner;
  tail->SetPosition(
      {std::clamp(targetOffset, -maxOffset, maxOffset), isAtTop ? -kTailOverlap : kTailOverlap});
}

void BoosterTooltip::OnFrame() {
  if (!pwBtn_rt_) return Self().Destroy();
  if (anyClickEnabled_ && World::Current().Get<Input>().Primary().wentUp) FadeOut();
}

void BoosterTooltip::FadeOut() {
  // The timer, a tap and Toggle() can each get here for the same tooltip. Only the first call
  // starts the fade.
  if (std::exchange(animatingOut_, true)) return;
  // Stop the fade-in, which would otherwise change the same alpha values as the fade-out.
  textFade_.Kill();
  bgFade_.Kill();
  AlphaTo(*txt, 0, kFadeSeconds);
  FadeTo(*bg, 0, kBackgroundFadeSeconds).OnEnd([this] { Self().Destroy(); });
}

}  // namespace HiddenObject
