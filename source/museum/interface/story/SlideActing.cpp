#include "museum/interface/story/SlideActing.h"

#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

constexpr float kTurnSeconds = 1.5f, kLettersPerSecond = 25;
constexpr int kTalkAnimations = 8;

std::string TalkAnimation(const DialogueSlideDefinition& slide, bool isSitting) {
  if (isSitting) return "SitTalk";
  if (!Parsing::Trimmed(slide.TalkAnimationOverride).empty()) return slide.TalkAnimationOverride;
  return fmt::format("Talk{}", slide.SequenceItemId % kTalkAnimations + 1);
}

// How a line is taken, by its "hears" in the animator: with a laugh, a start or a bow of the head, or else
// with a nod, a hand at the chin or folded arms.
float ReactionTo(const DialogueSlideDefinition& slide) {
  constexpr std::array<std::string_view, 3> kMoving{"TalkHappy", "TalkSurprised", "TalkSad"};
  const auto found = std::ranges::find_if(
      kMoving, [&](std::string_view gesture) { return slide.TalkAnimationOverride.starts_with(gesture); });
  if (found != kMoving.end()) return static_cast<float>(found - kMoving.begin() + 1);
  constexpr std::array<float, 3> kOrdinary{0, 4, 5};
  return kOrdinary[static_cast<size_t>(slide.SequenceItemId) % kOrdinary.size()];
}

}  // namespace

void ActOut(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  const CharacterId speaker = slide.SpeakerId(), listener = slide.ListenerId();
  const auto turn = [&](CharacterLookType alone, CharacterId who, CharacterId towards) {
    if (who > 0 && towards > 0 &&
        (slide.ActorAutoLook == CharacterLookType::Both || slide.ActorAutoLook == alone))
      CoroutineDirector::StartCoroutine(
          characters.LookAtOtherCharacter(who, towards, kTurnSeconds, 0, false));
  };
  turn(CharacterLookType::SpeakerOnly, speaker, listener);
  turn(CharacterLookType::ListenerOnly, listener, speaker);
  for (const CharacterId who : characters.GetSpawnedCharacterIds()) {
    CharacterInstance& character = *characters.GetCharacterVisuals(who);
    Animator& animator = *character.Animation->Animator;
    animator.SetFlag("listening", who == listener);
    if (who == listener) {
      animator.SetNumber("hears", ReactionTo(slide));
      animator.Trigger("hear");
    }
    if (characters.IsCharacterIdle(who) && characters.GetAnimationState(who) != "sitting")
      character.FaceAudience();
  }

  if (speaker <= 0 || slide.DisableTalkAnimation || GlobalVariables::DebugSkipAllDialogue()) return;
  characters.FacialExpressionTalk(speaker, static_cast<float>(slide.DialogueText.size()) / kLettersPerSecond);
  const bool isSitting = characters.GetAnimationState(speaker) == "sitting";
  CoroutineDirector::StartCoroutine(characters.PlayAnimation(speaker, TalkAnimation(slide, isSitting), true));
}

}  // namespace Vantorel::Museum
