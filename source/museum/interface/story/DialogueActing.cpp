#include "museum/interface/story/DialogueActing.h"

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

constexpr float kLookSeconds = 12, kLettersPerSecond = 25;

// Returns the mood that a portrait of the character shows. `portrait` is the StateId of its
// DialogueSlideState.
const Mood& MoodOf(CharacterId who, int portrait) {
  const auto* character = who > 0 ? RenoDatabase::CharacterDefinition(who) : nullptr;
  if (!character) return Mood::FindOrNeutral("");
  const auto& states = character->DialogueSlideStates;
  const auto shown = std::ranges::find(states, portrait, &DialogueSlideState::StateId);
  return Mood::FindOrNeutral(shown == states.end() ? "" : shown->Name);
}

// Returns the animation with which the listener first reacts to the line, such as "Laugh", or an empty
// string. Mood::first is an animation of surprise. A listener who has just spoken (`isReply`) expects an
// answer and isn't surprised.
std::string FirstReactionTo(const DialogueSlideDefinition& line, const Mood& spoken, bool isReply) {
  if (!spoken.first.empty() && !isReply) return spoken.first;
  return line.DialogueText.find('!') != std::string::npos ? spoken.firstIfExclaimed : "";
}

void ShowMood(CharacterInstance& character, const Mood& mood, bool isListener) {
  const auto& face = character.FacialExpressions;
  if (!face) return;
  isListener ? face->Listen(mood.name) : face->Feel(mood.name);
  if (isListener) face->BlinkNow();  // the character blinks while its face changes
}

bool IsNear(const CharacterInstance& character, const CharacterInstance& other) {
  constexpr float kHearingDistance = 4;
  return glm::distance(character.Self().WorldPosition(), other.Self().WorldPosition()) < kHearingDistance;
}

// Returns the gesture that the line prescribes. If it prescribes none, or one that is impossible for a
// speaker who sits, the line's number chooses one of the usual talk gestures.
std::string ChooseGesture(const DialogueSlideDefinition& line, const CharacterInstance& speaker) {
  const std::string& prescribed = line.TalkAnimationOverride;
  const auto* acts = speaker.Self().Get<Acts>();
  const Act* act = acts ? acts->Find(prescribed) : nullptr;
  const bool worksSeated = act && act->seated;
  const bool isImpossible = speaker.Animation->IsSitting() && !worksSeated;
  if (isImpossible || Parsing::IsBlank(prescribed))
    return speaker.Animation->ChooseTalkGesture(line.SequenceItemId);
  return prescribed;
}

}  // namespace

void DialogueActing::ActSpokenLine(const DialogueSlideDefinition& line, WorldCharacterManager& characters) {
  characters_ = characters;
  TurnHeadsToEachOther(line, characters);
  ReactToLine(line, characters);
  BeginSpeaking(line, characters);
}

void DialogueActing::TurnHeadsToEachOther(const DialogueSlideDefinition& line,
                                          WorldCharacterManager& characters) {
  const CharacterId speaker = line.SpeakerId(), listener = line.ListenerId();
  const bool areBothPresent = speaker > 0 && listener > 0;
  if (!areBothPresent) return;
  const auto lookAt = [&](CharacterId character, CharacterId target) {
    CoroutineDirector::StartCoroutine(characters.LookAtOtherCharacter(character, target, kLookSeconds,
                                                                      /*wait=*/0, /*force=*/false));
  };
  const CharacterLookType whoLooks = line.ActorAutoLook;
  const bool bothLook = whoLooks == CharacterLookType::Both;
  if (bothLook || whoLooks == CharacterLookType::SpeakerOnly) lookAt(speaker, listener);
  if (bothLook || whoLooks == CharacterLookType::ListenerOnly) lookAt(listener, speaker);
}

void DialogueActing::EndConversation() {
  isGestureDue_ = false;
  if (!characters_) return;
  for (CharacterInstance* character : characters_->GetSpawnedCharacters())
    character->Animation->SetInConversation(false);
  participants_.clear();
}

void DialogueActing::Update(bool isLineOnScreen) {
  constexpr float kMinSecondsBetweenReactions = 3.3f, kMaxSecondsBetweenReactions = 3.9f;
  if (isLineOnScreen) BeginSpeakerGestureIfDue();
  for (Participant& participant : participants_) {
    if (!participant.character || GameClock().IsInFuture(participant.nextReactionTime)) continue;
    auto& animation = *participant.character->Animation;
    if (!animation.IsStandingOrSittingStill()) continue;
    const std::string firstReaction = std::exchange(participant.firstReaction, {});
    animation.PlayReaction(firstReaction.empty() ? PickReaction(participant.reactions) : firstReaction);
    participant.nextReactionTime =
        GameClock().now + Shared<Random>().Between(kMinSecondsBetweenReactions, kMaxSecondsBetweenReactions);
  }
}

std::string DialogueActing::PickReaction(std::span<const std::string> reactions) {
  std::vector<std::string> unused;
  std::ranges::copy_if(reactions, std::back_inserter(unused),
                       [this](const std::string& each) { return !std::ranges::count(lastReactions_, each); });
  const std::string reaction = unused.empty() ? reactions.front() : Shared<Random>().Pick(unused);
  lastReactions_ = {lastReactions_[1], reaction};
  return reaction;
}

void DialogueActing::ReactToLine(const DialogueSlideDefinition& line, WorldCharacterManager& characters) {
  constexpr double kReactionDelay = 0.35, kSecondsBetweenListeners = 0.7;
  const CharacterId speaker = line.SpeakerId(), listener = line.ListenerId();
  const bool isLeft = line.TalkingSide == 0;
  const Mood &spoken = MoodOf(speaker, isLeft ? line.LeftSideActorState : line.RightSideActorState),
             &heard = MoodOf(listener, isLeft ? line.RightSideActorState : line.LeftSideActorState);
  // Speaker and listener show the moods of their portraits. Some moods, such as "happy", spread to all other
  // characters. If neither of the two moods spreads, the other characters show a neutral face.
  const Mood& shared = heard.spreads ? heard : spoken.spreads ? spoken : Mood::FindOrNeutral("");
  const CharacterInstance* talker = characters.GetCharacterVisuals(speaker);
  const std::string first =
      FirstReactionTo(line, spoken, speaker_ && speaker_ == characters.GetCharacterVisuals(listener));
  participants_.clear();
  size_t bystanders = 0;
  for (const CharacterId who : characters.GetSpawnedCharacterIds()) {
    CharacterInstance& character = *characters.GetCharacterVisuals(who);
    const bool talks = who == speaker || who == listener;
    const Mood& mood = who == listener ? heard : who == speaker ? spoken : shared;
    ShowMood(character, mood, who == listener);
    const bool isIdle = characters.IsCharacterIdle(who) && !character.Animation->IsSitting();
    const bool wasLooking = static_cast<bool>(character.Animation->LookAt);
    const bool overhears =
        talker && !talks && isIdle && character.Animation->Idle() && IsNear(character, *talker);
    if (overhears)
      character.Animation->GlanceAt(talker->Self(), kUp * talker->CharacterData.EyeHeight, kLookSeconds);
    // Speaker and listener turn their bodies. Characters nearby turn once, when they begin to listen, and
    // then only move their heads. Characters far away don't turn.
    const bool turnsBody = talks || (overhears && !wasLooking);
    if (isIdle && turnsBody) character.TurnBodyToCamera();
    const bool reacts = talks || overhears;
    character.Animation->SetInConversation(reacts);
    if (!reacts) {
      character.Animation->StopReaction();
      continue;
    }
    const size_t placeInOrder = talks ? 0 : ++bystanders;
    participants_.push_back(
        {character, mood.answers,
         GameClock().now + kReactionDelay + kSecondsBetweenListeners * static_cast<double>(placeInOrder),
         who == listener ? first : ""});
  }
}

// Starts the speaker's gesture. It plays until it has ended or another character speaks.
void DialogueActing::BeginSpeaking(const DialogueSlideDefinition& line, WorldCharacterManager& characters) {
  constexpr double kSecondsToStopGesture = 0.2;
  const CharacterId speakerId = line.SpeakerId();
  CharacterInstance* newSpeaker = characters.GetCharacterVisuals(speakerId);
  const bool hasSpeakerChanged = speaker_ && speaker_ != newSpeaker;
  if (hasSpeakerChanged) speaker_->Animation->InterruptAnimationAfter(gesture_, kSecondsToStopGesture);
  speaker_ = newSpeaker;
  isGestureDue_ = false;
  if (!newSpeaker || line.DisableTalkAnimation || GlobalVariables::DebugSkipAllDialogue()) return;
  const float seconds = static_cast<float>(line.DialogueText.size()) / kLettersPerSecond;
  characters.FacialExpressionTalk(speakerId, seconds);
  gesture_ = ChooseGesture(line, *newSpeaker);
  isGestureDue_ = !gesture_.empty();
  BeginSpeakerGestureIfDue();
}

void DialogueActing::BeginSpeakerGestureIfDue() {
  if (!isGestureDue_ || !speaker_ || !speaker_->Locomotion->Idle()) return;
  isGestureDue_ = false;
  CoroutineDirector::StartCoroutine(speaker_->PlayAnimation(gesture_, true));
}

}  // namespace Vantorel::Museum
