#pragma once

#include "museum/interface/story/DialogueActing.h"
#include "museum/interface/story/PortraitSide.h"
#include "museum/scripting/intents/StoryIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Shows the spoken lines of the story's dialogues. After each line, it waits for a tap.
class UiSequenceStory : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::RectNode> DialogueParts;
  Engine::Ref<Engine::Text> DialogueText;
  Engine::Ref<PortraitSide> Left, Right;
  Engine::Ref<Engine::Graphic> ContinuePromptArrow;
  float ContinuePromptBounceSpeed = 0;
  FIELDS_OF(UiElementInstance, DialogueParts, DialogueText, Left, Right, ContinuePromptArrow,
            ContinuePromptBounceSpeed)

  void RequestContinue();
  void RequestSkip();

 private:
  enum class CharacterSide { Left, Right };

  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnFrame() override;
  void OnCloseAnimationBegin() override { acting_.EndConversation(); }

  void SkipLineWhenStoryIsSkipped();
  void ShowDialogue();
  void HideDialogue();
  // Shows a spoken line, with its text and the portraits of its characters.
  void SetDialogue(const DialogueSlideIntent& line);
  // These functions return the seconds until the speaker's portrait has arrived.
  PortraitSide::SecondsUntilArrival ShowPortraits(const DialogueSlideDefinition& slide);
  PortraitSide::SecondsUntilArrival UpdatePortraits(const DialogueSlideDefinition& slide,
                                                    PortraitSide& leftActor, PortraitSide& rightActor);
  void AnimateSpeakerAndListener(const PortraitSide& sideOfSpeaker);
  void SetTalkingSide(CharacterSide side);
  void RevealDialogueText(const std::string& text, double delay);
  void RevealLettersOneByOne(double delay);
  void OpenSpeechBubble(double delay);
  void OnTextComplete();
  void AnimateMouthsAndPromptArrow();
  bool WasTapped() const;
  void CompleteTextOrContinue();
  void FadeTapToContinueArrow(float targetAlpha);

  std::shared_ptr<DialogueSlideIntent> shownLine_;
  std::optional<CharacterSide> talkingSide_;
  DialogueActing acting_;
  Engine::Subscription skipping_;
  double hiddenSince_ = 0;
  // The speaker's mouth moves between these times. It still moves for a while after the whole text has
  // appeared.
  double speechStartTime_ = 0, speechEndTime_ = 0;
  Engine::Motion appearing_, bubbleOpening_, textReveal_, arrowFade_, delayedContinue_;
};

// The button that skips the rest of a story script.
class UiSkipOverlay : public Zelbrook::Vtui::UiElementInstance {
 public:
  METHODS_OF(UiElementInstance, Skip)
  void Skip();

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;

  std::shared_ptr<SkipIntent> intent_;
};

}  // namespace Vantorel::Museum
