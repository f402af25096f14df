/*
 * Plays the closing and opening of a stage curtain screen as overlapping motions. AnimateIn starts
 * them all at once with different delays, and the end of the icon's fade reports that the screen
 * is closed. AnimateOut first lets the tip's reading time pass, then plays one sequence, raises
 * the shared event and destroys the node. The endless pulse and glow are kept in members because
 * opening has to stop them.
 */
#include "hidden-object/presentation/transition/LoaderComponentWrapper.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// Kept outside the screen object, so listeners can subscribe without having an instance.
struct StageCurtainEvents {
  Event<> opened, closed;
};

}  // namespace

Event<>& LoaderComponentWrapper::OnOpened() {
  return Shared<StageCurtainEvents>().opened;
}
Event<>& LoaderComponentWrapper::OnClosed() {
  return Shared<StageCurtainEvents>().closed;
}

void LoaderComponentWrapper::AnimateIn(Action onCurtainClosed) {
  if (!showBG) background->SetAlpha(0);
  curtainAnim->AnimateIn();
  RectNode& message = pleaseWaitTxt->Self();
  FadeTo(message, 1, 0.6).From(0);
  MoveTo(message, message.Position(), 0.6).From({-Self().Size().x / 2, message.Position().y});
  SlideInRopeBarrier();
  DropLoadingTextIntoView();
  // The icon's fade ends after 1.3 + 0.6 = 1.9 seconds. The curtains need only 1 second, but the
  // title is still bouncing until 1.2 + 0.8 = 2 seconds.
  FadeInLoadingIcon().OnEnd([this, onCurtainClosed] { FinishClosingCurtains(onCurtainClosed); });
}

void LoaderComponentWrapper::SlideInRopeBarrier() {
  const float height = stanchion->Size().y;
  // Hidden during the delay, because it would otherwise be visible before its entrance. With a
  // height of 200 it rises from -200 to 100.
  stanchion->SetActive(false);
  MoveTo(*stanchion, {0, height / 2}, 0.6).From({0, -height}).Delay(0.6);
  ScaleTo(*stanchion, 1.f, 0.6).From(4).Delay(0.6).OnStart([this] {
    stanchion->SetActive(true);
    scaleTween_ =
        ScaleTo(pleaseWaitTxt->Self(), 1.1f, 0.75).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
  });
}

void LoaderComponentWrapper::DropLoadingTextIntoView() {
  RectNode& title = LoadingTxt->Self();
  title.SetActive(false);
  const Vec2 aboveScreen{0, Self().Size().y / 2};
  Motion drop = MoveTo(title, {0, 0}, 0.8).From(aboveScreen).Delay(1.2).Eased(Ease::BounceEaseOut);
  drop.OnStart([&title] { title.SetActive(true); });
}

Motion LoaderComponentWrapper::FadeInLoadingIcon() {
  Motion fade = FadeTo(icon->Self(), 1, 0.6).From(0).Delay(1.3);
  fade.OnStart([this] {
    icon->Self().SetActive(true);
    StartLoadingTextGlow();
  });
  return fade;
}

void LoaderComponentWrapper::FinishClosingCurtains(const Action& onCurtainClosed) {
  showTooltip();
  // The callback runs before the flag is set, so code in it still reads the flag's earlier value.
  CallIfSet(onCurtainClosed);
  Shared<LoaderSO>().curtainClosed = true;
}

void LoaderComponentWrapper::StartLoadingTextGlow() {
  glowTween_ = Animate(*this, 0.f, glowStrength, 0.5, [this](float glow) { LoadingTxt->SetGlow(glow); });
  glowTween_.Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
}

void LoaderComponentWrapper::showTooltip() {
  // Levels 1 to 3 show no tip; level 4 is the first that can.
  if (!LoadingTip::ShouldShow() || metagame::Api::GetLevel() <= 3) return;
  tip_txt->SetText(LoadingTip::ComposeText(
      {Localisation::translate("Tap on Level Complete Screen to skip the countdown.")}));
  FadeTo(tip_txt->Self(), 1, 0.8).From(0);
  tip_.StartMinimumReadingTime(*this);
}

void LoaderComponentWrapper::AnimateOut(Action onCurtainOpened) {
  ReportInformation("Loader | AnimateOut called");
  // The wait goes through `tip_`, so that a tip shown by showTooltip can be read before the screen
  // opens.
  tip_.CallAfterReadingTime([this, onCurtainOpened] { OpenCurtains(onCurtainOpened); });
}

void LoaderComponentWrapper::OpenCurtains(const Action& onOpened) {
  tip_txt->Self().SetActive(false);
  // Cleared when the opening begins, not when it ends.
  Shared<LoaderSO>().curtainClosed = false;
  glowTween_.Kill();
  scaleTween_.Kill();

  // The starting places are read once, because the steps below overwrite the positions that they
  // are mixed from.
  const Vec2 screen = Self().Size(), messageStart = pleaseWaitTxt->Self().Position(),
             ropeStart = stanchion->Position();
  const auto fadeMessage = [this](float progress) {
    icon->Self().SetOpacity(1 - progress);
    pleaseWaitTxt->Self().SetOpacity(1 - progress);
  };
  const auto moveMessage = [=, this](float progress) {
    pleaseWaitTxt->Self().SetPosition(Mix(messageStart, Vec2(screen.x / 2, messageStart.y), progress));
  };
  // On a screen 1000 high, the rope ends at -300 and grows to 2.5 times its size.
  const auto lowerRope = [=, this](float progress) {
    stanchion->SetPosition(Mix(ropeStart, Vec2(0, -0.3f * screen.y), progress));
    stanchion->SetScale(Mix(1.f, 2.5f, progress));
  };
  // The message leaves first, and the curtains, title, rope and background follow from 0.6.
  // `onOpened` is placed at 1.1, before the background's fade ends the sequence at 0.6 + 0.8 =
  // 1.4.
  Sequence(*this)
      .At(0, 0.5, fadeMessage)
      .At(0, 0.6, moveMessage, Ease::QuadEaseIn)
      .At(0.6, 0.6,
          [=, this](float progress) { LoadingTxt->Self().SetPosition({0, progress * screen.y / 2}); })
      .At(0.6, [this] { curtainAnim->AnimateOut(); })
      .At(0.6, 0.5, lowerRope)
      .At(0.6, 0.8,
          [this, alpha = background->color.a](float progress) {
            // Scales the opacity found at the start, so a background hidden by AnimateIn stays
            // hidden.
            background->SetAlpha(alpha * (1 - progress));
          })
      .At(1.1, onOpened)
      .Play()
      .Eased(Ease::QuadEaseOut)
      .OnEnd([this] {
        OnOpened().Raise();
        // The node goes last, after the listeners have been told, so each copy of this screen
        // opens only once.
        Self().Destroy();
      });
}

}  // namespace HiddenObject
