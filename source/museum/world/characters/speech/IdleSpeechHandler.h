#pragma once

#include "engine/canvas/Text.h"
#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"
#include "museum/world/characters/speech/SpeechBubbleCalloutPositioner.h"

namespace Vantorel::Museum {

// The one speech bubble. It is as large as its text, goes with its speaker, and shrinks away while she is out
// of sight. It is above her, unless it would cover somebody else there or get among the buttons.
class IdleSpeechHandler : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> SpeechBubbleContainer;  // active while a message is up
  Engine::Ref<Engine::RectNode> SpeechBubbleScaler;
  Engine::Ref<Engine::Text> SpeechText;
  Engine::Ref<SpeechBubbleCalloutPositioner> Positioner;
  Engine::Vec2 SpeechBubbleMargin{0.25f, 0.1f};  // of the view, where the buttons are
  float widestLine = 400;
  Engine::Vec2 padding{0};  // about the text, on each side
  FIELDS(SpeechBubbleContainer, SpeechBubbleScaler, SpeechText, Positioner, SpeechBubbleMargin, widestLine,
         padding)

  // A bubble that is up goes first. Without a target the new one belongs to the speaker of that.
  void ShowMessage(std::string message, Engine::SpaceNode* targetTransform, float duration);
  void Say(std::string message) { ShowMessage(std::move(message), nullptr, 4); }
  // Takes the bubble away before its time.
  void Hush();
  // Gives somebody the place from which she speaks: above hair and hat, and on her chest, which may lean, sit
  // down or step up to some work.
  static Engine::SpaceNode& AddConnector(Engine::SpaceNode& character);

 private:
  void OnLateFrame() override;
  void OnDisable() override;

  Engine::Routine Show(std::string message, Engine::Ref<Engine::SpaceNode> speaker, float duration);
  Engine::Routine Leave();
  Engine::Routine ScaleTo(float scale);
  void Write(std::string message);
  void TurnToSpeaker();
  float HarmOf(float turn, float stretch, Engine::Vec2 speaker,
               const std::vector<Engine::Rect>& people) const;

  Engine::Ref<Engine::SpaceNode> speaker_;
  bool doScale_ = false;
};

}  // namespace Vantorel::Museum
