#pragma once

#include "engine/canvas/Text.h"
#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"
#include "museum/world/characters/speech/SpeechBubbleCalloutPositioner.h"

namespace Vantorel::Museum {

// The areas of the screen in which the player sees a character and its head.
struct CharacterOnScreen {
  Engine::Rect wholeCharacter, head;
};

// Controls the speech bubble, of which there is only one. The bubble is as large as its text, follows the
// speaker, and is hidden while the speaker isn't visible. It is above the speaker's head, but moves aside if
// it would cover other characters or come too close to the buttons.
class IdleSpeechHandler : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> SpeechBubbleContainer;  // active while there is a message
  Engine::Ref<Engine::RectNode> SpeechBubbleScaler;
  Engine::Ref<Engine::Text> SpeechText;
  Engine::Ref<SpeechBubbleCalloutPositioner> Positioner;
  // Width and height of the margins at the screen's edges, as fractions of the screen. The speech bubble
  // avoids these margins, because the buttons are there.
  Engine::Vec2 SpeechBubbleMargin{0.25f, 0.1f};
  float widestLine = 400;
  Engine::Vec2 padding{0};  // between the text and the edge of the bubble
  FIELDS(SpeechBubbleContainer, SpeechBubbleScaler, SpeechText, Positioner, SpeechBubbleMargin, widestLine,
         padding)

  // Shows the message in the speech bubble, in place of the previous one. `targetTransform` is a node of the
  // speaker, and null means the current speaker. The message is ignored if the player can see the current
  // speaker but not the new one.
  void ShowMessage(std::string message, Engine::SpaceNode* targetTransform, float duration);
  void Say(std::string message) { ShowMessage(std::move(message), nullptr, 4); }
  // Hides the bubble before its time is up.
  void HideMessage();
  // Adds a node above the character's hair and hat, to which the speech bubble points. The node belongs to
  // the chest, so the bubble follows when the character leans or sits down.
  static Engine::SpaceNode& AddBubbleAnchor(Engine::SpaceNode& character);

 private:
  void OnLateFrame() override;
  void OnDisable() override;

  Engine::Routine Show(std::string message, Engine::Ref<Engine::SpaceNode> speaker, float duration);
  Engine::Routine ShrinkAndHideSpeechBubble();
  Engine::Routine ScaleBubbleTo(float targetScale);
  void LayOutText(std::string message);
  void MoveBubbleWithSpeaker(float frameSeconds);
  void ChooseBubblePosition();
  float PenaltyForPosition(float directionToSpeaker, float distanceFactor, Engine::Vec2 speakerInViewport,
                           const std::vector<CharacterOnScreen>& visibleCharacters) const;

  Engine::Ref<Engine::SpaceNode> speaker_;
  // If true, the bubble is scaled down to 0 while the speaker is invisible. The value is false while a
  // message appears or disappears, because these animations scale the bubble, too.
  bool hidesWhileSpeakerIsInvisible_ = false;
};

}  // namespace Vantorel::Museum
