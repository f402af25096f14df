#include "museum/interface/story/SlideActing.h"

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/characters/acting/Acts.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

constexpr float kSecondsToRead = 12, kLettersPerSecond = 25;

// Returns the mood that a portrait of the character shows. `portrait` is the StateId of its
// DialogueSlideState.
const Mood& MoodOf(CharacterId who, int portrait) {
  const auto* character = who > 0 ? RenoDatabase::CharacterDefinition(who) : nullptr;
  if (!character) return Mood::FindOrNeutral("");
  const auto& states = character->DialogueSlideStates;
  const auto shown = std::ranges::find(states, portrait, &DialogueSlideState::StateId);
  return Mood::FindOrNeutral(shown == states.end() ? "" : shown->Name);
}

// Returns the listener's special reaction to the line, for example to great news or a joke, or an empty
// string. `isAnswered` is true if the listener has spoken the previous line: a reply doesn't surprise the
// character, so Mood::first isn't used.
std::string FirstAnswerTo(const DialogueSlideDefinition& slide, const Mood& spoken, bool isAnswered) {
  if (!spoken.first.empty() && !isAnswered) return spoken.first;
  return slide.DialogueText.find('!') != std::string::npos ? spoken.firstIfExclaimed : "";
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
  isGestureDue_ = false;
  if (!cast_) return;
  for (CharacterInstance* character : cast_->GetSpawnedCharacters())
    character->Animation->SetInConversation(false);
  participants_.clear();
}

void SlideActing::GoOn(bool isLineShown) {
  // Seconds between two reactions of a character.
  constexpr float kShortestPause = 3.3f, kLongestPause = 3.9f;
  if (isLineShown) BeginGesture();
  for (Participant& one : participants_) {
    if (!one.character || GameClock().IsBefore(one.answersAt) || !one.character->Animation->IsFree())
      continue;
    const std::string first = std::exchange(one.first, {});
    one.character->Animation->PlayReaction(first.empty() ? PickFrom(one.answers) : first);
    one.answersAt = GameClock().now + Shared<Random>().Between(kShortestPause, kLongestPause);
  }
}

std::string SlideActing::PickFrom(std::span<const std::string> answers) {
  std::vector<std::string> fresh;
  std::ranges::copy_if(answers, std::back_inserter(fresh),
                       [this](const std::string& each) { return !std::ranges::count(lastAnswers_, each); });
  const std::string answer = fresh.empty() ? answers.front() : Shared<Random>().Pick(fresh);
  lastAnswers_ = {lastAnswers_[1], answer};
  return answer;
}

void SlideActing::Listen(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  constexpr float kEarshot = 4;
  constexpr double kSecondsToHear = 0.35, kSecondsBetweenTwo = 0.7;
  const CharacterId speaker = slide.SpeakerId(), listener = slide.ListenerId();
  const bool isLeft = slide.TalkingSide == 0;
  const Mood &spoken = MoodOf(speaker, isLeft ? slide.LeftSideActorState : slide.RightSideActorState),
             &heard = MoodOf(listener, isLeft ? slide.RightSideActorState : slide.LeftSideActorState);
  // Speaker and listener show the moods of their portraits. All other characters show one of these moods if
  // it spreads, otherwise a neutral face.
  const Mood& shared = heard.spreads ? heard : spoken.spreads ? spoken : Mood::FindOrNeutral("");
  const CharacterInstance* talker = characters.GetCharacterVisuals(speaker);
  const std::string first =
      FirstAnswerTo(slide, spoken, speaker_ && speaker_ == characters.GetCharacterVisuals(listener));
  participants_.clear();
  size_t others = 0;
  for (const CharacterId who : characters.GetSpawnedCharacterIds()) {
    CharacterInstance& character = *characters.GetCharacterVisuals(who);
    const bool talks = who == speaker || who == listener;
    const Mood& feeling = who == listener ? heard : who == speaker ? spoken : shared;
    if (const auto& face = character.FacialExpressions) {
      who == listener ? face->Listen(feeling.name) : face->Feel(feeling.name);
      if (who == listener) face->BlinkNow();  // the character blinks while its face changes
    }
    const bool isIdle = characters.IsCharacterIdle(who) && !character.Animation->IsSitting();
    const bool hasLooked = static_cast<bool>(character.Animation->LookAt);
    const bool overhears =
        talker && !talks && isIdle && character.Animation->Idle() &&
        glm::distance(character.Self().WorldPosition(), talker->Self().WorldPosition()) < kEarshot;
    if (overhears)
      character.Animation->GlanceAt(talker->Self(), kUp * talker->CharacterData.EyeHeight, kSecondsToRead);
    // Speaker and listener turn their bodies. Characters nearby turn once, when they begin to listen, and
    // then only move their heads. Characters far away aren't affected.
    const bool takesPart = talks || (overhears && !hasLooked);
    if (isIdle && takesPart) character.TurnBodyToCamera();
    const bool answers = talks || overhears;
    character.Animation->SetInConversation(answers);
    if (!answers) {
      character.Animation->StopReaction();
      continue;
    }
    const size_t place = talks ? 0 : ++others;
    participants_.push_back(
        {character, feeling.answers,
         GameClock().now + kSecondsToHear + kSecondsBetweenTwo * static_cast<double>(place),
         who == listener ? first : ""});
  }
}

// Starts the speaker's gesture. It plays until it has ended or another character speaks.
void SlideActing::Talk(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  constexpr double kSecondsToFallSilent = 0.2;
  const CharacterId speaker = slide.SpeakerId();
  CharacterInstance* character = characters.GetCharacterVisuals(speaker);
  if (speaker_ && speaker_ != character)
    speaker_->Animation->InterruptAnimationAfter(gesture_, kSecondsToFallSilent);
  speaker_ = character;
  isGestureDue_ = false;
  if (!character || slide.DisableTalkAnimation || GlobalVariables::DebugSkipAllDialogue()) return;
  const float seconds = static_cast<float>(slide.DialogueText.size()) / kLettersPerSecond;
  characters.FacialExpressionTalk(speaker, seconds);
  gesture_ = slide.TalkAnimationOverride;
  const auto* acts = character->Self().Get<Acts>();
  const Act* act = acts ? acts->Find(gesture_) : nullptr;
  const bool cantBeMade = character->Animation->IsSitting() && !(act && act->seated);
  if (cantBeMade || Parsing::IsBlank(gesture_))
    gesture_ = character->Animation->ChooseTalkGesture(slide.SequenceItemId);
  isGestureDue_ = !gesture_.empty();
  BeginGesture();
}

void SlideActing::BeginGesture() {
  if (!isGestureDue_ || !speaker_ || !speaker_->Locomotion->Idle()) return;
  isGestureDue_ = false;
  CoroutineDirector::StartCoroutine(speaker_->PlayAnimation(gesture_, true));
}

}  // namespace Vantorel::Museum
