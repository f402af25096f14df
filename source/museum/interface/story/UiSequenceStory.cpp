#include "museum/interface/story/UiSequenceStory.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/text/Localization.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

namespace {

constexpr char kNewTaskNotices[] = "TaskAvailableUi";
// The mouth keeps moving after the whole text is visible, because speaking takes longer.
constexpr double kRevealSecondsPerLetter = 0.01, kSpeechSecondsPerLetter = 0.04;
constexpr double kArrowFadeSeconds = 0.2;
constexpr double kDebugReadingSeconds = 0.2, kAutomatedReadingSeconds = 0.7;
constexpr double kMaxPauseBetweenLines = 0.15, kAppearSeconds = 0.18;
constexpr float kArrowHeight = 10, kArrowBounce = 5;
// A tap continues the dialogue only in the lower part of the screen, which has this fraction of the screen's
// height. The skip button is above this part.
constexpr float kTappableHeight = 0.85f;
// The text of a line appears letter by letter. Two letters are visible from the beginning, so that the speech
// bubble isn't empty.
constexpr int kAllLetters = -1, kInitiallyVisibleLetters = 2;

// The bubble is invisible with size 0, and has its full size with 1.
void SetBubbleSize(RectNode& bubble, float size) {
  constexpr float kSmallestScale = 0.85f;
  bubble.SetOpacity(size > 0 ? 1 : 0);
  bubble.SetScale(Mix(kSmallestScale, 1.f, size));
}

}  // namespace

void UiSequenceStory::HandleIntent(const UiIntentRef& openingArguments) {
  UserInterface()->Close(kNewTaskNotices);
  textReveal_.Kill();
  delayedContinue_.Kill();
  shownLine_ = std::dynamic_pointer_cast<DialogueSlideIntent>(openingArguments);
  if (!shownLine_) return HideDialogue();
  if (DialogueParts->Opacity() == 0) ShowDialogue();
  SetDialogue(*shownLine_);
  SkipLineWhenStoryIsSkipped();
}

void UiSequenceStory::SkipLineWhenStoryIsSkipped() {
  if (!shownLine_->SkipFlag) return;
  skipping_ = shownLine_->SkipFlag->Changed.Subscribe([this](const auto& flag, bool) {
    if (flag.Value()) RequestSkip();
  });
}

// Between two lines, the dialogue is hidden by its opacity. If it were deactivated, the portraits would stop
// moving.
void UiSequenceStory::HideDialogue() {
  appearing_.Kill();
  if (DialogueParts->Opacity() > 0) hiddenSince_ = GameClock().now;
  DialogueParts->SetOpacity(0);
  arrowFade_.Kill();
  ContinuePromptArrow->SetAlpha(0);  // otherwise the arrow would be visible when the next dialogue begins
}

// Shows the dialogue. The first line fades in while the portrait slides in. A line that follows shortly after
// another one appears without a fade, because the dialogue would flicker otherwise.
void UiSequenceStory::ShowDialogue() {
  if (GameClock().now - hiddenSince_ < kMaxPauseBetweenLines) return DialogueParts->SetOpacity(1);
  // Removes the portraits of the previous dialogue.
  for (const auto& side : {Left, Right}) side->UpdateCharacter({}, 0);
  appearing_ = FadeTo(*DialogueParts, 1, kAppearSeconds);
}

void UiSequenceStory::RequestContinue() {
  if (shownLine_) shownLine_->Wait->Continue();
}

void UiSequenceStory::RequestSkip() {
  skipping_.End();
  if (shownLine_ && shownLine_->SkipFlag) shownLine_->SkipFlag->SetValue(true);
  RequestContinue();
  PlayerService::LogEvent("dialogue_skip",
                          {.f1 = {"slide_id", shownLine_ ? shownLine_->SlideDefinition.SequenceItemId : 0}});
}

// The text is translated before its {variables} are replaced, because the translation tables contain the
// {variables}, too.
void UiSequenceStory::SetDialogue(const DialogueSlideIntent& intent) {
  const DialogueSlideDefinition& slide = intent.SlideDefinition;
  const double untilSpeaker = ShowPortraits(slide), untilBox = appearing_.IsActive() ? kAppearSeconds : 0;
  RevealDialogueText(GlobalVariables::UnTemplate(Localized(slide.DialogueText)),
                     std::max(untilSpeaker, untilBox));
  if (intent.CharacterManager) acting_.ActSpokenLine(slide, *intent.CharacterManager);
}

// Opens the speech bubble after `delay` seconds, when the first letters appear. If the delay is very short,
// the bubble of the previous line stays open instead.
void UiSequenceStory::OpenSpeechBubble(double delay) {
  constexpr double kOpeningSeconds = 0.14;
  bubbleOpening_.Complete();
  const bool keepsPreviousBubbleOpen = delay < kOpeningSeconds;
  if (keepsPreviousBubbleOpen) return;
  const auto setSize = [bubble = Ref(DialogueText->Self().ParentRect())](float size) {
    SetBubbleSize(*bubble, size);
  };
  setSize(0);
  bubbleOpening_ = Animate(*this, 0.f, 1.f, kOpeningSeconds, setSize).Delay(delay).Eased(Ease::BackEaseOut);
}

// If the line has the same two characters as the previous one, but on opposite sides, both portraits stay
// where they are.
PortraitSide::SecondsUntilArrival UiSequenceStory::ShowPortraits(const DialogueSlideDefinition& slide) {
  const bool wouldActorsSwapSides = slide.LeftSideActorId == Right->LastShownCharacter() &&
                                    slide.RightSideActorId == Left->LastShownCharacter();
  if (wouldActorsSwapSides) return UpdatePortraits(slide, *Right, *Left);
  return UpdatePortraits(slide, *Left, *Right);
}

PortraitSide::SecondsUntilArrival UiSequenceStory::UpdatePortraits(const DialogueSlideDefinition& slide,
                                                                   PortraitSide& leftActor,
                                                                   PortraitSide& rightActor) {
  const double untilLeftActor = leftActor.UpdateCharacter(slide.LeftSideActorId, slide.LeftSideActorState);
  const double untilRightActor =
      rightActor.UpdateCharacter(slide.RightSideActorId, slide.RightSideActorState);
  const bool isLeftActorTalking = slide.TalkingSide == 0;
  AnimateSpeakerAndListener(isLeftActorTalking ? leftActor : rightActor);
  return isLeftActorTalking ? untilLeftActor : untilRightActor;
}

void UiSequenceStory::AnimateSpeakerAndListener(const PortraitSide& speaker) {
  SetTalkingSide(&speaker == Left.Get() ? CharacterSide::Left : CharacterSide::Right);
  Left->BeginGestureForSpokenLine(talkingSide_ == CharacterSide::Left);
  Right->BeginGestureForSpokenLine(talkingSide_ == CharacterSide::Right);
}

void UiSequenceStory::SetTalkingSide(CharacterSide side) {
  const char* name = side == CharacterSide::Left ? "Left" : "Right";
  ReportInformation("SetTalkingSide: {}", name);
  if (std::exchange(talkingSide_, side) == side) return;
  ReportInformation("SetTalkingSide 2: {}", name);
  Left->SetCharacterTalking(side == CharacterSide::Left);
  Right->SetCharacterTalking(side == CharacterSide::Right);
}

void UiSequenceStory::RevealDialogueText(const std::string& text, double delay) {
  const size_t firstLetter = std::min(text.find_first_not_of(" \t\r\n"), text.size());
  DialogueText->SetText(text.substr(firstLetter));
  if (GlobalVariables::DebugSkipAllDialogue()) {
    DialogueText->SetVisibleCharacters(kAllLetters);
    delayedContinue_ = After(kDebugReadingSeconds, [this] { RequestContinue(); });
    return;
  }
  FadeTapToContinueArrow(0);
  OpenSpeechBubble(delay);
  DialogueText->SetVisibleCharacters(kInitiallyVisibleLetters);
  RevealLettersOneByOne(delay);
}

void UiSequenceStory::RevealLettersOneByOne(double delay) {
  const auto letters = static_cast<float>(DialogueText->CharacterCount());
  speechStartTime_ = GameClock().now + delay;
  speechEndTime_ = speechStartTime_ + letters * kSpeechSecondsPerLetter;
  textReveal_ =
      Animate(*this, 0.f, letters, letters * kRevealSecondsPerLetter,
              [this](float shown) { DialogueText->SetVisibleCharacters(static_cast<int>(std::ceil(shown))); })
          .Delay(delay)
          .Eased(Ease::Linear)
          .OnEnd([this] { OnTextComplete(); });
}

void UiSequenceStory::OnTextComplete() {
  DialogueText->SetVisibleCharacters(kAllLetters);
  FadeTapToContinueArrow(1);
  if (TaskManager::AutomateAllInteraction())
    delayedContinue_ = After(kAutomatedReadingSeconds, [this] { RequestContinue(); });
}

void UiSequenceStory::FadeTapToContinueArrow(float alpha) {
  arrowFade_.Kill();
  arrowFade_ = AlphaTo(*ContinuePromptArrow, alpha, kArrowFadeSeconds).Eased(Ease::QuadEaseInOut);
}

void UiSequenceStory::OnFrame() {
  AnimateMouthsAndPromptArrow();
  acting_.Update(/*isLineOnScreen=*/shownLine_ != nullptr);
  const bool isStoryInFront = PlayerActivityStack::Current().IsOnTop(PlayerActivity::Story);
  if (shownLine_ && isStoryInFront && WasTapped()) CompleteTextOrContinue();
}

void UiSequenceStory::AnimateMouthsAndPromptArrow() {
  const double now = GameClock().now;
  const bool isSpeaking = shownLine_ && now >= speechStartTime_ && now < speechEndTime_;
  Left->SetPortraitMouthMoving(isSpeaking && talkingSide_ == CharacterSide::Left);
  Right->SetPortraitMouthMoving(isSpeaking && talkingSide_ == CharacterSide::Right);
  if (!shownLine_) return;
  RectNode& arrow = ContinuePromptArrow->Self();
  const auto swing = static_cast<float>(std::sin(now * ContinuePromptBounceSpeed));
  arrow.SetPosition({arrow.Position().x, swing * kArrowBounce + kArrowHeight});
}

bool UiSequenceStory::WasTapped() const {
  const float maxTapY = kTappableHeight * UserInterface()->Self().ScreenRect().height;
  return std::ranges::any_of(World::Current().Get<Input>().Pointers(), [maxTapY](const Pointer& finger) {
    return finger.wentDown && finger.pressedAt.y < maxTapY;
  });
}

// The first tap completes the text of the line, the next one continues with the next line.
void UiSequenceStory::CompleteTextOrContinue() {
  Left->UpdatePortraitInstant();
  Right->UpdatePortraitInstant();
  if (!textReveal_.IsActive()) return RequestContinue();
  textReveal_.Kill();
  bubbleOpening_.Complete();
  speechEndTime_ = 0;
  DialogueText->SetVisibleCharacters(kAllLetters);
}

void UiSkipOverlay::HandleIntent(const UiIntentRef& openingArguments) {
  intent_ = std::dynamic_pointer_cast<SkipIntent>(openingArguments);
  if (!intent_) Close();
}

void UiSkipOverlay::Skip() {
  if (!IsOpen()) return;
  intent_->SkipAction();
  Close();
}

}  // namespace Vantorel::Museum
