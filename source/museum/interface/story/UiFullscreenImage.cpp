/*
 * Shows one picture at a time: HandleIntent stops what the previous picture left running, starts
 * loading the texture, and plays the appearing animation or jumps to its final state. Continue
 * then closes the screen, at once or after the picture has slid out sideways. The script goes on
 * when closing begins, while the texture stays until closing ends. The two derived screens reuse
 * this path, one accepting other intents without closing, the other adding text.
 */
#include "museum/interface/story/UiFullscreenImage.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/intents/StoryIntents.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

namespace {

constexpr double kSecondsUntilAutomaticTap = 5, kLeavingSeconds = 0.28;
constexpr float kLeaveStart = 0.1f, kLeaveEnd = 2;  // x position of the leaving picture, in screen widths

}  // namespace

void UiFullscreenImage::HandleIntent(const UiIntentRef& openingArguments) {
  const auto* picture = openingArguments->As<FullscreenImage>();
  if (!picture) return Close();
  scriptWaitingForClose_ = std::dynamic_pointer_cast<UiAwaitCloseIntent>(openingArguments);
  // Must come before BeginAppearing, whose new routine StopRoutines would otherwise end. A slide
  // still running would also close the screen under the new picture.
  StopAnimations();
  LoadPicture(picture->Image);
  animateEnd_ = picture->AnimateEnd;
  BeginAppearing(/*isAnimated=*/picture->AnimateStart);
  const bool isPlayedAutomatically = TaskManager::AutomateAllInteraction();
  if (isPlayedAutomatically) After(kSecondsUntilAutomaticTap, [this] { Continue(); });
}

void UiFullscreenImage::StopAnimations() {
  StopRoutines();
  leaving_.Kill();
  AnimatedNode().SetPosition({0, 0});
}

void UiFullscreenImage::LoadPicture(const AssetDefinition& image) {
  // An AssetId of 0 means no picture; the screen stays open and its texture is left as it is.
  if (image.AssetId == 0) return;
  image.LoadTexture([self = Ref(*this)](const auto& texture) {
    if (self && texture) self->ShowPicture(texture);
  });
}

// Starts the animation with which the picture appears. If `isAnimated` is false, the node immediately gets
// the final state of this animation. This is necessary because the previous picture may have disappeared with
// an animation that has changed the node's scale.
void UiFullscreenImage::BeginAppearing(bool isAnimated) {
  const bool startsInFinalState = !isAnimated;
  StartAnim->SetInitialState(AnimatedNode(), /*backwards=*/startsInFinalState);
  if (isAnimated) arriving_ = StartRoutine(StartAnim->Play(AnimatedNode()));
}

void UiFullscreenImage::ShowPicture(const std::shared_ptr<Texture>& picture) {
  MainImage->SetTexture(picture);
  // The casts keep the fraction: 800 by 600 gives about 1.33, where integer division would give 1.
  if (auto* shape = MainImage->Self().Get<KeepAspect>())
    shape->SetAspect(static_cast<float>(picture->Width()) / static_cast<float>(picture->Height()));
}

void UiFullscreenImage::Continue() {
  // Testing leaving_ keeps a second tap from starting the exit again.
  if (!IsOpen() || arriving_.IsRunning() || leaving_.IsActive()) return;
  if (!animateEnd_) return Close();
  StartRoutine(EndAnim->Play(AnimatedNode()));
  // The end of this slide closes the screen, not the end of EndAnim. With a node 1000 units wide,
  // x runs from 100 to 2000.
  leaving_ = Animate(*this, kLeaveStart, kLeaveEnd, kLeavingSeconds,
                     [this](float widths) { AnimatedNode().SetPosition({Self().Size().x * widths, 0}); })
                 .Eased(Ease::QuadEaseInOut)
                 .OnEnd([this] { Close(); });
}

void UiFullscreenImage::OnCloseAnimationBegin() {
  // The member is emptied before the call, so an intent stored during Continue isn't overwritten.
  if (const auto awaited = std::exchange(scriptWaitingForClose_, nullptr)) awaited->Continue();
}

// Also called while the screen is destroyed, when MainImage may already be null.
void UiFullscreenImage::OnCloseAnimationComplete() {
  if (MainImage) MainImage->SetTexture(nullptr);
}

void UiGameComplete::HandleIntent(const UiIntentRef& openingArguments) {
  // For other intents the base handler must not run, because it would close the screen.
  if (openingArguments->As<FullscreenImage>()) UiFullscreenImage::HandleIntent(openingArguments);
}

void UiGameComplete::OpenFeedbackForm() {
  RenovationGame::RenovationGameApi::Metagame().OpenUiElement("FeedbackForm", "");
}

void UiNewspaperController::HandleIntent(const UiIntentRef& openingArguments) {
  const auto* page = openingArguments->As<UiNewspaper>();
  if (!page) return Close();
  UiFullscreenImage::HandleIntent(openingArguments);
  // A line with a single small space separates the paragraphs; a bodySize of 25.5 gives it size
  // 8.5.
  const std::string gap = fmt::format("\n<size={}> </size>\n", bodySize / 3);
  body->SetText(
      fmt::format("<size={0}><i><b>{1}</b></i></size>{6}<size={2}>{3}</size>{6}<size={4}>{5}</size>",
                  headerSize, Localized(page->Header), subHeaderSize, Localized(page->SubHeader), bodySize,
                  Localized(page->Body), gap));
}

}  // namespace Vantorel::Museum
