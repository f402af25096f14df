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

constexpr char kGesture[] = "Talk";
constexpr float kSecondsToRead = 12, kLettersPerSecond = 25;

using Reaction = CharacterAnimationManager::Reaction;

using Bearing = CharacterAnimationManager::Bearing;

// What a portrait shows for as long as its line does: her face, and how she holds herself after her gesture.
struct Feeling {
  const char* face = "";
  Bearing bearing = Bearing::AtEase;
  bool isCatching = false;
};

Feeling FeelingOf(CharacterId who, int portrait) {
  static constexpr std::array<std::pair<std::string_view, Feeling>, 6> kFeelings{
      {{"happy", {"Smiling", Bearing::AtEase, true}},
       {"sad", {"TalkSad", Bearing::Sad, true}},
       {"worried", {"TalkWorried", Bearing::Worried, true}},
       {"moved", {"TalkMoved", Bearing::Touched, true}},
       {"surprised", {"TalkSurprised", Bearing::Surprised}},
       {"thinking", {"TalkThinking", Bearing::Thoughtful}}}};
  const auto* character = who > 0 ? RenoDatabase::CharacterDefinition(who) : nullptr;
  if (!character) return {};
  for (const DialogueSlideState& state : character->DialogueSlideStates) {
    for (const auto& [mood, feeling] : kFeelings)
      if (state.StateId == portrait && state.Name.starts_with(mood)) return feeling;
  }
  return {};
}

// Nobody stands through a long sad talk in one and the same way.
Bearing InTurn(Bearing bearing, int number) {
  constexpr std::array kSad{Bearing::Sad, Bearing::Touched, Bearing::Worried};
  return bearing == Bearing::Sad ? kSad[static_cast<size_t>(number) % kSad.size()] : bearing;
}

// Whoever hears it shares the speaker's face, but never her pose.
Bearing Beside(Bearing speaker, Bearing listener) {
  return listener == speaker ? Bearing::AtEase : listener;
}

// Of those who hear a line, the one to whom it is said comes first. Nobody starts at what somebody says to
// her own words.
Reaction ReactionTo(const DialogueSlideDefinition& slide, const Feeling& spoken, size_t place, bool isTouched,
                    bool isAnswered) {
  if (place % 2 == 0) {
    if (spoken.bearing == Bearing::Surprised && !isAnswered) return Reaction::Start;
    if (spoken.isCatching && spoken.bearing == Bearing::AtEase &&
        slide.DialogueText.find('!') != std::string::npos)
      return Reaction::Laugh;
  }
  constexpr std::array kOrdinary{Reaction::Nod, Reaction::Ponder, Reaction::Doubt},
      kTouched{Reaction::Nod, Reaction::BowHead, Reaction::Ponder};
  return (isTouched ? kTouched
                    : kOrdinary)[(static_cast<size_t>(slide.SequenceItemId) + place) % kOrdinary.size()];
}

}  // namespace

void SlideActing::Play(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  cast_ = characters;
  const CharacterId speaker = slide.SpeakerId(), listener = slide.ListenerId();
  const auto turn = [&](CharacterLookType alone, CharacterId who, CharacterId towards) {
    if (who > 0 && towards > 0 &&
        (slide.ActorAutoLook == CharacterLookType::Both || slide.ActorAutoLook == alone))
      CoroutineDirector::StartCoroutine(
          characters.LookAtOtherCharacter(who, towards, kSecondsToRead, 0, false));
  };
  turn(CharacterLookType::SpeakerOnly, speaker, listener);
  turn(CharacterLookType::ListenerOnly, listener, speaker);
  Listen(slide, characters);
  Talk(slide, characters);
}

void SlideActing::End() {
  if (!cast_) return;
  for (CharacterInstance* character : cast_->GetSpawnedCharacters())
    character->Animation->Bear(Bearing::Usual);
}

void SlideActing::Listen(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  constexpr float kEarshot = 4;
  constexpr double kSecondsBetweenTwo = 0.55;
  const CharacterId speaker = slide.SpeakerId(), listener = slide.ListenerId();
  const bool isLeft = slide.TalkingSide == 0;
  const Feeling spoken = FeelingOf(speaker, isLeft ? slide.LeftSideActorState : slide.RightSideActorState),
                heard = FeelingOf(listener, isLeft ? slide.RightSideActorState : slide.LeftSideActorState);
  // The two feel what their portraits do, and all others wear the face of the talk if it lasts.
  const Feeling shared{(heard.isCatching ? heard : spoken.isCatching ? spoken : Feeling()).face};
  const Bearing spokenBearing = InTurn(spoken.bearing, slide.SequenceItemId);
  const CharacterInstance* talker = characters.GetCharacterVisuals(speaker);
  size_t others = 0;
  for (const CharacterId who : characters.GetSpawnedCharacterIds()) {
    CharacterInstance& character = *characters.GetCharacterVisuals(who);
    const Feeling& feeling = who == listener ? heard : who == speaker ? spoken : shared;
    if (const auto& face = character.FacialExpressions) {
      who == listener ? face->Listen(feeling.face) : face->Feel(feeling.face);
      if (who == listener) face->BlinkNow();  // from one mood to the next
    }
    const bool isIdle = characters.IsCharacterIdle(who) && !character.Animation->IsSitting();
    const bool hasLooked = static_cast<bool>(character.Animation->LookAt);
    const bool overhears =
        talker && who != speaker && who != listener && isIdle && character.Animation->Idle() &&
        glm::distance(character.Self().WorldPosition(), talker->Self().WorldPosition()) < kEarshot;
    if (overhears)
      character.Animation->GlanceAt(talker->Self(), kUp * talker->CharacterData.EyeHeight, kSecondsToRead);
    if (who == listener || overhears) {
      const size_t place = who == listener ? 0 : ++others;
      character.Animation->Hear(ReactionTo(slide, spoken, place, heard.isCatching, speaker_ == &character),
                                kSecondsBetweenTwo * static_cast<double>(place));
    } else {
      character.Animation->StopListening();
    }
    // Only the heads of others go to and fro between those who talk, and who is far away goes on as she is.
    const bool takesPart = who == speaker || who == listener || (overhears && !hasLooked);
    if (isIdle && takesPart) character.FaceAudience();
    const Bearing bearing = InTurn(feeling.bearing, slide.SequenceItemId + (who == speaker ? 0 : 1));
    character.Animation->Bear(who == speaker           ? bearing
                              : takesPart || overhears ? Beside(spokenBearing, bearing)
                                                       : Bearing::Usual);
  }
}

// A gesture opens the line; then her hands rest in a way of her own. What else she does with it goes on until
// it is done or somebody else speaks.
void SlideActing::Talk(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  constexpr double kSecondsToFallSilent = 0.2, kSecondsOfAGesture = 1.5;
  const CharacterId speaker = slide.SpeakerId();
  CharacterInstance* character = characters.GetCharacterVisuals(speaker);
  if (speaker_ && speaker_ != character) speaker_->Animation->EndAnimation(gesture_, kSecondsToFallSilent);
  speaker_ = character;
  if (!character || slide.DisableTalkAnimation || GlobalVariables::DebugSkipAllDialogue()) return;
  const float seconds = static_cast<float>(slide.DialogueText.size()) / kLettersPerSecond;
  characters.FacialExpressionTalk(speaker, seconds);
  gesture_ = character->Animation->IsSitting() || Parsing::IsBlank(slide.TalkAnimationOverride)
                 ? TalkGesture(*character->Animation, slide.SequenceItemId)
                 : slide.TalkAnimationOverride;
  if (gesture_.empty()) return;
  CoroutineDirector::StartCoroutine(character->PlayAnimation(gesture_, true));
  if (gesture_.starts_with(kGesture)) character->Animation->EndAnimation(gesture_, kSecondsOfAGesture);
}

}  // namespace Vantorel::Museum
