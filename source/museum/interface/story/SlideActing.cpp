#include "museum/interface/story/SlideActing.h"

#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/characters/animation/TalkGesture.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

constexpr float kSecondsToRead = 12, kLettersPerSecond = 25;

using Reaction = CharacterAnimationManager::Reaction;

Reaction ReactionTo(const DialogueSlideDefinition& slide) {
  constexpr std::array<std::pair<std::string_view, Reaction>, 3> kMoving{
      {{"TalkHappy", Reaction::Laugh}, {"TalkSurprised", Reaction::Start}, {"TalkSad", Reaction::BowHead}}};
  for (const auto& [gesture, reaction] : kMoving)
    if (slide.TalkAnimationOverride.starts_with(gesture)) return reaction;
  constexpr std::array kOrdinary{Reaction::Nod, Reaction::Ponder, Reaction::Doubt};
  return kOrdinary[static_cast<size_t>(slide.SequenceItemId) % kOrdinary.size()];
}

}  // namespace

void ActOut(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  const CharacterId speaker = slide.SpeakerId(), listener = slide.ListenerId();
  const auto turn = [&](CharacterLookType alone, CharacterId who, CharacterId towards) {
    if (who > 0 && towards > 0 &&
        (slide.ActorAutoLook == CharacterLookType::Both || slide.ActorAutoLook == alone))
      CoroutineDirector::StartCoroutine(
          characters.LookAtOtherCharacter(who, towards, kSecondsToRead, 0, false));
  };
  turn(CharacterLookType::SpeakerOnly, speaker, listener);
  turn(CharacterLookType::ListenerOnly, listener, speaker);
  for (const CharacterId who : characters.GetSpawnedCharacterIds()) {
    CharacterInstance& character = *characters.GetCharacterVisuals(who);
    who == listener ? character.Animation->Hear(ReactionTo(slide)) : character.Animation->StopListening();
    if (characters.IsCharacterIdle(who) && !character.Animation->IsSitting()) character.FaceAudience();
  }

  if (speaker <= 0 || slide.DisableTalkAnimation || GlobalVariables::DebugSkipAllDialogue()) return;
  characters.FacialExpressionTalk(speaker, static_cast<float>(slide.DialogueText.size()) / kLettersPerSecond);
  CharacterInstance* character = characters.GetCharacterVisuals(speaker);
  if (!character) return;
  const bool isSitting = character->Animation->IsSitting();
  const std::string gesture = isSitting || Parsing::IsBlank(slide.TalkAnimationOverride)
                                  ? TalkGesture(*character->Animation, slide.SequenceItemId)
                                  : slide.TalkAnimationOverride;
  if (!gesture.empty()) CoroutineDirector::StartCoroutine(character->PlayAnimation(gesture, true));
}

}  // namespace Vantorel::Museum
