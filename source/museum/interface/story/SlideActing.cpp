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

std::span<const std::string_view> AnswersIn(Bearing bearing) {
  static constexpr std::array<std::string_view, 5> kAtEase{"Nod", "Shift", "RockOnHeels", "Ponder", "LookUp"},
      kWorried{"Gasp", "Doubt", "LookDown", "Shift", "LookUp"},
      kSurprised{"Gasp", "Doubt", "LookUp", "Nod", "Shift"},
      kThoughtful{"Ponder", "Doubt", "LookUp", "Shift", "Nod"};
  static constexpr std::array<std::string_view, 4> kTouched{"LookDown", "Feel", "Nod", "Shift"};
  switch (bearing) {
    case Bearing::Sad:
    case Bearing::Touched:
      return kTouched;
    case Bearing::Worried:
      return kWorried;
    case Bearing::Surprised:
      return kSurprised;
    case Bearing::Thoughtful:
      return kThoughtful;
    default:
      return kAtEase;
  }
}

// Great news and good jokes have answers of their own, but nobody starts at what somebody says to her own
// words.
std::string_view FirstAnswerTo(const DialogueSlideDefinition& slide, const Feeling& spoken, bool isAnswered) {
  if (spoken.bearing == Bearing::Surprised && !isAnswered) return "Start";
  const bool isExclaimed = slide.DialogueText.find('!') != std::string::npos;
  return spoken.isCatching && spoken.bearing == Bearing::AtEase && isExclaimed ? "Laugh" : "";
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
    character->Animation->Bear(Bearing::Usual);
  participants_.clear();
}

void SlideActing::GoOn() {
  BeginGesture();
  constexpr float kShortestPause = 3.2f, kLongestPause = 4.4f;  // from one answer of hers to the next
  const double now = GameClock().now;
  if (participants_.empty() || now < goesOnAt_) return;
  auto& random = Shared<Random>();
  goesOnAt_ = now + random.Between(kShortestPause, kLongestPause) / static_cast<float>(participants_.size());
  const Participant& next = participants_[next_++ % participants_.size()];
  if (next.character) next.character->Animation->Answer(AnswerOf(next.bearing));
}

std::string SlideActing::AnswerOf(Bearing bearing) {
  const auto answers = AnswersIn(bearing);
  std::string_view answer;
  do {
    answer = Shared<Random>().Pick(answers);
  } while (std::ranges::count(lastAnswers_, answer) > 0);
  lastAnswers_ = {lastAnswers_[1], answer};
  return std::string(answer);
}

void SlideActing::Listen(const DialogueSlideDefinition& slide, WorldCharacterManager& characters) {
  constexpr float kEarshot = 4;
  constexpr double kSecondsToHear = 0.35, kSecondsBetweenTwo = 0.7, kSecondsToTheSecondAnswer = 2.8;
  const CharacterId speaker = slide.SpeakerId(), listener = slide.ListenerId();
  const bool isLeft = slide.TalkingSide == 0;
  const Feeling spoken = FeelingOf(speaker, isLeft ? slide.LeftSideActorState : slide.RightSideActorState),
                heard = FeelingOf(listener, isLeft ? slide.RightSideActorState : slide.LeftSideActorState);
  // The two feel what their portraits do, and all others wear the face of the talk if it lasts.
  const Feeling shared{(heard.isCatching ? heard : spoken.isCatching ? spoken : Feeling()).face};
  const Bearing spokenBearing = InTurn(spoken.bearing, slide.SequenceItemId);
  const CharacterInstance* talker = characters.GetCharacterVisuals(speaker);
  const std::string_view first =
      FirstAnswerTo(slide, spoken, speaker_ && speaker_ == characters.GetCharacterVisuals(listener));
  participants_.clear();
  next_ = 0;
  goesOnAt_ = GameClock().now + kSecondsToTheSecondAnswer;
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
    // Only the heads of others go to and fro between those who talk, and who is far away goes on as she is.
    const bool takesPart = who == speaker || who == listener || (overhears && !hasLooked);
    if (isIdle && takesPart) character.FaceAudience();
    const Bearing own = InTurn(feeling.bearing, slide.SequenceItemId + (who == speaker ? 0 : 1));
    const Bearing bearing = who == speaker           ? own
                            : takesPart || overhears ? Beside(spokenBearing, own)
                                                     : Bearing::Usual;
    character.Animation->Bear(bearing);
    if (who == speaker) {
      participants_.insert(participants_.begin(), {character, bearing});
    } else if (who == listener || overhears) {
      participants_.push_back({character, own});
      const size_t place = who == listener ? 0 : ++others;
      character.Animation->Answer(place == 0 && !first.empty() ? std::string(first) : AnswerOf(own),
                                  kSecondsToHear + kSecondsBetweenTwo * static_cast<double>(place));
    } else {
      character.Animation->StopAnswering();
    }
  }
}

// A gesture opens the line and goes on until it is done or somebody else speaks; then her hands rest in a way
// of her own.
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
