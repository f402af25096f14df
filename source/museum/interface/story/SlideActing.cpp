#include "museum/interface/story/SlideActing.h"

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/characters/animation/Acts.h"
#include "museum/world/characters/animation/TalkGesture.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

constexpr float kSecondsToRead = 12, kLettersPerSecond = 25;

// What people answer by the way they feel. At least three of each, as nobody repeats the last two.
constexpr std::array<std::string_view, 5> kAtEase{"Nod", "Shift", "RockOnHeels", "Ponder", "LookUp"},
    kSurprised{"Gasp", "Doubt", "LookUp", "Nod", "Shift"},
    kThoughtful{"Ponder", "Doubt", "LookUp", "Shift", "Nod"};
constexpr std::array<std::string_view, 4> kSorry{"LookDown", "Feel", "Nod", "Shift"},
    kWorried{"Gasp", "Doubt", "LookDown", "Nod"};

// What a portrait shows for as long as its line does: her face, and what she does when she has spoken.
struct Feeling {
  std::string_view face;
  std::span<const std::string_view> answers = kAtEase;
  bool isCatching = false;
};

constexpr Feeling kHappy{"Smiling", kAtEase, true}, kAmazed{"TalkSurprised", kSurprised};

Feeling FeelingOf(CharacterId who, int portrait) {
  static constexpr std::array<std::pair<std::string_view, Feeling>, 6> kFeelings{
      {{"happy", kHappy},
       {"sad", {"TalkSad", kSorry, true}},
       {"worried", {"TalkWorried", kWorried, true}},
       {"moved", {"TalkMoved", kSorry, true}},
       {"surprised", kAmazed},
       {"thinking", {"TalkThinking", kThoughtful}}}};
  const auto* character = who > 0 ? RenoDatabase::CharacterDefinition(who) : nullptr;
  if (!character) return {};
  for (const DialogueSlideState& state : character->DialogueSlideStates) {
    for (const auto& [mood, feeling] : kFeelings)
      if (state.StateId == portrait && state.Name.starts_with(mood)) return feeling;
  }
  return {};
}

// Great news and good jokes have answers of their own, but nobody starts at what somebody says to her own
// words.
std::string_view FirstAnswerTo(const DialogueSlideDefinition& slide, const Feeling& spoken, bool isAnswered) {
  if (spoken.face == kAmazed.face && !isAnswered) return "Start";
  return spoken.face == kHappy.face && slide.DialogueText.find('!') != std::string::npos ? "Laugh" : "";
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
    character->Animation->TakePartInTalk(false);
  participants_.clear();
}

void SlideActing::GoOn(bool isLineShown) {
  constexpr float kShortestPause = 3.3f, kLongestPause = 3.9f;  // from one answer of hers to the next
  if (isLineShown) BeginGesture();
  for (Participant& one : participants_) {
    if (!one.character || GameClock().IsBefore(one.answersAt) || !one.character->Animation->IsFree())
      continue;
    const std::string_view first = std::exchange(one.first, {});
    one.character->Animation->Answer(std::string(first.empty() ? PickFrom(one.answers) : first));
    one.answersAt = GameClock().now + Shared<Random>().Between(kShortestPause, kLongestPause);
  }
}

std::string_view SlideActing::PickFrom(Answers answers) {
  std::string_view answer;
  do {
    answer = Shared<Random>().Pick(answers);
  } while (std::ranges::count(lastAnswers_, answer) > 0);
  lastAnswers_ = {lastAnswers_[1], answer};
  return answer;
}

void SlideActing::Listen(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  constexpr float kEarshot = 4;
  constexpr double kSecondsToHear = 0.35, kSecondsBetweenTwo = 0.7;
  const CharacterId speaker = slide.SpeakerId(), listener = slide.ListenerId();
  const bool isLeft = slide.TalkingSide == 0;
  const Feeling spoken = FeelingOf(speaker, isLeft ? slide.LeftSideActorState : slide.RightSideActorState),
                heard = FeelingOf(listener, isLeft ? slide.RightSideActorState : slide.LeftSideActorState);
  // The two feel what their portraits do, and all others wear the face of the talk if it lasts.
  const Feeling shared = heard.isCatching ? heard : spoken.isCatching ? spoken : Feeling();
  const CharacterInstance* talker = characters.GetCharacterVisuals(speaker);
  const std::string_view first =
      FirstAnswerTo(slide, spoken, speaker_ && speaker_ == characters.GetCharacterVisuals(listener));
  participants_.clear();
  size_t others = 0;
  for (const CharacterId who : characters.GetSpawnedCharacterIds()) {
    CharacterInstance& character = *characters.GetCharacterVisuals(who);
    const bool talks = who == speaker || who == listener;
    const Feeling& feeling = who == listener ? heard : who == speaker ? spoken : shared;
    if (const auto& face = character.FacialExpressions) {
      const std::string mood(feeling.face);
      who == listener ? face->Listen(mood) : face->Feel(mood);
      if (who == listener) face->BlinkNow();  // from one mood to the next
    }
    const bool isIdle = characters.IsCharacterIdle(who) && !character.Animation->IsSitting();
    const bool hasLooked = static_cast<bool>(character.Animation->LookAt);
    const bool overhears =
        talker && !talks && isIdle && character.Animation->Idle() &&
        glm::distance(character.Self().WorldPosition(), talker->Self().WorldPosition()) < kEarshot;
    if (overhears)
      character.Animation->GlanceAt(talker->Self(), kUp * talker->CharacterData.EyeHeight, kSecondsToRead);
    // Only the heads of others go to and fro between those who talk, and who is far away goes on as she is.
    const bool takesPart = talks || (overhears && !hasLooked);
    if (isIdle && takesPart) character.FaceAudience();
    const bool answers = talks || overhears;
    character.Animation->TakePartInTalk(answers);
    if (!answers) {
      character.Animation->StopAnswering();
      continue;
    }
    const size_t place = talks ? 0 : ++others;
    participants_.push_back(
        {character, feeling.answers,
         GameClock().now + kSecondsToHear + kSecondsBetweenTwo * static_cast<double>(place),
         who == listener ? first : ""});
  }
}

// A gesture opens the line and goes on until it is done or somebody else speaks.
void SlideActing::Talk(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  constexpr double kSecondsToFallSilent = 0.2;
  const CharacterId speaker = slide.SpeakerId();
  CharacterInstance* character = characters.GetCharacterVisuals(speaker);
  if (speaker_ && speaker_ != character) speaker_->Animation->EndAnimation(gesture_, kSecondsToFallSilent);
  speaker_ = character;
  isGestureDue_ = false;
  if (!character || slide.DisableTalkAnimation || GlobalVariables::DebugSkipAllDialogue()) return;
  const float seconds = static_cast<float>(slide.DialogueText.size()) / kLettersPerSecond;
  characters.FacialExpressionTalk(speaker, seconds);
  gesture_ = slide.TalkAnimationOverride;
  const auto* acts = character->Self().Get<Acts>();
  const bool cantBeMade = character->Animation->IsSitting() && !(acts && acts->IsDoneSeated(gesture_));
  if (cantBeMade || Parsing::IsBlank(gesture_))
    gesture_ = TalkGesture(*character->Animation, slide.SequenceItemId);
  isGestureDue_ = !gesture_.empty();
  BeginGesture();
}

void SlideActing::BeginGesture() {
  if (!isGestureDue_ || !speaker_ || !speaker_->Locomotion->Idle()) return;
  isGestureDue_ = false;
  CoroutineDirector::StartCoroutine(speaker_->PlayAnimation(gesture_, true));
}

}  // namespace Vantorel::Museum
