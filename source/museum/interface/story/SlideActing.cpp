#include "museum/interface/story/SlideActing.h"

#include "museum/data/content/RenoDatabase.h"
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
constexpr char kHasSpoken[] = "has-spoken";  // the line before

using Reaction = CharacterAnimationManager::Reaction;

// The mood of a portrait if it lasts while others speak. What makes people laugh or start is soon over.
std::string FeelingOf(CharacterId who, int portrait) {
  constexpr std::array<std::pair<std::string_view, const char*>, 3> kFeelings{
      {{"sad", "TalkSad"}, {"worried", "TalkWorried"}, {"moved", "TalkMoved"}}};
  const auto* character = who > 0 ? RenoDatabase::CharacterDefinition(who) : nullptr;
  if (!character) return "";
  for (const DialogueSlideState& state : character->DialogueSlideStates) {
    for (const auto& [mood, face] : kFeelings)
      if (state.StateId == portrait && state.Name == mood) return face;
  }
  return "";
}

// Nobody starts at what somebody says to her own words.
Reaction ReactionTo(const DialogueSlideDefinition& slide, bool isTouched, bool isAnswered) {
  constexpr std::array<std::pair<std::string_view, Reaction>, 3> kMoving{
      {{"TalkHappy", Reaction::Laugh}, {"TalkSurprised", Reaction::Start}, {"TalkSad", Reaction::BowHead}}};
  for (const auto& [gesture, reaction] : kMoving)
    if (slide.TalkAnimationOverride.starts_with(gesture) && !(isAnswered && reaction == Reaction::Start))
      return reaction;
  constexpr std::array kOrdinary{Reaction::Nod, Reaction::Ponder, Reaction::Doubt},
      kTouched{Reaction::Nod, Reaction::BowHead, Reaction::Ponder};
  return (isTouched ? kTouched : kOrdinary)[static_cast<size_t>(slide.SequenceItemId) % kOrdinary.size()];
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
  const bool isLeft = slide.TalkingSide == 0;
  const std::string spoken =
                        FeelingOf(speaker, isLeft ? slide.LeftSideActorState : slide.RightSideActorState),
                    heard =
                        FeelingOf(listener, isLeft ? slide.RightSideActorState : slide.LeftSideActorState);
  // The two wear the faces of their portraits, and all others share the mood of the talk.
  const std::string& shared = heard.empty() ? spoken : heard;
  for (const CharacterId who : characters.GetSpawnedCharacterIds()) {
    CharacterInstance& character = *characters.GetCharacterVisuals(who);
    if (const auto& face = character.FacialExpressions)
      who == listener ? face->Listen(heard) : face->Feel(who == speaker ? spoken : shared);
    const bool hasSpoken = character.Animation->Animator->Flag(kHasSpoken);
    who == listener ? character.Animation->Hear(ReactionTo(slide, !heard.empty(), hasSpoken))
                    : character.Animation->StopListening();
    character.Animation->Animator->SetFlag(kHasSpoken, who == speaker);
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
